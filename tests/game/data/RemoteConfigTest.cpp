/*
 * Checks how configuration values reach RemoteConfigData, whose Update() copies them from a
 * ScriptableConfig and leaves a usable value behind where one is missing or broken. The first
 * tests run on the config that ships with the game, changing one value at a time and putting it
 * back. The last one goes the whole way through the services and frames, where the local values
 * are in force first and the remote ones replace them some frames later. What Update() logs is
 * checked along with the results.
 */
#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "engine/services/DesktopRemoteConfig.h"
#include "engine/text/Json.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/data/DataService.h"
#include "game/data/goods/AdRewardItem.h"
#include "game/services/Services.h"
#include "game/social/online/OnlineServices.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <numeric>

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

namespace {

Ref<ScriptableConfig> ShippedConfig() {
    AddAllClasses();
    return ScriptableConfig::Load("RemoteConfig");
}

// What is left after an update in which one value is another one than the game came with.
RemoteConfigData After(std::string_view key, const Value& value) {
    const Ref<ScriptableConfig> config = ShippedConfig();
    // A copy, because SetValue() below replaces what the config holds. The key must exist in the
    // shipped config, as the result is dereferenced unchecked.
    const Value shipped = *config->GetValue(key);
    // Fresh data for each call, so a value that Update() rejects shows up as the default of its
    // member, such as 60 for interstitialIntervalValue.
    RemoteConfigData data;
    config->SetValue(key, value);
    data.Update(*config);
    // Restores the config, so that a later test that gets the same object from Load() does not see
    // the changed value.
    config->SetValue(key, shipped);
    return data;
}

}

TEST(RemoteConfig, ships_something_to_show_for_every_feature_that_is_on) {
    const Ref<ScriptableConfig> config = ShippedConfig();
    const LogLines log;
    RemoteConfigData data;
    data.Update(*config);
    EXPECT_THAT(log.lines, IsEmpty()) << "a value is missing or of a wrong type";

    std::vector<BeforeMatchmakingSpinwheelViewConfig> wheels;
    // The config keeps the wheels as text, so they are parsed here. The checks below index into
    // the list, hence the test stops if reading or the count fails.
    ASSERT_TRUE(Json::Read(data.BeforeMatchConfig, wheels));
    ASSERT_EQ(wheels.size(), 16) << "one for each theme of the rooms";
    for (std::size_t theme = 0; theme < wheels.size(); ++theme) {
        const std::vector<BeforeMatchmakingSpinwheelViewConfig::Item>& prizes = wheels[theme].items;
        // The place in the list has to equal the number of the scene, so the order of the wheels
        // in the shipped text matters.
        EXPECT_EQ(static_cast<std::size_t>(wheels[theme].sceneType), theme);
        EXPECT_EQ(prizes.size(), 6);
        const auto add = [](float sum, const auto& prize) { return sum + prize.weight; };
        // The weights of the six prizes are shares of one. The tolerance is for the rounding of
        // float sums.
        EXPECT_NEAR(std::accumulate(prizes.begin(), prizes.end(), 0.0f, add), 1, 0.001);
    }
    RouletteFreeChipsConfig roulette;
    EXPECT_TRUE(Json::Read(data.RouletteFreeChipsConfig, roulette));
    EXPECT_FALSE(roulette.items.empty());
    EXPECT_GE(data.ScratcherItems.size(), 10) << "a card needs a winner and nine others";
    // Themes 2 to 15 need a refund above zero, which makes fourteen themes.
    for (int theme = 2; theme < 16; ++theme) {
        const auto isOfTheme = [&](const ResultRefundConfig& refund) {
            return refund.scene == static_cast<SceneType>(theme) && refund.value > 0;
        };
        EXPECT_TRUE(std::ranges::any_of(data.MatchResultRefundConfig, isOfTheme)) << theme;
    }
    std::vector<AdRewardItem> rewards;
    // The list sits two levels deep in this text, under "ConfigDataField" and then "Items".
    EXPECT_TRUE(Json::Parse(data.RewardConfig)["ConfigDataField"]["Items"].To(rewards));
    EXPECT_FALSE(rewards.empty());
    // Goes over pointers, so the documents are not copied.
    for (const std::string* document :
         {&data.DocTermsOfService, &data.DocPrivacyPolicy, &data.DocSubscriptionTerms}) {
        EXPECT_TRUE(document->starts_with("Pipwright")) << *document;
    }
}

TEST(RemoteConfig, keeps_what_it_had_when_a_value_is_missing_or_broken) {
    const Ref<ScriptableConfig> config = ShippedConfig();
    for (const std::string& key : config->GetKeys()) {
        const Value shipped = *config->GetValue(key);
        config->RemoveValue(key);
        const LogLines log;
        RemoteConfigData().Update(*config);
        // ElementsAre with one matcher demands exactly one line, so a missing key may neither pass
        // silently nor cause further messages.
        EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Missing value: " + key)));
        // Put back before the next round, which would otherwise find two keys missing and log two
        // lines.
        config->AddValue(key, shipped);
    }

    // These keys get values below that cannot be used: a word for a number, a number too large,
    // and a list with a 7 among its objects.
    for (const char* key : {"interstitialIntervalValue", "rateUsWins", "scratcherItems"}) {
        ExpectError(fmt::format("Wrong value: {}", key));
    }
    EXPECT_EQ(After("interstitialIntervalValue", "soon").InterstitialIntervalValue, 60);
    // Blanks around a number and a plus sign are accepted, so " +90 " is read as 90.
    EXPECT_EQ(After("interstitialIntervalValue", " +90 ").InterstitialIntervalValue, 90);
    // Five billion does not fit into 32 bits. The member keeps its 10 instead of taking a number
    // that has wrapped around.
    EXPECT_EQ(After("rateUsWins", 5'000'000'000).RateUsWins, 10);
    EXPECT_EQ(After("leaverBotDifficulty", "MASTER").LeaverBotDifficulty, Difficulty::Master);
    // The case of a name does not matter, as "MASTER" shows, but an unknown name ends as Easy.
    EXPECT_EQ(After("leaverBotDifficulty", "genius").LeaverBotDifficulty, Difficulty::Easy);
    // One wrong element spoils the whole list: the entry with id "00" is not kept either.
    EXPECT_THAT(After("scratcherItems", R"([{"id":"00"},7])").ScratcherItems, IsEmpty());
    EXPECT_THAT(After("storeProducts", R"({"Products":[{"productId":"no_ads"}]})").StoreProducts,
                ElementsAre(RemoteStoreProduct{.productId = "no_ads"}));
    // The numbers are read from the member "flow2252". Under another name they are not found, so
    // the five defaults stay and a line in the log names the missing member.
    EXPECT_THAT(After("master2BotParameters", R"({"flow2252":[7]})").Master2BotParameters, ElementsAre(7));
    const LogLines log;
    EXPECT_THAT(After("master2BotParameters", R"({"flow":[7]})").Master2BotParameters,
                ElementsAre(0, 30, 60, 15, 4));
    EXPECT_THAT(log.lines, Contains(HasSubstr("[RemoteConfiguration] - Missing 'flow2252' in JSON")));
}

TEST(RemoteConfig, is_read_as_people_write_it_or_not_at_all) {
    for (const char* key : {"matchResultRefundConfig", "beforeMatchConfig", "rouletteFreeChipsConfig"}) {
        ExpectError(fmt::format("Wrong value: {}", key));
    }
    // Writes the refunds as "scene:value " pairs, so that one comparison covers their number,
    // order and content. A rejected list gives an empty text.
    const auto refunds = [](const char* text) {
        std::string list;
        for (const ResultRefundConfig& refund :
             After("matchResultRefundConfig", text).MatchResultRefundConfig)
            list += fmt::format("{}:{} ", EnumNames<SceneType>::Of(refund.scene), refund.value);
        return list;
    };
    // Member names and scene names are read in any case, and a scene may also be given by its
    // number: 2 is RockNRoll.
    EXPECT_EQ(refunds(R"([{"Scene":"hawaii","VALUE":70},{"scene":2,"value":5}])"), "Hawaii:70 RockNRoll:5 ");
    // An unknown name, a number outside the scenes or a word as value rejects the list with its
    // good entries too. The others are an object in place of a list, a text cut off and an empty
    // one.
    for (const char* wrong : {R"([{"scene":2,"value":5},{"scene":"Cellar","value":5}])", R"([{"scene":99}])",
                              R"([{"scene":2,"value":"a lot"}])", "{}", "[", ""}) {
        EXPECT_EQ(refunds(wrong), "") << wrong;
    }
    EXPECT_EQ(After("newUserEngageLNSettings", R"({"items":[{"Title":"Hi"}]})").NotificationSettings.size(),
              1u);

    // Those that windows read.
    const char* wheel = R"([{"sceneType":"Hawaii","items":[{"type":"DominoChips"}]}])";
    // This value is checked by reading it, yet kept as the text that came, so the windows can
    // parse it themselves. A text that fails the check becomes empty.
    EXPECT_EQ(After("beforeMatchConfig", wheel).BeforeMatchConfig, wheel);
    EXPECT_EQ(After("beforeMatchConfig", R"([{"sceneType":"Cellar"}])").BeforeMatchConfig, "");
    // "[]" is valid JSON, but these settings are an object with items, not a list.
    EXPECT_EQ(After("rouletteFreeChipsConfig", "[]").RouletteFreeChipsConfig, "");
}

TEST(RemoteConfig, knows_the_bots_of_each_room) {
    const LogLines log;
    // Both spellings of the first name mean the same room, and the first entry wins, so it stays
    // Guru. "Cellar" and the number for VipClub are left out with a message. Hawaii is a known
    // room with an unknown difficulty, so it stays in the map with Easy.
    RemoteConfigData data = After("roomsBotDifficulty", R"({"zezedarirav": "guru", "ZEZEDARIRAV": "easy",
        "Cellar": "Easy", "VipClub": 4, "Hawaii": "nobody"})");
    EXPECT_THAT(data.roomDifficulty, ElementsAre(Pair(SceneType::ZezedaRirav, Difficulty::Guru),
                                                 Pair(SceneType::Hawaii, Difficulty::Easy)));
    const std::string place = "[Configuration::ParseRoomsBotDifficulty] - ";
    EXPECT_THAT(log.lines, Contains(place + "room duplicate: ZEZEDARIRAV"));
    EXPECT_THAT(log.lines, Contains(place + "couldn't recognize room type from string: Cellar"));
    EXPECT_THAT(log.lines, Contains(place + "wrong value provided for room 3 , string expected!"));

    // The difficulty for leavers also serves rooms that are not in the map: VipClub was dropped
    // above and now gets Medium.
    data.LeaverBotDifficulty = Difficulty::Medium;
    EXPECT_EQ(data.GetBotDifficultyByRoomType(SceneType::ZezedaRirav), Difficulty::Guru);
    EXPECT_EQ(data.GetBotDifficultyByRoomType(SceneType::VipClub), Difficulty::Medium);
}

TEST(RemoteConfig, of_the_outside_service_comes_over_the_one_of_the_game) {
    const DataFolder folder;
    AddAllClasses();
    // The reference is kept through the whole test, so it sees the updates that the data service
    // makes to its config.
    const RemoteConfigData& data = Services::Add<IDataService>(Make<DataService>()).RemoteConfig();
    AddDesktopServices();
    // Set before the first frame. "often" is no number and "newer" is not a key the test expects
    // to matter; neither may keep the other values from arriving.
    dynamic_cast<DesktopRemoteConfig&>(*Services::Get<IRemoteConfig>()).remote = {
        {"offerId", "starter"},
        {"rateUsWins", "3"},
        {"adFrequencyMatches", "often"},
        {"newer", "1"},
        {"docPrivacyPolicy", "All."}};

    const LogLines log;
    Template::Load("SharedObjects")->Create();
    // After a single frame the shipped values are in force, which is why offerId is still "no_ads"
    // although the remote value is already set.
    Frames::Run(0.02);
    EXPECT_EQ(OnlineServices::Instance->ConfigStatus, RemoteConfigStatus::Local);
    EXPECT_EQ(data.OfferId, "no_ads");
    EXPECT_EQ(data.MatchResultRefundConfig.size(), 14);

    // Five more frames are enough for the remote values to arrive. Those that were not sent keep
    // what the game came with.
    for (int frame = 0; frame < 5; ++frame) Frames::Run(0.02);
    EXPECT_EQ(OnlineServices::Instance->ConfigStatus, RemoteConfigStatus::Remote);
    EXPECT_EQ(data.OfferId, "starter");
    EXPECT_EQ(data.RateUsWins, 3);
    EXPECT_EQ(data.AdFrequencyMatches, 1) << "what is no number is not taken over";
    EXPECT_EQ(data.DocPrivacyPolicy, "All.");
    // The text of a document is taken over but must not be written to the log.
    EXPECT_THAT(log.lines, Not(Contains(HasSubstr("All."))));
    // The services are shared by the whole program, so they are removed before another test adds
    // its own.
    Services::Clear();
}
