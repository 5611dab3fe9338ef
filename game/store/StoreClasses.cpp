/*
 * Registers the store's components by name, so that templates can ask for them. Each entry ties a
 * C++ type to a string. The compiler checks the type but not the string, so a misspelt one is
 * noticed only when a template asks for it. AddStoreClasses therefore has to run before templates
 * with these names are built. The entries are in alphabetical order, which makes a missing or
 * doubled one easy to spot.
 */
#include "game/store/StoreClasses.h"

#include "engine/scene/Classes.h"
#include "game/store/CurrencyInfo.h"
#include "game/store/StoreButtonMenuBehavior.h"
#include "game/store/StoreColorfulUI.h"
#include "game/store/StoreFullscreenWindowBehavior.h"
#include "game/store/StoreSubPageBehavior.h"
#include "game/store/VipStatusIconController.h"
#include "game/store/offers/BundleManager.h"
#include "game/store/offers/HyperlinksInTextHandler.h"
#include "game/store/offers/NewRoomsOfferBanner.h"
#include "game/store/offers/NewRoomsOfferDialog.h"
#include "game/store/offers/NewRoomsOfferManager.h"
#include "game/store/offers/NextRoomDialog.h"
#include "game/store/offers/NoAdsBannerView.h"
#include "game/store/offers/NoAdsDialog.h"
#include "game/store/offers/NoAdsOffer.h"
#include "game/store/offers/OfferManager.h"
#include "game/store/offers/StarterBundle.h"
#include "game/store/offers/StarterPackAnimation.h"
#include "game/store/offers/StarterPackButton.h"
#include "game/store/offers/StarterPackTimer.h"
#include "game/store/offers/StoreOfferDialog.h"
#include "game/store/offers/SubscriptionOffer.h"
#include "game/store/pages/AvatarStorePage.h"
#include "game/store/pages/AvatarStorePageElement.h"
#include "game/store/pages/BoneSkinBlock.h"
#include "game/store/pages/BoneSkinsStorePage.h"
#include "game/store/pages/ChatPackStorePage.h"
#include "game/store/pages/ChatPackStorePageElement.h"
#include "game/store/pages/PackPages.h"
#include "game/store/pages/TabStorePageBehavior.h"
#include "game/store/panels/UIPanelHandler.h"
#include "game/store/upsells/FirstFreeTokenDialog.h"
#include "game/store/upsells/FreeTokenDialog.h"
#include "game/store/upsells/GetFreeChipsDialog.h"
#include "game/store/upsells/GetFreeChipsNewDialog.h"
#include "game/store/upsells/GetFreeChipsNewDialogCrazyDealController.h"
#include "game/store/upsells/NeedChipsUpsellView.h"
#include "game/store/upsells/NoAdsUpsellView.h"
#include "game/store/upsells/UpsellDialog.h"
#include "game/store/upsells/UpsellManager.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "game/store/upsells/UpsellView.h"
#include "game/store/upsells/VipStatusUpsellView.h"

void AddStoreClasses() {
    // In each entry the string repeats the name of the class. Whoever renames a class must either
    // keep the old string or change the templates that use it.
    Classes::Add<AvatarStorePage>("AvatarStorePage");
    Classes::Add<AvatarStorePageElement>("AvatarStorePageElement");
    Classes::Add<BoneSkinBlock>("BoneSkinBlock");
    Classes::Add<BoneSkinsStorePage>("BoneSkinsStorePage");
    Classes::Add<BundleManager>("BundleManager");
    Classes::Add<ChatPackStorePage>("ChatPackStorePage");
    Classes::Add<ChatPackStorePageElement>("ChatPackStorePageElement");
    // This page and its element have no header of their own among the includes, and neither have
    // the pages for gold bones and mini games. They come in through another header, so an include
    // that looks unneeded may be the one that brings them.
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
    Classes::Add<HyperlinksInTextHandler>("HyperlinksInTextHandler");
    Classes::Add<MiniGameStorePage>("MiniGameStorePage");
    Classes::Add<MiniGameStorePageElement>("MiniGameStorePageElement");
    Classes::Add<NeedChipsUpsellView>("NeedChipsUpsellView");
    Classes::Add<NewRoomsOfferBanner>("NewRoomsOfferBanner");
    Classes::Add<NewRoomsOfferDialog>("NewRoomsOfferDialog");
    Classes::Add<NewRoomsOfferManager>("NewRoomsOfferManager");
    Classes::Add<NextRoomDialog>("NextRoomDialog");
    Classes::Add<NoAdsBannerView>("NoAdsBannerView");
    Classes::Add<NoAdsDialog>("NoAdsDialog");
    Classes::Add<NoAdsOffer>("NoAdsOffer");
    Classes::Add<NoAdsUpsellView>("NoAdsUpsellView");
    Classes::Add<OfferManager>("OfferManager");
    // The base BundleDialog has no entry here, so a template has to name the derived class.
    Classes::Add<StarterBundle>("StarterBundle");
    Classes::Add<StarterPackAnimation>("StarterPackAnimation");
    Classes::Add<StarterPackButton>("StarterPackButton");
    Classes::Add<StarterPackTimer>("StarterPackTimer");
    // The entry only makes the class known by name. Values such as the target page come through
    // the keys in its Fields.
    Classes::Add<StoreButtonMenuBehavior>("StoreButtonMenuBehavior");
    Classes::Add<StoreColorfulUI>("StoreColorfulUI");
    // Like StorePageConfig below, it has no include under its own name and comes with another
    // header.
    Classes::Add<StoreCurrencyImages>("StoreCurrencyImages");
    Classes::Add<StoreFullscreenWindowBehavior>("StoreFullscreenWindowBehavior");
    // The class adds nothing to UniversalDialog, but needs an entry of its own to be found under
    // this name.
    Classes::Add<StoreOfferDialog>("StoreOfferDialog");
    Classes::Add<StorePageConfig>("StorePageConfig");
    Classes::Add<StoreSubPageBehavior>("StoreSubPageBehavior");
    Classes::Add<SubscriptionOffer>("SubscriptionOffer");
    Classes::Add<TabStorePageBehavior>("TabStorePageBehavior");
    // The only entry that goes through AddForPanels. Keep that when lines are copied or sorted,
    // since Add would compile with a different registration.
    Classes::AddForPanels<UIPanelHandler>("UIPanelHandler");
    Classes::Add<UpsellDialog>("UpsellDialog");
    Classes::Add<UpsellManager>("UpsellManager");
    Classes::Add<UpsellScreenManager>("UpsellScreenManager");
    Classes::Add<UpsellView>("UpsellView");
    Classes::Add<VipStatusIconController>("VipStatusIconController");
    Classes::Add<VipStatusUpsellView>("VipStatusUpsellView");
}
