/*
 * Counts each showing and press under the event's name, and colours the dialog by its room before
 * it appears. Both presses take their callback out, close the dialog and only then call it, so the
 * callback finds the dialog already told to hide.
 */
#include "game/ui/dialogs/ZezedaRiravDialog.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/ui/theme/DialogColorfulUI.h"

#include <utility>

void ZezedaRiravDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f("event", event);
    f.Action("OnPlayPress", &ZezedaRiravDialog::OnPlayPress);
    f.Action("OnClosePress", &ZezedaRiravDialog::OnClosePress);
}

void ZezedaRiravDialog::Count(std::string_view what) const {
    AnalyticsManager::SendEvent(fmt::format("{}_{}", event, what));
}

void ZezedaRiravDialog::ShowDialog() {
    Count("show");
    Object().Get<DialogColorfulUI>()->SetData(RoomThemes::Of("Zezeda Rirav"));
    UniversalDialog::ShowDialog();
}

void ZezedaRiravDialog::OnPlayPress(int playerCount) {
    if (!IsShown()) return;
    // With the event "room", 0 players count as "room_play" and 2 as "room_play_2".
    Count(playerCount == 0 ? "play" : fmt::format("play_{}", playerCount));
    const Callback<int> play = std::exchange(OnPlayPressed, {});
    HideDialog();
    play(playerCount);
}

void ZezedaRiravDialog::OnClosePress() {
    if (!IsShown()) return;
    Count("close");
    const Callback<> close = std::exchange(OnClosePressed, {});
    HideDialog();
    close();
}
