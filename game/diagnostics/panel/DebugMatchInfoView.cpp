/*
 * Shows a match as plain text when the window opens. The text is made once, from the match in the
 * bundle, so later changes to the match do not appear in it.
 */
#include "game/diagnostics/panel/DebugMatchInfoView.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/table/MatchData.h"

namespace {

std::string Describe(const MatchData& match) {
    std::string text =
        fmt::format("Target Rate = {}, bot level = {}\n", match.TargetWinRate, match.BotDifficulty);
    // Seats count from 0 as in the match's list, so the first player is "player[0]". Without
    // players the line about the bots stands alone.
    for (std::size_t seat = 0; seat < match.players.size(); ++seat) {
        const SimplePlayerInfo& player = match.players[seat];
        // The color tags are markup for the text field, to tell bots from people at a glance.
        text += fmt::format("\nplayer[{}] {}\nname - {}\nwin rate = {}\n", seat,
                            player.isRobot ? "<color=#e06666>BOT</color>" : "<color=#93c47d>REAL</color>",
                            player.FirstName(), player.winRate);
    }
    return text;
}

}

void DebugMatchInfoView::Fields(FieldList& f) {
    Window::Fields(f);
    f("text", text);
    f("bttnClose", bttnClose);
}

void DebugMatchInfoView::OnCreate(const Bundle& bundle) {
    text->text = Describe(bundle.Get<MatchData>("MatchData"));
    bttnClose->OnClick.Add(this, &DebugMatchInfoView::Close);
}
