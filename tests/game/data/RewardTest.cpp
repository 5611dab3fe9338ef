/*
 * Checks the ways between JSON and rewards: the bonus of a link becomes a Reward with a list of
 * items, the gains of an ad become a Reward with an id, and lists are wrapped in an object with
 * the member "Items". Written JSON is compared as exact text, so the order of members and the
 * blanks count as well.
 */
#include "game/basics/JsonHelper.h"
#include "game/data/goods/RewardHelper.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

using Items = std::vector<RewardItem>;

// A type with one field, which keeps the expected indented text short. Fields() names what is
// written.
struct RewardId {
    std::string rewardId;
    void Fields(FieldList& f) { f("rewardId", rewardId); }
};

std::optional<Reward> BonusOf(std::string_view text) {
    return RewardHelper::FromLinkBonus(Json::Parse(text));
}

}

TEST(Reward, is_read_from_a_bonus) {
    ExpectError("unsupported item string: luck");
    // Amounts lose their fraction towards zero (250.9 gives 250, -1.5 gives -1), and 1e12 stops at
    // the largest int. A repeated name gives two items. An unknown name is logged and kept as None
    // with its amount, and a text counts as 0.
    const std::pair<const char*, Items> cases[] = {
        {R"({"bonus":{}})", {}},
        {R"({"bonus":{"dominoChips":250.9,"xp":-1.5}})",
         {{StoreBuyableItem::DominoChips, 250}, {StoreBuyableItem::Experience, -1}}},
        {R"({"bonus":{"token":1,"token":2}})", {{StoreBuyableItem::Token, 1}, {StoreBuyableItem::Token, 2}}},
        {R"({"bonus":{"luck":3,"goldBones":"x","dominoChips":1e12}})",
         {{StoreBuyableItem::None, 3},
          {StoreBuyableItem::GoldBones, 0},
          {StoreBuyableItem::DominoChips, std::numeric_limits<int>::max()}}},
    };
    for (const auto& [text, items] : cases) {
        const std::optional<Reward> reward = BonusOf(text);
        ASSERT_TRUE(reward) << text;
        EXPECT_TRUE(reward->Items() == items) << text << RewardHelper::ToJson(reward);
        EXPECT_EQ(reward->Reason(), CurrencyFlowPlace::None);
    }
    // Without a bonus object there is no reward at all, unlike the empty bonus above, which gives
    // a reward without items.
    for (const char* text : {"{}", R"({"bonus":null})", R"({"bonus":[1]})", ""}) EXPECT_FALSE(BonusOf(text));
}

TEST(Reward, for_an_ad_has_what_the_ad_gives) {
    const Reward reward(AdRewardItem{.rewardId = "after-match", .goldBonesCount = 5, .tokensCount = 1});
    // The ad sets no chips, so the reward has no entry for them. The list of ad items further down
    // does write its zeros.
    EXPECT_EQ(RewardHelper::ToJson(reward), R"({"goldBones":5,"token":1})");
    EXPECT_EQ(reward.Id(), "after-match");
    EXPECT_EQ(RewardHelper::ToJson(std::nullopt), "{}");
}

TEST(JsonHelper, wraps_lists) {
    const std::string text = JsonHelper::ToJson(std::vector{AdRewardItem{.rewardId = "a", .chipsCount = 7}});
    EXPECT_EQ(text, R"({"Items":[{"rewardId":"a","chipsCount":7,"goldBonesCount":0,"tokensCount":0}]})");
    const std::string pretty = JsonHelper::ToJson(std::vector{RewardId{"a"}}, true);
    EXPECT_EQ(pretty, "{\n    \"Items\": [\n        {\n            \"rewardId\": \"a\"\n        }\n    ]\n}");
    EXPECT_EQ(JsonHelper::FromJson<AdRewardItem>(text).at(0).chipsCount, 7);
    EXPECT_EQ(JsonHelper::ToJson(std::vector<AdRewardItem>()), R"({"Items":[]})");
    // Broken text gives an empty list. That is why at(0) is used above: it throws if nothing was
    // read instead of reaching outside the list.
    EXPECT_TRUE(JsonHelper::FromJson<AdRewardItem>("{").empty());
}
