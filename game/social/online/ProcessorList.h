#pragma once
#include "engine/scene/Ref.h"

#include <algorithm>
#include <functional>
#include <vector>

// Who may take a link or a message: the one of the highest priority first, equals in the order in which they
// came.
template<class Processor>
class ProcessorList {
public:
    bool allowMultiple = true; // all that take it, not only the first

    void Register(Processor& processor) {
        if (std::ranges::find(processors, &processor) != processors.end()) return;
        processors.push_back(&processor);
        std::ranges::stable_sort(processors, std::greater(),
                                 [](const Ref<Processor>& each) { return each ? each->Priority() : 0; });
    }
    void Unregister(Processor& processor) { std::erase(processors, &processor); }

    // Those for whom the test holds. What one of them throws ends the round.
    template<class Test, class News>
    void Offer(const News& news, Test takes) const {
        const std::vector<Ref<Processor>> snapshot = processors;
        for (const Ref<Processor>& processor : snapshot) {
            if (!processor || !takes(*processor)) continue;
            processor->Handle(news);
            if (!allowMultiple) return;
        }
    }

private:
    std::vector<Ref<Processor>> processors;
};
