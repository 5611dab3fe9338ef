#include "game/ui/DialogManager.h"

#include "engine/scene/EnumNames.h"
#include "engine/scene/Template.h"
#include "engine/text/Log.h"
#include "game/ads_analytics/AnalyticsManager.h"
#include "game/core/ILoadingCoverService.h"
#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/LogProvider.h"
#include "game/data/SettingsData.h"
#include "game/match/Level.h"
#include "game/menu/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/profile/RingInfo.h"
#include "game/social/ChallengeDialogs.h"
#include "game/social/GuestWrapper.h"
#include "game/store/UpsellScreenManager.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogBack.h"
#include "game/ui/DialogsData.h"
#include "game/ui/LoadingBehavior.h"
#include "game/ui/UniversalYesNoDialog.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>
#include <optional>

namespace {

const EngineLog& logger = LogProvider::GetLogger("DialogManager");

constexpr int chipsForLevel = 250; // so many times the level, and once more

std::string Localize(std::string_view key, const std::string& parameter = {}) {
    if (key.empty() || !LocalizationService::I) return std::string(key);
    return parameter.empty() ? LocalizationService::I->GetString(key)
                             : LocalizationService::I->GetString(key, parameter);
}

// What the pack has, as in "25000".
struct UpsellText {
    std::string_view headerId;
    int amount;
};

UpsellText TextOf(const UpsellScreen& upsell) {
    if (upsell.goldBonesAmount > 0) return {"menu_dialog_upsell_gold_bones_header", upsell.goldBonesAmount};
    if (upsell.tokensAmount > 0) return {"menu_dialog_upsell_tokens_header", upsell.tokensAmount};
    return {"menu_dialog_upsell_domino_chips_header", upsell.dominoChipsAmount};
}

SoundEffectType SoundOf(UniversalDialogType type) {
    switch (type) {
    case UniversalDialogType::ErrorChangeBoneSkin:
    case UniversalDialogType::WarningNoInternet:
    case UniversalDialogType::Error:
    case UniversalDialogType::ProfileLinked:
    case UniversalDialogType::NoServerConnection:
    case UniversalDialogType::OfflineSignIn:
    case UniversalDialogType::MatchEnded:
    case UniversalDialogType::OversleptTwoTurns:
    case UniversalDialogType::OpponentLeftRoomTooEarly: return SoundEffectType::ErrorDialog;
    case UniversalDialogType::Message: return SoundEffectType::MessageDialog;
    case UniversalDialogType::Collect: return SoundEffectType::Collect;
    default: return SoundEffectType::NotificationDialog;
    }
}

}

// What differs between the dialogs with one button.
struct DialogManager::Options {
    std::string parameter = {};             // for the "{0}" of the kind's message
    std::optional<std::string> header = {}; // in place of the kind's own
    std::string message = {};               // the same
    Callback<> press = {};
    bool isFullBlack = false;
    std::string_view view = "UI/UniversalDialog";
};

void DialogManager::Fields(FieldList& f) {
    f("LoadingDisabled", LoadingDisabled);
    f("dialogParent", dialogParent);
    f("dialogBack", dialogBack);
    f("maintenanceGroup", maintenanceGroup);
    f("matchmakingWindowA", matchmakingWindowA);
}

void DialogManager::Created() {
    if (!Instance) Instance = this;
}

// --- The open ones

void DialogManager::AddToOpenDialogs(Ref<DialogBehavior> newDialog) {
    openDialogs.push_back(newDialog);
}

void DialogManager::RemoveFromOpenDialogs(Ref<DialogBehavior> dialogToRemove) {
    const auto found = std::ranges::find(openDialogs, dialogToRemove);
    if (found == openDialogs.end()) return;
    openDialogs.erase(found);
    if (openDialogs.empty()) HideBack();
    OnHidden.Raise();
}

bool DialogManager::DialogOfTypeExist(UniversalDialogType type) const {
    return std::ranges::any_of(
        openDialogs, [type](const Ref<DialogBehavior>& dialog) { return dialog && dialog->type == type; });
}

void DialogManager::CloseAllOpenDialogs() {
    const std::vector<Ref<DialogBehavior>> open = openDialogs;
    for (const Ref<DialogBehavior>& dialog : open) {
        if (dialog) dialog->HideDialog();
    }
}

void DialogManager::HideOpenedDialog(UniversalDialogType type) {
    const auto found = std::ranges::find_if(
        openDialogs, [type](const Ref<DialogBehavior>& dialog) { return dialog && dialog->type == type; });
    if (found != openDialogs.end()) (*found)->HideDialog();
}

void DialogManager::HideDialogsOfClass(const std::type_info& type) {
    const std::vector<Ref<DialogBehavior>> open = openDialogs;
    for (const Ref<DialogBehavior>& dialog : open) {
        DialogBehavior* present = dialog.Get();
        if (present && typeid(*present) == type) present->HideDialog();
    }
}

void DialogManager::HideChallengeDialogs() {
    HideDialogsOfType<ChallengeFriendDialog>();
    HideDialogsOfType<ChallengeInProgressDialog>();
}

void DialogManager::HideBack() {
    if (dialogBack && !IsLoading()) dialogBack->HideBack();
}

// --- Loading and maintenance

void DialogManager::ShowLoading(bool fullBlackCover, bool showBack, bool showText, bool showAutoDraw,
                                const std::string& message) {
    if (LoadingDisabled || (IsLoading() && !fullBlackCover)) return;
    if (showBack) dialogBack->ShowBack(fullBlackCover);
    if (!IsLoading()) {
        loadingInstance = Make<LoadingBehavior>("UI/Loading");
        loadingInstance->ShowDialog();
    }
    loadingInstance->Initialize(fullBlackCover, showText, showAutoDraw, message);
}

void DialogManager::HideLoading() {
    if (IsLoading()) loadingInstance->HideDialog();
}

bool DialogManager::IsLoading() const {
    return loadingInstance && loadingInstance->IsShown();
}

void DialogManager::ShowMaintenance() {
    CloseAllOpenDialogs();
    HideLoading();
    maintenanceGroup->SetActive(true);
}

void DialogManager::HideMaintenance() {
    maintenanceGroup->SetActive(false);
}

// --- What all dialogs have in common

template<class T>
Ref<T> DialogManager::Make(std::string_view view) {
    const Ref<T> dialog = Template::Load(view)->Create(dialogParent).Get<T>();
    dialog->Create({});
    OnShown.Raise();
    return dialog;
}

bool DialogManager::MakeRoomFor(const DialogContentProvider& content) {
    if (highPriorityDialogShowing || DialogOfTypeExist(content.dialogType)) return false;
    if (content.highPriority) {
        CloseAllOpenDialogs();
        highPriorityDialogShowing = true;
    }
    if (SoundManager::I) SoundManager::I->PlayOneShot(SoundOf(content.dialogType));
    return true;
}

template<class T>
void DialogManager::ShowUniversalDialog(UniversalDialogType type, const Options& options) {
    DialogContentProvider content = DialogsData::GetDialogContent(type);
    content.dialogType = type;
    if (!MakeRoomFor(content)) return;
    dialogBack->ShowBack(options.isFullBlack);
    const Ref<T> dialog = Make<T>(options.view);
    dialog->type = type;
    dialog->Initialize(options.header.value_or(Localize(content.headerId)),
                       options.message.empty() ? Localize(content.messageId, options.parameter)
                                               : options.message,
                       Localize(content.yesMessageId));
    dialog->OnButtonPress = options.press;
    dialog->ShowDialog();
}

void DialogManager::ShowYesNoDialog(UniversalDialogType type, const Callback<>& yesAction,
                                    const Callback<>& noAction) {
    const DialogContentProvider& content = DialogsData::GetDialogContent(type);
    if (!MakeRoomFor(content)) return;
    dialogBack->ShowBack(false);
    const Ref<UniversalYesNoDialog> dialog = Make<UniversalYesNoDialog>("UI/UniversalYesNoDialog");
    dialog->type = type;
    dialog->Initialize(Localize(content.headerId), Localize(content.messageId),
                       Localize(content.yesMessageId), Localize(content.noMessageId));
    dialog->OnYesPressed = yesAction;
    dialog->OnNoPressed = noAction;
    dialog->ShowDialog();
}

// --- Connection and server

void DialogManager::ShowNoInternetDialog(const Callback<>& buttonPressAction) {
    if (const Ref<ILoadingCoverService> cover = Services::Get<ILoadingCoverService>()) cover->Hide(0);
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
    ShowUniversalDialog(UniversalDialogType::WarningNoInternet, {.press = buttonPressAction});
}

void DialogManager::ShowPoorConnectionDialog(const Callback<>& buttonPressAction, bool) {
    CloseAllOpenDialogs();
    ShowUniversalDialog(UniversalDialogType::PoorConnection,
                        {.press = buttonPressAction, .isFullBlack = true});
}

void DialogManager::ShowServerErrorDialog(const std::string& response) {
    Log::Info("SERVER ERROR RESPONSE {}", response.empty() ? "IS NULL" : response);
    ShowUniversalDialog(UniversalDialogType::ServerError, {.press = [] { MainManager::I->Restart(); }});
}

void DialogManager::ShowServerMessageDialog(const std::string& message, const Callback<>& buttonPressAction) {
    ShowUniversalDialog(UniversalDialogType::ServerMessage, {.message = message, .press = buttonPressAction});
}

void DialogManager::ShowErrorMessage(const std::string& message) {
    ShowUniversalDialog(UniversalDialogType::Error, {.header = "", .message = message});
}

void DialogManager::ShowUpdateDialog(const Callback<>& yesAction) {
    ShowUniversalDialog(UniversalDialogType::NewUpdate, {.press = yesAction});
}

// --- Accounts

void DialogManager::ShowGuestDeleteDialog(const Callback<>& yesAction, const Callback<>& noAction) {
    const auto forgetGuest = [=] {
        GuestWrapper::ClearStoredUser();
        MainManager::I->DeleteProgress();
        yesAction();
    };
    ShowYesNoDialog(UniversalDialogType::DeleteGuest, {this, forgetGuest}, noAction);
}

void DialogManager::ShowProfileLinkedDialog(const Callback<>& yesAction, const Callback<>& hideAction) {
    ShowYesNoDialog(UniversalDialogType::ProfileLinked, yesAction, hideAction);
}

void DialogManager::ShowSignoutDialog(const Callback<>& buttonPressAction) {
    ShowUniversalDialog(UniversalDialogType::Signout, {.press = buttonPressAction});
}

// --- Challenges of friends

void DialogManager::ShowChallengeStartDialog(const std::string& playerName) {
    ShowUniversalDialog(UniversalDialogType::ChallengeStart, {.parameter = playerName});
}

void DialogManager::ShowChallengeInProgressDialog(const std::string& username,
                                                  const Callback<>& buttonPressAction) {
    ShowUniversalDialog<ChallengeInProgressDialog>(
        UniversalDialogType::ChallengeInProgressDialog,
        {.parameter = username, .press = buttonPressAction, .view = "UI/ChallengeInProgressDialog"});
}

void DialogManager::ShowRecalledChallengeDialog(const std::string& playerName,
                                                const Callback<>& buttonPressAction) {
    const GameState state = MainManager::PresentState();
    if (Level::I || state == GameState::Game || state == GameState::MatchMaking) return;
    ShowUniversalDialog(UniversalDialogType::RecalledChallenge,
                        {.parameter = playerName, .press = buttonPressAction});
}

void DialogManager::ShowRejectedChallengeDialog(const std::string& playerName,
                                                const Callback<>& buttonPressAction) {
    ShowUniversalDialog(UniversalDialogType::RejectedChallenge,
                        {.parameter = playerName, .press = buttonPressAction});
}

// --- What was won and bought

void DialogManager::ShowLevelDialog(const std::string& levelName, int level) {
    if (DialogOfTypeExist(UniversalDialogType::NewLevel)) return;
    const int chips = chipsForLevel * (level + 1);
    Services::Get<NetworkService>()->WinDominoChips(chips, CurrencyFlowPlace::NewLevel);
    const std::string name = Localize(levelName);
    ShowUniversalDialog(UniversalDialogType::NewLevel, {.parameter = fmt::format("{}, {}", level, name)});
}

void DialogManager::ShowNewRingDialog(const Callback<>& buttonPressAction) {
    const std::string& id = Services::Get<IDataService>()->Settings().OldUiFlow.WonRingId;
    const RingData* ring = RingInfo::I ? RingInfo::I->GetRing(id) : nullptr;
    ShowUniversalDialog(UniversalDialogType::NewRing,
                        {.message = ring ? Localize(ring->name) : "", .press = buttonPressAction});
}

void DialogManager::ShowSuccessfulPurchase() {
    const GameState state = MainManager::PresentState();
    if (state == GameState::MatchMaking || state == GameState::Victory) return;
    ShowUniversalDialog(UniversalDialogType::Collect, {});
}

void DialogManager::ShowUpsellDialog(UniversalDialogType type, const Callback<>&, const Callback<>& noAction,
                                     const Callback<>&) {
    const std::string_view name = EnumNames<UniversalDialogType>::Of(type);
    logger.Info("[DialogManager:ShowUpsellDialog]. Type: {}", name);
    if (DialogOfTypeExist(type)) {
        logger.Error("[DialogManager:ShowUpsellDialog] upsell already open");
        return;
    }
    const UpsellScreen* upsell = UpsellScreenManager::I ? UpsellScreenManager::I->GetUpsell(type) : nullptr;
    if (!upsell) {
        logger.Error("[DialogManager:ShowUpsellDialog] upsell or product wasn't found");
        return;
    }
    const UpsellText text = TextOf(*upsell);
    ShowUniversalDialog(
        type, {.header = Localize(text.headerId), .message = std::to_string(text.amount), .press = noAction});
    AnalyticsManager::UpsellScreenShowEvent(type, upsell->ProductId);
}
