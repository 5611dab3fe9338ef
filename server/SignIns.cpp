#include "server/SignIns.h"

#include "server/Profile.h"

namespace {

constexpr std::string_view registration = "/user/register/";
constexpr std::string_view signIn = "/user/signin/";

constexpr std::string_view nameOfNobody = "Guest"; // which games do not send

constexpr int notFound = 404;
constexpr int loginIsTaken = 121;

// Who links an account from the menu names the app first. All others name their token first.
bool IsLink(const WebRequest& request) {
    return request.query.starts_with("appId=");
}

}

WebAnswer SignIns::Answer(const WebRequest& request) {
    const std::string_view path = request.path;
    if (path.starts_with(registration)) return Register(request, {});
    if (path.starts_with(signIn)) {
        const std::string_view login = path.substr(signIn.size());
        const std::size_t slash = login.find('/');
        // Without a token, all who come from one network would share an account.
        if (slash != std::string_view::npos && slash + 1 < login.size()) {
            return SignIn(request, std::string(login));
        }
    }
    return {.status = notFound};
}

WebAnswer SignIns::Register(const WebRequest& request, const std::string& login) {
    PlayerAccount& account = accounts.Register();
    account.firstName = ShownText(request.Query("userName"));
    if (account.firstName.empty()) account.firstName = ShownText(request.Query("name"));
    if (account.firstName.empty()) account.firstName = nameOfNobody;
    account.avatar = ShownText(request.Query("avatarId"));
    if (!account.avatar.empty()) account.avatars = {account.avatar};
    if (!login.empty()) accounts.AddLogin(account, login);
    return {Profile::Own(account, accounts.SignIn(account)).Add("newUser", true).Print()};
}

// The networks are not asked: who knows their token is taken for the player. It is kept like our own ones.
WebAnswer SignIns::SignIn(const WebRequest& request, const std::string& login) {
    const std::string token = request.Query("token");
    PlayerAccount* known = accounts.FindByLogin(login);
    PlayerAccount* present = accounts.FindByToken(token);
    if (known && present && known != present && IsLink(request)) {
        return {Json::Object().Add("code", loginIsTaken).Print()};
    }
    if (!known && !present) return Register(request, login);
    if (!known) accounts.AddLogin(*present, login);
    PlayerAccount& account = known ? *known : *present;
    const bool isSignedIn = &account == present;
    return {
        Profile::Own(account, isSignedIn ? token : accounts.SignIn(account)).Add("newUser", false).Print()};
}
