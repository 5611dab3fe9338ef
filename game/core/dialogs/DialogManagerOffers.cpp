// The dialogs of the store and of its offers.

#include "engine/scene/EnumNames.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/Situation.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"
#include "game/match/level/Level.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/services/Services.h"
#include "game/store/offers/BundleManager.h"
#include "game/store/offers/NewRoomsOfferManager.h"
#include "game/store/offers/NextRoomDialog.h"
#include "game/store/offers/NextRoomDialogShowController.h"
#include "game/store/offers/NextRoomView.h"
#include "game/store/offers/NoAdsDialog.h"
#include "game/store/offers/StarterBundle.h"
#include "game/store/offers/StoreOfferDialog.h"
#include "game/store/upsells/FirstFreeTokenDialog.h"
#include "game/store/upsells/FreeTokenDialog.h"
#include "game/store/upsells/GetFreeChipsDialog.h"
#include "game/store/upsells/UpsellDialog.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "game/ui/dialogs/OpenDialog.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("DialogManager");

constexpr int tokensOfVips = 3;

// The service has to be registered before any of these dialogs is asked for, as the result is used
// at once.
IDataService& Data() {
    return *Services::Get<IDataService>();
}

// Whatever is neither tokens nor gold bones counts as chips. NewRoomsOffer, for example, is looked
// up among the DominoChips upsells.
UpsellType UpsellTypeOf(UniversalDialogType type) {
    if (type == UniversalDialogType::UpsellTokensTier1) return UpsellType::Tokens;
    return type == UniversalDialogType::UpsellGoldBonesTier1 ? UpsellType::GoldBones
                                                             : UpsellType::DominoChips;
}

const UpsellScreen* FindUpsell(UpsellType type, UniversalDialogType dialogType) {
    // A missing manager gives the same null as a missing upsell, so callers need only one test.
    return UpsellScreenManager::I ? UpsellScreenManager::I->TryGetUpsell(type, dialogType) : nullptr;
}

// Only the next room's dialog names a room; for the others it stays empty.
void CountOffer(UniversalDialogType type, const std::string& productId, const std::string& room = {}) {
    AnalyticsManager::UpsellScreenShowEvent(type, productId, room);
}

int FreeTokens() {
    // Both token dialogs take their number from here, so they agree: 3 for a VIP and 1 for anyone
    // else.
    return Data().User().vip ? tokensOfVips : 1;
}

// What an offer's dialog shows, and what follows on its end.
template<class Offer>
auto Offering(const Offer& offer, const Callback<>& close, const Callback<>& afterBuy) {
    // The offer is held by reference and must live until the dialog has been filled. The callbacks
    // are copied, because they are needed later. The generic parameter lets one lambda serve each
    // dialog class that has Initialize, OnClosePressed and OnBought.
    return [&offer, close, afterBuy](auto& dialog) {
        dialog.Initialize(offer);
        dialog.OnClosePressed = close;
        dialog.OnBought = afterBuy;
    };
}

}

// --- For a player who lacks a currency

Ref<UpsellDialog> DialogManager::ShowUpsellDialog(Type type, Action close, Action afterBuy) {
    logger.Info("[DialogManager:ShowUpsellDialog]. Type: {}", EnumNames<Type>::Of(type));
    // Three things end in a null result: an open dialog of this kind, a missing upsell and an
    // important dialog that is showing. Only the second is logged as an error.
    if (DialogOfTypeExist(type)) {
        logger.Info("[DialogManager:ShowUpsellDialog] upsell already open"); // he has pressed twice
        return nullptr;
    }
    const UpsellScreen* upsell = FindUpsell(UpsellTypeOf(type), type);
    if (!upsell) {
        logger.Error("[DialogManager:ShowUpsellDialog] upsell or product wasn't found");
        return nullptr;
    }
    if (highPriorityDialogShowing) return nullptr;
    // The offer of new rooms uses the same class and the same filling, and differs only in its
    // view.
    const bool isForRooms = type == Type::NewRoomsOffer;
    const Ref<UpsellDialog> dialog = Open<UpsellDialog>(type, Offering(*upsell, close, afterBuy),
                                                        isForRooms ? "NewRoomsOfferDialog" : "UpsellDialog");
    if (dialog) {
        // The event is sent only for a dialog that was really created, so refused and failed
        // attempts do not count as shown.
        CountOffer(type, upsell->ProductId);
    } else {
        logger.Error("[DialogManager:ShowUpsellDialog] some error occurred while instantiating upsell");
    }
    return dialog;
}

// --- New rooms

void DialogManager::OnNewRoomsOfferHandler() {
    // This is set before the dialog opens, so that a purchase made from it finds its reason in
    // place.
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::Notification);
    ShowNewRoomsOfferDialog();
}

// The offer waits until the player sees a screen from which he can go there.
void DialogManager::ShowNewRoomsOfferDialog() {
    logger.Info("[DialogManager:ShowNewRoomsOfferDialog]");
    const Ref<NewRoomsOfferManager> offer = NewRoomsOfferManager::I;
    if (!offer || !offer->HaveOffer()) {
        logger.Error("[DialogManager:ShowNewRoomsOfferDialog] no offer");
        return;
    }
    // Leaving here does not touch the offer, so a later call from a suitable screen can still show
    // it.
    if (!MenuHistory::IsInMainMenuScroll() && !MenuHistory::IsInRoomScroll()) {
        logger.Info("[DialogManager:ShowNewRoomsOfferDialog] not suitable screen");
        return;
    }
    // The values are copied out, because the offer is deleted as soon as the dialog is open, while
    // goThere runs only when the player closes it or buys.
    const RoomPromotionInfo rooms{offer->PlayerCount(), offer->SceneType()};
    const Callback<> goThere{this, [rooms] { MainMenuWindowsInfo::OpenRooms(rooms); }};
    // Closing and buying both lead to the rooms. The offer is used up only if a dialog came back;
    // after a null result it stays for the next attempt.
    if (ShowUpsellDialog(Type::NewRoomsOffer, goThere, goThere)) offer->DeleteOffer();
}

// --- Other offers

bool DialogManager::ShowStarterBundle(Type type, Action close, Action afterBuy) {
    const bool isInMenu = Situation::PresentState() == GameState::MainMenu && !Level::I;
    // The state alone is not enough: a present level also rules the bundle out. The first launch
    // is kept free of it altogether.
    if (Data().Promotions().IsFirstLaunch || !isInMenu || highPriorityDialogShowing) return false;
    const StoreBundle* bundle = BundleManager::I ? BundleManager::I->GetBundle(type) : nullptr;
    // The kind picks the bundle, so each tier has its own, and different tiers do not block each
    // other here.
    if (!bundle || DialogOfTypeExist(type)) return false;
    const Ref<StarterBundle> dialog = Open<StarterBundle>(type, Offering(*bundle, close, afterBuy));
    if (dialog) CountOffer(type, bundle->id);
    return static_cast<bool>(dialog);
}

bool DialogManager::ShowNoAdsDialog(Action close, Action afterBuy) {
    const UpsellScreen* upsell = FindUpsell(UpsellType::NoAds, Type::NoAdsDialog);
    if (!upsell || highPriorityDialogShowing || DialogOfTypeExist(Type::NoAdsDialog)) return false;
    const Ref<NoAdsDialog> dialog = Open<NoAdsDialog>(Type::NoAdsDialog, Offering(*upsell, close, afterBuy));
    // The product reported here is the one named in the remote config, not the ProductId of the
    // upsell as in ShowUpsellDialog.
    if (dialog) CountOffer(Type::NoAdsDialog, Data().RemoteConfig().NoAdsProduct);
    return static_cast<bool>(dialog);
}

bool DialogManager::ShowNextRoomDialog(const NextRoomView& view, Action close, int timerSecondsLeft) {
    if (DialogOfTypeExist(Type::NextRoom)) return false;
    // The caller decides only what follows on closing. After a purchase it is always
    // SetLastPurchaseDate that runs.
    const Ref<NextRoomDialog> dialog = Open<NextRoomDialog>(
        Type::NextRoom, Offering(view, close, &NextRoomDialogShowController::SetLastPurchaseDate));
    if (!dialog) return false;
    // Zero or a negative number means an offer without a time limit, and the dialog's timer is
    // left alone.
    if (timerSecondsLeft > 0) dialog->InitializeTimer(timerSecondsLeft);
    CountOffer(Type::NextRoom, view.productView.id, view.room);
    return true;
}

void DialogManager::ShowFreeChipsDialog() {
    // The pack shown is the one registered for UpsellRoomTier2, while the dialog itself opens
    // under the kind GetFreeChips. Without the pack nothing opens.
    const UpsellScreen* pack = FindUpsell(UpsellType::DominoChips, Type::UpsellRoomTier2);
    if (!pack || highPriorityDialogShowing) return;
    Open<GetFreeChipsDialog>(Type::GetFreeChips,
                             [&](GetFreeChipsDialog& dialog) { dialog.Initialize(*pack); });
}

void DialogManager::ShowStoreOfferDialog(Action after) {
    // It is made without a kind, unlike the others here, so no test for an open one comes before
    // it.
    Make<StoreOfferDialog>([&](StoreOfferDialog& dialog) { dialog.OnButtonPress = after; });
}

// --- Free tokens

void DialogManager::ShowFirstFreeTokenDialog(Action after) {
    // What follows on the press is the caller's. ShowFreeTokenDialog has no such callback and
    // keeps its own note of having asked.
    Open<FirstFreeTokenDialog>(Type::FirstFreeToken, [&](FirstFreeTokenDialog& dialog) {
        dialog.Initialize(FreeTokens());
        dialog.OnButtonPress = after;
    });
}

void DialogManager::ShowFreeTokenDialog() {
    Open<FreeTokenDialog>(Type::FreeToken, [](FreeTokenDialog& dialog) { dialog.Initialize(FreeTokens()); });
    // The result of Open is not looked at, so this is noted even if no dialog came up.
    Data().User().ShowFreeToken(); // remembers that it was asked today
}
