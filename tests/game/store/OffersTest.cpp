/*
 * Checks which offer the manager holds as profiles and configurations arrive, and that whoever
 * asked for an offer is called back once when it is over. The fixture loads the scene of dialogs,
 * feeds the manager through TakeProfile and TakeConfig, and counts changes of the offer and calls
 * back. ShowOffer opens the current offer, and the tests end it by a press, the back key, another
 * dialog or a new scene. Time passes only in Wait, so each step that needs frames is followed by
 * one.
 */
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"
#include "game/shelf/menu/bars/OfferBanner.h"
#include "game/store/offers/NoAdsDialog.h"
#include "game/store/offers/OfferManager.h"
#include "game/ui/DialogManager.h"
#include "tests/DataFolder.h"

#include <gtest/gtest.h>

namespace {

// Many short frames instead of one long one, so that steps that follow each other over several
// frames get their turn: a second takes about twenty.
void Wait(double seconds) {
    for (double passed = 0; passed < seconds; passed += 0.05) Frames::Run(0.05);
}

// The scene of all dialogs brings the offers that the game leaves out.
struct OffersTest : testing::Test, Host {
    // Declared first, so it is there before the constructor's body runs and goes only after
    // Services::Clear().
    DataFolder folder;
    int changes = 0; // of the current offer
    int goneOn = 0;  // whoever waits for one

    OffersTest() {
        Log::SetConsole(false);
        AddAllClasses();
        AddDesktopServices();
        Screen::SetSize({1920, 1080});
        Scenes::Load("Dialogs");
        Wait(0.2);
        SceneObject& hub = SceneObject::New("hub");
        // Some tests load another scene and go on using MainManager::I, which would go with the
        // old scene if the hub were not kept.
        Scenes::KeepAcrossLoads(hub);
        hub.Add<MainManager>().SetOn(false);
        MainManager::I->SetLostConnectionMain(false);
        // The event belongs to the class and not to one manager, so the count goes on when one
        // manager takes the place of another.
        OfferManager::OnOfferUpdated.Add(this, &OffersTest::CountChange);
        Data().RemoteConfig().StoreProducts = {{.productId = "vip_week", .title = "price_week"},
                                               {.productId = "vip_month", .title = "price_month"}};
    }
    ~OffersTest() override { Services::Clear(); }

    void CountChange() { ++changes; }
    static IDataService& Data() { return *Services::Get<IDataService>(); }
    static void TakeProfile(bool noAds = false) {
        // The value has to be set before the event is raised, since the manager looks at the
        // profile when it hears of the update. TakeConfig keeps the same order.
        Data().User().noAds = noAds;
        Data().Player().OnUpdated.Raise(Data().Player());
    }
    static void TakeConfig(const char* offer) {
        Data().RemoteConfig().OfferId = offer;
        OfferManager::I->OnRemoteConfigFetchedHandler();
    }
    bool ShowOffer() {
        // The result says whether an offer opened. The callback is for its end, so a refused call
        // must leave goneOn as it was.
        return OfferManager::I->ShowOfferUpsell({}, {this, [this] { ++goneOn; }});
    }
    // What lies in front, if any does.
    static Ref<Window> Front() {
        for (const Ref<Window>& window : Scenes::FindAll<Window>()) {
            // The root of the scene is a shown window too and would otherwise be taken for an
            // offer.
            if (window->IsShown() && window->Object().name != "Dialogs") return window;
        }
        return nullptr;
    }
    static void PressClose() {
        // Call it only while Front() finds a window. FAIL() leaves this function alone, so the
        // test that called it runs on to its next check.
        for (const Ref<Button>& button : Front()->Object().GetAllDown<Button>()) {
            if (button->Object().name == "close") return button->Click();
        }
        FAIL() << "nothing closes " << Front()->Path();
    }
};

std::string Current() {
    const Ref<Template> content = OfferManager::I->GetBannerContent();
    return content ? content->ResourcePath() : "";
}

}

TEST_F(OffersTest, the_configured_one_comes_first_and_another_only_in_its_place) {
    EXPECT_EQ(Current(), "") << "nobody knows yet whether the player sees ads";
    TakeConfig("unknown");
    TakeProfile();
    EXPECT_EQ(Current(), "store/NoAdsOfferBanner") << "the first in the list";
    TakeConfig("subscription");
    EXPECT_EQ(Current(), "store/SubscriptionOfferBanner");
    // One change for the first offer after the profile came, one for the subscription. The unknown
    // id that came before the profile brought none.
    EXPECT_EQ(changes, 2);
    TakeConfig("unknown");
    EXPECT_EQ(Current(), "store/SubscriptionOfferBanner") << "it stays as long as it can";
    TakeProfile(true);
    EXPECT_EQ(Current(), "");
    // The player has bought off the ads, so neither offer is left, and a refusal does not call
    // back.
    EXPECT_FALSE(ShowOffer());
    EXPECT_EQ(goneOn, 0);
}

TEST_F(OffersTest, whoever_waits_for_one_goes_on_once_whatever_becomes_of_it) {
    struct Case {
        const char* offer;
        const char* vipFlow;
        int downsells; // that follow it
        void (*end)();
    };
    const auto press = [] { PressClose(); };
    const auto pressBack = [] { Keys::Press(Keys::Key::Back); };
    // This dialog comes up over the open offer without anyone closing the offer first.
    const auto interrupt = [] { DialogManager::Instance->ShowPoorConnectionDialog(); };
    // Loading a scene takes the dialogs and the offer manager away, so the case that uses this has
    // to be the last one.
    const auto leave = [] { Scenes::Load("BareTable"); };
    for (const Case& c :
         {Case{"no_ads", "b", 0, press}, Case{"no_ads", "a", 0, press}, Case{"subscription", "b", 1, press},
          Case{"subscription", "b", 0, press}, Case{"subscription", "b", 1, pressBack},
          Case{"subscription", "b", 0, interrupt}, Case{"no_ads", "b", 0, leave}}) {
        SCOPED_TRACE(fmt::format("{} {} {}", c.offer, c.vipFlow, c.downsells));
        Data().RemoteConfig().VipStatusFlow = c.vipFlow;
        // A count of -1 lets the no-ads offer follow each time, however many cases came before; 0
        // keeps it away.
        Data().RemoteConfig().NoAdsDownsellShowCount = c.downsells == 1 ? -1 : 0;
        TakeProfile();
        TakeConfig(c.offer);
        goneOn = 0;
        ASSERT_TRUE(ShowOffer());
        Wait(1);
        ASSERT_TRUE(Front());
        EXPECT_EQ(goneOn, 0);
        c.end();
        Wait(1);
        // The closed subscription offer is followed by the one of no ads, and the caller has to
        // wait for that one too. Only closing the second dialog moves goneOn from 0 to 1.
        if (c.downsells == 1) {
            EXPECT_EQ(goneOn, 0);
            ASSERT_TRUE(Scenes::Find<NoAdsDialog>());
            PressClose();
            Wait(1);
        }
        EXPECT_EQ(goneOn, 1);
        // There is no manager of dialogs after the scene was left. Elsewhere this closes what is
        // still open, and the count must stay at 1, as a second call would let the caller go on
        // twice.
        if (DialogManager::Instance) DialogManager::Instance->CloseAllOpenDialogs();
        Wait(1);
        EXPECT_EQ(goneOn, 1);
    }
}

TEST_F(OffersTest, one_that_cannot_open_says_so) {
    TakeProfile();
    TakeConfig("subscription");
    DialogManager::Instance->ShowSignoutDialog();
    EXPECT_FALSE(ShowOffer()) << "a dialog is open";
    DialogManager::Instance->CloseAllOpenDialogs();
    Wait(1);
    MainManager::I->SetLostConnectionMain(true);
    EXPECT_FALSE(ShowOffer()) << "there is no connection";
    MainManager::I->SetLostConnectionMain(false);
    // Closing dialogs once more makes sure that an open one is not the reason for the next
    // refusal.
    DialogManager::Instance->CloseAllOpenDialogs();
    Wait(1);
    Data().RemoteConfig().StoreProducts.clear();
    EXPECT_FALSE(ShowOffer()) << "there is nothing to choose from";
    Wait(1);
    // Three refusals, and none of them called back or left a window behind.
    EXPECT_EQ(goneOn, 0);
    EXPECT_FALSE(Front());
}

TEST_F(OffersTest, are_still_there_after_a_match) {
    TakeProfile();
    // Kept before the load, or the offer manager would go with its scene, as it does in the last
    // test.
    for (const char* shared : {"Offers", "SharedObjects"})
        Scenes::KeepAcrossLoads(*Scenes::FindObject(shared));
    Scenes::Load("BareTable");
    Wait(0.2);
    for (const char* offer : {"no_ads", "subscription"}) {
        TakeConfig(offer);
        EXPECT_TRUE(ShowOffer()) << offer;
        Wait(1);
        PressClose();
        Wait(1);
    }
    EXPECT_TRUE(Scenes::Find<NoAdsDialog>()) << "it follows the second one";
    // The no-ads offer was closed and called back. The subscription's caller still waits, because
    // the dialog that follows it is open.
    EXPECT_EQ(goneOn, 1);
}

TEST_F(OffersTest, say_what_stands_on_the_menus_button) {
    OfferBanner& banner =
        *Template::Load("shelf/OfferBanner")->Create(Scenes::FindObject("Dialogs")).Get<OfferBanner>();
    EXPECT_FALSE(banner.IsContentProvided());
    TakeProfile();
    EXPECT_TRUE(banner.Object().Find("NoAdsOfferBanner"));
    TakeConfig("subscription");
    // The old content gets a few frames to go before the test looks for it.
    Wait(0.1);
    EXPECT_FALSE(banner.Object().Find("NoAdsOfferBanner"));
    EXPECT_TRUE(banner.Object().Find("SubscriptionOfferBanner"));
    TakeProfile(true);
    EXPECT_FALSE(banner.IsContentProvided());
}

TEST_F(OffersTest, a_manager_that_comes_after_another_begins_anew) {
    TakeProfile();
    EXPECT_NE(Current(), "");
    Scenes::Load("BareTable"); // the first one goes
    Wait(0.2);
    // One change came with the offer, the other when its manager went and left none.
    EXPECT_EQ(changes, 2);
    OfferManager& next = SceneObject::New("next").Add<OfferManager>();
    // Set before the next frame, so that the manager finds its processors when it starts.
    next.offerProcessors = {OfferProcessor::Load("store/SubscriptionOffer")};
    Wait(0.2);
    EXPECT_EQ(OfferManager::I, &next);
    EXPECT_EQ(Current(), "") << "the profile has yet to come";
    TakeProfile();
    EXPECT_EQ(Current(), "store/SubscriptionOfferBanner");
    OfferManager& late = SceneObject::New("late").Add<OfferManager>();
    late.offerProcessors = next.offerProcessors;
    Wait(0.2);
    late.Object().DestroyNow();
    TakeProfile(true);
    EXPECT_EQ(Current(), "") << "the first one still hears of profiles";
}
