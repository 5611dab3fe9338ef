/*
 * Fills RemoteConfigData from a configuration of keys and values. Update goes through the table of
 * entries, each of which ties a key to a function that turns the value's text into a field. Simple
 * fields share the templates, while values with a form of their own have their own readers. A
 * reader answers with an empty text or a problem, which Update logs before it goes on, so one bad
 * value does not hold up the others. The order matters where a reader uses a field that an earlier
 * one has set.
 */
#include "game/data/config/RemoteConfigData.h"

#include "engine/text/Json.h"
#include "engine/text/Log.h"
#include "engine/text/Names.h"
#include "game/basics/StringExtensions.h"
#include "game/data/config/IConfig.h"

#include <optional>

namespace {

using Data = RemoteConfigData;

// A value's name in any letter case, or its number.
template<class Enum>
std::optional<Enum> Named(std::string_view text) {
    // Stops at the first number without a name, so the enum's values have to run from 0 without a
    // gap. Numbers are compared as text: 1 is found, 01 is not.
    for (int i = 0; !EnumNames<Enum>::Of(static_cast<Enum>(i)).empty(); ++i) {
        const auto value = static_cast<Enum>(i);
        if (text == std::to_string(i) || IsSameName(text, EnumNames<Enum>::Of(value))) return value;
    }
    return std::nullopt;
}

// A number may be written by hand: " +5 ".
std::string_view WithoutSpace(std::string_view text) {
    text = StringExtensions::Trim(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    return text;
}

// --- How the values are read. Each tells what is wrong with the text, if anything is, and then changes
// nothing.

using Problem = std::string_view;
// Update takes an empty text as success, so this one has to stay empty and a real problem must say
// something.
constexpr Problem none;
constexpr Problem wrongValue = "[RemoteConfiguration] - Wrong value";

template<std::string Data::*field>
Problem Text(Data& data, const std::string& text) {
    // Cannot fail: an empty text replaces the default as well.
    data.*field = text;
    return none;
}

template<auto field>
Problem Plain(Data& data, const std::string& text) {
    // Parsed into a copy, so that a text that is refused halfway leaves the field alone.
    auto value = data.*field;
    if (!FieldTypeOf<decltype(value)>().parse(&value, WithoutSpace(text))) return wrongValue;
    data.*field = value;
    return none;
}

template<auto field>
Problem List(Data& data, const Json& json) {
    return json.ToFreely(data.*field) ? none : wrongValue;
}
// The type of Entry::read picks this overload for the table; the readers further down call the
// other one with a part of a larger document.
template<auto field>
Problem List(Data& data, const std::string& text) {
    return List<field>(data, Json::Parse(text));
}

// A record that is kept as it is written, for the window that shows it.
template<auto field, class Record>
Problem Written(Data& data, const std::string& text) {
    // The record serves only as a check and is dropped: a text that does not fit it never replaces
    // the one in the field.
    Record record;
    if (!Json::Parse(text).ToFreely(record)) return wrongValue;
    data.*field = text;
    return none;
}

Problem ReadLeaverBotDifficulty(Data& data, const std::string& text) {
    // An unknown name falls back to the field itself, so it changes nothing.
    data.LeaverBotDifficulty = Named<Difficulty>(text).value_or(data.LeaverBotDifficulty);
    return none;
}

// Adds one room if its value is a text, its name is known and it is not there yet. Otherwise the
// room is logged here and left out, and the others still go in. Since a name and its number give
// the same type, a room listed both ways keeps the difficulty of the first.
void AddRoom(Data& data, const Json::Member& room, std::size_t position) {
    constexpr std::string_view place = "[Configuration::ParseRoomsBotDifficulty]";
    const std::optional<SceneType> type = Named<SceneType>(room.name);
    if (!room.value.IsText()) {
        Log::Error("{} - wrong value provided for room {} , string expected!", place, position);
    } else if (!type) {
        Log::Error("{} - couldn't recognize room type from string: {}", place, room.name);
    } else if (data.roomDifficulty.contains(*type)) {
        Log::Error("{} - room duplicate: {}", place, room.name);
    } else {
        // The fallback is copied in, so a later change of LeaverBotDifficulty alone does not reach
        // this room.
        const Difficulty difficulty = Named<Difficulty>(room.value.Text()).value_or(data.LeaverBotDifficulty);
        data.roomDifficulty[*type] = difficulty;
        Log::Info("{} - parsed roomType: {} difficulty: {}", place, EnumNames<SceneType>::Of(*type),
                  EnumNames<Difficulty>::Of(difficulty));
    }
}

Problem ReadRoomsBotDifficulty(Data& data, const std::string& text) {
    const Json rooms = Json::Parse(text);
    if (!rooms.IsObject()) {
        return "[Configuration::ParseRoomsBotDifficulty] - wrong value provided, JSON object expected!";
    }
    // Only after the check, so a text that is no object keeps the old rooms. Without the clearing,
    // a second Update would take each room it knows for a duplicate and keep its old difficulty.
    data.roomDifficulty.clear();
    for (std::size_t i = 0; i < rooms.Members().size(); ++i) AddRoom(data, rooms.Members()[i], i);
    return none;
}

Problem ReadNotificationSettings(Data& data, const std::string& text) {
    // Nothing set is no error: the list stays as it is and nothing is logged.
    if (text.empty()) return none;
    const Problem problem = List<&Data::NotificationSettings>(data, Json::Parse(text).Find("Items"));
    return problem.empty() ? none : "[RemoteConfiguration] - Failed to parse engage notification settings";
}

Problem ReadMaster2BotParameters(Data& data, const std::string& text) {
    if (text.empty()) return none;
    const Json flows = Json::Parse(text);
    // A missing flow gets a message of its own, apart from one whose list cannot be read. Other
    // flows in the object are not looked at.
    if (flows.IsObject() && !flows.Has("flow2252"))
        return "[RemoteConfiguration] - Missing 'flow2252' in JSON";
    const Problem problem = List<&Data::Master2BotParameters>(data, flows["flow2252"]);
    return problem.empty() ? none : "[RemoteConfiguration] - Failed to parse master 2 bot parameters";
}

Problem ReadStoreProducts(Data& data, const std::string& text) {
    if (text.empty()) return none;
    const Problem problem = List<&Data::StoreProducts>(data, Json::Parse(text).Find("Products"));
    return problem.empty() ? none : "[StoreConfig] - failed to parse product config";
}

// A plain function pointer is enough, as the member to fill is fixed by the template argument or
// in the reader itself.
struct Entry {
    std::string_view key;
    Problem (*read)(Data& data, const std::string& text);
};

// In the order in which they are read.
constexpr Entry entries[] = {
    {"scrollToZezedaRirav", Plain<&Data::IsZezedaRiravByDefault>},
    {"menuBannerReloadTime", Plain<&Data::MenuBannerReloadTime>},
    {"adFrequencyMiniGames", Plain<&Data::AdFrequencyMiniGames>},
    {"adFrequencyMatches", Plain<&Data::AdFrequencyMatches>},
    {"adFrequencyMatchesFromMainMenu", Plain<&Data::AdFrequencyMatchesFromMainMenu>},
    {"noAdsDownsellShowFrequency", Plain<&Data::NoAdsDownsellShowFrequency>},
    {"noAdsDownsellShowCount", Plain<&Data::NoAdsDownsellShowCount>},
    {"lowRoomLeaverRewardLimit", Plain<&Data::LowRoomLeaverRewardLimit>},
    {"leaverBotDifficulty", ReadLeaverBotDifficulty},
    {"roomsBotDifficulty", ReadRoomsBotDifficulty}, // after the one above, which stands in for unknown ones
    {"newUserEngageLNSettings", ReadNotificationSettings},
    {"rewardConfig", Text<&Data::RewardConfig>},
    {"rewardedInsteadOfInterstitial", Plain<&Data::IsRewardedAdToStart>},
    {"offerId", Text<&Data::OfferId>},
    {"upsellVariant", Text<&Data::StoreUpsellVariant>},
    {"noPurchasesDays", Plain<&Data::NoPurchasesDays>},
    {"registrationFlow", Text<&Data::RegistrationFlow>},
    {"onBoardingFlow", Text<&Data::OnBoardingFlow>},
    {"onStoreFlow", Text<&Data::OnStoreFlow>},
    {"nextRoundFlow", Text<&Data::OnNextRoundFlow>},
    {"docTermsOfService", Text<&Data::DocTermsOfService>},
    {"docPrivacyPolicy", Text<&Data::DocPrivacyPolicy>},
    {"spinwheelFlow", Text<&Data::SpinwheelFlow>},
    {"simpleAI", Text<&Data::SimpleAI>},
    {"tutorialRewardChips", Plain<&Data::TutorialRewardChipsValue>},
    {"bonusPackActive", Plain<&Data::BonusPackActive>},
    {"ableChangeName", Text<&Data::AbleChangeName>},
    {"rateUsWins", Plain<&Data::RateUsWins>},
    {"noAdsUpsellFlow", Text<&Data::NoAdsUpsellFlow>},
    {"enableDailyLeaderBoard", Text<&Data::EnableDailyLeaderBoard>},
    {"freeInflow", Text<&Data::FreeInflow>},
    {"bots2", Text<&Data::Bots2>},
    {"vipStatusFlow", Text<&Data::VipStatusFlow>},
    {"totalGamesMoveToFirstRoom", Plain<&Data::TotalGamesMoveToFirstRoom>},
    {"firstTenMatchesFlow", Text<&Data::FirstTenMatchesFlow>},
    {"randomMasterPercent", Plain<&Data::RandomMasterPercent>},
    {"beginnersLuck", Text<&Data::BeginnersLuckFlow>},
    {"levelUnlockThemesFlow", Text<&Data::LevelUnlockThemesFlow>},
    {"unlockDrawAndBlockAt20Flow", Text<&Data::UnlockDrawAndBlockAt20Flow>},
    {"dailyMissionsFlow", Text<&Data::DailyMissionsFlow>},
    {"unlockDrawAndBlockLevel", Plain<&Data::UnlockDrawAndBlockLevel>},
    {"master2BotParameters", ReadMaster2BotParameters},
    {"roundSummaryFlow", Text<&Data::RoundSummaryFlow>},
    {"roundSummaryFlowBonusDuration", Plain<&Data::RoundSummaryFlowBonusDuration>},
    {"roundSummaryFlowWinPointsEdge", Plain<&Data::RoundSummaryFlowWinPointsEdge>},
    {"beforeMatchFlow", Text<&Data::BeforeMatchFlow>},
    {"beforeMatchConfig",
     Written<&Data::BeforeMatchConfig, std::vector<BeforeMatchmakingSpinwheelViewConfig>>},
    {"beforeMatchFlowFrequency", Plain<&Data::BeforeMatchFlowFrequency>},
    {"rouletteFreeChipsFlow", Text<&Data::RouletteFreeChipsFlow>},
    {"rouletteFreeChipsConfig", Written<&Data::RouletteFreeChipsConfig, RouletteFreeChipsConfig>},
    {"matchResultRefundConfig", List<&Data::MatchResultRefundConfig>},
    {"scratcherMatchResultFlow", Text<&Data::ScratcherMatchResultFlow>},
    {"scratcherItems", List<&Data::ScratcherItems>},
    {"interstitialIntervalFlow", Text<&Data::InterstitialIntervalFlow>},
    {"interstitialIntervalValue", Plain<&Data::InterstitialIntervalValue>},
    {"docSubscriptionTerms", Text<&Data::DocSubscriptionTerms>},
    {"noAdsProduct", Text<&Data::NoAdsProduct>},
    {"storeProducts", ReadStoreProducts},
};

}

void RemoteConfigData::Update(const IConfig& config) {
    for (const Entry& entry : entries) {
        const Value* value = config.GetValue(entry.key);
        // The problem is only a view, and the text given to read is gone after this statement, so
        // readers must return literals and not a part of that text.
        const Problem problem =
            value ? entry.read(*this, value->ToString()) : "[RemoteConfiguration] - Missing value";
        if (!problem.empty()) Log::Error("{}: {} {}", problem, entry.key, value ? value->ToString() : "");
    }
}

Difficulty RemoteConfigData::GetBotDifficultyByRoomType(SceneType roomType) const {
    // Looked up at each call, so a room that is not listed follows LeaverBotDifficulty as it is
    // now: with Easy there and no rooms read, each type gives Easy.
    const auto found = roomDifficulty.find(roomType);
    return found == roomDifficulty.end() ? LeaverBotDifficulty : found->second;
}
