/*
 * Keeps the price list of the shop in constant tables and changes a player's account by it. List
 * turns the rows into JSON for the game, Sell takes the price and notes the id as owned, and Wear
 * and CanSay go by what is owned. Packs of currency are only listed here, not sold. Sell and Wear
 * make their checks before they change the account, so a Refusal leaves it as it was.
 */
#include "server/Shop.h"

#include "server/RequestBody.h"

#include <algorithm>
#include <fmt/format.h>
#include <span>

namespace {

// Ties the name of a kind to the members of PlayerAccount that it concerns, so that Sell and Wear
// need no case for each kind. Games ask for a list by the plural and buy by the singular: "bones"
// holds things of the kind "bone".
struct Kind {
    std::string_view name;
    std::string_view list;
    std::vector<std::string> PlayerAccount::*owned;
    std::string PlayerAccount::*worn; // null if all of them are used at once
};
constexpr Kind kinds[] = {
    {"avatar", "avatars", &PlayerAccount::avatars, &PlayerAccount::avatar},
    {"bone", "bones", &PlayerAccount::tileSkins, &PlayerAccount::tileSkin},
    {"chatpack", "chatpacks", &PlayerAccount::chatPacks, nullptr},
};

// A price of 0 means that the currency does not buy it.
struct Goods {
    std::string_view kind;
    std::string_view id;
    std::string_view name;
    int goldBones;
    int chips;
    std::span<const std::string_view> phrases = {};
};
// Games name a phrase by its place, counted from 0: "table-talk.07" is "Bye!". A phrase put in
// between would change the meaning of those after it, so new ones belong at the end. The same
// holds for the other packs.
constexpr std::string_view tableTalk[] = {"Hello!", "Good luck!", "Well played!", "Thank you!",
                                          "Oops!",  "Hurry up!",  "Good game!",   "Bye!"};
constexpr std::string_view kindWords[] = {"What a move!",     "I did not see that coming!",
                                          "You are on fire!", "So close!",
                                          "Same again?",      "It was a pleasure!"};
constexpr std::string_view boldWords[] = {"Is that all?",      "Watch and learn!", "Fives are my friends!",
                                          "Nobody passes me!", "Too easy!",        "Revenge!"};
// Their pictures come with the game.
constexpr std::string_view smileys[] = {":)", ":D",  ";)", "<3",  "8)",  ":o",
                                        ":/", "zzz", ":(", ":'(", ">:(", ":P"};
// The place of a row is sent as its order. Rows with two prices of 0 are listed, but Sell refuses
// them.
constexpr Goods goods[] = {
    {"avatar", "hat", "", 0, 1'500},
    {"avatar", "flower", "", 0, 1'500},
    {"avatar", "captain", "", 40, 0},
    {"avatar", "curls", "", 0, 1'500},
    {"avatar", "beret", "", 0, 1'500},
    {"avatar", "glasses", "", 0, 1'500},
    {"avatar", "headphones", "", 0, 2'500},
    {"avatar", "braids", "", 0, 2'500},
    {"avatar", "beard", "", 0, 2'500},
    {"avatar", "turban", "", 60, 0},
    {"avatar", "scarf", "", 60, 0},
    {"avatar", "chef", "", 60, 0},
    {"avatar", "bow-tie", "", 0, 4'000},
    {"avatar", "cap", "", 0, 4'000},
    {"bone", "57358d5dd33b868bc1134658", "", 0, 0},
    {"bone", "ebony", "", 80, 0},
    {"bone", "rosewood", "", 80, 0},
    {"bone", "bottle", "", 80, 0},
    {"bone", "midnight", "", 120, 0},
    {"bone", "stone", "", 120, 0},
    {"bone", "numbers-day", "", 160, 0},
    {"bone", "numbers-night", "", 160, 0},
    {"bone", "stripes-harbour", "", 160, 0},
    {"bone", "stripes-barber", "", 160, 0},
    {"bone", "rose", "", 200, 0},
    {"bone", "lagoon", "", 200, 0},
    {"chatpack", "table-talk", "Table talk", 0, 0, tableTalk},
    {"chatpack", "kind-words", "Kind words", 0, 1000, kindWords},
    {"chatpack", "bold-words", "Bold words", 15, 0, boldWords},
    {"chatpack", "smileys", "Smileys", 20, 0, smileys},
};

// Currency for money, which the game sells through the phone's own store.
struct Pack {
    std::string_view list;
    std::string_view id;
    // What the amount is called in the JSON, which differs between the lists.
    std::string_view member;
    int amount;
};
constexpr Pack packs[] = {
    {"dominoChips", "chips_5000", "dominoChipsAmount", 5'000},
    {"dominoChips", "chips_12500", "dominoChipsAmount", 12'500},
    {"dominoChips", "chips_25000", "dominoChipsAmount", 25'000},
    {"dominoChips", "chips_50000", "dominoChipsAmount", 50'000},
    {"dominoChips", "chips_75000", "dominoChipsAmount", 75'000},
    {"dominoChips", "chips_100000", "dominoChipsAmount", 100'000},
    {"goldBones", "gold_bones_5", "goldBonesAmount", 5},
    {"goldBones", "gold_bones_10", "goldBonesAmount", 10},
    {"goldBones", "gold_bones_20", "goldBonesAmount", 20},
    {"goldBones", "gold_bones_30", "goldBonesAmount", 30},
    {"goldBones", "gold_bones_40", "goldBonesAmount", 40},
    {"goldBones", "gold_bones_50", "goldBonesAmount", 50},
    {"tokens", "tokens_1", "amount", 1},
    {"tokens", "tokens_2", "amount", 2},
    {"tokens", "tokens_3", "amount", 3},
    {"tokens", "tokens_5", "amount", 5},
    {"tokens", "tokens_7", "amount", 7},
    {"tokens", "tokens_10", "amount", 10},
};

Json Describe(const Goods& thing) {
    Json phrases = Json::List();
    for (const std::string_view phrase : thing.phrases) phrases.Add(Json(phrase));
    // Works only on a reference into goods itself; a copy would have no place there. The hat gets
    // "0" and ebony "15", counted over all kinds and not within one.
    const auto place = &thing - goods;
    return Json::Object()
        .Add("_id", thing.id)
        .Add("buyId", thing.id)
        .Add("url", "")
        .Add("name", thing.name)
        .Add("data", phrases)
        .Add("priceGoldBones", thing.goldBones)
        .Add("priceDominoChips", thing.chips)
        .Add("order", std::to_string(place));
}

// The reference points into the constant table, so it stays valid.
const Kind& FindKind(std::string_view name) {
    const auto kind = std::ranges::find(kinds, name, &Kind::name);
    if (kind == std::end(kinds)) throw Refusal("the shop has nothing of the kind");
    return *kind;
}

}

Json Shop::List(std::string_view list) {
    Json things = Json::List();
    // The packs of currency have no Kind. For their lists this finds nothing, the loop over goods
    // adds nothing, and the one over packs does the work.
    const auto kind = std::ranges::find(kinds, list, &Kind::list);
    for (const Goods& thing : goods) {
        if (kind != std::end(kinds) && thing.kind == kind->name) things.Add(Describe(thing));
    }
    for (const Pack& pack : packs) {
        if (pack.list == list) things.Add(Json::Object().Add("_id", pack.id).Add(pack.member, pack.amount));
    }
    // An empty list would look like a shop that has sold out, so an unknown name gives a missing
    // value instead.
    return things.Elements().empty() ? Json() : things;
}

Json Shop::Sell(PlayerAccount& account, std::string_view kind, std::string_view id,
                std::string_view currency) {
    // An unknown kind is refused here, before anything else is looked at.
    std::vector<std::string>& owned = account.*FindKind(kind).owned;
    // Kind and id have to match together, so an avatar cannot be bought as a bone.
    const auto thing =
        std::ranges::find_if(goods, [=](const Goods& each) { return each.kind == kind && each.id == id; });
    if (thing == std::end(goods)) throw Refusal("the shop has no such thing");
    if (std::ranges::find(owned, id) != owned.end()) throw Refusal("he has it already");

    // An unknown currency also ends up with 0 and is refused below. So Purse is asked only for
    // "goldBones" or "dominoChips".
    const int price = currency == "goldBones"     ? thing->goldBones
                      : currency == "dominoChips" ? thing->chips
                                                  : 0;
    if (price == 0) throw Refusal("that currency does not buy it");
    // Too little money is no Refusal but an answer with code 1, which names the currency that is
    // short. With 1,500 chips the hat can be bought, with 1,499 it cannot.
    if (*account.Purse(currency) < price) return Json::Object().Add("code", 1).Add("priceType", currency);
    // Price and thing change hands only here, after all checks. A caller who stores the account
    // should do so after both lines, not between them.
    account.Credit(currency, -price);
    owned.emplace_back(id);
    return Json::Object().Add("code", 0).Add("type", kind).Add("id", id).Add("amount", 1);
}

void Shop::Wear(PlayerAccount& account, std::string_view kind, std::string_view id) {
    const Kind& described = FindKind(kind);
    const std::vector<std::string>& owned = account.*described.owned;
    // Only what he owns counts, not whether the shop still lists it.
    if (std::ranges::find(owned, id) == owned.end()) throw Refusal("it is not his");
    // A chat pack has nothing to put on: for an owned one the call ends without a change.
    if (described.worn) account.*described.worn = id;
}

bool Shop::CanSay(const PlayerAccount& account, std::string_view phrase) {
    for (const Goods& pack : goods) {
        // Goes by the id alone. Things of other kinds have no phrases, so they could not match
        // anyway.
        if (std::ranges::find(account.chatPacks, pack.id) == account.chatPacks.end()) continue;
        for (std::size_t i = 0; i < pack.phrases.size(); ++i) {
            // The place has two digits: "table-talk.07" matches, "table-talk.7" does not.
            // "kind-words.06" fails too, since its six phrases end at 05.
            if (phrase == fmt::format("{}.{:02}", pack.id, i)) return true;
        }
    }
    return false;
}
