#include "game/social/GuestWrapper.h"

#include "engine/App.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "game/core/ILoadingCoverService.h"
#include "game/core/IVersionService.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/PlayerData.h"
#include "game/data/ProfileInfoStringParser.h"
#include "game/data/UserData.h"
#include "game/net/NetworkService.h"

namespace {

constexpr std::string_view nameKey = "Guest_name";
constexpr std::string_view userKey = "Guest_user";

}

std::string GuestWrapper::StoredUser() {
    return Secrets::Text(userKey);
}

void GuestWrapper::StoreUser(std::string_view user, std::string_view name) {
    Secrets::SetText(userKey, user);
    Preferences::SetText(nameKey, name);
}

void GuestWrapper::ClearStoredUser() {
    Secrets::Remove(userKey);
    Preferences::Remove(nameKey);
}

void GuestWrapper::Auth(const Callback<>& after) {
    Services::Get<ILoadingCoverService>()->Show(true);
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    const std::string token = StoredUser();
    if (token.empty()) {
        network->Auth(NetworkId(), {},
                      {this, [=, this](const WebResponse& reply) { Register(reply, after); }});
        return;
    }
    network->IsGuestLoginNow = true;
    SaveInternal(GetUserKey(), GetUserId(), token);
    network->OnSignInComplete.AddForNow(this, &GuestWrapper::AskForProfile);
    network->AppendMainServer(token);
}

void GuestWrapper::Register(const WebResponse& reply, const Callback<>& after) {
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    Services::Get<IVersionService>()->SetVersion(App::Version());
    network->IsGuestLoginNow = true;
    const bool isRead = TakeProfile(reply);
    after();
    OnAuth.Raise(isRead);
    network->AppendMainServer(Services::Get<IDataService>()->User().ServerToken());
}

void GuestWrapper::AskForProfile() {
    StopListening();
    Services::Get<NetworkService>()->RequestProfileInfo(
        "", {this, [this](const WebResponse& reply) { OnAuth.Raise(TakeProfile(reply)); }});
}

bool GuestWrapper::TakeProfile(const WebResponse& reply) {
    IDataService& data = *Services::Get<IDataService>();
    if (!reply.IsOk() || !ProfileInfoStringParser(data).TryParse(reply.text)) return false;
    const UserData& user = data.User();
    StoreUser(user.ServerToken(), data.Player().firstName);
    SaveInternal(user.userKey, user.userId, user.ServerToken());
    return true;
}
