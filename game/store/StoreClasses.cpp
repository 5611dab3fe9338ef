#include "game/store/StoreClasses.h"

#include "engine/scene/Classes.h"
#include "game/store/AvatarStorePage.h"
#include "game/store/AvatarStorePageElement.h"
#include "game/store/BoneSkinBlock.h"
#include "game/store/BoneSkinsStorePage.h"
#include "game/store/BundleManager.h"
#include "game/store/ChatPackStorePage.h"
#include "game/store/ChatPackStorePageElement.h"
#include "game/store/CurrencyInfo.h"
#include "game/store/DiscountOfferTimerBanner.h"
#include "game/store/FirstFreeTokenDialog.h"
#include "game/store/FreeTokenDialog.h"
#include "game/store/GetFreeChipsDialog.h"
#include "game/store/GetFreeChipsNewDialog.h"
#include "game/store/GetFreeChipsNewDialogCrazyDealController.h"
#include "game/store/HyperlinksInTextHandler.h"
#include "game/store/NeedChipsUpsellView.h"
#include "game/store/NewRoomsOfferBanner.h"
#include "game/store/NewRoomsOfferDialog.h"
#include "game/store/NewRoomsOfferManager.h"
#include "game/store/NoAdsBannerView.h"
#include "game/store/NoAdsDialog.h"
#include "game/store/NoAdsOffer.h"
#include "game/store/NoAdsUpsellView.h"
#include "game/store/OfferManager.h"
#include "game/store/PackPages.h"
#include "game/store/RemoteStoreConfig.h"
#include "game/store/StarterBundle.h"
#include "game/store/StarterPackAnimation.h"
#include "game/store/StarterPackButton.h"
#include "game/store/StarterPackTimer.h"
#include "game/store/StoreButtonMenuBehavior.h"
#include "game/store/StoreColorfulUI.h"
#include "game/store/StoreFullscreenWindowBehavior.h"
#include "game/store/StoreOfferDialog.h"
#include "game/store/StoreSubPageBehavior.h"
#include "game/store/SubscriptionOffer.h"
#include "game/store/TabStoreContainer.h"
#include "game/store/TabStorePageBehavior.h"
#include "game/store/UpsellDialog.h"
#include "game/store/UpsellManager.h"
#include "game/store/UpsellScreenManager.h"
#include "game/store/UpsellView.h"
#include "game/store/VipStatusIconController.h"
#include "game/store/VipStatusUpsellView.h"

void AddStoreClasses() {
    Classes::Add<AvatarStorePage>("AvatarStorePage");
    Classes::Add<AvatarStorePageElement>("AvatarStorePageElement");
    Classes::Add<BoneSkinBlock>("BoneSkinBlock");
    Classes::Add<BoneSkinsStorePage>("BoneSkinsStorePage");
    Classes::Add<BundleManager>("BundleManager");
    Classes::Add<ChatPackStorePage>("ChatPackStorePage");
    Classes::Add<ChatPackStorePageElement>("ChatPackStorePageElement");
    Classes::Add<ChipsStorePage>("ChipsStorePage");
    Classes::Add<ChipsStorePageElement>("ChipsStorePageElement");
    Classes::Add<CurrencyInfo>("CurrencyInfo");
    Classes::Add<DiscountOfferTimerBanner>("DiscountOfferTimerBanner");
    Classes::Add<FirstFreeTokenDialog>("FirstFreeTokenDialog");
    Classes::Add<FreeTokenDialog>("FreeTokenDialog");
    Classes::Add<GetFreeChipsDialog>("GetFreeChipsDialog");
    Classes::Add<GetFreeChipsNewDialog>("GetFreeChipsNewDialog");
    Classes::Add<GetFreeChipsNewDialogCrazyDealController>("GetFreeChipsNewDialogCrazyDealController");
    Classes::Add<GoldBoneStorePage>("GoldBoneStorePage");
    Classes::Add<GoldBoneStorePageElement>("GoldBoneStorePageElement");
    Classes::Add<HyperlinksInTextHandler>("HyperlinksInTextHandler");
    Classes::Add<MiniGameStorePage>("MiniGameStorePage");
    Classes::Add<MiniGameStorePageElement>("MiniGameStorePageElement");
    Classes::Add<NeedChipsUpsellView>("NeedChipsUpsellView");
    Classes::Add<NewRoomsOfferBanner>("NewRoomsOfferBanner");
    Classes::Add<NewRoomsOfferDialog>("NewRoomsOfferDialog");
    Classes::Add<NewRoomsOfferManager>("NewRoomsOfferManager");
    Classes::Add<NoAdsBannerView>("NoAdsBannerView");
    Classes::Add<NoAdsDialog>("NoAdsDialog");
    Classes::Add<NoAdsOffer>("NoAdsOffer");
    Classes::Add<NoAdsUpsellView>("NoAdsUpsellView");
    Classes::Add<OfferManager>("OfferManager");
    Classes::Add<RemoteStoreConfig>("RemoteStoreConfig");
    Classes::Add<StarterBundle>("StarterBundle");
    Classes::Add<StarterPackAnimation>("StarterPackAnimation");
    Classes::Add<StarterPackButton>("StarterPackButton");
    Classes::Add<StarterPackTimer>("StarterPackTimer");
    Classes::Add<StoreButtonMenuBehavior>("StoreButtonMenuBehavior");
    Classes::Add<StoreColorfulUI>("StoreColorfulUI");
    Classes::Add<StoreCurrencyImages>("StoreCurrencyImages");
    Classes::Add<StoreFullscreenWindowBehavior>("StoreFullscreenWindowBehavior");
    Classes::Add<StoreOfferDialog>("StoreOfferDialog");
    Classes::Add<StorePageConfig>("StorePageConfig");
    Classes::Add<StoreSubPageBehavior>("StoreSubPageBehavior");
    Classes::Add<SubscriptionOffer>("SubscriptionOffer");
    Classes::Add<TabStoreBonesBehavior>("TabStoreBonesBehavior");
    Classes::Add<TabStoreContainer>("TabStoreContainer");
    Classes::Add<TabStorePageBehavior>("TabStorePageBehavior");
    Classes::Add<UpsellDialog>("UpsellDialog");
    Classes::Add<UpsellManager>("UpsellManager");
    Classes::Add<UpsellScreenManager>("UpsellScreenManager");
    Classes::Add<UpsellView>("UpsellView");
    Classes::Add<VipStatusIconController>("VipStatusIconController");
    Classes::Add<VipStatusUpsellView>("VipStatusUpsellView");
}
