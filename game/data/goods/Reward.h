/*
 * Holds a list of typed amounts together with the reason for giving them and an optional id. A
 * Reward is built from a list, from one item, from an ad or empty, and can be changed afterwards
 * through its setters. Items are kept in the order they were added and are not merged.
 */
#pragma once
#include "game/data/goods/AdRewardItem.h"
#include "game/data/goods/CurrencyFlowPlace.h"
#include "game/data/goods/IStoreBuyableItem.h"

#include <string>
#include <string_view>
#include <vector>

class RewardItem : public IStoreBuyableItem {
public:
    RewardItem(StoreBuyableItem type, int amount) : type(type), amount(amount) {}

    StoreBuyableItem Type() const override { return type; }
    int Amount() const override { return amount; }

    // RemoveItem finds its item by this, so the amount has to match as well as the type.
    bool operator==(const RewardItem& other) const { return type == other.type && amount == other.amount; }

private:
    // Not const, because erasing from the vector in Reward assigns later items over earlier ones.
    StoreBuyableItem type;
    int amount;
};

// What a player receives at once, and why. It may hold several items of one type.
class Reward {
public:
    explicit Reward(CurrencyFlowPlace reason) : reason(reason) {}
    Reward(std::vector<RewardItem> items, CurrencyFlowPlace reason)
        : items(std::move(items)),
          reason(reason) {}
    Reward(const RewardItem& item, CurrencyFlowPlace reason) : items{item}, reason(reason) {}
    // For watching an ad.
    explicit Reward(const AdRewardItem& adReward);

    const std::vector<RewardItem>& Items() const { return items; }
    CurrencyFlowPlace Reason() const { return reason; }
    const std::string& Id() const { return id; } // the place of the ad that was watched

    void AddItem(const RewardItem& item) { items.push_back(item); }
    void RemoveItem(const RewardItem& item);
    void SetReason(CurrencyFlowPlace newReason) { reason = newReason; }
    void SetId(std::string_view newId) { id = newId; }

private:
    std::vector<RewardItem> items;
    // The constructor for an ad sets no reason, so this one stands until SetReason is called.
    CurrencyFlowPlace reason = CurrencyFlowPlace::None;
    std::string id;
};
