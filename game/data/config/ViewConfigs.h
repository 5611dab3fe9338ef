#pragma once
#include "engine/scene/Fields.h"
#include "game/data/goods/StoreBuyableItem.h"
#include "game/data/rooms/SceneType.h"

#include <glm/vec2.hpp>
#include <vector>

// --- What windows are opened with. The first three are also values that the team sets for all players.

// The wheel that a player may turn before a match in a room of this theme.
struct BeforeMatchmakingSpinwheelViewConfig {
    struct Item {
        StoreBuyableItem type = StoreBuyableItem::Item;
        int amount = 0;
        float weight = 0; // how probable it is; all together make 1

        void Fields(FieldList& f);
    };

    SceneType sceneType = SceneType::ZezedaRirav;
    std::vector<Item> items;
    int waitingTime = 0; // seconds until the offer lapses

    void Fields(FieldList& f);
};

struct RouletteFreeChipsConfig {
    struct Item {
        int amount = 0;

        void Fields(FieldList& f);
    };

    std::vector<Item> items;

    void Fields(FieldList& f);
};

// The chips that a lost match in a room of this theme gives back.
struct ResultRefundConfig {
    SceneType scene = SceneType::ZezedaRirav;
    int value = 0;

    void Fields(FieldList& f);
};

struct FlyingCurrencyViewConfig {
    // A won currency that flies to its counter.
    struct Item {
        StoreBuyableItem type = StoreBuyableItem::Item;
        int amount = 0;
        glm::vec2 position{0};
        bool isMainMenu = false;
    };
};
