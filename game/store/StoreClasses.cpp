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
#include "game/store/FirstFreeTokenDialog.h"
#include "game/store/FreeTokenDialog.h"
#include "game/store/GetFreeChipsDialog.h"
#include "game/store/GetFreeChipsNewDialog.h"
#include "game/store/GetFreeChipsNewDialogCrazyDealController.h"
#include "game/store/NewRoomsOfferBanner.h"
#include "game/store/NewRoomsOfferManager.h"
#include "game/store/NoAdsDialog.h"
#include "game/store/NoAdsOffer.h"
#include "game/store/OfferDialogs.h"
#include "game/store/OfferManager.h"
#include "game/store/PackPages.h"
#include "game/store/RemoteStoreConfig.h"
#include "game/store/StoreButtonMenuBehavior.h"
#include "game/store/StoreFullscreenWindowBehavior.h"
#include "game/store/StoreSubPageBehavior.h"
#include "game/store/UpsellScreenManager.h"
#include "game/store/VipStatusIconController.h"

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
    Classes::Add<FirstFreeTokenDialog>("FirstFreeTokenDialog");
    Classes::Add<FreeTokenDialog>("FreeTokenDialog");
    Classes::Add<GetFreeChipsDialog>("GetFreeChipsDialog");
    Classes::Add<GetFreeChipsNewDialog>("GetFreeChipsNewDialog");
    Classes::Add<GetFreeChipsNewDialogCrazyDealController>("GetFreeChipsNewDialogCrazyDealController");
    Classes::Add<GoldBoneStorePage>("GoldBoneStorePage");
    Classes::Add<GoldBoneStorePageElement>("GoldBoneStorePageElement");
    Classes::Add<MiniGameStorePage>("MiniGameStorePage");
    Classes::Add<MiniGameStorePageElement>("MiniGameStorePageElement");
    Classes::Add<NewRoomsOfferBanner>("NewRoomsOfferBanner");
    Classes::Add<NewRoomsOfferDialog>("NewRoomsOfferDialog");
    Classes::Add<NewRoomsOfferManager>("NewRoomsOfferManager");
    Classes::Add<NoAdsDialog>("NoAdsDialog");
    Classes::Add<NoAdsOffer>("NoAdsOffer");
    Classes::Add<OfferManager>("OfferManager");
    Classes::Add<RemoteStoreConfig>("RemoteStoreConfig");
    Classes::Add<StarterBundle>("StarterBundle");
    Classes::Add<StoreButtonMenuBehavior>("StoreButtonMenuBehavior");
    Classes::Add<StoreCurrencyImages>("StoreCurrencyImages");
    Classes::Add<StoreFullscreenWindowBehavior>("StoreFullscreenWindowBehavior");
    Classes::Add<StoreOfferDialog>("StoreOfferDialog");
    Classes::Add<StorePageConfig>("StorePageConfig");
    Classes::Add<StoreSubPageBehavior>("StoreSubPageBehavior");
    Classes::Add<UpsellDialog>("UpsellDialog");
    Classes::Add<UpsellScreenManager>("UpsellScreenManager");
    Classes::Add<VipStatusIconController>("VipStatusIconController");
}
