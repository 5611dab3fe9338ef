/*
 * Checks what the game asks at plain web addresses when a player signs in, links an account, loads
 * changed texts or looks for his country, and what it makes of the answers. Desk stands in for the
 * server: it writes down the questions and gives the answer and status that the test has set.
 * Requests go out through Auth, Link or a wrapper, and a Wait lets the answer arrive before the
 * test reads heard, the stored account or the user's data. Take empties the list of questions, so
 * a test that compares them has to mind what was asked before.
 */
#include "engine/App.h"
#include "engine/scene/Scenes.h"
#include "engine/services/DesktopSignIn.h"
#include "game/core/RegistrationVersionService.h"
#include "game/data/player/AuthData.h"
#include "game/data/player/TutorialData.h"
#include "game/shelf/net/location/FacebookLocationProvider.h"
#include "game/shelf/net/location/IPLocationProvider.h"
#include "game/shelf/net/location/LocationParsers.h"
#include "game/shelf/net/location/LocationWebService.h"
#include "game/social/signin/AppleAuthService.h"
#include "game/social/signin/AppleWrapper.h"
#include "game/social/signin/FacebookWrapper.h"
#include "game/social/signin/GuestWrapper.h"
#include "game/social/signin/SocialManager.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalDialog.h"
#include "tests/LogLines.h"
#include "tests/game/net/OnlinePlayer.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

const std::string profile =
    R"({"token":"new-token","userId":"ana","userKey":"k","firstName":"Ana","country":"PT"})";

// What the server is asked at plain addresses.
struct Desk : Host {
    std::vector<std::string> questions;
    std::string answer = profile; // none at all if it is empty
    int status = 200;

    AsyncResult<WebAnswer> Answer(const WebRequest& request) {
        questions.push_back(request.path + (request.query.empty() ? "" : "?" + request.query));
        // With an empty answer the result is returned incomplete, so the request stays open and
        // the game's own time limit has to end it.
        const AsyncResult<WebAnswer> given;
        if (!answer.empty()) given.Complete({.text = answer, .status = status});
        return given;
    }
    std::vector<std::string> Take() { return std::exchange(questions, {}); }
};

struct Counter : Host {
    int count = 0;
    void Count() { ++count; }
};

class SignInRequestsTest : public OnlinePlayer {
protected:
    SignInRequestsTest() {
        Services::Add<IVersionService>(Make<RegistrationVersionService>());
        ShowDialogs();
        SceneObject& social = SceneObject::New("social");
        social.Add<FacebookWrapper>();
        social.Add<GuestWrapper>();
        social.Add<SocialManager>();
        // Registered at the root, the desk also gets the addresses below it, such as /user,
        // /assets and /json.
        server.server.Answer("/", &desk, &Desk::Answer);
        SocialWrapperBase::OnFailedAuth.Add(&failures, &Counter::Count);
    }

    // What the player's way to sign in hears.
    std::string Auth(const char* provider, const char* token, const char* internalToken = "",
                     const char* query = "", double wait = 0.3) {
        // Three outcomes can be told apart: a text is what the caller was given, error stands for
        // a reply that was not OK, and an empty string means that nothing came within the wait.
        heard.clear();
        const auto hear = [this](const WebResponse& reply) { heard = reply.IsOk() ? reply.text : "error"; };
        network.Auth(provider, token, {this, hear}, internalToken, query);
        Wait(wait);
        return heard;
    }
    AsyncResult<bool> Link() {
        const AsyncResult<bool> isLinked;
        network.LinkAccountWithFacebook(isLinked);
        Wait(0.5);
        EXPECT_TRUE(isLinked.IsDone());
        return isLinked;
    }

    Desk desk;
    Counter failures;
    std::string heard;
};

}

TEST_F(SignInRequestsTest, a_player_signs_in_with_what_is_known_of_him) {
    struct Case {
        const char* provider;
        const char* token;
        const char* internalToken;
        const char* query;
        const char* asked;
    };
    // The name Guest is not sent, as the first case shows, whereas Ana Lu further down is.
    AuthData::I = {.userName = "Guest"};
    // The token's first slash stays a separator and later ones are escaped: G:1/A/../B becomes
    // G%3A1/A%2F..%2FB. The internal token is escaped too, t/1 to t%2F1, and the query follows it
    // unchanged after an ampersand.
    for (const Case& at : {
             Case{"guest", "", "", "", "/user/register/guest"},
             Case{"facebook", "EA?x", "t/1", "appId=5", "/user/signin/facebook/EA%3Fx?token=t%2F1&appId=5"},
             Case{"gameCenter", "G:1/Ana Lu", "", "", "/user/signin/gameCenter/G%3A1/Ana%20Lu"},
             Case{"gameCenter", "G:1/A/../B", "", "", "/user/signin/gameCenter/G%3A1/A%2F..%2FB"},
             Case{"googlePlayCenter", "p1", "t", "&name=A",
                  "/user/signin/googlePlayCenter/p1?token=t&&name=A"},
         }) {
        EXPECT_EQ(Auth(at.provider, at.token, at.internalToken, at.query), profile);
        EXPECT_THAT(desk.Take(), ElementsAre(at.asked));
    }
    AuthData::I = {.avatarId = "a1", .userName = "Ana Lu", .flow = "b", .mainscreenFlow = "a"};
    Auth("guest", "");
    EXPECT_THAT(desk.Take(),
                ElementsAre("/user/register/guest?avatarId=a1&userName=Ana%20Lu&flow=b&mainscreenFlow=a"));
    EXPECT_TRUE(data.User().isNewUser);
}

TEST_F(SignInRequestsTest, a_new_guest_gets_an_account_and_keeps_it) {
    SocialWrapperBase::DeleteInternal();
    data.Tutorial().SetTutorialPassed(true); // or the first match would begin
    const Ref<GuestWrapper> guest = SocialManager::instance->GetWrapper<GuestWrapper>();
    // After a failed registration nothing may be stored; the second attempt then gets the account
    // and stores its token.
    desk.status = 500;
    guest->Auth({});
    Wait(1);
    EXPECT_EQ(GuestWrapper::StoredUser(), "");

    desk.status = 200;
    Counter greeter;
    guest->Auth({&greeter, &Counter::Count});
    Wait(1);
    EXPECT_EQ(greeter.count, 1);
    EXPECT_EQ(GuestWrapper::StoredUser(), "new-token");
    EXPECT_EQ(SocialWrapperBase::GetToken(), "new-token");
    EXPECT_TRUE(network.IsSignInComplete());

    SocialWrapperBase::DeleteInternal(); // signed out, the phone still has the account
    // From here on a request would fail, so the account that comes back must have been read from
    // the phone. The user's id is even checked without a Wait after Auth.
    desk.status = 500;
    Auth("facebook", "f"); // fails, and leaves no trace
    desk.Take();
    guest->Auth({});
    EXPECT_EQ(SocialWrapperBase::GetUserId(), "ana") << "also without the server";
    EXPECT_FALSE(data.User().isNewUser);
    Wait(1);
    EXPECT_THAT(desk.Take(), IsEmpty());
    EXPECT_EQ(SocialWrapperBase::GetToken(), "new-token");
}

TEST_F(SignInRequestsTest, a_guest_who_gets_an_account_is_none_any_more) {
    GuestWrapper::Store({"token-of-ana", "Ana"});
    desk.status = 500;
    // Without an internal token the caller hears the error and no failure is raised; with one the
    // callback stays silent and OnFailedAuth is raised instead. That is why the count is 1 after
    // two failed calls.
    EXPECT_EQ(Auth("guest", ""), "error") << "a new player hears of it";
    EXPECT_EQ(Auth("facebook", "f", "old-token"), "") << "and one with an account from the event";
    EXPECT_EQ(failures.count, 1);
    desk.status = 200;
    desk.answer = "<html>Welcome to our hotel</html>";
    EXPECT_EQ(Auth("facebook", "f", "old-token"), "");
    EXPECT_EQ(failures.count, 2);
    // A profile of rui leaves the guest's stored token alone, and the later one of ana removes it,
    // since the guest's account now belongs to the login.
    desk.answer = R"({"token":"t","userId":"rui","userKey":"k"})";
    EXPECT_EQ(Auth("facebook", "f", "old-token"), desk.answer);
    EXPECT_EQ(GuestWrapper::StoredUser(), "token-of-ana") << "the login has an account of its own";

    desk.answer = profile;
    EXPECT_EQ(Auth("facebook", "f", "old-token"), profile);
    EXPECT_EQ(failures.count, 2);
    EXPECT_EQ(GuestWrapper::StoredUser(), "");
}

TEST_F(SignInRequestsTest, an_account_that_the_server_does_not_keep_is_deleted_here) {
    for (const char* refusal : {R"({"code":0,"userKey":"k"})", R"({"msg":{"code":5}})"}) {
        desk.answer = refusal;
        // Both refusals come with status 200. Neither reaches the callback, OnFailedAuth is raised
        // twice in the end, and afterwards the token must be gone.
        EXPECT_EQ(Auth("facebook", "f", "t"), "") << refusal;
    }
    EXPECT_EQ(failures.count, 2);
    Wait(1.5);
    EXPECT_EQ(SocialWrapperBase::GetToken(), "");
}

TEST_F(SignInRequestsTest, a_server_that_does_not_answer_is_awaited_for_ten_seconds) {
    desk.answer.clear();
    // 9.5 s pass without a word; one second more makes 10.5 s and takes it past the limit.
    EXPECT_EQ(Auth("guest", "", "", "", 9.5), "");
    Wait(1);
    EXPECT_EQ(heard, "error");
}

TEST_F(SignInRequestsTest, an_account_is_linked_only_by_a_profile) {
    data.User().SetServerToken("old-token");
    data.User().dominoChipsAmount = 900;
    const Ref<FacebookWrapper> facebook = SocialManager::instance->GetWrapper<FacebookWrapper>();
    // Among the refused are a code beside an otherwise good profile, a profile without a userId,
    // one whose userId is the number 7, and a page that is not JSON.
    for (const char* refusal :
         {R"({"code":100})", R"({"code":5,"userId":"ana","token":"t"})", R"({"firstName":"A"})", "{}",
          "<html>", R"({"token":"t","userId":7})", R"({"code":121})"}) {
        desk.answer = refusal;
        // Checked before the next link, so it judges the refusals before it. The answer with code
        // 121 must stay last: it opens this dialog, and a further round would fail here.
        EXPECT_FALSE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::ProfileLinked));
        EXPECT_FALSE(Link().Value()) << refusal;
        EXPECT_EQ(data.User().ServerToken(), "old-token") << refusal;
        EXPECT_EQ(data.User().dominoChipsAmount, 900u) << refusal;
        EXPECT_FALSE(facebook->IsActive()) << refusal;
    }
    EXPECT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::ProfileLinked))
        << "it belongs to another player";

    desk.answer = profile;
    // Catches the log lines written from here on. The tokens old-token, new-token and
    // fb-player-token have the same ending, so one search finds them.
    const LogLines log;
    desk.Take();
    EXPECT_TRUE(Link().Value());
    EXPECT_THAT(desk.Take(),
                ElementsAre("/user/signin/facebook/fb-player-token?appId=desktop-fb&token=old-token"));
    EXPECT_EQ(data.User().ServerToken(), "new-token");
    EXPECT_TRUE(facebook->IsActive());
    for (const std::string& line : log.lines) EXPECT_THAT(line, Not(HasSubstr("-token"))) << "a secret";

    // A userId without a token is accepted: the chips become 700, and the token and key from the
    // previous answer are kept.
    desk.answer = R"({"userId":"ana","dominoChipsAmount":700})";
    EXPECT_TRUE(Link().Value());
    EXPECT_EQ(data.User().dominoChipsAmount, 700u);
    EXPECT_EQ(data.User().ServerToken(), "new-token") << "what is left out stays";
    EXPECT_EQ(data.User().userKey, "k");
    desk.Take();

    dynamic_cast<DesktopSignIn&>(*Services::Get<ISignIn>()).errors["fb"] = "cancelled";
    EXPECT_FALSE(Link().Value());
    EXPECT_THAT(desk.Take(), IsEmpty());
}

TEST_F(SignInRequestsTest, facebook_signs_in_whoever_shares_his_email) {
    data.Tutorial().SetTutorialPassed(true); // or the first match would begin
    const Ref<FacebookWrapper> facebook = SocialManager::instance->GetWrapper<FacebookWrapper>();
    auto& signIn = dynamic_cast<DesktopSignIn&>(*Services::Get<ISignIn>());
    signIn.refused = {"email"};
    facebook->Auth({});
    // Without the email permission neither call may reach the server; closing the dialog then
    // raises a single failure for the two.
    facebook->Auth({}); // before Facebook has started
    Wait(1);
    EXPECT_THAT(desk.Take(), IsEmpty());
    Scenes::Find<UniversalDialog>()->Close();
    Wait(1);
    EXPECT_EQ(failures.count, 1) << "or the buttons would stay off";

    facebook->Auth({});
    Wait(1);
    // The permission has to be granted before HideDialog, because that sets off the next attempt.
    signIn.refused = {};
    Scenes::Find<UniversalDialog>()->HideDialog(); // he tries again
    Wait(1);
    EXPECT_THAT(desk.Take(),
                ElementsAre("/user/signin/facebook/fb-player-token?token=token-of-ana&appId=desktop-fb"));
    EXPECT_EQ(failures.count, 1);
    EXPECT_TRUE(facebook->IsActive());
    EXPECT_EQ(SocialWrapperBase::GetToken(), "new-token");
}

TEST_F(SignInRequestsTest, who_looks_for_friends_signs_in_to_facebook_alone) {
    SignIn();
    // The friends come as a reply of the main server, not of the desk, so the desk must hear
    // nothing from either attempt.
    server.replies["facebookUserFriends"] = Json::Parse(R"({"data":[{"id":"r","name":"Rui"}]})");
    std::string found;
    const auto hear = [&](const std::optional<std::vector<ISignIn::Account>>& friends) {
        found = friends ? friends->at(0).name : "nobody can tell";
    };
    const Ref<FacebookWrapper> facebook = SocialManager::instance->GetWrapper<FacebookWrapper>();
    auto& signIn = dynamic_cast<DesktopSignIn&>(*Services::Get<ISignIn>());
    signIn.errors["fb"] = "cancelled";
    facebook->GetFriends({this, hear});
    Wait(1);
    EXPECT_EQ(found, "nobody can tell");
    signIn.errors.clear();
    facebook->GetFriends({this, hear});
    Wait(1);
    EXPECT_EQ(found, "Rui");
    EXPECT_THAT(desk.Take(), IsEmpty()) << "the game would start anew";
}

TEST_F(SignInRequestsTest, apple_signs_in_with_the_name_and_the_token_of_the_phone) {
    data.Tutorial().SetTutorialPassed(true);
    auto& signIn = dynamic_cast<DesktopSignIn&>(*Services::Get<ISignIn>());
    signIn.available.insert("apple");
    SceneObject& phone = SceneObject::New("phone");
    Services::Add(Ref<IAppleAuthService>(&phone.Add<AppleAuthService>()));
    AppleWrapper& apple = phone.Add<AppleWrapper>();
    Wait(0.1);
    ASSERT_TRUE(apple.IsAvailable());
    struct Case {
        const char* error;
        bool isTold;
    };
    // The quiet error comes first: nothing here closes the dialog that error 7 opens, so it would
    // still be found in a later round.
    for (const Case& at : {Case{"1001", false}, Case{"7", true}}) {
        signIn.errors["apple"] = at.error;
        apple.Auth({});
        Wait(1);
        EXPECT_EQ(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::AppleSigninError),
                  at.isTold);
        EXPECT_FALSE(DialogManager::Instance->IsLoading());
    }
    signIn.errors.clear();
    Counter greeter;
    apple.Auth({&greeter, &Counter::Count});
    Wait(1);
    EXPECT_THAT(
        desk.Take(),
        ElementsAre("/user/signin/apple/apple-player-token?token=token-of-ana&name=Desktop%20Player"));
    EXPECT_EQ(greeter.count, 1);
    EXPECT_TRUE(apple.IsActive());
}

// --- Other things that plain addresses tell

TEST_F(SignInRequestsTest, changed_texts_are_those_without_an_error) {
    settings.SetAssetsUrl(server.Address() + "assets/");
    struct Case {
        const char* answer;
        int status;
        const char* heard;
    };
    // The digit before the text is isUsable. A code makes the text unusable unless it is the
    // number 0: the string "0" is refused as 404 is, while a text that is no JSON passes. With
    // status 404 the callback is not called, so heard stays empty.
    for (const Case& at :
         {Case{R"({"hello":"Oi"})", 200, R"(1{"hello":"Oi"})"}, Case{R"({"code":0})", 200, R"(1{"code":0})"},
          Case{R"({"code":404})", 200, R"(0{"code":404})"}, Case{R"({"code":"0"})", 200, R"(0{"code":"0"})"},
          Case{"no JSON", 200, "1no JSON"}, Case{"{}", 404, ""}}) {
        desk.answer = at.answer;
        desk.status = at.status;
        heard.clear();
        const auto hear = [&](bool isUsable, const std::string& json) {
            heard = std::to_string(isUsable) + json;
        };
        network.GetLocalizationPatch("pt-BR", {this, hear});
        Wait(0.3);
        EXPECT_EQ(heard, at.heard);
        EXPECT_THAT(desk.Take(),
                    ElementsAre(fmt::format("/assets/localization/{}/localization_patch_pt-BR.json",
                                            App::Version())));
    }
}

TEST_F(SignInRequestsTest, the_country_is_where_the_player_says_he_lives) {
    SignIn();
    Wait(1);
    auto& knowledge = dynamic_cast<DesktopSignIn&>(*Services::Get<ISignIn>()).knowledge;
    const Own<FacebookLocationProvider> provider = Make<FacebookLocationProvider>(network, data.User());
    struct Case {
        const char* place;
        const char* country;
    };
    // The country is taken from what follows the comma, with spaces and case ignored, and Texas
    // counts as the US. Portugal without a comma gives nothing, and then no report is sent.
    for (const Case& at : {Case{"Porto, Portugal", "PT"}, Case{"Seoul,south korea ", "KR"},
                           Case{"Austin, Texas", "US"}, Case{"Portugal", ""}, Case{"", ""}}) {
        knowledge["/me?fields=location"] =
            Json().Add("location", Json().Add("id", "1").Add("name", at.place)).Print();
        data.User().country.clear();
        server.requests.clear();
        const HandleOf<bool> isReported = provider->TryReport();
        Wait(0.5);
        EXPECT_FALSE(isReported);
        EXPECT_EQ(data.User().country, at.country) << at.place;
        EXPECT_EQ(server.requests.empty() ? "" : server.requests[0]["code"].Text(), at.country) << at.place;
    }
}

TEST_F(SignInRequestsTest, the_country_can_be_found_on_the_web) {
    LocationWebService::Setting().address = server.Address() + "json";
    LocationWebService::Setting().key = "abc123";
    const Own<IPLocationProvider> provider = Make<IPLocationProvider>(network, data.User());
    desk.answer = R"({"countryCode":"BR"})";
    provider->TryReport();
    Wait(0.3);
    EXPECT_THAT(desk.Take(), ElementsAre("/json?key=abc123"));
    EXPECT_EQ(data.User().country, "BR");

    LocationWebServiceApiStringParser byAddress(network, data.User());
    GoogleMapsLocationApiStringParser byPlace(network, data.User());
    // None of these may be taken for a country by either parser, so BR from before has to stay:
    // empty text, null, a null countryCode and a component without a short_name.
    for (const char* nothing : {"", "null", "{}", R"({"countryCode":null,"address_components":[{"x":1}]})"}) {
        EXPECT_FALSE(byAddress.TryParse(nothing) || byPlace.TryParse(nothing)) << nothing;
    }
    EXPECT_EQ(data.User().country, "BR");
    // The first component has no short_name and is passed over; PT comes from the second.
    EXPECT_TRUE(byPlace.TryParse(R"({"address_components":[{"long_name":"x"},{"short_name":"PT"}]})"));
    EXPECT_EQ(data.User().country, "PT");
}
