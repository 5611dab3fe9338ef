/*
 * Follows an offer of new rooms from its JSON text to what the player sees in the menu, and checks
 * the banner beside the rooms. An offer comes in through SetOffer, even before there is a menu, or
 * lies in the preferences under one key, and a NewRoomsOfferManager finds it when it is added to a
 * menu. Further tests check in which window the offer appears, what comes before it, and where
 * closing it or pressing the banner leads.
 */
#include "engine/input/Keys.h"
#include "engine/scene/Scenes.h"
#include "engine/store/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/PromotionData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/MenuHistory.h"
#include "game/store/offers/NewRoomsOfferBanner.h"
#include "game/store/offers/NewRoomsOfferManager.h"
#include "game/store/offers/NextRoomDialog.h"
#include "game/store/offers/StarterBundle.h"
#include "game/store/upsells/UpsellDialog.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "game/ui/DialogManager.h"
#include "tests/LogLines.h"
#include "tests/game/core/RunningGame.h"
#include "tests/game/net/OnlinePlayer.h"

namespace {

constexpr const char* hawaiiForTwo = R"({"playerCount":2,"sceneType":"Hawaii"})";

struct NewRoomsOfferTest : OnlinePlayer {
    // The preference in which an offer is kept until it has been shown.
    static constexpr std::string_view key = NewRoomsOfferInfo::key;

    // The menu comes up, and has this offer: "2 Hawaii".
    static std::string OfferInMenu() {
        // Each call makes a new menu and destroys it before returning, so that the next call has
        // to find the offer afresh and not in an old manager.
        SceneObject& menu = SceneObject::New("menu");
        const NewRoomsOfferManager& offer = menu.Add<NewRoomsOfferManager>();
        const std::string found = offer.HaveOffer() ? fmt::format("{} {}", offer.PlayerCount(),
                                                                  EnumNames<SceneType>::Of(offer.SceneType()))
                                                    : "";
        menu.DestroyNow();
        return found;
    }
};

}

TEST_F(NewRoomsOfferTest, what_cannot_be_read_is_dropped_whether_it_was_sent_or_kept) {
    ExpectError("This is no offer of new rooms: ");
    struct Case {
        const char* json;
        const char* offer;
    };
    // The case of the letters in a scene's name does not matter, and an unknown or missing scene
    // becomes ZezedaRirav. A scene that is a number, or a player count that is 3, missing or in
    // quotes, drops the whole offer.
    for (const Case& c : {
             Case{hawaiiForTwo, "2 Hawaii"},
             Case{R"({"playerCount":4,"sceneType":"monteCARLOretreat"})", "4 MonteCarloRetreat"},
             Case{R"({"playerCount":4,"sceneType":"Atlantis"})", "4 ZezedaRirav"},
             Case{R"({"playerCount":4})", "4 ZezedaRirav"},
             Case{R"({"playerCount":3,"sceneType":"Hawaii"})", ""},
             Case{R"({"playerCount":"2","sceneType":"Hawaii"})", ""},
             Case{R"({"playerCount":2,"sceneType":5})", ""},
             Case{R"({"sceneType":"Hawaii"})", ""},
             Case{R"({"playerCount":2,"sceneT)", ""},
             Case{"[2]", ""},
             Case{"", ""},
         }) {
        SCOPED_TRACE(c.json);
        // Clears what the case before has kept, so that the first check depends on SetOffer alone.
        Preferences::Remove(key);
        NewRoomsOfferManager::SetOffer(c.json); // before there is a menu
        EXPECT_EQ(OfferInMenu(), c.offer);
        // Written past SetOffer, so a bad text must be caught when it is read as well.
        Preferences::SetText(key, c.json);
        EXPECT_EQ(OfferInMenu(), c.offer);
        // The right side is true when an offer is expected: a good text stays, since it was not
        // shown yet, and a bad one is removed.
        EXPECT_EQ(Preferences::Has(key), *c.offer != '\0');
    }
}

TEST_F(NewRoomsOfferTest, waits_for_the_menu_and_shows_once) {
    ExpectError("This is no offer of new rooms: ");
    ShowDialogs();
    NewRoomsOfferManager& offer = SceneObject::New("menu").Add<NewRoomsOfferManager>();
    SceneObject::New("upsells").Add<UpsellScreenManager>().upsells = {
        {.upsellDialogType = UniversalDialogType::NewRoomsOffer}};
    const auto isShown = [] { return static_cast<bool>(Scenes::Find<UpsellDialog>()); };

    MenuHistory::SwitchWindow(WindowType::Setting);
    // Of three offers in a row the second replaces the first, and the unreadable third leaves the
    // second in place, so "Hawaii" is the one shown below.
    NewRoomsOfferManager::SetOffer(R"({"playerCount":4,"sceneType":"TheVault"})");
    NewRoomsOfferManager::SetOffer(hawaiiForTwo);
    NewRoomsOfferManager::SetOffer("rubbish");
    network.OnNewRoomsOfferHandler();
    // In the settings window the offer is held back but not lost.
    EXPECT_FALSE(isShown());
    EXPECT_TRUE(offer.HaveOffer());

    MenuHistory::SwitchWindow(WindowType::MainMenuScroll);
    network.OnNewRoomsOfferHandler();
    ASSERT_TRUE(isShown());
    EXPECT_EQ(Scenes::Find<UpsellDialog>()->Object().Find("card/picture/room/roomName")->Get<Text>()->text,
              "Hawaii");
    // Showing uses the offer up, both in the manager and in the preferences, so that it does not
    // come again.
    EXPECT_FALSE(offer.HaveOffer());
    EXPECT_FALSE(Preferences::Has(key));
}

TEST_F(RunningGame, begins_in_the_menu_with_the_starter_pack_and_then_the_new_rooms) {
    PromotionData().SetFirstLaunch(); // she has begun before
    // The reply and the offer have to be in place before OpenMenu, so that both are waiting when
    // the menu comes up. The starter pack goes first, and the offer follows once it is closed.
    server.replies["profile"].Set("starterPack", 1);
    NewRoomsOfferManager::SetOffer(hawaiiForTwo);
    OpenMenu();
    const Ref<StarterBundle> pack = Scenes::Find<StarterBundle>();
    ASSERT_TRUE(pack);
    EXPECT_FALSE(Scenes::Find<UpsellDialog>());
    pack->Close();
    Run(1);
    ASSERT_TRUE(Scenes::Find<UpsellDialog>());
    Scenes::Find<UpsellDialog>()->OnClosePress();
    Run(3);
    // The offer was for two players, and closing it leads to the rooms for two.
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::RoomScrollTwo);
}

TEST_F(NewRoomsOfferTest, the_banner_beside_the_rooms_needs_a_connection_and_leads_to_the_pack) {
    ShowDialogs();
    SceneObject::New("upsells").Add<UpsellScreenManager>().upsells = {
        {.upsellType = UpsellType::NextRoom, .dominoChipsAmount = 25000, .discount = 2}};
    data.RoomsCollection().RoomFromServerDataTwoPlayers = {{.name = "Sports Bar", .wager = 500},
                                                           {.name = "Hawaii", .wager = 2500}};
    MainManager::I->SetLostConnectionMain(false);
    MenuHistory::SwitchWindow(WindowType::MainMenuScroll);
    SceneObject& view = Template::Load("menu/NewRoomsOfferBanner")->Create();
    const NewRoomsOfferBanner& banner = *view.Get<NewRoomsOfferBanner>();
    EXPECT_FALSE(banner.IsOn());

    // Goes by way of the main menu, so that each call enters the rooms anew even if they are
    // already open.
    const auto visitRooms = [] {
        MenuHistory::SwitchWindow(WindowType::MainMenuScroll);
        MenuHistory::SwitchWindow(WindowType::RoomScrollTwo);
    };
    visitRooms();
    EXPECT_TRUE(banner.IsOn());
    EXPECT_EQ(view.Find("face/amount")->Get<Text>()->text, "25,000");
    // Losing the connection hides a banner that is already on, and a new visit does not bring it
    // back.
    MainManager::I->SetLostConnectionMain(true);
    EXPECT_FALSE(banner.IsOn());
    visitRooms();
    EXPECT_FALSE(banner.IsOn());

    MainManager::I->SetLostConnectionMain(false); // the second look of three
    visitRooms();
    visitRooms();
    ASSERT_TRUE(banner.IsOn());
    // The press opens the dialog and takes the banner away.
    view.Get<Button>()->Click();
    EXPECT_TRUE(Scenes::Find<NextRoomDialog>());
    EXPECT_FALSE(banner.IsOn());
}
