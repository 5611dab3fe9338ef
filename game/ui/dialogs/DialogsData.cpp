/*
 * Holds the catalogue of what each kind of dialog says and turns its keys into words. A caller
 * first gets the row of a kind from GetDialogContent and then calls Localize on it, which looks
 * the keys up and returns the finished texts. Nothing here opens a dialog or keeps state that
 * changes. The rows are constants that hold only views of constant strings, so a copied row stays
 * good as long as the program runs. Localize leaves the share event and the cross at their
 * defaults, so whoever wants them sets them afterwards.
 */
#include "game/ui/dialogs/DialogsData.h"

#include "game/ui/texts/LocalizationService.h"
#include "game/ui/texts/StringIdList.h"

#include <algorithm>

namespace {

using enum UniversalDialogType;
using Row = DialogContentProvider;

// The values of a row go by position: kind, header, message, yes, no, priority, second messages.
// Those at the end can be left out and take their defaults, but none in between can be skipped, so
// a row that sets the priority also has to give both button keys. RateUsDialog and
// LanguageSettings have nothing but their kind; without these rows they would get the error texts.
// Some keys serve several rows: MatchLeave and TutorialLeave share their header and both buttons,
// so a new wording for one changes the other as well. The size of the array follows from the rows.
constexpr std::array content = {
    Row{ServerError, "server_error_header", "menu_dialog_no_server_connection_message"},
    Row{DeleteGuest, "menu_dialog_delete_guest_header", "menu_dialog_delete_guest_message",
        "menu_dialog_delete_guest_create", "menu_dialog_delete_guest_cancel"},
    Row{ErrorChangeBoneSkin, "menu_dialog_default_error_header", "menu_profile_items_change_error_message"},
    Row{FacebookLogin, "menu_dialog_facebook_login_header", "menu_dialog_facebook_login_message"},
    Row{MiniGameLeave, "menu_mini_game_leave_header", "menu_mini_game_leave_message",
        "menu_mini_game_leave_confirm_button", "menu_mini_game_leave_cancel_button"},
    Row{GameFocusLost, "menu_dialog_focus_lose_header", "menu_dialog_focus_lose_message", "", "", true},
    Row{MatchLeave, "menu_dialog_leave_match_header", "menu_dialog_leave_match_message",
        "menu_dialog_leave_match_message_yes", "menu_dialog_leave_match_message_no"},
    Row{MatchLeaveReward, "menu_dialog_leave_reward_header", "menu_dialog_leave_reward_message"},
    Row{TutorialLeave, "menu_dialog_leave_match_header", "tutorial_leave_message",
        "menu_dialog_leave_match_message_yes", "menu_dialog_leave_match_message_no"},
    Row{MissMove, "menu_dialog_move_miss_header", "menu_dialog_move_miss_message", "", "", true},
    Row{NewUpdate, "menu_dialog_version_update_header", "menu_dialog_version_update_message",
        "menu_action_version_update_button"},
    Row{PlayerLeft, "menu_dialog_rematch_failure_header", "menu_dialog_rematch_failure_message"},
    Row{Rematch, "menu_dialog_rematch_header", "menu_dialog_rematch_message", "menu_dialog_rematch_accept",
        "menu_dialog_rematch_decline"},
    Row{TournamentLeaveAfterStart, "menu_dialog_leave_tournament_02_header",
        "menu_dialog_leave_tournament_02_message", "menu_dialog_leave_match_message_yes",
        "menu_dialog_leave_match_message_no"},
    Row{TournamentLeaveBeforeStart, "menu_dialog_leave_tournament_01_header",
        "menu_dialog_leave_tournament_01_message", "menu_dialog_leave_match_message_yes",
        "menu_dialog_leave_match_message_no"},
    Row{WarningNoInternet, "menu_dialog_no_connection_header", "menu_dialog_no_connection_message", "", "",
        true},
    Row{ProfileLinked, "menu_dialog_social_profile_linked_header",
        "menu_dialog_social_profile_linked_message", "menu_dialog_social_profile_linked_log_out",
        "menu_dialog_social_profile_linked_cancel"},
    Row{NoServerConnection, "menu_dialog_no_server_connection_header",
        "menu_dialog_no_server_connection_message", "", "", true},
    Row{OfflineSignIn, "menu_dialog_login_when_offline_header", "menu_dialog_login_when_offline_message"},
    Row{MatchEnded, "menu_dialog_match_lost_header", "menu_dialog_match_lost_message",
        "menu_dialog_match_end_play_again", "menu_dialog_match_end_leave", true},
    Row{OversleptTwoTurns, "menu_dialog_match_end_header", "menu_dialog_match_end_message",
        "menu_dialog_match_end_play_again", "menu_dialog_match_end_leave", true},
    Row{OpponentLeftRoomTooEarly, "menu_dialog_match_lost_header",
        "menu_dialog_challenge_oponent_left_message", "", "", true},
    Row{Signout, "menu_dialog_user_logged_out_header", "menu_dialog_user_logged_out_message"},
    Row{RecalledChallenge, "menu_dialog_challenge_recall_cancelled_header",
        "menu_dialog_challenge_recall_cancelled_message"},
    Row{RejectedChallenge, "menu_dialog_challenge_reject_header", "menu_dialog_challenge_reject_message"},
    Row{NewLevel, "menu_dialog_new_level_header", "menu_dialog_new_level_message"},
    Row{ChallengeStart, "menu_dialog_challenge_accept_header", "menu_dialog_challenge_accept_message", "", "",
        true},
    Row{Logout, "menu_dialog_logout_header", "menu_dialog_logout_message", "menu_dialog_logout_message_yes",
        "menu_dialog_logout_message_no"},
    Row{DeleteAccount, "menu_dialog_accountdelete_header", "menu_dialog_accountdelete_message",
        "menu_dialog_accountdelete_message_yes", "menu_dialog_accountdelete_message_no"},
    Row{NewRing, "menu_dialog_new_ring_header"},
    Row{BuyDominoSkin, "menu_dialog_buy_domino_skin_header", "menu_dialog_buy_domino_skin_message"},
    Row{NoMoreAds, "menu_dialog_no_more_videos_header", "menu_dialog_no_more_videos_message"},
    Row{ChallengeInProgressDialog, "menu_dialog_challenge_success_header",
        "menu_dialog_challenge_success_message", "button_cancel"},
    Row{PoorConnection, "menu_dialog_poor_connection_header", "menu_dialog_poor_connection_message", "", "",
        true},
    Row{FacebookEmailPermission, "menu_dialog_facebook_email_permission_header",
        "menu_dialog_facebook_email_permission_message"},
    Row{ChallengeSuccess, "menu_dialog_challenge_success_header", "menu_dialog_challenge_success_message"},
    Row{PreChallengeRoom, "menu_dialog_challenge_room_choice_header",
        "menu_dialog_challenge_room_choice_message", "menu_mini_game_hi_lo_continue", "", true},
    Row{TutorialSkip, "tutorial_skip_header", "tutorial_skip_message", "tutorial_skip_message_yes",
        "tutorial_skip_message_no"},
    Row{TutorialPassed, "tutorial_passed_header", "tutorial_passed_message", "menu_dialog_close"},
    Row{GPGError, "menu_login_google_play_error_header", "menu_login_google_play_error_message"},
    Row{GPGNotFound, "menu_login_google_play_games_not_found_header",
        "menu_login_google_play_games_not_found_message", "menu_login_google_play_games_not_found_button_yes",
        "menu_login_google_play_games_not_found_button_no"},
    Row{GCError, "menu_login_game_center_error_header", "menu_login_game_center_error_message"},
    Row{ServerMessage, "menu_dialog_server_message_header"},
    Row{RateUsDialog},
    Row{SetVoteRateUs,
        "menu_rate_us_01",
        "menu_rate_us_02",
        "menu_rate_us_12",
        "",
        false,
        {"menu_rate_us_03"}},
    Row{SetReasonRateUs, "menu_rate_us_01", "menu_rate_us_04", "menu_rate_us_13", "", false,
        StringIdList::setReasonRateUsSecondMessage},
    Row{GratitudeRateUsDialog, "menu_rate_us_09", "menu_rate_us_10", "menu_rate_us_11"},
    Row{ScratcherGameLeave, "menu_mini_game_leave_header_2", "menu_mini_game_leave_message_2",
        "menu_mini_game_leave_confirm_button", "menu_mini_game_leave_cancel_button"},
    Row{SpinwheelGameLeave, "menu_mini_game_leave_header_3", "menu_mini_game_leave_message_3",
        "menu_mini_game_leave_confirm_button", "menu_mini_game_leave_cancel_button"},
    Row{HiLoGameLeave, "menu_mini_game_leave_header", "menu_mini_game_leave_message",
        "menu_mini_game_leave_confirm_button", "menu_mini_game_leave_cancel_button"},
    Row{RematchRejectedDialog, "menu_dialog_rematch_reject_header", "menu_dialog_rematch_decline_message",
        "menu_dialog_rematch_decline_button_yes", "menu_dialog_rematch_decline_button_no"},
    Row{Collect, "menu_store_buy_item_header", "menu_store_buy_item_message"},
    Row{GetSpinwheelAdsToken, "menu_ads_free_spin_header", "menu_ads_free_spin_message",
        "menu_ads_free_spin_answer_yes", "menu_ads_free_spin_answer_no"},
    Row{DeepLinkBonusReward, "menu_dialog_deeplink_bonus_header", "menu_dialog_deeplink_bonus_message",
        "menu_dialog_deeplink_bonus_button"},
    Row{DeepLinkBonusAlreadyUsed, "menu_dialog_bonus_expired_header", "menu_dialog_bonus_expired_message",
        "menu_dialog_bonus_expired_button"},
    Row{WarningNoInternetRetry, "menu_dialog_no_connection_header", "menu_dialog_no_connection_message",
        "menu_dialog_retry_button", "menu_profile_connectivity_offline"},
    Row{AppleSigninError, "apple_sign_in_error_header", "apple_sign_in_error_message"},
    Row{LanguageSettings},
};

// A key that a row leaves out is not looked up and gives a text without words, which is how a
// dialog knows to hide that text. For other keys the localization service has to exist already, so
// texts can be asked for only once it is there.
std::string TextOf(std::string_view key) {
    return key.empty() ? "" : LocalizationService::I->GetString(key);
}

}

// The row keeps its keys, so it can be localized again, with another name or after a change of
// language. The name goes into the message alone; header, buttons and second message are looked up
// without it. Without a name the message is a plain lookup too. MatchLeave, for example, gives a
// header, a message and two button texts, while its second message stays without words because the
// row doesn't set one.
DialogTexts DialogContentProvider::Localize(std::string_view name) const {
    // Only the first of the four second messages is put into words. Whoever needs the others, as a
    // row with a whole list may, has to read secondMessages and look them up. A name is meant for
    // rows with a message: that lookup goes past TextOf and its check for a missing key.
    return {.header = TextOf(headerId),
            .message = name.empty() ? TextOf(messageId) : LocalizationService::I->GetString(messageId, name),
            .yes = TextOf(yesMessageId),
            .no = TextOf(noMessageId),
            .secondMessage = TextOf(secondMessages.front())};
}

// The row is returned by value, so a caller can change what it gets without touching the
// catalogue.
DialogContentProvider DialogsData::GetDialogContent(UniversalDialogType type) {
    // Compares the kind alone and takes the first match, so of two rows for one kind the later
    // would never be found.
    const auto found = std::ranges::find(content, type, &Row::dialogType);
    // The row made up for an unknown kind keeps the type that was asked for. Header and message
    // share one key, there are no button texts, and the priority is the normal one, so it doesn't
    // close other dialogs.
    return found == content.end() ? Row{type, "error", "error"} : *found;
}
