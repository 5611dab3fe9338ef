#pragma once
#include "engine/scene/Fields.h"

#include <string>

// The scratch card after a match.
struct ScratcherGameConfig {
    // One of its prizes: the heavier, the more often it is won.
    struct Item {
        int amount = 0;
        std::string id;
        int weight = 0;

        void Fields(FieldList& f) {
            f("amount", amount);
            f("id", id);
            f("weight", weight);
        }
    };
};
