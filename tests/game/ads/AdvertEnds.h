#pragma once
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/services/DesktopAdvertising.h"
#include "engine/ui/GroupOpacity.h"
#include "game/ads/AdManagerBase.h"
#include "game/ads/VideoCard.h"
#include "game/core/LoadingCoverService.h"
#include "game/data/AdIds.h"
#include "game/data/IDataService.h"
#include "game/services/Services.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogManager.h"

#include <gtest/gtest.h>

// What can become of an ad for whoever has asked for it.
struct AdvertEnd {
    const char* name;
    bool isWatched = false;  // to its end: what it promised is due
    bool isLineLost = false; // while it shows
    int loadError = 0;
    int showError = 0;
};
constexpr AdvertEnd advertEnds[] = {
    {.name = "paid", .isWatched = true},
    {.name = "closed early"},
    {.name = "not loaded", .loadError = AdError::nothingToShow},
    {.name = "not displayed", .showError = 5},
    {.name = "line lost", .isWatched = true, .isLineLost = true},
};

// Puts one through all of it. He asks for an ad, and has gone on some seconds later, whatever became of it;
// the check tells whether he did so once, and was paid once or not at all. Nothing may be left over the
// screen.
//
//     TryAdvertEnds([&](bool isThere) { server->SetWithinReach(isThere); }, [&] { Tap(freeChips); },
//                   [&](const AdvertEnd& end) { EXPECT_EQ(TakeChips(), end.isWatched ? 200 : 0); });
template<class SetLine, class Ask, class Check>
void TryAdvertEnds(SetLine setLine, Ask ask, Check check) {
    const auto wait = [](double seconds) {
        for (double time = 0; time < seconds; time += 0.05) Frames::Run(0.05);
    };
    const AdIds& units = Services::Get<IDataService>()->AdIds();
    auto& ads = static_cast<DesktopAdvertising&>(*Services::Get<IAdvertising>());
    ads.hasOnlyRewarded = false;
    ads.secondsOnScreen = 2;
    for (const AdvertEnd& end : advertEnds) {
        SCOPED_TRACE(end.name);
        ads.Load(Ad::Format::Interstitial, units.InterstitialDefault);
        ads.Load(Ad::Format::Rewarded, units.RewardedDefault);
        ads.Load(Ad::Format::Rewarded, units.RewardedRefund);
        wait(0.1);
        ads.loadError.code = end.loadError;
        ads.showError.code = end.showError;
        ads.paysRewards = end.isWatched;
        if (end.loadError != 0) ads.Expire();
        ask();
        wait(1.5);
        if (end.isLineLost) setLine(false);
        wait(8);

        check(end);
        EXPECT_FALSE(AdManagerBase::I->isAdServiceRunning);
        EXPECT_FALSE(Scenes::Find<VideoCard>());
        EXPECT_FALSE(DialogManager::Instance->IsLoading());
        EXPECT_FALSE(BigLoadingBehaviour::Instance->IsShown());
        if (const Ref<LoadingCoverService> cover = Scenes::Find<LoadingCoverService>())
            EXPECT_EQ(cover->Object().Get<GroupOpacity>()->opacity, 0);

        ads.loadError = ads.showError = {};
        if (end.isLineLost) setLine(true);
    }
}
