/*
 * Checks that signing in reports a new installation to the server once, with the environment and
 * both versions. The first sign-in happens before a VersionManager exists and must send nothing;
 * two more follow after it was added, and together they may leave one line.
 */
#include "engine/App.h"
#include "game/core/VersionManager.h"
#include "game/data/SettingsData.h"
#include "game/services/EnvironmentService.h"
#include "tests/game/net/OnlinePlayer.h"

namespace {

struct LogsUtilityTest : OnlinePlayer {
    std::vector<std::string> Lines() const {
        std::vector<std::string> lines;
        for (const Json& request : server.requests) {
            // The server keeps other requests too, so they are passed over here. The place must be
            // there and be empty: a missing one would read as "?".
            if (request["msg"].Text() != "debugLog") continue;
            EXPECT_EQ(request["place"].Text("?"), "");
            lines.push_back(request["log"].Text());
        }
        return lines;
    }
};

}

TEST_F(LogsUtilityTest, the_server_hears_once_of_a_new_installation) {
    Log::SetConsole(false);
    data.Settings().General.CurrentServerVersion = "1.4.2";
    Services::Add<IEnvironmentService>(Make<EnvironmentService>())
        .SetCurrentEnvironment(AppEnvironment::Prod);
    SignIn();
    EXPECT_TRUE(Lines().empty()) << "nobody knows the version yet";
    SceneObject::New("version").Add<VersionManager>();
    for (int signIns = 0; signIns < 2; ++signIns) {
        // Completion is taken back first, so that setting it again counts as another sign-in.
        network.SetSignInComplete(false);
        network.SetSignInComplete(true);
        Wait(0.2);
    }
    const std::string line =
        fmt::format("server : Prod 1.4.2 Client : {} AppInstallMode : DeveloperBuild", App::Version());
    EXPECT_EQ(Lines(), std::vector{line});
}
