/*
 * Runs the game's real dialog scene with desktop services and looks at the windows that sell
 * something: subscription panels, chip packs, the banner against ads and links in texts. A test
 * changes the shared data or the server, asks for a window, lets frames pass, and then reads the
 * live objects of the scene. Animations and downloads move on only while frames run, so the waits
 * between steps are part of each check. Services and the bundle of panels are shared by the whole
 * process and have to be dropped after each test.
 */
#include "engine/App.h"
#include "engine/draw/Screen.h"
#include "engine/input/Pointer.h"
#include "engine/net/WebServer.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/services/DesktopPhone.h"
#include "engine/store/Package.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"
#include "game/net/SettingsDataMock.h"
#include "game/services/Services.h"
#include "game/store/offers/HyperlinksInTextHandler.h"
#include "game/store/offers/NoAdsBannerView.h"
#include "game/store/panels/AssetBundlesLoader.h"
#include "game/store/upsells/NeedChipsUpsellView.h"
#include "game/store/upsells/UpsellButtonIdentifier.h"
#include "game/store/upsells/UpsellManager.h"
#include "game/store/upsells/UpsellView.h"
#include "game/ui/windows/SimpleTextView.h"
#include "game/ui/windows/WindowService.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Time moves in whole steps of 0.05 seconds, so a wait that is no multiple of it lasts a little
// longer: 0.12 takes three steps.
void Wait(double seconds) {
    for (double passed = 0; passed < seconds; passed += 0.05) Frames::Run(0.05);
}

// It has a button to close it and a single one to buy. With two products on sale the fallback
// shows two options, so a count of 1 proves that this panel was used.
constexpr const char* smallPanel = R"(
<object>
    <UIPanelHandler>
        <buttonsData>
            <b id="Close" button="#close"/>
            <b id="screen_subscription_01_purchase_button" button="#option"/>
        </buttonsData>
    </UIPanelHandler>
    <object name="close"><Button/></object>
    <object name="option"><Button/></object>
</object>)";

// Has the bundle of offers for this version of the game, once the test says so.
struct AssetsServer : Host {
    WebServer web{WebServerSettings{}};
    AsyncResult<WebAnswer> bundle;

    AssetsServer() {
        web.Answer(fmt::format("/bundles/{}/android/upsells", App::Version()), this, &AssetsServer::Give);
    }
    // Every request gets the same pending result, so the answer stays open until the test
    // completes the bundle.
    AsyncResult<WebAnswer> Give(const WebRequest&) { return bundle; }
};

struct UpsellWindowsTest : testing::Test {
    DataFolder folder;

    UpsellWindowsTest() {
        Log::SetConsole(false);
        // The classes and services have to be there before the scene loads, since its objects are
        // made of the one and use the other. The short wait lets them start.
        AddAllClasses();
        AddDesktopServices();
        Screen::SetSize({1920, 1080});
        Scenes::Load("Dialogs");
        Wait(0.2);
    }
    ~UpsellWindowsTest() override {
        Services::Clear();
        // The loader is reached through static calls and outlives the services, so a bundle left
        // here would serve its panels to the next test.
        AssetBundlesLoader::UnloadBundle("upsells", true);
    }

    static IDataService& Data() { return *Services::Get<IDataService>(); }
    static WindowService& Windows() { return *Services::Get<WindowService>(); }

    static void SetOptions(int count) {
        // Replaces the whole list, so a second call does not add to the products of the first.
        Data().RemoteConfig().StoreProducts.assign(count, {.title = "price_week"});
    }
    // The options on the panel that is shown for this name.
    static int ShowPanel(const std::string& name) {
        EXPECT_TRUE(UpsellManager::Instance->PrepareAndShowUpsell(name, {}, {}, {}));
        // Four seconds are enough for the game to give up on a server that does not answer and to
        // show the fallback.
        Wait(4);
        UpsellView& view = *Scenes::Find<UpsellView>();
        int options = 0;
        for (const UIPanelHandler::ButtonData& button : view.UpsellPanel()->buttonsData) {
            // Only active buttons count, because a panel can have more purchase buttons than there
            // are products.
            if (UpsellButtonIdentifier::IsPurchaseButtonId(button.id)) options += button.button->IsActive();
        }
        view.HideDialog();
        // Lets the dialog finish closing, so that the next call does not find the old one.
        Wait(1);
        return options;
    }
};

}

TEST_F(UpsellWindowsTest, the_game_brings_a_bundle_and_a_screen_for_want_of_another) {
    const LogLines log;
    SetOptions(2);
    EXPECT_EQ(ShowPanel("upsell_03"), 2);
    EXPECT_TRUE(UpsellManager::Instance->IsBundleLoaded());
    EXPECT_THAT(log.lines, Not(Contains(HasSubstr("Missing upsellpanel"))));
    SetOptions(5);
    // Five products are on sale, but the fallback has three places. The log was still without the
    // complaint after the first panel, so its one line belongs to this name.
    EXPECT_EQ(ShowPanel("upsell_99"), 3) << "it has no room for more";
    EXPECT_THAT(log.lines, Contains(HasSubstr("Missing upsellpanel prefab! We use fallback")).Times(1));
}

TEST_F(UpsellWindowsTest, a_panel_that_the_player_could_not_close_is_not_shown) {
    ExpectError("Missing upsellpanel prefab");
    SetOptions(2);
    // The first panel has no handler at all, the second a handler without buttons, so neither
    // offers a way out. Both give way to the fallback with its two options.
    for (const char* panel : {"<object/>", "<object><UIPanelHandler/></object>"}) {
        AssetBundlesLoader::TestAddBundle(
            "upsells", AssetBundle::Open(Package::Pack({{"panels/upsell_03.xml", panel}})));
        EXPECT_EQ(ShowPanel("upsell_03"), 2) << "options of the one in its place";
    }
}

TEST_F(UpsellWindowsTest, nobody_waits_long_for_a_slow_server_whose_screens_serve_the_next_time) {
    ExpectError("Missing upsellpanel prefab");
    AssetsServer server;
    Services::Get<SettingsDataMock>()->SetAssetsUrl(server.web.Address("http") + "/");
    SetOptions(2);
    EXPECT_EQ(ShowPanel("upsell_03"), 2);
    // The fallback was shown while the request was still open. The answer that comes afterwards is
    // kept, and the second call finds the panel in it.
    EXPECT_FALSE(UpsellManager::Instance->IsBundleLoaded());
    server.bundle.Complete({Package::Pack({{"panels/upsell_03.xml", smallPanel}})});
    Wait(1);
    EXPECT_EQ(ShowPanel("upsell_03"), 1);
}

TEST_F(UpsellWindowsTest, packs_lie_in_their_places_and_empty_places_are_hidden) {
    std::vector<DominoChipsCurrency> packs(3);
    packs[0].dominoChipsAmount = 5000;
    packs[2].dominoChipsAmount = 30000;
    Windows().ShowNeedChipsUpsell(packs);
    Wait(0.5);
    std::vector<std::string> seen;
    for (const Ref<Text>& text : Scenes::Find<NeedChipsUpsellView>()->Object().GetAllDown<Text>()) {
        // Only amounts of a thousand or more are written with a comma, which sorts them out from
        // the other texts of the window. The order matters too: 5,000 has to come before 30,000.
        if (text->text.find(',') != std::string::npos) seen.push_back(text->text);
    }
    EXPECT_THAT(seen, ElementsAre("5,000", "30,000"));
}

TEST_F(UpsellWindowsTest, the_banner_slides_in_and_leaves_a_new_VIP_at_once) {
    Windows().ShowNoAdsBanner();
    const Ref<NoAdsBannerView> banner = Scenes::Find<NoAdsBannerView>();
    // Read before any frame has run, this is where the slide starts: two banner heights under its
    // final place.
    const float below = banner->Object().Offset().y;
    Wait(0.6);
    const float place = banner->Object().Offset().y;
    EXPECT_EQ(below, place - 2 * banner->Object().Size().y);
    Windows().HideNoAdsBanner(true);
    // Half the time of a full slide leaves the banner on its way down, so the next call has to
    // turn it around in the middle.
    Wait(0.3);
    EXPECT_LT(banner->Object().Offset().y, place);
    Windows().ShowNoAdsBanner(); // from where it is
    Wait(0.6);
    EXPECT_EQ(banner->Object().Offset().y, place);
    Data().User().vip = true;
    // The flag is set before the event is raised, so that a listener already finds a VIP. No frame
    // runs before the check: the banner must vanish within the call, and a later request must not
    // bring it back.
    Data().User().OnUpdated.Raise(Data().User());
    EXPECT_FALSE(banner->Object().IsActive());
    Windows().ShowNoAdsBanner();
    EXPECT_FALSE(banner->Object().IsActive());
}

TEST_F(UpsellWindowsTest, links_open_pages_of_the_web_and_the_games_documents_but_nothing_else) {
    SceneObject& object = SceneObject::New("text", Scenes::FindObject("Dialogs"));
    object.MakeInterface();
    object.SetSize({800, 60});
    Text& text = object.Add<Text>();
    text.SetStyle("message");
    HyperlinksInTextHandler& handler = object.Add<HyperlinksInTextHandler>();
    // A reference to the phone's own list, so its size grows with each link that is opened.
    const std::vector<std::string>& opened =
        dynamic_cast<DesktopPhone&>(*Services::Get<IPhone>()).openedLinks;
    const auto tap = [&](const std::string& link, float above) {
        text.text = "<link=" + link + ">Everything about the game</link>";
        Wait(0.1);
        // The middle of the 1920 by 1080 screen is at 960, 540, and the tap is moved up from
        // there. The frames before it let the new text be laid out.
        handler.PointerClick({.position = glm::vec2(960, 540 + above)});
    };
    struct Case {
        const char* link;
        bool mayOpen;
    };
    for (const Case& c : {Case{"https://pipwright.example/terms", true},
                          Case{"HTTP://pipwright.example", true}, Case{"file:///etc/passwd", false},
                          Case{"javascript:alert(1)", false}, Case{"httpx://pipwright.example", false},
                          Case{"https:terms", false}, Case{"/usr/bin/xterm", false}, Case{"--help", false}}) {
        const std::size_t before = opened.size();
        tap(c.link, 0);
        EXPECT_EQ(opened.size() > before, c.mayOpen) << c.link;
    }
    const std::size_t before = opened.size();
    // The object reaches 30 above the middle, so a tap at 45 is outside it and still counts, 16
    // beyond the line. At 70 it is 41 beyond, and the count stays where it was.
    tap("https://pipwright.example", 45); // its line ends 29 above the middle
    EXPECT_EQ(opened.size(), before + 1);
    tap("https://pipwright.example", 70);
    EXPECT_EQ(opened.size(), before + 1);

    // A name without a scheme from the game's own resources opens in a window of the game.
    tap("Resources/Terms", 0);
    EXPECT_TRUE(Scenes::Find<SimpleTextView>());
}
