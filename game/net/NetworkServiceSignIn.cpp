#include "engine/net/Url.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/basics/SecretValues.h"
#include "game/data/IDataService.h"
#include "game/data/player/AuthData.h"
#include "game/data/player/ProfileInfoStringParser.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/net/http/HttpService.h"
#include "game/net/messages/NetworkCodes.h"
#include "game/services/Services.h"

namespace {

// Some providers tell a name after the id and a "/". One in the name itself leads nowhere.
std::string EncodePath(std::string_view token) {
    const std::size_t slash = token.find('/');
    const std::string id = Url::Encode(token.substr(0, slash));
    return slash == token.npos ? id : id + "/" + Url::Encode(token.substr(slash + 1));
}

// The account stays the same, whatever the server leaves out of it.
void KeepKnown(std::string& told, const std::string& known) {
    if (told.empty()) told = known;
}

std::string SignInRoute(std::string_view network, std::string_view token) {
    std::string route = token.empty() ? "user/register/" : "user/signin/";
    route += network;
    if (!token.empty()) route += "/" + EncodePath(token);
    return route;
}

}

void NetworkService::Auth(std::string_view network, std::string_view token, const ResponseAction& after,
                          std::string_view internalToken, std::string_view queryParams) {
    dataService->User().isNewUser = true;
    AuthData& data = AuthData::I;
    data.token = internalToken;
    data.queryParams = queryParams;
    if (data.IsGuestDefaultUsername()) data.ResetUsername();
    signingIn = Start(SignIn(settingsDataMock->actualServerUrl + SignInRoute(network, token) +
                                 AuthDataExtension::ToUrl(data),
                             std::string(internalToken), after));
}

Routine NetworkService::SignIn(std::string url, std::string internalToken, ResponseAction after) {
    const std::string reply = co_await HttpService::Get(url);
    if (!internalToken.empty() && !InternalProcessSocialAttach(reply)) {
        OnSignInRefused.Raise();
        co_return;
    }
    after(reply.empty() ? WebResponse::Error("") : WebResponse::Ok(reply));
    TryToCollectPermissionInformation();
}

// An account that the player had already gets another way to sign in, and he is no guest any more. If the
// login leads to another account, the guest is kept and can come back. With any code in its reply the server
// says that this account is not to be kept. Anything but a message may come from somebody on the way, as the
// page of a hotel's network does.
bool NetworkService::InternalProcessSocialAttach(const std::string& reply) {
    const Json message = Json::Parse(reply);
    if (message.Has("code") || message["msg"].Has("code")) {
        OnAccountLost.Raise();
        return false;
    }
    if (!message.IsObject()) return false;
    const bool isSameAccount = message["userId"].Text() == StoredAccount::GetUserId();
    if (isSameAccount && StoredAccount::IsPresentUser()) StoredAccount::ClearStoredUser();
    return true;
}

// Once on each device.
void NetworkService::TryToCollectPermissionInformation() {
    constexpr std::string_view isCollected = "collect";
    SecretValues permissions("permission-info");
    if (permissions.Get<bool>(isCollected) || !AnalyticsManager::I) return;
    AnalyticsManager::MaxTermsPrivacyPolicyFlow();
    permissions.Keep(isCollected, true);
}

// --- The account gets a second way to sign in

void NetworkService::LinkAccountWithFacebook(const AsyncResult<bool>& result) {
    linking = Start(LinkFacebook(result));
}

Routine NetworkService::LinkFacebook(AsyncResult<bool> result) {
    const Ref<ISignIn> signIn = Services::Get<ISignIn>();
    const ISignIn::Answer answer = co_await signIn->SignIn("fb", {"public_profile", "email", "user_friends"});
    if (!answer.account || answer.account->token.empty()) {
        result.Complete(false);
        co_return;
    }
    const std::string reply = co_await HttpService::Get(
        fmt::format("{}user/signin/facebook/{}?appId={}&token={}", settingsDataMock->actualServerUrl,
                    Url::Encode(answer.account->token), Url::Encode(signIn->GameId("fb")),
                    Url::Encode(dataService->User().ServerToken())));
    const bool isLinked = TakeLinkedProfile(reply);
    if (isLinked) StoredAccount::SetSignedInWith("fb");
    result.Complete(isLinked);
}

bool NetworkService::TakeLinkedProfile(const std::string& reply) {
    const Json message = Json::Parse(reply);
    const std::int64_t code = message["code"].Whole(NetworkCodes::accepted);
    if (code == NetworkCodes::Error::linkedElsewhere) OnLinkedElsewhere.Raise();
    if (code != NetworkCodes::accepted || !(message.Has("token") || message.Has("userId"))) return false;
    std::optional<ProfileInfoServer> profile = ProfileInfoServer::Create(reply);
    if (!profile) return false;
    const UserData& user = dataService->User();
    KeepKnown(profile->token, user.ServerToken());
    KeepKnown(profile->userId, user.userId);
    KeepKnown(profile->userKey, user.userKey);
    return ProfileInfoStringParser(*dataService).Apply(*profile, reply);
}
