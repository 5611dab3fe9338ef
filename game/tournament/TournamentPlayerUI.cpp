/*
 * Shows one player in a seat and drives its animation. Initialize fills in name and avatar and
 * then lets the seat appear; Lost may follow, and Remove frees the seat for the next player.
 */
#include "game/tournament/TournamentPlayerUI.h"

#include "engine/scene/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/StringExtensions.h"
#include "game/profile/AvatarImage.h"
#include "game/table/SimplePlayerInfo.h"

namespace {

// "Ana" or "Ana R."
std::string NameOf(const SimplePlayerInfo& player) {
    if (player.FirstName().empty()) return "N/A";
    if (player.lastName.empty()) return player.FirstName();
    return player.FirstName() + " " + StringExtensions::TrimToLength(player.lastName, 1) + ".";
}

}

void TournamentPlayerUI::Fields(FieldList& f) {
    f("Name", Name);
    f("Avatar", Avatar);
    f("animator", animator);
}

void TournamentPlayerUI::Initialize(const SimplePlayerInfo& player) {
    Name->text = NameOf(player);
    AvatarImage::On(*Avatar).Show(player.Id, player.avatarId, player.avatarUrl);
    Show();
}

void TournamentPlayerUI::Show() {
    isInitialized = true;
    animator->Set("Show", true);
}

void TournamentPlayerUI::Hide() {
    animator->Set("Hide", true);
}

void TournamentPlayerUI::Remove() {
    // Both flags go, so that the next player here starts as not lost; Initialize doesn't reset
    // isLost itself.
    isInitialized = isLost = false;
    Hide();
}

void TournamentPlayerUI::Lost() {
    // The animator is told once, however often this is called.
    if (isLost) return;
    isLost = true;
    animator->Set("Lost", true);
}
