/*
 * A table fixed at compile time ties kinds of dialog to the keys of their header, message and
 * buttons. The lookup walks it from the top and returns a reference to the matching row, or to a
 * spare row if there is none. Both live as long as the program and cannot change, so callers may
 * keep the reference without copying.
 */
#include "game/ui/DialogsData.h"

#include <algorithm>
#include <array>

namespace {

using enum UniversalDialogType;

// Values go to the fields by position. That is why a row that sets highPriority without button
// keys spells out two empty strings first: WarningNoInternet has "", "", true. What a row leaves
// out keeps its default, no button keys and no priority. Were a type listed twice, the upper row
// would win.
constexpr std::array content = {
    DialogContentProvider{ServerError, "server_error_header", "menu_dialog_no_server_connection_message"},
    DialogContentProvider{DeleteGuest, "menu_dialog_delete_guest_header", "menu_dialog_delete_guest_message",
                          "menu_dialog_delete_guest_create", "menu_dialog_delete_guest_cancel"},
    DialogContentProvider{NewUpdate, "menu_dialog_version_update_header",
                          "menu_dialog_version_update_message", "menu_action_version_update_button"},
    DialogContentProvider{WarningNoInternet, "menu_dialog_no_connection_header",
                          "menu_dialog_no_connection_message", "", "", true},
    DialogContentProvider{ProfileLinked, "menu_dialog_social_profile_linked_header",
                          "menu_dialog_social_profile_linked_message",
                          "menu_dialog_social_profile_linked_log_out",
                          "menu_dialog_social_profile_linked_cancel"},
    DialogContentProvider{Signout, "menu_dialog_user_logged_out_header",
                          "menu_dialog_user_logged_out_message"},
    DialogContentProvider{RecalledChallenge, "menu_dialog_challenge_recall_cancelled_header",
                          "menu_dialog_challenge_recall_cancelled_message"},
    DialogContentProvider{RejectedChallenge, "menu_dialog_challenge_reject_header",
                          "menu_dialog_challenge_reject_message"},
    DialogContentProvider{NewLevel, "menu_dialog_new_level_header", "menu_dialog_new_level_message"},
    DialogContentProvider{ChallengeStart, "menu_dialog_challenge_accept_header",
                          "menu_dialog_challenge_accept_message", "", "", true},
    DialogContentProvider{NewRing, "menu_dialog_new_ring_header", ""},
    DialogContentProvider{ChallengeInProgressDialog, "menu_dialog_challenge_success_header",
                          "menu_dialog_challenge_success_message", "button_cancel"},
    DialogContentProvider{PoorConnection, "menu_dialog_poor_connection_header",
                          "menu_dialog_poor_connection_message", "", "", true},
    DialogContentProvider{ServerMessage, "menu_dialog_server_message_header", ""},
    DialogContentProvider{Collect, "menu_store_buy_item_header", "menu_store_buy_item_message"},
};

// Answers for Error itself too, since that type has no row in the table.
constexpr DialogContentProvider unknown{Error, "Error", "Error"};

}

const DialogContentProvider& DialogsData::GetDialogContent(UniversalDialogType type) {
    // Compares the dialogType of the rows with the type asked for.
    const auto found = std::ranges::find(content, type, &DialogContentProvider::dialogType);
    return found == content.end() ? unknown : *found;
}
