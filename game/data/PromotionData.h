#pragma once
#include "engine/scene/Clock.h"
#include "game/basics/PlayerPrefsContainer.h"
#include "game/basics/SerializableDateTime.h"
#include "game/data/DominoMatchType.h"
#include "game/data/MainMenuBlockType.h"
#include "game/data/rooms/RoomPromotionInfo.h"

#include <array>
#include <cstddef>
#include <optional>
#include <string>
#include <vector>

// What the game offers, and when: the free chips for watching ads, the starter pack, the first day's
// discount. And the game that was played last, which the menu offers first.
class PromotionData {
public:
    PromotionData();

    static constexpr float TimerSeconds = 600; // that the starter pack is offered

    // Chips for an ad after a match, and for each of the four free-chips ads, in both variants.
    static constexpr int VictoryRewardAdValueA = 200;
    static constexpr int VictoryRewardAdValueB = 1200;
    static constexpr std::array RewardChipsA = {200, 400, 800, 1600};
    static constexpr std::array RewardChipsB = {1200, 2400, 4800, 9600};

    std::vector<std::string> PendingBonus; // told one by one in the menu
    bool IsPendingBonusDialog = false;
    std::optional<RoomPromotionInfo> PromotedRoomInfo;
    Clock::Utc CurrentLaunch; // when the starter pack is no longer offered
    bool IsStarterPackOfferStarted = false;
    bool IsFirstLaunch = false;
    bool DidPurchase = false;
    int LeaderBoardDailyTotalPlayers = 0;

    // --- The first launch on this device

    Clock::Utc FirstLaunchDate() const { return firstLaunchDate.Data().UtcValue(); }
    // True only for the first call on this device; the offer of the starter pack can start anew.
    void SetFirstLaunch();
    void SetStarterPackTimer();
    // Negative after the first day.
    Clock::Ticks DiscountOfferTimer() const;

    // --- The free chips: four ads, and a day's pause once all were watched

    // Which of them can still be watched.
    const std::array<bool, 4>& RewardedChipsResult() const { return rewardedChipsResult; }
    void SetRewardedChipsResult(std::size_t index, bool watchable);
    Clock::Utc RewardChipsDataTime() const { return rewardChipsDataTime; }
    void SetRewardChipsDataTime(); // a day from now
    Clock::Ticks GetRewardChipsTimeSpan() const { return rewardChipsDataTime - Clock::UtcNow(); }
    bool NeedShowTimer() const;
    // Once the pause is over, all four can be watched again.
    bool IsTimerOff();
    bool NeedUpdateButtons() { return NeedShowTimer() && IsTimerOff(); }

    // --- What the menu offers first

    void SaveCenteredBlock(MainMenuBlockType mainMenuBlockType);
    int GetCenteredBlock() const; // its place in the menu, from 0
    DominoMatchType LastPlayedMode() const { return lastPlayedMode; }
    void SaveLastPlayedMode(DominoMatchType dominoMatchType);

private:
    void LoadRewardedDateTime();

    PlayerPrefsContainer<SerializableDateTime> firstLaunchDate;
    std::array<bool, 4> rewardedChipsResult{};
    Clock::Utc rewardChipsDataTime;
    DominoMatchType lastPlayedMode = DominoMatchType::AllFive;
};
