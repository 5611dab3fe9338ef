#pragma once
#include "engine/scene/Ref.h"

#include <algorithm>
#include <ranges>
#include <vector>

// Who hears a channel: each once, the latest one first. They may come and go while it is raised.
template<class Listener>
class ChannelListeners {
public:
    void Add(Listener& listener) {
        std::erase(listeners, nullptr);
        if (std::ranges::find(listeners, &listener) == listeners.end()) listeners.push_back(&listener);
    }
    void Remove(Listener& listener) { std::erase(listeners, &listener); }

    template<class Call>
    void ForEach(Call&& call) const {
        const std::vector<Ref<Listener>> snapshot = listeners;
        for (const Ref<Listener>& listener : std::views::reverse(snapshot)) {
            if (listener) call(*listener);
        }
    }

private:
    std::vector<Ref<Listener>> listeners;
};
