/*
 * Shows how far the player has come within his level, as a bar and as a text of earned and needed
 * experience. Started subscribes Show to profile updates, and Show picks between the present
 * amount and the one from before experience was earned. The SetXpText with a duration runs from a
 * given amount up to the present one.
 */
#include "game/profile/XpView.h"

#include "engine/scene/Tween.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/player/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/profile/LevelInfo.h"
#include "game/services/Services.h"
#include "game/ui/TextUtility.h"

#include <algorithm>

void XpView::Fields(FieldList& f) {
    f("slider", slider);
    f("txtXpAmount", txtXpAmount);
}

void XpView::Started() {
    dataService = Services::Get<IDataService>();
    // Outside the test group the whole object goes, before anything is subscribed.
    if (!PW1916_AbTestCondition(dataService->RemoteConfig()).Condition()) return Object().Destroy();
    dataService->Player().OnUpdated.Add(this, &XpView::Show);
    Situation::OnLostConnectionMain.Add(this, &XpView::ForgetEarned);
    Show(dataService->Player());
}

void XpView::Show(const PlayerData& player) {
    const PW1916_XpEarnedCondition earned(dataService->Player());
    const bool isLevelNew = Services::Get<NetworkService>()->HasLevelGift(); // he is told of that instead
    // The old amount stays on view here, so that the rise can be played from it.
    if (!isLevelNew && earned.Condition()) return SetXpText(earned.GetXpBefore());
    Tween::StopAll(*slider); // which would go on to what he had
    SetXpText(player.XpAmount());
}

void XpView::ForgetEarned() const {
    // This draws nothing itself; the view changes with the next Show.
    PW1916_XpEarnedCondition(dataService->Player()).ResetXpBefore();
}

void XpView::SetXpText(int value) {
    const LevelProgress way = LevelInfo::Progress(dataService->Player().Level(), value);
    // At level 3, which begins at 550 and takes 500, an amount of 800 sets the bar to 0.5. An
    // amount from before the level began would be negative and is clamped to 0.
    slider->SetValue(std::clamp(way.fraction, 0.0f, 1.0f));
    TextUtility::SetText(*txtXpAmount, AmountHelper::GetFullText(way.earned) + " / " +
                                           AmountHelper::GetFullText(way.needed));
}

void XpView::SetXpText(int value, float duration) {
    const PlayerData& player = dataService->Player();
    // Both amounts are measured against the present level, so the needed number stays the same
    // while the earned one counts up.
    const LevelProgress before = LevelInfo::Progress(player.Level(), value);
    const LevelProgress now = LevelInfo::Progress(player.Level(), player.XpAmount());
    // A negative number would turn into a huge one when cast to unsigned, hence the limit at 0.
    // The running number takes the place of {0}.
    TextUtility::DoChangeValues(*txtXpAmount, static_cast<std::uint64_t>(std::max(before.earned, 0)),
                                static_cast<std::uint64_t>(std::max(now.earned, 0)),
                                "{0} / " + AmountHelper::GetFullText(now.needed), duration);
    Tween::PunchScale(txtXpAmount->Object(), {0, 1, 0}, duration);
    // The bar is put at the old amount first, so that the tween starts from there.
    slider->value = std::clamp(before.fraction, 0.0f, 1.0f);
    Tween::Field(*slider, &ProgressBar::value, std::clamp(now.fraction, 0.0f, 1.0f), duration);
}
