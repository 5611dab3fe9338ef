/*
 * Lets the player pick one of the accounts that the game's server lists, and answers as a sign-in
 * does. Ask creates the card and returns its answer still open, Open fills the rows, and Choose or
 * Close completes the answer. Choose ends in Close too, so the first answer given has to stand
 * against the later "cancelled".
 */
#include "game/social/signin/SignInCard.h"

#include "engine/input/Keys.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/text/Json.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/net/SettingsDataMock.h"
#include "game/net/http/HttpService.h"
#include "game/services/Services.h"
#include "game/social/signin/SignInPerson.h"

#include <algorithm>

namespace {

constexpr std::string_view emailPermission = "email";
constexpr std::string_view playGames = "gp"; // tells the game's server nothing but the player's id

}

void SignInCard::Fields(FieldList& f) {
    f("cover", cover);
    f("person", person);
    f("email", email);
    f("isEmailShared", isEmailShared);
    f("message", message);
    f.Action("Close", &SignInCard::Close);
}

AsyncResult<ISignIn::Answer> SignInCard::Ask(const std::string& provider,
                                             const std::vector<std::string>& permissions) {
    SceneObject& view = Template::Load("UI/SignInCard")->Create();
    // A scene change would otherwise take the card away with its answer still open.
    Scenes::KeepAcrossLoads(view);
    SignInCard& card = *view.Get<SignInCard>();
    card.provider = provider;
    card.permissions = permissions;
    // Started last, because Open reads the permissions set above.
    card.Start(card.Open());
    return card.answer;
}

// It is seen once the server has told whom it knows. One that others can reach too tells nobody.
Routine SignInCard::Open() {
    const std::string reply =
        co_await HttpService::Get(Services::Get<SettingsDataMock>()->actualServerUrl + "people");
    if (reply.empty()) {
        // Given before Close, whose "cancelled" would look like the player's own choice.
        answer.Complete({std::nullopt, "unreachable"});
        Close();
        co_return;
    }
    std::vector<ISignIn::Account> people;
    Json::Parse(reply)["people"].To(people);
    ShowRows(people, *person, [this](SceneObject& shown, const ISignIn::Account& account) {
        SignInPerson& choice = *shown.Get<SignInPerson>();
        choice.Show(account);
        choice.OnChosen.Add(this, &SignInCard::Choose);
    });
    if (people.empty()) message->text = "label_only_guests_here";
    // The e-mail is a question only if there is somebody to choose and it was asked for:
    // {"full_name", "email"} shows it, an empty list hides it.
    email->SetActive(!people.empty() && std::ranges::count(permissions, emailPermission) > 0);
    cover->SetActive(true);
    Keys::Cover(*this);
}

void SignInCard::Choose(ISignIn::Account account) {
    // GPGWrapper sends the id and no token, so for this provider the token takes the id's place.
    if (provider == playGames) account.id = account.token;
    // All that was asked for counts as granted, except the e-mail if its toggle is off.
    // FacebookWrapper looks for exactly that entry.
    account.permissions = permissions;
    if (!isEmailShared->Value()) std::erase(account.permissions, emailPermission);
    answer.Complete({std::move(account)});
    Close();
}

void SignInCard::Close() {
    answer.Complete({std::nullopt, "cancelled"});
    Object().Destroy();
}
