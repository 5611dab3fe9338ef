#include "game/match/hud/OpponentUIContainer.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/match/Level.h"
#include "game/match/PlayerBehavior.h"
#include "game/match/hud/OpponentUI.h"
#include "game/table/MatchData.h"

void OpponentUIContainer::Fields(FieldList& f) {
    f("PlayerUI", PlayerUI);
    f("onlyOpponentTemplate", onlyOpponentTemplate);
    f("opponentTemplate", opponentTemplate);
    f("UncoveredOpponents", UncoveredOpponents);
}

void OpponentUIContainer::MakePanels(std::size_t count) {
    if (opponentsQueue.size() == count) return;
    for (const Ref<OpponentUI>& old : opponentsQueue) old->Object().Destroy();
    opponentsQueue.clear();
    const Ref<Template> panel = count == 1 ? onlyOpponentTemplate : opponentTemplate;
    for (std::size_t i = 0; i < count; ++i) opponentsQueue.push_back(panel->Create(&Object()).Get<OpponentUI>());
}

void OpponentUIContainer::Initialize() {
    const std::vector<Ref<PlayerBehavior>>& players = Level::I->Players;
    if (players.empty()) return;
    MakePanels(players.size() - 1);
    const MatchData& match = Services::Get<IDataService>()->Match();
    const auto mine = static_cast<std::size_t>(match.myPlayerIndex);
    for (std::size_t i = 0; i < players.size(); ++i) {
        const std::size_t seat = (mine + i) % players.size();
        const Ref<::PlayerUI> panel = i == 0 ? PlayerUI : Ref<::PlayerUI>(opponentsQueue[i - 1]);
        panel->OriginalContainer = panel->Object().Parent();
        panel->UncoveredContainer = UncoveredOpponents;
        panel->isFastMode = Level::I->IsFastMode();
        players[seat]->UIData = panel;
        panel->InitData(match.players.at(seat));
        panel->BackToNormal();
    }
}

void OpponentUIContainer::Highlight(float fillAmount, int indexCurrentPlayer) {
    const std::vector<Ref<PlayerBehavior>>& players = Level::I->Players;
    for (std::size_t seat = 0; seat < players.size(); ++seat) {
        players[seat]->UIData->ResetHaloTimer();
        players[seat]->UIData->BackToNormal();
    }
    players.at(static_cast<std::size_t>(indexCurrentPlayer))->UIData->Highlight(fillAmount);
}

void OpponentUIContainer::SetAllToNormal() {
    for (const Ref<PlayerBehavior>& player : Level::I->Players) player->UIData->BackToNormal();
}
