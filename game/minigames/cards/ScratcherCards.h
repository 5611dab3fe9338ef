#pragma once
#include "game/data/config/ScratcherGameConfig.h"

#include <cstddef>

// How a scratch card is made out of a list of prizes.
class ScratcherCards {
public:
    using Item = ScratcherGameConfig::Item;

    static constexpr std::size_t CardAmount = 12; // cells

    // A card that wins needs one prize for three of its cells, and nine others.
    static bool AreEnough(const std::vector<Item>& items);
    static ScratcherGameConfig GenerateWinConfig(const std::vector<Item>& items);

    // Where none has a weight it is the first.
    static const Item& SelectItemByWeight(const std::vector<Item>& items);
    // Any of them in any order, but for the excluded one.
    static std::vector<Item> GetRandomUniqueItems(const std::vector<Item>& allItems, const Item* excludedItem,
                                                  std::size_t count);
};
