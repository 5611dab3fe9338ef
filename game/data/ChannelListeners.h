#pragma once
#include "engine/scene/Ref.h"

#include <algorithm>
#include <vector>

// Who hears a channel. Each hears it once, the latest one first, and may leave while it is raised.
template<class Listener>
class ChannelListeners {
public:
    void Add(Listener& listener) {
        if (std::ranges::find(listeners, &listener) == listeners.end()) listeners.push_back(&listener);
    }
    void Remove(Listener& listener) { std::erase(listeners, &listener); }

    template<class Call>
    void ForEach(Call&& call) const {
        for (std::size_t i = listeners.size(); i-- > 0;) {
            const Ref<Listener> listener = i < listeners.size() ? listeners[i] : nullptr;
            if (listener) call(*listener);
        }
    }

private:
    std::vector<Ref<Listener>> listeners;
};
