/*
 * Starts the game against a local web server and follows it to the application, the maintenance
 * scene or the store, largely by comparing the log lines of its states in order. A test puts the
 * server's answer into servers->settings, calls Begin() and lets time pass with Run(); a changed
 * answer counts from the next question on. TakeLines() empties the log as it reads, so each
 * comparison covers just the stretch since the last call. Without a usable answer the game asks
 * again each second, and during maintenance every ten seconds.
 */
#include "engine/services/DesktopPhone.h"
#include "engine/store/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Text.h"
#include "game/core/ClientBuildInfo.h"
#include "game/core/LoadingCoverService.h"
#include "game/core/MainManager.h"
#include "game/core/states/ForceUpdateView.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/MainMenuState.h"
#include "game/core/states/MatchState.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/net/http/HttpProvider.h"
#include "game/services/IEnvironmentService.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/windows/IUIFactory.h"
#include "game/ui/windows/WindowService.h"
#include "tests/LogLines.h"
#include "tests/game/core/StartingGame.h"

#include <algorithm>
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::StartsWith;

namespace {

struct Start : StartingGame {
    LogLines log;

    // What the start has said since the last time, of all that players' logs show.
    std::vector<std::string> TakeLines() {
        // Prefixes of the lines that count. Other lines are left out, so that ElementsAre can
        // demand an exact sequence without knowing what the rest of the game logs.
        constexpr std::string_view own[] = {
            "[GameBootstrapState]", "[LegacyAppState]", "[MaintenanceState]", "[ForceUpdateState]",
            "[GameStateMachine]",   "[http] CLIENT",    "Environment"};
        std::vector<std::string> lines;
        // The log gets an empty list in exchange, and the loop keeps the old one alive until it
        // ends. Lines that match no prefix are lost too, not left for the next call.
        for (const std::string& line : std::exchange(log.lines, {})) {
            const auto begins = [&](std::string_view name) { return line.starts_with(name); };
            if (std::ranges::any_of(own, begins)) lines.push_back(line);
        }
        return lines;
    }
    // Needs servers to exist, so a test that has set it to null can call this only after making
    // new ones.
    std::string Asked(std::string_view route) const {
        return fmt::format("[http] CLIENT : {}{}", servers->Address(), route);
    }
    std::string AskedSettings() const { return Asked(fmt::format("/init?version={}", App::Version())); }

    static float CoverOpacity() {
        return Scenes::Find<LoadingCoverService>(true)->Object().Get<GroupOpacity>()->opacity;
    }
};

}

TEST_F(Start, adds_all_services_before_it_asks_a_server) {
    // Begin() loads the scene but runs no frame. A question to the server at this point would
    // appear as an [http] CLIENT line and break the exact list below.
    Begin();
    const std::vector<std::string> lines = TakeLines();
    const std::string build = fmt::format("[GameBootstrapState]: Client version: {}; build: {}; guid: {}",
                                          App::Version(), ClientBuildInfo::GetBuildNumber(), App::BuildId());
    EXPECT_THAT(lines,
                ElementsAre("[GameBootstrapState]: Enter", "[GameBootstrapState]: Services is registering...",
                            "[GameBootstrapState]: Services are registered.", build));
    EXPECT_GE(App::BuildId().size(), 16u);
    EXPECT_TRUE(Services::Get<IDataService>() && Services::Get<IEnvironmentService>() &&
                Services::Get<NetworkService>() && Services::Get<LocalizationService>() &&
                Services::Get<IUIFactory>() && Services::Get<WindowService>());
    EXPECT_TRUE(Services::Get<HttpProvider>("settingsHttpProvider"));
    EXPECT_TRUE(Services::Get<HttpProvider>("versionHttpProvider"));
    // Both providers are registered under a name, and asking without one must find nothing rather
    // than either of them.
    EXPECT_FALSE(Services::Get<HttpProvider>());
}

TEST_F(Start, asks_for_the_version_and_goes_on_to_the_application) {
    servers->settings = R"({"server":"~","assetsUrl":"http://assets.example","env":"dev"})";
    Begin();
    // Throws away the lines of the registration, which the test before this one checks.
    TakeLines();
    Run(0.5);
    // The order matters: the environment is set from the first answer before the version is asked
    // for, and only then does the next state begin.
    EXPECT_THAT(TakeLines(),
                ElementsAre(AskedSettings(), "Environment set to Dev", Asked("/version"),
                            "[GameBootstrapState]: Exit", "[LegacyAppState]: Enter with payload: "));
    EXPECT_EQ(Scenes::PresentName(), "StartScene");
    // The "~" has become the server's own address. Both addresses must end in a slash, although
    // neither was sent with one.
    EXPECT_EQ(Services::Get<SettingsDataMock>()->actualServerUrl, servers->Address() + "/");
    EXPECT_EQ(Services::Get<SettingsDataMock>()->AssetsUrl(), "http://assets.example/");
    // The server answers " 1.2 .3" with a line break, so all white space has to be removed, also
    // that in the middle.
    EXPECT_EQ(Services::Get<IDataService>()->Settings().General.CurrentServerVersion, "1.2.3");
}

TEST_F(Start, stops_at_maintenance_even_for_a_game_that_is_too_old_and_ends_it_with_the_servers) {
    servers->settings = R"({"isMaintenance":true,"forceUpdate":true,"env":"staging"})";
    Begin();
    TakeLines();
    Run(1.5);
    // With both flags set maintenance wins, and the version is not asked for. ForceUpdateState
    // must not appear at all.
    EXPECT_THAT(TakeLines(), ElementsAre(AskedSettings(), "Environment set to Stage",
                                         "[GameBootstrapState]: Exit", "[MaintenanceState]: Enter"));
    EXPECT_EQ(Scenes::PresentName(), "Maintenance");
    EXPECT_EQ(CoverOpacity(), 0);

    // Asked again ten seconds after each answer.
    Run(20);
    // By now 21.5 seconds have passed, with questions at about 0, 10 and 20. The fourth, at about
    // 30, gets the new answer, and after it the count stays at 4 because the asking has ended.
    EXPECT_EQ(servers->questions, 3);
    EXPECT_EQ(Scenes::PresentName(), "Maintenance");
    servers->settings = R"({"server":"~"})"; // who is too old hears it again
    Run(10);
    EXPECT_TRUE(MainManager::I);
    EXPECT_EQ(Services::Get<SettingsDataMock>()->currentServerVersion, "1.2.3");
    Run(20);
    EXPECT_EQ(servers->questions, 4);
}

TEST_F(Start, leads_to_the_store_when_the_game_is_too_old) {
    servers->settings = R"({"server":"~","forceUpdate":true})";
    Begin();
    TakeLines();
    Run(3);
    // The answer names no environment, so no such line appears. The scene is loaded before the
    // view is created in it.
    EXPECT_THAT(TakeLines(),
                ElementsAre(AskedSettings(), "[GameBootstrapState]: Exit", "[ForceUpdateState]: Enter",
                            "[ForceUpdateState]: Loading force update scene: ForceUpdate",
                            "[ForceUpdateState]: Creating and showing ForceUpdateView"));
    EXPECT_EQ(CoverOpacity(), 0);

    SceneObject& view = Scenes::Find<ForceUpdateView>()->Object();
    EXPECT_EQ(view.Find("card/title")->Get<Text>()->text, "New version");
    const Ref<Button> update = view.GetDown<Button>();
    // Two clicks must open the link twice: a player who comes back from the store without an
    // update can go there again.
    update->Click();
    update->Click();
    const Ref<DesktopPhone> phone = dynamic_cast<DesktopPhone*>(Services::Get<IPhone>().Get());
    const std::string& store = Services::Get<IDataService>()->Settings().Urls.AndroidAppLink;
    EXPECT_THAT(phone->openedLinks, ElementsAre(store, store));
}

TEST_F(Start, needs_no_server_and_finds_it_when_it_is_there) {
    const std::string address = servers->Address();
    // The last colon is the one before the port; the first belongs to "http:". The port is needed
    // later, because the game keeps the address it was given at the start.
    const int port = std::stoi(address.substr(address.rfind(':') + 1));
    servers = nullptr;
    // A flag left from the last run must not hold up a start without a server. It is corrected by
    // the first answer, which logs "Maintenance changed: False".
    Preferences::SetWhole("maintenance", 1); // when the game was played last
    Begin();
    TakeLines();
    Run(0.2);
    EXPECT_EQ(Scenes::PresentName(), "StartScene");
    Run(5);
    const std::vector<std::string> lines = TakeLines();
    // In 5.2 seconds the questions fall at about 0, 1, 2, 3, 4 and 5, which makes six. The
    // application is entered once, without waiting for any of them.
    EXPECT_THAT(lines, testing::Contains(StartsWith("[http] CLIENT")).Times(6)); // each second
    EXPECT_THAT(lines, testing::Contains("[LegacyAppState]: Enter with payload: ").Times(1));

    // With a token the game connects by itself as soon as it learns the server's address, which is
    // the one guest counted below.
    Services::Get<IDataService>()->User().SetServerToken("known player");
    servers = Make<Servers>(port);
    servers->settings = R"({"server":"~"})";
    Run(5);
    EXPECT_THAT(TakeLines(), ElementsAre(AskedSettings(), "[LegacyAppState]: Maintenance changed: False",
                                         Asked("/version")));
    EXPECT_EQ(servers->guests, 1);
    EXPECT_FALSE(Services::Get<SettingsDataMock>()->IsMaintenance());
}

// The page on which a hotel's guests log in comes in place of any answer.
TEST_F(Start, takes_only_what_it_can_go_on_with_for_an_answer) {
    // No JSON, no object, an empty object, and one with nothing but an environment. The last must
    // be refused whole: its "prod" may not be set either.
    for (const char* text : {"<html>Welcome</html>", "[]", "{}", R"({"env":"prod"})"}) {
        servers->settings = text;
        // The services exist only after Begin(), so just the first text meets a starting game. The
        // others are answers to the question repeated each second, for which 1.02 seconds is
        // enough.
        if (!Services::Get<SettingsDataMock>()) Begin();
        Run(1.02);
        EXPECT_EQ(Services::Get<SettingsDataMock>()->actualServerUrl, "") << text;
        EXPECT_FALSE(Services::Get<IEnvironmentService>()->IsSet()) << text;
    }
    servers->settings = R"({"server":"~","env":"qa"})";
    Run(1.1);
    // "qa" ends as Prod. The environment was still unset before, so this comes from the last
    // answer and not from the "prod" refused earlier.
    EXPECT_EQ(Services::Get<IEnvironmentService>()->CurrentEnvironment(), AppEnvironment::Prod);
}

TEST_F(Start, can_still_be_stopped_by_a_late_answer) {
    servers->settings = "";
    Begin();
    Run(0.5);
    EXPECT_EQ(Scenes::PresentName(), "StartScene");
    // This answer names no server and must still be taken, since forceUpdate alone decides where
    // to go. The game has already reached StartScene and has to leave it.
    servers->settings = R"({"forceUpdate":true})";
    Run(4);
    EXPECT_EQ(Scenes::PresentName(), "ForceUpdate");
    EXPECT_FALSE(MainManager::I);
}

// From wherever a player is, and only once.
TEST_F(Start, makes_way_for_maintenance_in_the_menu_and_in_a_match) {
    servers->settings = R"({"server":"~"})";
    Begin();
    Run(3);
    // The state machine is looked up at each call, not captured, because the manager is a new one
    // after every maintenance.
    const auto enterMenu = [] { MainManager::gStateMachine->Enter<MainMenuState>({}); };
    const auto enterMatch = [] {
        MainManager::gStateMachine->Enter<MatchState>({MatchStartConfig::MatchType::LocalAllFive});
    };
    for (const std::function<void()>& enter :
         {std::function<void()>(enterMenu), std::function<void()>(enterMatch)}) {
        // With 0.0 no frame runs, so maintenance arrives while the state is only being entered.
        // With 2.0 the player has been there for a while.
        for (const double secondsThere : {0.0, 2.0}) {
            enter();
            Run(secondsThere);
            TakeLines();
            Services::Get<SettingsDataMock>()->SetMaintenance(true);
            Run(2);
            EXPECT_THAT(TakeLines(), testing::Contains("[MaintenanceState]: Enter").Times(1));
            EXPECT_EQ(Scenes::PresentName(), "Maintenance");
            // Has to bring a new manager within three seconds, as the next round enters its state
            // through it.
            Services::Get<SettingsDataMock>()->SetMaintenance(false);
            Run(3);
            EXPECT_TRUE(MainManager::I);
        }
    }
}

TEST_F(Start, ends_maintenance_with_the_store_if_the_game_has_become_too_old) {
    servers->settings = R"({"isMaintenance":true})";
    Begin();
    Run(1);
    servers->settings = R"({"server":"~","forceUpdate":true})";
    // The first question was answered with maintenance. The second comes after about ten seconds
    // and so within these eleven, and now it leads to the store instead of the application.
    Run(11);
    EXPECT_EQ(Scenes::PresentName(), "ForceUpdate");
}
