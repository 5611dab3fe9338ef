/*
 * Shows a player's points for the round and in all, runs the ring of time around his portrait and
 * counts a bonus into both numbers. Show has to come first, because it keeps the copy of the
 * player that the other methods print and add to. In AddPoints that copy changes at once, while
 * the texts follow when their stars have landed.
 */
#include "game/results/rounds/RoundSummarySeat.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/match/hud/PlayerHalo.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr float ringSeconds = 1, ringTurn = -60;
constexpr float Duration = 0.5f;
constexpr float shineSeconds = 1;
constexpr glm::vec3 punch{0, -24, 0};

}

void RoundSummarySeat::Fields(FieldList& f) {
    f("username", username);
    f("roundValue", roundValue);
    f("totalValue", totalValue);
    f("icon", icon);
    f("panelVip", panelVip);
    f("plate", plate);
    f("halo", halo);
    f("shining0", shining0);
    f("shining1", shining1);
    f("gainColor", gainColor);
}

void RoundSummarySeat::Show(const RoundSummaryViewConfig::Player& newPlayer, bool isMine) {
    player = newPlayer;
    username->text = player.username;
    icon->picture = player.icon;
    panelVip->SetActive(player.vip);
    if (isMine) plate->SetStyle("plateOnTurn");
    ShowGain();
    ShowTotal();
}

void RoundSummarySeat::ShowGain() {
    // A gain of 5 reads +5 in its own colour; 0 and -3 are printed as they are, in the colour of
    // the total.
    const bool hasGained = player.roundValue > 0;
    roundValue->Print("{}{}", hasGained ? "+" : "", player.roundValue);
    roundValue->color = hasGained ? gainColor : totalValue->color;
}

void RoundSummarySeat::ShowTotal() {
    totalValue->Print("{}", player.totalValue);
}

void RoundSummarySeat::ShowTime(float fraction) {
    halo->Object().SetActive(true);
    halo->SetFillAmount(fraction);
}

void RoundSummarySeat::HideTime() {
    Tween::Scale(halo->Object(), 0, ringSeconds);
    Tween::Spin(halo->Object(), {0, 0, ringTurn}, ringSeconds);
}

void RoundSummarySeat::AddPoints(int points) {
    // With 20 in the round, 80 in all and a bonus of 10, the texts turn to +30 and then, half a
    // second later, to 90.
    player.roundValue += points;
    player.totalValue += points;
    Start(Count(shining0, roundValue, &RoundSummarySeat::ShowGain, 0));
    Start(Count(shining1, totalValue, &RoundSummarySeat::ShowTotal, Duration));
}

// The move isn't awaited, so the star flies and shrinks together. After 1 second of shrinking and
// 0.5 of the punch the new number is printed, 1.5 seconds after the delay. The method passed as
// show decides which number that is.
Routine RoundSummarySeat::Count(Ref<SceneObject> shining, Ref<Text> value, void (RoundSummarySeat::*show)(),
                                float delay) {
    co_await Seconds(delay);
    shining->SetActive(true);
    Tween::MoveY(*shining, value->Object().Position().y, Duration).With(Ease::InExpo);
    co_await Tween::Scale(*shining, 0, shineSeconds).With(Ease::InExpo);
    co_await Tween::PunchPosition(value->Object(), punch, Duration);
    (this->*show)();
    SoundManager::PlayOneShot(SoundEffectType::Collect);
}
