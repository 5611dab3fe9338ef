#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/ui/UniversalDialogType.h"

#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

class DialogBack;
class DialogBehavior;
class LoadingBehavior;
class MatchmakingWindow;
class UniversalDialog;
struct DialogContentProvider;

// Opens, counts and closes the dialogs of a scene, and the loading overlay. There is one open dialog of a
// kind, and none opens while one of high priority shows.
struct LoadingLook { bool fullBlackCover = false; bool showBack = true; bool showText = false; bool showAutoDraw = false; };
class DialogManager : public Component {
public:
    void ShowLoading(const LoadingLook& l) { ShowLoading(l.fullBlackCover, l.showBack, l.showText, l.showAutoDraw); }
    void ShowMissMoveDialog(const Callback<>& a) { ShowNoInternetDialog(a); }
    void ShowNoInternetDialogRetry(const Callback<>& a, const Callback<>&) { ShowNoInternetDialog(a); }
    void ShowRematchOfferRejected(std::string_view, const Callback<>& a, const Callback<>&) { ShowNoInternetDialog(a); }
    void ShowMatchLeaveDialog(const Callback<>& a, const Callback<>&, const Callback<>&) { ShowNoInternetDialog(a); }

    static inline Ref<DialogManager> Instance;
    static inline Event<> OnShown;
    static inline Event<> OnHidden;

    bool LoadingDisabled = false;
    Ref<MatchmakingWindow> matchmakingWindowA;

    // --- The open ones, which tell of themselves

    void AddToOpenDialogs(Ref<DialogBehavior> newDialog);
    void RemoveFromOpenDialogs(Ref<DialogBehavior> dialogToRemove);
    bool CheckOpenDialogsExists() const { return !openDialogs.empty(); }
    bool DialogOfTypeExist(UniversalDialogType type) const;

    void CloseAllOpenDialogs();
    void HideOpenedDialog(UniversalDialogType type);
    template<class T>
    void HideDialogsOfType() {
        HideDialogsOfClass(typeid(T));
    }
    void HideChallengeDialogs();
    void DisableHighPriorityDialog() { highPriorityDialogShowing = false; }

    void HideBack();

    // --- Loading and maintenance

    void ShowLoading(bool fullBlackCover = false, bool showBack = true, bool showText = false,
                     bool showAutoDraw = false, const std::string& message = {});
    void HideLoading();
    bool IsLoading() const;
    void ShowMaintenance();
    void HideMaintenance();

    // --- Connection and server

    void ShowNoInternetDialog(const Callback<>& buttonPressAction = {});
    void ShowPoorConnectionDialog(const Callback<>& buttonPressAction = {}, bool fullCover = false);
    void ShowServerErrorDialog(const std::string& response);
    void ShowServerMessageDialog(const std::string& message, const Callback<>& buttonPressAction = {});
    void ShowErrorMessage(const std::string& message);
    void ShowUpdateDialog(const Callback<>& yesAction);

    // --- Accounts

    void ShowGuestDeleteDialog(const Callback<>& yesAction, const Callback<>& noAction);
    void ShowProfileLinkedDialog(const Callback<>& yesAction, const Callback<>& hideAction);
    void ShowSignoutDialog(const Callback<>& buttonPressAction = {});

    // --- Challenges of friends

    void ShowChallengeStartDialog(const std::string& playerName);
    void ShowChallengeInProgressDialog(const std::string& username, const Callback<>& buttonPressAction);
    void ShowRecalledChallengeDialog(const std::string& playerName, const Callback<>& buttonPressAction = {});
    void ShowRejectedChallengeDialog(const std::string& playerName, const Callback<>& buttonPressAction = {});

    // --- What was won and bought

    void ShowLevelDialog(const std::string& levelName, int level);
    void ShowNewRingDialog(const Callback<>& buttonPressAction = {});
    void ShowSuccessfulPurchase();
    void ShowUpsellDialog(UniversalDialogType type, const Callback<>& afterBuyAction = {},
                          const Callback<>& noAction = {}, const Callback<>& buyPressAction = {});

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    struct Options;

    void HideDialogsOfClass(const std::type_info& type);
    template<class T>
    Ref<T> Make(std::string_view view);
    // Whether a dialog may show now. One of high priority closes all others.
    bool MakeRoomFor(const DialogContentProvider& content);
    template<class T = UniversalDialog>
    void ShowUniversalDialog(UniversalDialogType type, const Options& options);
    void ShowYesNoDialog(UniversalDialogType type, const Callback<>& yesAction, const Callback<>& noAction);

    std::vector<Ref<DialogBehavior>> openDialogs;
    bool highPriorityDialogShowing = false;
    Ref<LoadingBehavior> loadingInstance;

    Ref<SceneObject> dialogParent;
    Ref<DialogBack> dialogBack;
    Ref<SceneObject> maintenanceGroup;
};
