#include "game/net/http/SettingsHttpApiStringParser.h"

#include "engine/text/Json.h"
#include "game/net/SettingsDataMock.h"
#include "game/services/IEnvironmentService.h"

namespace {

AppEnvironment EnvironmentOf(std::string_view name) {
    if (name == "dev") return AppEnvironment::Dev;
    if (name == "staging") return AppEnvironment::Stage;
    if (name == "sandbox") return AppEnvironment::Sandbox;
    return AppEnvironment::Prod;
}

}

// Where the network asks for a login first, its page comes in place of the answer. Only an answer that the
// game can go on with counts.
bool SettingsHttpApiStringParser::TryParse(std::string_view response) {
    const Json reply = Json::Parse(response);
    if (!reply.IsObject()) return false;
    const bool isMaintenance = reply["isMaintenance"].Truth();
    const bool isStop = isMaintenance || reply["forceUpdate"].Truth();
    const std::string server = reply["server"].Text();
    if (server.empty() && data.actualServerUrl.empty() && !isStop) return false;

    if (!server.empty()) data.actualServerUrl = server + "/";
    if (reply.Has("assetsUrl")) data.SetAssetsUrl(reply["assetsUrl"].Text() + "/");
    if (reply.Has("env")) environmentData.SetCurrentEnvironment(EnvironmentOf(reply["env"].Text()));
    data.forceUpdate = reply["forceUpdate"].Truth();
    data.SetMaintenance(isMaintenance);
    return true;
}
