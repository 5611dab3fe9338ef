/*
 * Shows or hides the icon of the day's bonus and opens its window. Each update of the player runs
 * Check, which hides the icon, shows a bonus that is already known, or asks the server for it; the
 * answer ends in ShowBonus. Frame compares the bonus in the data with the one on display and
 * redraws on a difference. A press goes through OpenWhenKnown, which asks again if there is still
 * no bonus.
 */
#include "game/daily/LiveOpsIconView.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/daily/LiveOpsKeys.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW2118.h"
#include "game/data/player/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizedUIText.h"
#include "game/ui/windows/WindowService.h"

namespace {

// Horizontal offsets of the question panel, for the hidden and the shown icon.
constexpr float questionAlone = 295;
constexpr float questionBesideIcon = -290;

}

void LiveOpsIconView::Fields(FieldList& f) {
    f("txtHeader", txtHeader);
    f("bttnOpen", bttnOpen);
    f("icon", icon);
    f("panelQuestion", panelQuestion);
}

void LiveOpsIconView::Started() {
    dataService = Services::Get<IDataService>();
    windowService = Services::Get<WindowService>();
    networkService = Services::Get<NetworkService>();
    bttnOpen->OnClick.Add(this, &LiveOpsIconView::OpenToday);
    dataService->Player().OnUpdated.Add(this, &LiveOpsIconView::Check);
    // The event tells only of later updates, so the present state is checked by hand. The services
    // must be set before this, as Check uses them.
    Check(dataService->Player());
}

void LiveOpsIconView::Check(const PlayerData& player) {
    if (Situation::LostConnectionMain() || networkService->returningToMatchFromStart ||
        !PW2118_LevelCondition(player).Condition())
        return Hide();
    // Once the question was asked, later updates must not ask it again; its answer draws the icon.
    if (checkConditionResult) return;
    MoveQuestion(questionBesideIcon);
    if (dataService->LiveOps().type != LiveOpsData::Type::None) return ShowBonus();
    // The result lives in a member, not in a local, because the answer comes after this method has
    // returned.
    checkConditionResult.emplace();
    networkService->RequestBonusLever(*checkConditionResult);
    checkConditionResult->OnEnd().Add(this, &LiveOpsIconView::TakeAnswer);
}

// There is another one after midnight.
void LiveOpsIconView::Frame() {
    if (dataService->LiveOps().type != shown) ShowBonus();
}

void LiveOpsIconView::Hide() {
    MoveQuestion(questionAlone);
    Object().SetActive(false);
}

void LiveOpsIconView::MoveQuestion(float x) {
    // Only x changes; the height set in the template is kept.
    if (panelQuestion) panelQuestion->SetOffset({x, panelQuestion->Place().offset.y});
}

// As long as the bonus is not known, it stays as the view has it.
void LiveOpsIconView::ShowBonus() {
    Object().SetActive(true);
    const LiveOpsKeys::Bonus& bonus = LiveOpsKeys::Of(dataService->LiveOps().type);
    // Must be set before the return below, or Frame would find a difference again in the next
    // frame.
    shown = bonus.type;
    if (shown == LiveOpsData::Type::None) return;
    txtHeader->ReinitializeLocalization(std::string(bonus.header));
    icon->picture = Picture::Load(bonus.icon);
}

void LiveOpsIconView::OpenToday() {
    // Quick presses must not start a second routine, which could ask twice and open two windows.
    if (!opening) opening = Start(OpenWhenKnown());
}

// If the answer was lost, he asks again.
Routine LiveOpsIconView::OpenWhenKnown() {
    if (dataService->LiveOps().type == LiveOpsData::Type::None) {
        const AsyncResult<> answer;
        networkService->RequestBonusLever(answer);
        co_await answer;
        ShowBonus();
    }
    const LiveOpsData& bonus = dataService->LiveOps();
    // The data is read again after the wait. If there is still no bonus, no window opens, and the
    // next press asks once more.
    if (bonus.type != LiveOpsData::Type::None) windowService->ShowTodayLiveOpsView(bonus.type, bonus.Timer());
}
