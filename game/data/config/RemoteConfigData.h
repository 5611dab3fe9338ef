#pragma once
#include "game/data/config/RemoteNotificationSettings.h"
#include "game/data/config/RemoteStoreProduct.h"
#include "game/data/config/ScratcherGameConfig.h"
#include "game/data/config/ViewConfigs.h"
#include "game/data/rooms/Difficulty.h"
#include "game/data/rooms/SceneType.h"

#include <cstdint>
#include <fmt/format.h>
#include <map>
#include <string>
#include <vector>

class IConfig;

// What can be changed for all players without a new version of the game. The values below hold until a
// configuration is read: first the one that comes with the game, then the one of the outside service. So
// whoever needs a value reads it anew each time, and one in JSON with Json::ToFreely.
//
// A flow is "a" for the players who keep what there was, and "b" for those who get something new.
class RemoteConfigData {
public:
    // What is missing or cannot be read stays as it was, with a line in the log.
    void Update(const IConfig& config);

    // --- Rooms and what opens them

    bool IsZezedaRiravByDefault = false; // for a player's first match
    static constexpr bool ScrollToZezedaRiravPoorUsers = false;
    int TotalGamesMoveToFirstRoom = 10;
    std::string LevelUnlockThemesFlow = "a";
    std::string UnlockDrawAndBlockAt20Flow = "b";
    int UnlockDrawAndBlockLevel = 5;
    std::string VipStatusFlow = "b";

    // --- Bots. What they play like is decided by the server, which is sent most of this.

    Difficulty LeaverBotDifficulty = Difficulty::Easy; // of one that goes on for a player who has left
    std::map<SceneType, Difficulty> roomDifficulty;    // the same, in rooms where it differs
    std::string SimpleAI = "a";
    std::string Bots2 = "a";
    std::int64_t RandomMasterPercent = 0;
    std::string BeginnersLuckFlow = "a";
    std::vector<int> Master2BotParameters = {0, 30, 60, 15, 4};

    Difficulty GetBotDifficultyByRoomType(SceneType roomType) const;

    // --- Before, between and after matches

    std::string BeforeMatchFlow = "b"; // a wheel to turn before the match
    std::string BeforeMatchConfig;     // a list of BeforeMatchmakingSpinwheelViewConfig
    int BeforeMatchFlowFrequency = 3;
    std::string OnNextRoundFlow = "default";
    std::string RoundSummaryFlow = "b";
    int RoundSummaryFlowBonusDuration = 7;
    int RoundSummaryFlowWinPointsEdge = 150;
    std::string ScratcherMatchResultFlow = "b";
    std::vector<ScratcherGameConfig::Item> ScratcherItems;
    std::vector<ResultRefundConfig> MatchResultRefundConfig;
    int RateUsWins = 10;

    // --- Ads: each so many matches or mini-games, and no sooner than so many seconds after the last

    int AdFrequencyMiniGames = 3;
    int AdFrequencyMatches = 1;
    int AdFrequencyMatchesFromMainMenu = 1;
    std::string FirstTenMatchesFlow = "a";
    std::string InterstitialIntervalFlow = "b";
    int InterstitialIntervalValue = 60;
    bool IsRewardedAdToStart = false; // one that gives a reward in place of one that does not
    std::string RewardConfig;         // {"ConfigDataField":{"Items":[...]}}, each an AdRewardItem

    // --- What is given. Of two amounts the second is for FreeInflow "b".

    std::string FreeInflow = "b";
    int TutorialRewardChipsValue = 2000;
    std::string TutorialRewardChipsText() const { return fmt::format("{} FREE", TutorialRewardChipsValue); }
    int LowRoomLeaverRewardLimit = 1000;
    static constexpr int LeaverRewardLowA = 200; // for an ad on the way out of a match, in the first rooms
    static constexpr int LeaverRewardLowB = 500;
    static constexpr int LeaverRewardHighA = 1000; // and in the others
    static constexpr int LeaverRewardHighB = 2400;
    int LeaverRewardLow() const { return FreeInflow == "b" ? LeaverRewardLowB : LeaverRewardLowA; }
    int LeaverRewardHigh() const { return FreeInflow == "b" ? LeaverRewardHighB : LeaverRewardHighA; }
    std::string SpinwheelFlow = "default";
    std::string RouletteFreeChipsFlow = "b";
    std::string RouletteFreeChipsConfig; // a ::RouletteFreeChipsConfig
    std::string DailyMissionsFlow = "a";

    // --- Offers

    std::string OfferId = "no_ads";
    std::string StoreUpsellVariant = "upsell_03";
    std::vector<RemoteStoreProduct> StoreProducts;
    std::string OnStoreFlow = "a";
    int MenuBannerReloadTime = 30;
    int NoPurchasesDays = 30; // without a purchase, until the next room is offered
    int BonusPackActive = 0;
    std::string NoAdsProduct = "no_ads";
    std::string NoAdsUpsellFlow = "b";
    int NoAdsDownsellShowFrequency = 1;
    int NoAdsDownsellShowCount = 1;

    // --- Players

    std::string RegistrationFlow = "default";
    std::string OnBoardingFlow = "default";
    std::string AbleChangeName = "a"; // those with "a" are
    std::string EnableDailyLeaderBoard = "a";
    std::vector<RemoteNotificationSettings> NotificationSettings; // that call new players back

    // --- Documents

    std::string DocTermsOfService;
    std::string DocPrivacyPolicy;
    std::string DocSubscriptionTerms;
};
