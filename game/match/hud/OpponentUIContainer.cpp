/*
 * Makes the opponents' panels and ties every seat to one. Initialize() has MakePanels() build or
 * keep them and then stores a panel in the UIData of each player. Highlight() and SetAllToNormal()
 * go through that field, so they need Initialize() first, while ProcessMessage() looks for the
 * sender's id among the panels.
 */
#include "game/match/hud/OpponentUIContainer.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/data/IDataService.h"
#include "game/match/hud/OpponentUI.h"
#include "game/match/level/Level.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/chat/ChatMessage.h"

void OpponentUIContainer::Fields(FieldList& f) {
    f("PlayerUI", PlayerUI);
    f("onlyOpponentTemplate", onlyOpponentTemplate);
    f("opponentTemplate", opponentTemplate);
    f("teacherTemplate", teacherTemplate);
    f("severalOffset", severalOffset);
    f("UncoveredOpponents", UncoveredOpponents);
}

// Each panel has a place in this row and the same one over the shadow.
void OpponentUIContainer::MakePanels(std::size_t count, bool isTaught) {
    const Ref<Template> panel = count > 1  ? opponentTemplate
                                : isTaught ? teacherTemplate
                                           : onlyOpponentTemplate;
    // Panels that still fit are kept and only get new data. The number alone wouldn't do, as the
    // teacher and a single opponent both make one.
    if (opponentsQueue.size() == count && panel == shownTemplate) return;
    shownTemplate = panel;
    // Both rows are emptied with DestroyNow(), as the loop ends only when no child is left.
    for (SceneObject* const row : {&Object(), UncoveredOpponents.Get()}) {
        while (!row->Children().empty()) row->Children().back()->DestroyNow();
        row->SetOffset({count == 1 ? 0 : severalOffset, row->Offset().y});
    }
    opponentsQueue.clear();
    for (std::size_t i = 0; i < count; ++i) {
        // Made in the row first, because the slots take their size from it, and then moved into
        // its own slot.
        const Ref<OpponentUI> opponent = panel->Create(&Object()).Get<OpponentUI>();
        opponent->OriginalContainer = &MakeSlot(Object(), opponent->Object());
        opponent->UncoveredContainer = &MakeSlot(*UncoveredOpponents, opponent->Object());
        opponent->Object().SetParent(opponent->OriginalContainer, false);
        opponentsQueue.push_back(opponent);
    }
}

SceneObject& OpponentUIContainer::MakeSlot(SceneObject& container, const SceneObject& panel) const {
    SceneObject& slot = SceneObject::New("slot", &container);
    slot.MakeInterface();
    slot.SetSize(panel.Size());
    return slot;
}

void OpponentUIContainer::Initialize() {
    const std::vector<Ref<PlayerBehavior>>& players = Level::I->Players;
    // With no players, size() - 1 below would wrap round to a huge count.
    if (players.empty()) return;
    const MatchData& match = Services::Get<IDataService>()->Match();
    MakePanels(players.size() - 1, match.isTutorial);
    const auto mine = static_cast<std::size_t>(match.myPlayerIndex);
    for (std::size_t i = 0; i < players.size(); ++i) {
        // Counts on from the player's own seat and wraps: with 4 players and seat 2 the order is
        // 2, 3, 0, 1. Seat 2 gets the player's own panel, the others opponentsQueue[0] to [2].
        const std::size_t seat = (mine + i) % players.size();
        const Ref<::PlayerUI> panel = i == 0 ? PlayerUI : Ref<::PlayerUI>(opponentsQueue[i - 1]);
        panel->isFastMode = Level::I->IsFastMode();
        players[seat]->UIData = panel;
        panel->InitData(match.players.at(seat));
        panel->BackToNormal();
    }
}

void OpponentUIContainer::Highlight(float fillAmount, int indexCurrentPlayer) {
    const std::vector<Ref<PlayerBehavior>>& players = Level::I->Players;
    // Resets every panel, so it needn't know whose turn it was before.
    for (const Ref<PlayerBehavior>& player : players) {
        player->UIData->ResetHaloTimer();
        player->UIData->BackToNormal();
    }
    players.at(static_cast<std::size_t>(indexCurrentPlayer))->UIData->Highlight(fillAmount);
}

void OpponentUIContainer::SetAllToNormal() {
    for (const Ref<PlayerBehavior>& player : Level::I->Players) player->UIData->BackToNormal();
}

void OpponentUIContainer::ProcessMessage(const ChatMessage& message) {
    if (message.isMine) return PlayerUI->ShowTheMessage(message);
    for (const Ref<OpponentUI>& opponent : opponentsQueue) {
        if (opponent->id == message.UserId) opponent->ShowTheMessage(message);
    }
}
