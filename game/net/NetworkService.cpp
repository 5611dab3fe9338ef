#include "game/net/NetworkService.h"

#include "game/data/LogProvider.h"

void NetworkService::AppendMainServer(std::string_view, bool) {
    LogProvider::GetLogger("NetworkService").Info("AppendMainServer from");
}
