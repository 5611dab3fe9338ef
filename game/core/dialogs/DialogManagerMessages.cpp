// The dialogs that differ in nothing but their texts and a few details.

#include "game/analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/MiniGamesData.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/match/level/Level.h"
#include "game/net/NetworkService.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/social/online/pushes/NotificationActionProvider.h"
#include "game/table/MatchData.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/dialogs/DialogsData.h"
#include "game/ui/dialogs/OpenDialog.h"
#include "game/ui/dialogs/SpecialDialogs.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"

#include <algorithm>

namespace {

using enum UniversalDialogType;
using enum DialogCover;
using Focus = UniversalYesNoDialog::Focus;

// How a kind looks. All others are seen over a dim screen, without a picture, and ask for the first answer.
struct Look {
    // LookOf searches by this field and takes the first match, so a second entry for the same kind
    // would have no effect.
    UniversalDialogType type;
    std::string_view picture = {};
    // Only Ask reads this. A dialog that goes through OpenMessage has its picture and cover taken
    // from here, but not the focus.
    Focus focus = Focus::Yes;
    DialogCover cover = Dim;
    // Only Tell reads this. It copies the value into the texts, so Ask and the callers that go
    // straight to OpenMessage are not touched by it.
    bool hasCross = false;
};
// The size follows from the rows, so a kind can be added without changing a count. Fields left out
// at the end of a row take the defaults of Look: MissMove gets its picture, Focus::Yes, Dim and no
// cross.
constexpr std::array looks = {
    Look{WarningNoInternet, "sign-offline"},
    Look{WarningNoInternetRetry, "sign-offline"},
    Look{NoServerConnection, "sign-offline"},
    Look{OfflineSignIn, "sign-offline"},
    Look{PoorConnection, "sign-offline", Focus::Yes, Black},
    Look{Error, "sign-warning"},
    Look{NewUpdate, "sign-new-version", Focus::Yes, Dim, true},
    Look{MissMove, "sign-late"},
    Look{OversleptTwoTurns, "sign-late", Focus::Both, Black},
    Look{MatchEnded, "sign-late", Focus::Both, Black},
    Look{OpponentLeftRoomTooEarly, {}, Focus::Yes, Black},
    Look{RematchRejectedDialog, {}, Focus::Both},
    Look{PlayerLeft, {}, Focus::Both},
    Look{ProfileLinked, {}, Focus::Both},
    Look{GPGNotFound, {}, Focus::Both},
    Look{Logout, {}, Focus::Both},
    Look{DeleteGuest, {}, Focus::Both},
    Look{TournamentLeaveBeforeStart, "tournament-cup", Focus::No},
    Look{TournamentLeaveAfterStart, "tournament-cup", Focus::No},
    Look{TutorialLeave, {}, Focus::No},
    Look{DeleteAccount, {}, Focus::No},
    Look{HiLoGameLeave, {}, Focus::No},
    Look{ScratcherGameLeave, {}, Focus::No},
    Look{SpinwheelGameLeave, {}, Focus::No},
};

// A match that he has to go back to may call him away.
bool IsAwayFromTables() {
    return !Situation::HasTable();
}
// Also while he waits for the others.
bool IsOnWayToResults() {
    return Situation::IsInGame() || Situation::PresentState() == GameState::MatchMaking;
}
bool IsAtBracket() {
    return Situation::PresentState() == GameState::TournamentsLobby;
}
bool IsInTournament() {
    // In a match this is true without a look at the flag. At the bracket a set winTournament makes
    // it false, so the question about leaving has no more ground there.
    return Situation::IsInGame() || (IsAtBracket() && !Services::Get<NetworkService>()->winTournament);
}
bool IsChallengeUnanswered() {
    const Ref<IDataService> data = Services::Get<IDataService>();
    // As soon as the present match is marked as a challenge, the invitation counts as answered,
    // even if the challenge data is still open.
    return data->Challenge().IsOpen() && !data->Match().IsChallenge;
}

// What is true only for a while goes when that is over, and does not open any more. All other kinds stay
// until the player has answered them.
struct Reason {
    UniversalDialogType type;
    // A plain function pointer lets the table stay constexpr. It is called anew at each IsTrue, so
    // no answer is remembered from one moment to the next.
    bool (*holds)();
};
// The search stops at the first entry of a kind, so a kind can have only one reason here. Two
// conditions have to be joined in one function, as IsInTournament does.
constexpr std::array reasons = {
    Reason{Logout, &IsAwayFromTables},
    Reason{DeleteAccount, &IsAwayFromTables},
    Reason{LanguageSettings, &IsAwayFromTables},
    Reason{GamePlayTutorial, &IsAwayFromTables},
    Reason{PreChallengeRoom, &IsAwayFromTables},
    Reason{NewRoomsOffer, &IsAwayFromTables},
    Reason{ZezedaRiravPush, &IsAwayFromTables},
    Reason{StarterBundleTier2, &IsAwayFromTables},
    Reason{GetFreeChips, &IsAwayFromTables},
    Reason{MissMove, &Situation::IsInGame},
    Reason{GameFocusLost, &Situation::IsInGame},
    Reason{MatchLeave, &IsOnWayToResults},
    Reason{TutorialLeave, &Situation::IsInGame},
    Reason{TournamentLeaveBeforeStart, &IsAtBracket},
    Reason{TournamentLeaveAfterStart, &IsInTournament},
    Reason{Message, &IsChallengeUnanswered}, // a friend's invitation
    Reason{ChallengeInProgressDialog, &IsChallengeUnanswered},
};

// The kinds for whose answer somebody waits: the back key gives it, and important dialogs only put it off.
constexpr std::array awaited = {
    // the game
    OversleptTwoTurns, MatchEnded, OpponentLeftRoomTooEarly, RematchRejectedDialog, ProfileLinked, Signout,
    GetSpinwheelAdsToken, StartTutorialGame, EndTutorialGame,
    // a gift
    Notification, DeepLinkBonusReward, DeepLinkBonusAlreadyUsed, FirstFreeToken,
    // another player; a message is his invitation
    PlayerLeft, Rematch, ChallengeInProgressDialog, Message};

// The result points into the constexpr table or to a static, never to a temporary, so callers may
// keep the reference for as long as they like.
const Look& LookOf(UniversalDialogType type) {
    // The kind in it is only a filler, as the type field has no default. Callers read the other
    // fields.
    static constexpr Look usual{Message};
    const auto found = std::ranges::find(looks, type, &Look::type);
    return found == looks.end() ? usual : *found;
}

// Both wheels share one question. A game without a question of its own gets the kind Error, which
// MayOpen lets open beside another of its kind.
UniversalDialogType LeavingFrom(MiniGameType game) {
    switch (game) {
    case MiniGameType::HiLo: return HiLoGameLeave;
    case MiniGameType::Spinwheel:
    case MiniGameType::PremiumSpin: return SpinwheelGameLeave;
    case MiniGameType::Scratcher: return ScratcherGameLeave;
    default: return Error;
    }
}

}

// --- What they have in common

bool DialogManager::IsAwaited(Type type) {
    return std::ranges::find(awaited, type) != awaited.end();
}

bool DialogManager::IsTrue(Type type) {
    // A kind without an entry is true at any time. PlayerLeft, for example, is not found, and the
    // test for the end comes first so that nothing is called through it.
    const auto reason = std::ranges::find(reasons, type, &Reason::type);
    return reason == reasons.end() || reason->holds();
}

// One of a kind is open at a time, but for errors and notes: each says something else.
bool DialogManager::MayOpen(Type type) const {
    // While an important dialog shows, only awaited kinds pass. In a match MissMove has its reason
    // but is refused then, whereas MatchEnded passes, being awaited and bound to no reason.
    if (!IsTrue(type) || (highPriorityDialogShowing && !IsAwaited(type))) return false;
    return type == Error || type == Notification || !DialogOfTypeExist(type);
}

void DialogManager::OpenMessage(const DialogContentProvider& content, const DialogTexts& texts, Action press,
                                std::string_view view) {
    // The refusal is silent: press is dropped, and the caller is not told that nothing has opened.
    if (!MayOpen(content.dialogType)) return;
    const Look& look = LookOf(content.dialogType);
    // It captures by reference, the texts and press included, so Open has to run it before this
    // method returns.
    const auto fill = [&](UniversalDialog& dialog) {
        dialog.isImportant = content.highPriority;
        dialog.cover = look.cover;
        dialog.Initialize(texts);
        dialog.SetPicture(look.picture);
        dialog.OnButtonPress = press;
    };
    Open<UniversalDialog>(content.dialogType, fill, view);
}

void DialogManager::Tell(Type type, Action press, std::string_view name) {
    // The texts come from DialogsData by kind, with the name worked into them by Localize.
    // OpenMessage then decides whether the dialog may open and gives it its look.
    const DialogContentProvider content = DialogsData::GetDialogContent(type);
    DialogTexts texts = content.Localize(name);
    texts.hasCross = LookOf(type).hasCross;
    OpenMessage(content, texts, press);
}

void DialogManager::Ask(Type type, Action yes, Action no, std::string_view name) {
    const DialogContentProvider content = DialogsData::GetDialogContent(type);
    // Ask opens another class of dialog and so does not pass through OpenMessage. It has to ask
    // MayOpen itself.
    if (!MayOpen(type)) return;
    const Look& look = LookOf(type);
    const auto fill = [&](UniversalYesNoDialog& dialog) {
        dialog.isImportant = content.highPriority;
        dialog.cover = look.cover;
        dialog.Initialize(content.Localize(name));
        dialog.SetPicture(look.picture);
        dialog.SetFocus(look.focus);
        dialog.SetAnswers(yes, no);
    };
    Open<UniversalYesNoDialog>(type, fill);
}

// --- Connection and server

void DialogManager::ShowNoInternetDialog(Action press) {
    // Both loading screens go first, so that they do not stay in front of the message. Either may
    // be missing, and both are hidden even if MayOpen then refuses the dialog.
    if (const Ref<ILoadingCoverService> cover = Services::Get<ILoadingCoverService>()) cover->Hide(0);
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
    Tell(WarningNoInternet, press);
}

void DialogManager::ShowPoorConnectionDialog(Action press) {
    // Closing comes before Tell, because MayOpen judges by what is open at that moment.
    CloseAllOpenDialogs();
    Tell(PoorConnection, press);
}

// Whoever has lost the server goes on at once, unless his match needs none.
void DialogManager::ShowNoServerConnectionDialog(Action action) {
    const bool isPlayingOffline = Level::I && Level::I->IsOffline();
    // No dialog is opened here; action runs within this call. Without a level isPlayingOffline is
    // false, so action runs in the menu too, unless a NoServerConnection dialog is open already.
    if (!isPlayingOffline && !DialogOfTypeExist(NoServerConnection)) action();
}

void DialogManager::ShowServerErrorDialog(const std::string& response) {
    // The response goes to the log only. The player reads the texts of the kind ServerError, and
    // his press restarts the game.
    Log::Info("SERVER ERROR RESPONSE {}", response.empty() ? "IS NULL" : response);
    Tell(ServerError, [] { MainManager::I->Restart(); });
}

void DialogManager::ShowServerMessageDialog(const std::string& message, Action press) {
    const DialogContentProvider content = DialogsData::GetDialogContent(ServerMessage);
    DialogTexts texts = content.Localize();
    // Only the message is the server's own. The other texts stay as Localize gave them.
    texts.message = message;
    OpenMessage(content, texts, press);
}

void DialogManager::ShowErrorMessage(const std::string& message) {
    // The content carries nothing but the kind, and the message is shown as it was passed in,
    // without localization. Nothing follows on the press.
    OpenMessage({Error}, {.message = message}, {});
}

void DialogManager::ShowNotificationMessageDialog(std::string_view titleId, std::string_view bodyId,
                                                  std::string_view buttonId, Action press) {
    // The content is made from the given ids and not looked up in DialogsData, so two
    // notifications can say different things. MayOpen lets them stand side by side for that
    // reason.
    const DialogContentProvider content{Notification, titleId, bodyId, buttonId, {}, true};
    OpenMessage(content, content.Localize(), press);
}

void DialogManager::ShowNotificationMessageDialog(std::string_view titleId, std::string_view bodyId,
                                                  std::string_view buttonId, const std::string& action) {
    const DialogContentProvider content{Notification, titleId, bodyId, buttonId, {}, true};
    // The action is copied, since the player presses long after the caller's string may be gone.
    // The user and the network are fetched only at the press.
    const auto call = [action] {
        NotificationActionProvider::TryToCallAction(action, Services::Get<IDataService>()->User(),
                                                    *Services::Get<NetworkService>());
    };
    OpenMessage(content, content.Localize(), {this, call}, "GoldDialog");
}

// --- Players

void DialogManager::ShowGuestDeleteDialog(Action yes, Action no) {
    // It runs on the press, so yes is captured by value. The stored account and the progress are
    // gone before yes is called; the other answer goes to Ask unchanged and deletes nothing.
    const auto startAnew = [yes] {
        StoredAccount::ClearStoredUser();
        MainManager::I->DeleteProgress();
        yes();
    };
    Ask(DeleteGuest, {this, startAnew}, no);
}

void DialogManager::ShowLanguageSettings() {
    // This is a class of its own, but it keeps to the common rules: the table of reasons allows it
    // only away from the tables.
    if (MayOpen(LanguageSettings)) Open<LanguageSettingsDialog>(LanguageSettings);
}

void DialogManager::ShowMissMoveDialog(Action press) {
    // This has to come before Tell, which may open the dialog and so make the test fail. A further
    // call while it is open is not counted again.
    if (!DialogOfTypeExist(MissMove)) AnalyticsManager::MatchDisconnectEvent(DisconnectType::Inactivity);
    Tell(MissMove, press);
}

void DialogManager::ShowRecalledChallengeDialog(std::string_view name, Action press) {
    const GameState state = Situation::PresentState();
    // RecalledChallenge has no entry among the reasons, so this test alone keeps it out of a
    // match, and only at the moment of opening.
    if (!Level::I && state != GameState::Game && state != GameState::MatchMaking)
        Tell(RecalledChallenge, press, name);
}

void DialogManager::ShowLeaveFromMiniGamesDialog(MiniGameType game, Action yes, Action no) {
    // For PremiumSpin, for example, this asks SpinwheelGameLeave, whose look puts the focus on No.
    Ask(LeavingFrom(game), yes, no);
}
