#pragma once
#include "engine/scene/Fields.h"

#include <cstdint>
#include <string>
#include <vector>

enum class GameResultType : std::int32_t { Cancel, Win, Lose };

// A scratch card: what each of its cells hides, and whether three of them are alike.
struct ScratcherGameConfig {
    // A prize: the heavier, the more often it is won.
    struct Item {
        int amount = 0; // of chips
        std::string id;
        int weight = 0;

        void Fields(FieldList& f) {
            f("amount", amount);
            f("id", id);
            f("weight", weight);
        }
    };

    std::vector<Item> items;
    std::string winItemId; // none if it loses
    GameResultType gameResultType = GameResultType::Cancel;
};
