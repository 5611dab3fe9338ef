#include "game/ui/DialogManager.h"

#include "game/basics/LogProvider.h"
#include "game/data/Situation.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/social/friends/ChallengeDialogs.h"
#include "game/ui/dialogs/DialogBack.h"
#include "game/ui/dialogs/LoadingBehavior.h"
#include "game/ui/dialogs/OpenDialog.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>
#include <optional>

namespace {

const EngineLog& logger = LogProvider::GetLogger("DialogManager");

std::optional<SoundEffectType> SoundOf(UniversalDialogType type) {
    using enum UniversalDialogType;
    switch (type) {
    case ErrorChangeBoneSkin:
    case WarningNoInternet:
    case Error:
    case ProfileLinked:
    case NoServerConnection:
    case OfflineSignIn:
    case MatchEnded:
    case OversleptTwoTurns:
    case OpponentLeftRoomTooEarly: return SoundEffectType::ErrorDialog;
    case Message: return SoundEffectType::MessageDialog;
    case Collect: return SoundEffectType::Collect;
    case RateUsDialog:
    case GratitudeRateUsDialog:
    case FirstFreeToken:
    case FreeToken:
    case NextRoom: return std::nullopt;
    default: return SoundEffectType::NotificationDialog;
    }
}

// The oldest first. Each may close others, or open new ones: so these are a copy.
template<class Test>
void Hide(std::vector<Ref<DialogBehavior>> dialogs, Test isMeant) {
    for (const Ref<DialogBehavior>& dialog : dialogs) {
        if (dialog && isMeant(*dialog)) dialog->HideDialog();
    }
}

}

void DialogManager::Fields(FieldList& f) {
    f("LoadingDisabled", LoadingDisabled);
    f("dialogParent", dialogParent);
    f("dialogBack", dialogBack);
    f("maintenanceGroup", maintenanceGroup);
    f("matchmakingWindowA", matchmakingWindowA);
}

void DialogManager::Created() {
    if (!Instance) Instance = this;
    if (const Ref<NetworkService> network = Services::Get<NetworkService>())
        network->OnNewRoomsOffer.Add(this, &DialogManager::OnNewRoomsOfferHandler);
}

void DialogManager::PlaySound(Type type) {
    const std::optional<SoundEffectType> sound = SoundOf(type);
    if (sound) SoundManager::PlayOneShot(*sound);
}

// --- The open ones

void DialogManager::AddToOpenDialogs(Ref<DialogBehavior> newDialog) {
    openDialogs.push_back(newDialog);
    UpdatePositionOfBack();
    OnShown.Raise();
}

void DialogManager::RemoveFromOpenDialogs(Ref<DialogBehavior> dialogToRemove) {
    const auto found = std::ranges::find(openDialogs, dialogToRemove);
    if (found == openDialogs.end()) return;
    openDialogs.erase(found);
    UpdatePositionOfBack();
    OnHidden.Raise();
}

bool DialogManager::DialogOfTypeExist(Type type) const {
    return std::ranges::any_of(
        openDialogs, [type](const Ref<DialogBehavior>& dialog) { return dialog && dialog->type == type; });
}

void DialogManager::CloseAllOpenDialogs() {
    Hide(openDialogs, [](const DialogBehavior&) { return true; });
}

void DialogManager::HideOpenedDialog(Type type) {
    Hide(openDialogs, [type](const DialogBehavior& dialog) { return dialog.type == type; });
}

void DialogManager::HideDialogsOfClass(const std::type_info& type) {
    Hide(openDialogs, [&type](const DialogBehavior& dialog) { return typeid(dialog) == type; });
}

bool DialogManager::IsAllThatIsLeft() const {
    const bool isSearching = matchmakingWindowA && matchmakingWindowA->IsActive();
    return Situation::PresentState() == GameState::MatchMaking && !isSearching;
}

void DialogManager::HideChallengeDialogs() {
    HideDialogsOfType<ChallengeFriendDialog>();
    HideDialogsOfType<ChallengeInProgressDialog>();
}

// --- The dim back

void DialogManager::HideBack() {
    if (openDialogs.empty() && !IsLoading()) dialogBack->HideBack();
}

void DialogManager::UpdatePositionOfBack() {
    logger.Debug("[DialogManager] UpdatePositionOfBack - openDialogs.Count:{}", openDialogs.size());
    const Ref<DialogBehavior> front = FrontCovering();
    if (!front) return HideBack();
    dialogBack->SetSibling(front->Object());
    dialogBack->ShowBack(front->cover);
}

// The frontmost open one that wants something behind it.
Ref<DialogBehavior> DialogManager::FrontCovering() const {
    for (SceneObject* object : std::views::reverse(dialogParent->Children())) {
        const Ref<DialogBehavior> dialog = object->Get<DialogBehavior>();
        const bool isOpen = std::ranges::find(openDialogs, dialog) != openDialogs.end();
        if (dialog && isOpen && dialog->cover != DialogCover::None) return dialog;
    }
    return nullptr;
}

// --- Loading and maintenance

Ref<LoadingBehavior> DialogManager::ShowLoading(const LoadingLook& look) {
    if (LoadingDisabled) return nullptr;
    const auto fill = [&look](LoadingBehavior& loading) {
        loading.cover = !look.showBack        ? DialogCover::None
                        : look.fullBlackCover ? DialogCover::Black
                                              : DialogCover::Dim;
        loading.Initialize(look);
    };
    if (!IsLoading()) {
        loadingInstance = Make<LoadingBehavior>(fill);
    } else if (look.fullBlackCover) {
        fill(*loadingInstance);
        UpdatePositionOfBack();
    }
    if (loadingInstance) ++loadingInstance->waiters;
    return loadingInstance;
}

void DialogManager::HideLoading() {
    if (IsLoading()) loadingInstance->HideDialog();
}

void DialogManager::ShowMaintenance() {
    CloseAllOpenDialogs();
    HideLoading();
    maintenanceGroup->SetActive(true);
}

void DialogManager::HideMaintenance() {
    maintenanceGroup->SetActive(false);
}
