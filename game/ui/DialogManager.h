#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/UniversalDialogType.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class Canvas;
class ChallengeData;
class DialogBack;
class DialogBehavior;
class LoadingBehavior;
class MatchmakingWindow;
class UniversalYesNoDialog;
class UpsellDialog;
enum class MiniGameType : std::uint8_t;
enum class StoreBuyableItem : std::uint8_t;
struct DialogContentProvider;
struct DialogTexts;
struct NextRoomView;

// How the game tells that it waits for a server.
struct LoadingLook {
    bool fullBlackCover = false;
    bool showBack = true;
    bool showText = false;
    bool showAutoDraw = false; // tiles are drawn for the player
    std::string message = {};  // in place of the usual text
};

// Opens, counts and closes the dialogs, with the dim back behind the frontmost one, and the loading overlay.
// An important dialog closes all others and keeps others away, but for those whose answer somebody waits for:
// they come once it has gone. What a player is asked or told of has an operation here; those that differ in
// nothing but their texts are in one table, with DialogsData.
class DialogManager : public Component {
public:
    using Type = UniversalDialogType;
    using Action = const Callback<>&;

    static inline Ref<DialogManager> Instance;
    static inline Event<> OnShown;  // one more is open
    static inline Event<> OnHidden; // one less

    bool LoadingDisabled = false;
    Ref<MatchmakingWindow> matchmakingWindowA;

    // --- The open ones, which tell of themselves. The loading overlay is one too.

    void AddToOpenDialogs(Ref<DialogBehavior> newDialog);
    void RemoveFromOpenDialogs(Ref<DialogBehavior> dialogToRemove);
    bool CheckOpenDialogsExists() const { return !openDialogs.empty(); }
    bool DialogOfTypeExist(Type type) const;

    void CloseAllOpenDialogs();
    void HideOpenedDialog(Type type);
    void DisableHighPriorityDialog() { highPriorityDialogShowing = false; }
    // What was opened last lies on top, and the back key is for it.
    bool IsUnderWindow() const { return isUnderWindow; }
    // A search has ended, and no screen lies behind the dialogs that tell of it.
    bool IsAllThatIsLeft() const;

    // Does nothing as long as a dialog needs it.
    void HideBack();
    void UpdatePositionOfBack();

    // --- Loading and maintenance

    // From one place to the next, where another one hides it. Who waits himself has a LoadingCover. While it
    // shows, only a full black cover changes how.
    Ref<LoadingBehavior> ShowLoading(const LoadingLook& look = {});
    void HideLoading(); // for all who wait
    void DisableLoading() { loadingInstance = {}; }
    bool IsLoading() const { return static_cast<bool>(loadingInstance); }
    void ShowMaintenance();
    void HideMaintenance();

    // --- Connection and server

    void ShowNoInternetDialog(Action press = {});
    void ShowNoInternetDialogRetry(Action yes, Action no) { Ask(Type::WarningNoInternetRetry, yes, no); }
    void ShowPoorConnectionDialog(Action press = {});
    void ShowNoServerConnectionDialog(Action action);
    void ShowServerErrorDialog(const std::string& response);
    void ShowServerMessageDialog(const std::string& message, Action press = {});
    void ShowErrorMessage(const std::string& message);
    void ShowUpdateDialog(Action press) { Tell(Type::NewUpdate, press); }
    // With the keys of its texts.
    void ShowNotificationMessageDialog(std::string_view titleId, std::string_view bodyId,
                                       std::string_view buttonId, Action press);
    // Its button asks the server for what the action names.
    void ShowNotificationMessageDialog(std::string_view titleId, std::string_view bodyId,
                                       std::string_view buttonId, const std::string& action);

    // --- Accounts

    void ShowSignoutDialog(Action press = {}) { Tell(Type::Signout, press); }
    void ShowOfflineSignInDialog(Action press) { Tell(Type::OfflineSignIn, press); }
    void ShowFacebookEmailPermissionDialog(Action press) { Tell(Type::FacebookEmailPermission, press); }
    void ShowGPGErrorDialog(Action press) { Tell(Type::GPGError, press); }
    void ShowNoGPGFoundDialog(Action yes, Action no) { Ask(Type::GPGNotFound, yes, no); }
    void ShowGCErrorDialog(Action press) { Tell(Type::GCError, press); }
    void ShowAppleSigninErrorDialog() { Tell(Type::AppleSigninError); }
    void ShowProfileLinkedDialog(Action yes, Action hide) { Ask(Type::ProfileLinked, yes, hide); }
    void ShowLogoutDialog(Action yes, Action no) { Ask(Type::Logout, yes, no); }
    void ShowGuestDeleteDialog(Action yes, Action no);
    void ShowAccountDeleting();
    void ShowFacebookLoginDialog(Action connect, Action close);
    void ShowLanguageSettings();

    // --- Matches

    void ShowMissMoveDialog(Action press);
    void ShowOversleptTwoTurnsDialog(Action yes, Action no) { Ask(Type::OversleptTwoTurns, yes, no); }
    void ShowMatchEndedDialog(Action yes, Action no) { Ask(Type::MatchEnded, yes, no); }
    void ShowOpponentLeftRoomTooEarlyDialog(Action press) { Tell(Type::OpponentLeftRoomTooEarly, press); }
    void ShowGameFocusLostDialog(Action yes, Action no) { Ask(Type::GameFocusLost, yes, no); }
    void ShowPlayerLeftDialog(Action yes, std::string_view name, Action no) {
        Ask(Type::PlayerLeft, yes, no, name);
    }
    void ShowRematchDialog(Action yes, std::string_view name, Action no) {
        Ask(Type::Rematch, yes, no, name);
    }
    void ShowRematchOfferRejected(std::string_view name, Action yes, Action no) {
        Ask(Type::RematchRejectedDialog, yes, no, name);
    }
    // Also for a short video, which brings some chips.
    void ShowMatchLeaveDialog(Action yes, Action no, Action reward);
    void ShowTournamentLeaveBeforeStartDialog(Action yes, Action no) {
        Ask(Type::TournamentLeaveBeforeStart, yes, no);
    }
    void ShowTournamentLeaveAfterStartDialog(Action yes, Action no) {
        Ask(Type::TournamentLeaveAfterStart, yes, no);
    }

    // --- Matches with friends

    void ShowPreChallengeRoomDialog(std::string_view name, Action press) {
        Tell(Type::PreChallengeRoom, press, name);
    }
    void ShowChallengeInProgressDialog(const std::string& name, Action press);
    Ref<UniversalYesNoDialog> ShowChallengeFriendDialog(const ChallengeData& challenge, Action yes,
                                                        Action no);
    void ShowChallengeStartDialog(const std::string& name);
    void ShowRejectedChallengeDialog(std::string_view name, Action press = {}) {
        Tell(Type::RejectedChallenge, press, name);
    }
    void ShowRecalledChallengeDialog(std::string_view name, Action press = {});

    // --- The first match, and how to play

    void ShowTutorialDialogStart();
    void ShowTutorialDialogEnd();
    void ShowTutorialDialogSkippedAfterFirstEnter(Action after);
    void ShowTutorialLeaveDialog(Action yes, Action no) { Ask(Type::TutorialLeave, yes, no); }
    void ShowTutorialSkipDialog(Action yes, Action no) { Ask(Type::TutorialSkip, yes, no); }
    void ShowTutorialPassedDialog(Action press) { Tell(Type::TutorialPassed, press); }
    void ShowTutorialDialog(Action no, Action yes) { Ask(Type::GameTutorial, yes, no); }
    void ShowGamePlayTutorial();
    void ShowGamePlayTutorialFirstEnter();

    // --- What was won

    void ShowLevelDialog(const std::string& levelName, int level);
    void ShowNewRingDialog(Action press = {});
    void ShowDeepLinkBonusRewardDialog(const std::string& title, const std::string& message, Action press);
    void ShowDeepLinkBonusAlreadyUsedDialog(Action press) { Tell(Type::DeepLinkBonusAlreadyUsed, press); }

    // --- Small games

    void ShowLeaveFromMiniGamesDialog(MiniGameType game, Action yes, Action no);
    void ShowGetSpinwheelAdsTokenDialog(Action yes, Action no) { Ask(Type::GetSpinwheelAdsToken, yes, no); }
    void ShowFirstFreeTokenDialog(Action after);
    void ShowFreeTokenDialog();

    // --- Store and offers. What is offered is closed or bought, and one of its actions comes then; none if
    // it cannot be shown now.

    void ShowSuccessfulPurchase(StoreBuyableItem bought);
    void ShowCollectDialog(Action press) { Tell(Type::Collect, press); }
    void ShowBuyDominoSkinDialog(Action yes, Action no) { Ask(Type::BuyDominoSkin, yes, no); }
    void ShowErrorChangeBoneSkinDialog() { Tell(Type::ErrorChangeBoneSkin); }
    Ref<UpsellDialog> ShowUpsellDialog(Type type, Action close = {}, Action afterBuy = {});
    void ShowNewRoomsOfferDialog();
    bool ShowStarterBundle(Type type, Action close, Action afterBuy = {});
    bool ShowNoAdsDialog(Action close, Action afterBuy = {});
    bool ShowNextRoomDialog(const NextRoomView& view, Action close, int timerSecondsLeft = 0);
    void ShowFreeChipsDialog();
    void ShowStoreOfferDialog(Action after);

    // --- The game itself

    void ShowRateUsDialog(Action voteSuccess, Action voteFailed);
    void ShowGratitudeRateUsDialog();
    // A room that the game recommends. The player chooses how many are to play.
    void TryShowZezedaRiravPushDialog(const Callback<int>& play, Action close);
    void ShowZezedaRiravInterstitialDialog(Action play, Action close);
    void ShowUniversalImageDialog(const std::string& header, const std::string& message,
                                  std::string_view picture, Type type);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Frame() override;
    void LateFrame() override;

private:
    // A message of the catalogue with one button, or a question with two. A name stands in the text.
    void Tell(Type type, Action press = {}, std::string_view name = {});
    void Ask(Type type, Action yes, Action no, std::string_view name = {});

    template<class Test>
    Ref<DialogBehavior> FindFront(Test isMeant) const;
    void OrderCanvases();
    void PlaySound(Type type);

    // Whether a kind may be opened now, whether its reason still holds, and whether somebody waits for its
    // answer.
    bool MayOpen(Type type) const;
    static bool IsTrue(Type type);
    static bool IsAwaited(Type type);
    bool IsImportantShown() const;
    void Bring(DialogBehavior& dialog);
    void EndOutdated();
    void EndWaits();

    // Makes a dialog, has it filled, and shows it in front. Its view has the name of its class, if no other
    // is given. Empty if something is wrong with it.
    template<class T>
    using Fill = std::type_identity_t<std::function<void(T&)>>;
    template<class T>
    Ref<T> Make(const Fill<T>& fill = {}, std::string_view view = {});
    // The same for a kind of dialog, with its sound.
    template<class T>
    Ref<T> Open(Type type, const Fill<T>& fill = {}, std::string_view view = {});

    void OpenMessage(const DialogContentProvider& content, const DialogTexts& texts, Action press,
                     std::string_view view = {});
    void AskToDeleteAgain();
    void DeleteAccount();
    void OnLevelDialogHidden();
    void OnNewRoomsOfferHandler();

    std::vector<Ref<DialogBehavior>> openDialogs;
    bool highPriorityDialogShowing = false;
    Ref<LoadingBehavior> loadingInstance;

    Ref<Canvas> canvas;
    int usualOrder = 0; // of the canvas
    bool isUnderWindow = false;

    Ref<SceneObject> dialogParent;
    Ref<DialogBack> dialogBack;
    Ref<SceneObject> maintenanceGroup;
};
