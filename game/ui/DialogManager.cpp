/*
 * Keeps the list of open dialogs and what hangs on it: the dim back, the loading overlay, the turn
 * of dialogs that wait, and the order of the canvases. Dialogs add and remove themselves, and each
 * such change places the back anew and raises an event. Frame hands the back key to the front
 * dialog; LateFrame then ends one that is outdated, brings in one that waits, and orders the
 * canvases. A waiting dialog has to stay in the list, since EndWaits looks for it there.
 */
#include "game/ui/DialogManager.h"

#include "engine/input/Keys.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/WindowContainer.h"
#include "game/basics/LogProvider.h"
#include "game/data/Situation.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/ui/dialogs/DialogBack.h"
#include "game/ui/dialogs/LoadingBehavior.h"
#include "game/ui/dialogs/OpenDialog.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/windows/BackKey.h"

#include <algorithm>
#include <array>
#include <optional>

namespace {

const EngineLog& logger = LogProvider::GetLogger("DialogManager");

// Empty means that the dialog comes in silence.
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
    // A kind without a case sounds like a notification, so a new silent one has to be named above.
    default: return SoundEffectType::NotificationDialog;
    }
}

// Hides one at most and leaves at once, because HideDialog takes the dialog out of the very list
// that the loop runs over. The call goes through a copy of the Ref, as the entry in the list may
// go away during it.
template<class Test>
void HideFirst(const std::vector<Ref<DialogBehavior>>& dialogs, Test isMeant) {
    for (const Ref<DialogBehavior>& dialog : dialogs) {
        if (dialog && isMeant(*dialog)) return Ref(dialog)->HideDialog();
    }
}

constexpr int orderOfWindows = 100; // among all canvases

// Of what is seen there; 0 if there is nothing.
int LastOpened(const SceneObject& parent) {
    int last = 0;
    for (const SceneObject* object : parent.Children()) {
        const Ref<Window> window = object->IsActive() ? object->Get<Window>() : nullptr;
        if (window) last = std::max(last, window->OpenedAs());
    }
    return last;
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
    canvas = Object().Get<Canvas>();
    // OrderCanvases raises the canvas when a dialog lies over a window, and needs this value to
    // put it back.
    usualOrder = canvas->order;
    if (const Ref<NetworkService> network = Services::Get<NetworkService>())
        network->OnNewRoomsOffer.Add(this, &DialogManager::OnNewRoomsOfferHandler);
}

void DialogManager::PlaySound(Type type) {
    const std::optional<SoundEffectType> sound = SoundOf(type);
    if (sound) SoundManager::PlayOneShot(*sound);
}

// --- The open ones

void DialogManager::AddToOpenDialogs(Ref<DialogBehavior> newDialog) {
    // A dialog added again keeps its single entry and raises nothing; only the back is placed
    // anew.
    const bool isNew = std::ranges::find(openDialogs, newDialog) == openDialogs.end();
    if (isNew) openDialogs.push_back(newDialog);
    UpdatePositionOfBack();
    if (isNew) OnShown.Raise();
}

void DialogManager::RemoveFromOpenDialogs(Ref<DialogBehavior> dialogToRemove) {
    const auto found = std::ranges::find(openDialogs, dialogToRemove);
    // HideDialog and OnDestroy both lead here, and the second call must not raise OnHidden again.
    if (found == openDialogs.end()) return;
    openDialogs.erase(found);
    UpdatePositionOfBack();
    OnHidden.Raise();
}

// Counts dialogs that wait as well as those on view.
bool DialogManager::DialogOfTypeExist(Type type) const {
    return std::ranges::any_of(
        openDialogs, [type](const Ref<DialogBehavior>& dialog) { return dialog && dialog->type == type; });
}

void DialogManager::CloseAllOpenDialogs() {
    // A copy, since a dialog that gives way may leave openDialogs during the loop. Those that wait
    // are passed over and keep their turn.
    const std::vector<Ref<DialogBehavior>> dialogs = openDialogs;
    for (const Ref<DialogBehavior>& dialog : dialogs) {
        if (dialog && !dialog->IsWaiting()) dialog->GiveWay();
    }
}

void DialogManager::HideOpenedDialog(Type type) {
    HideFirst(openDialogs, [type](const DialogBehavior& dialog) { return dialog.type == type; });
}

bool DialogManager::IsAllThatIsLeft() const {
    // The state alone does not tell whether the search is still on, so the window decides. Without
    // a window, no search counts as running.
    const bool isSearching = matchmakingWindowA && matchmakingWindowA->IsActive();
    return Situation::PresentState() == GameState::MatchMaking && !isSearching;
}

// --- Important ones, and those that wait for them to go

bool DialogManager::IsImportantShown() const {
    return std::ranges::any_of(openDialogs, [](const Ref<DialogBehavior>& dialog) {
        return dialog && dialog->isImportant && !dialog->IsWaiting();
    });
}

void DialogManager::Bring(DialogBehavior& dialog) {
    // Only an awaited dialog is held back here; EndWaits calls Bring again once no important one
    // is shown.
    if (dialog.isAwaited && IsImportantShown()) return dialog.Wait();
    if (dialog.isImportant) {
        highPriorityDialogShowing = true;
        // Has to come before the dialog is shown: not yet in the list, or still waiting, it is
        // passed over and does not close itself.
        CloseAllOpenDialogs();
    }
    dialog.IsWaiting() ? dialog.EndWait() : dialog.ShowDialog();
}

// The next one comes in the frame after the last has gone, so that a press of the back key is for one only.
void DialogManager::EndWaits() {
    const auto isWaiting = [](const Ref<DialogBehavior>& dialog) { return dialog && dialog->IsWaiting(); };
    // The first in the list, so those that wait come in the order in which they were added, one a
    // frame. If it is important, the rest go on waiting.
    const auto found = std::ranges::find_if(openDialogs, isWaiting);
    if (found == openDialogs.end() || IsImportantShown()) return;
    // Bring may change openDialogs, which would leave the iterator invalid, so the Ref is copied
    // first.
    const Ref<DialogBehavior> next = *found;
    Bring(*next);
    PlaySound(next->type);
}

// The one that the player sees, or the loading overlay before it.
void DialogManager::Frame() {
    // isUnderWindow was set in the LateFrame before, so it tells what lay on top when that frame
    // ended.
    if (!Keys::IsBackPressed() || isUnderWindow) return;
    if (const Ref<DialogBehavior> front = FindFront([](const DialogBehavior&) { return true; }))
        front->TakeBackKey();
}

// One goes when its reason is over, or when whoever has asked is no longer there.
void DialogManager::EndOutdated() {
    // One a frame, as HideFirst stops at the first; others that are outdated go in the frames
    // after.
    HideFirst(openDialogs,
              [](const DialogBehavior& dialog) { return !IsTrue(dialog.type) || !dialog.IsWanted(); });
}

void DialogManager::LateFrame() {
    // Each step builds on the one before: a dialog that ends may clear the way for one that waits,
    // and the canvases are ordered for what is then open.
    EndOutdated();
    EndWaits();
    OrderCanvases();
}

// --- Windows over all scenes

// They lie on two canvases of their own. What is seen of dialogs lies where it always does, unless a window
// would hide it.
void DialogManager::OrderCanvases() {
    struct Layer {
        Ref<Canvas> canvas;
        int lastOpened = 0;
    };
    const SceneObject& windows = WindowContainer::Named("Windows")->Root();
    const SceneObject& upsells = WindowContainer::Named("Upsells")->Root();
    const int lastDialog = LastOpened(*dialogParent);
    std::array layers = {Layer{windows.Get<Canvas>(), LastOpened(windows)},
                         Layer{upsells.Get<Canvas>(), LastOpened(upsells)}, Layer{canvas, lastDialog}};
    std::ranges::sort(layers, {}, &Layer::lastOpened);
    bool isOverWindow = false;
    // What was opened last gets the highest order. With windows at 3, upsells at 0 and dialogs at
    // 5, upsells get 100, windows 101 and dialogs 102. With dialogs at 2, no open window comes
    // before them, so they keep usualOrder, while upsells get 100 and windows 101.
    for (int order = orderOfWindows; const Layer& layer : layers) {
        layer.canvas->order = layer.canvas == canvas && !isOverWindow ? usualOrder : order++;
        // A layer with nothing open has 0 and does not lift the dialogs.
        isOverWindow |= layer.lastOpened > 0;
    }
    const Ref<Window> front = BackKey::FrontWindow();
    // False without a front window, so that Frame may pass on the back key.
    isUnderWindow = front && front->OpenedAs() > lastDialog;
}

// --- The dim back

void DialogManager::HideBack() {
    if (openDialogs.empty() && !IsLoading()) dialogBack->HideBack();
}

void DialogManager::UpdatePositionOfBack() {
    logger.Debug("[DialogManager] UpdatePositionOfBack - openDialogs.Count:{}", openDialogs.size());
    // A dialog without a cover is passed over, and the back goes to the frontmost that has one.
    const Ref<DialogBehavior> front =
        FindFront([](const DialogBehavior& dialog) { return dialog.cover != DialogCover::None; });
    if (!front) return HideBack();
    dialogBack->SetSibling(front->Object());
    dialogBack->ShowBack(front->cover);
}

// Later children lie in front, so the search runs backwards. A child that is no longer in
// openDialogs, or that waits, is skipped even if it is still under the parent. Empty if none fits.
template<class Test>
Ref<DialogBehavior> DialogManager::FindFront(Test isMeant) const {
    for (SceneObject* object : std::views::reverse(dialogParent->Children())) {
        const Ref<DialogBehavior> dialog = object->Get<DialogBehavior>();
        const bool isOpen = dialog && std::ranges::find(openDialogs, dialog) != openDialogs.end();
        if (isOpen && !dialog->IsWaiting() && isMeant(*dialog)) return dialog;
    }
    return nullptr;
}

// --- Loading and maintenance

Ref<LoadingBehavior> DialogManager::ShowLoading(const LoadingLook& look) {
    if (LoadingDisabled) return nullptr;
    const auto fill = [&look](LoadingBehavior& loading) {
        // showBack decides first: when it is off, fullBlackCover has no effect on the cover.
        loading.cover = !look.showBack        ? DialogCover::None
                        : look.fullBlackCover ? DialogCover::Black
                                              : DialogCover::Dim;
        loading.Initialize(look);
    };
    // One overlay serves all who wait. Two calls in a row make it once, return it twice and raise
    // its waiters by two.
    if (!IsLoading()) {
        loadingInstance = Make<LoadingBehavior>(fill);
    } else if (look.fullBlackCover) {
        fill(*loadingInstance);
        // The back takes its look from the front dialog only when it is placed, so a change from
        // dim to black needs this.
        UpdatePositionOfBack();
    }
    // Make may return nothing, and then the caller gets an empty Ref, as when loading is disabled.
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
