/*
 * Answers the web requests by which a game registers a guest or signs a player in through another
 * network. Answer takes the path apart and finds the person behind the network's token; SignIn
 * then decides between the account that has this login, the one that the phone already uses, and a
 * new one. Both ways end in the player's own profile with the token for later requests.
 */
#include "server/SignIns.h"

#include "game/basics/StringExtensions.h"
#include "game/net/messages/NetworkCodes.h"
#include "server/Profile.h"

#include <algorithm>

namespace {

constexpr std::string_view registration = "/user/register/";
constexpr std::string_view signIn = "/user/signin/";

constexpr std::string_view nameOfNobody = "Guest"; // which games do not send

constexpr int forbidden = 403;
constexpr int notFound = 404;

// Who links an account from the menu names the app first. All others name their token first.
bool IsLink(const WebRequest& request) {
    return request.query.starts_with("appId=");
}

bool HasLogin(const PlayerAccount& account, const std::string& network) {
    // The slash belongs to the comparison, so that a network whose name merely begins with this
    // one does not count.
    return std::ranges::any_of(account.logins,
                               [&](const std::string& login) { return login.starts_with(network + "/"); });
}

WebAnswer TellProfile(const PlayerAccount& account, const std::string& token, bool isNew) {
    return {Profile::Own(account, token).Add("newUser", isNew).Print()};
}

}

bool SignIns::IsRegistration(const WebRequest& request) {
    return request.path.starts_with(registration);
}

WebAnswer SignIns::Answer(const WebRequest& request) {
    if (IsRegistration(request)) {
        PlayerAccount& guest = Register(request, nameOfNobody);
        return TellProfile(guest, accounts.SignIn(guest), true);
    }
    const std::string_view path = request.path;
    if (!path.starts_with(signIn)) return {.status = notFound};
    // From "/user/signin/net/abc/Ann" this leaves "net/abc/Ann": the network is "net", and the
    // token looked up is "abc". Without a second slash the whole rest is the token.
    const std::string_view login = path.substr(signIn.size());
    const std::size_t slash = login.find('/');
    if (slash == login.npos) return {.status = notFound};
    const std::string_view token = login.substr(slash + 1); // some networks add the player's name to it
    const Person* person = people.FindByToken(token.substr(0, token.find('/')));
    if (!person) return {.status = forbidden};
    return SignIn(request, std::string(login.substr(0, slash)), *person);
}

PlayerAccount& SignIns::Register(const WebRequest& request, std::string_view knownName) {
    PlayerAccount& account = accounts.Register();
    account.firstName = ShownText(request.Query("userName"));
    if (account.firstName.empty()) account.firstName = ShownText(request.Query("name"));
    // The last resort after the two names in the query. It is trimmed for the test, so a name of
    // blanks does not count as one.
    if (StringExtensions::Trim(account.firstName).empty()) account.firstName = knownName;
    account.avatar = ShownText(request.Query("avatarId"));
    // The first avatar is also owned, so that Shop::Wear lets him return to it after he has worn
    // another.
    if (!account.avatar.empty()) account.avatars = {account.avatar};
    return account;
}

// The account that the phone is signed in with gets another way in, unless it or the login is another's.
WebAnswer SignIns::SignIn(const WebRequest& request, const std::string& network, const Person& person) {
    const std::string login = fmt::format("{}/{}", network, person.id);
    const std::string token = request.Query("token");
    PlayerAccount* known = accounts.FindByLogin(login);
    PlayerAccount* present = accounts.FindByToken(token);
    if (!present && !token.empty() && IsLink(request)) return {.status = forbidden}; // nothing to link
    // The phone's account cannot take this login if the login has an account already, or if the
    // phone's account has another login of the same network. A wish to link fails then; a plain
    // sign-in leaves the phone's account aside.
    if (present && present != known && (known || HasLogin(*present, network))) {
        if (IsLink(request))
            return {Json::Object().Add("code", NetworkCodes::Error::linkedElsewhere).Print()};
        present = nullptr;
    }
    // If both are still there, they are the same account.
    PlayerAccount* account = known ? known : present;
    const bool isNew = !account;
    if (isNew) account = &Register(request, person.name);
    // A guest who never chose a name gets the one that the network knows.
    if (account->firstName == nameOfNobody) account->firstName = person.name;
    if (!known) accounts.AddLogin(*account, login);
    // The phone keeps its token if it stays with its account. If it changes to another or a new
    // one, it gets a new token.
    return TellProfile(*account, account == present ? token : accounts.SignIn(*account), isNew);
}
