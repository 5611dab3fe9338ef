/*
 * Draws the prizes for a scratch card. GenerateWinConfig picks a winner by weight, adds other
 * items without regard to their weight, repeats the winner and shuffles them all.
 */
#include "game/minigames/cards/ScratcherCards.h"

#include "engine/scene/Random.h"

#include <algorithm>

namespace {

constexpr std::size_t alikeOnCard = 3;

}

bool ScratcherCards::AreEnough(const std::vector<Item>& items) {
    // More than 12 - 3 = 9 means at least ten: the winner and nine others. With fewer,
    // GenerateWinConfig returns a card short of 12 cells.
    return items.size() > CardAmount - alikeOnCard;
}

ScratcherGameConfig ScratcherCards::GenerateWinConfig(const std::vector<Item>& items) {
    const Item& winner = SelectItemByWeight(items);
    // The winner is left out by its address, so it must be a reference into items and not a copy.
    ScratcherGameConfig card{.items = GetRandomUniqueItems(items, &winner, CardAmount - alikeOnCard),
                             .winItemId = winner.id,
                             .gameResultType = GameResultType::Win};
    card.items.insert(card.items.end(), alikeOnCard, winner);
    Random::Shuffle(card.items);
    return card;
}

const ScratcherCards::Item& ScratcherCards::SelectItemByWeight(const std::vector<Item>& items) {
    double total = 0;
    for (const Item& item : items) total += std::max(item.weight, 0);
    const double place = total * Random::Fraction();
    double end = 0;
    // With weights 1 and 3 and a fraction of 0.5, place is 2: the sums are 1, then 4, so the
    // second wins. Negative weights count as 0.
    const auto isThere = [&](const Item& item) { return (end += std::max(item.weight, 0)) > place; };
    const auto won = std::ranges::find_if(items, isThere);
    return won == items.end() ? items.front() : *won;
}

std::vector<ScratcherCards::Item> ScratcherCards::GetRandomUniqueItems(const std::vector<Item>& allItems,
                                                                       const Item* excludedItem,
                                                                       std::size_t count) {
    std::vector<Item> items;
    for (const Item& item : allItems) {
        if (&item != excludedItem) items.push_back(item);
    }
    Random::Shuffle(items);
    items.resize(std::min(items.size(), count));
    return items;
}
