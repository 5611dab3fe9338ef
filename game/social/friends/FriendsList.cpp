/*
 * Fills the list in two questions: the other network names the friends, then the game server says
 * which of them it knows. Fill runs both in order, while HoldPlayer covers the screen during the
 * first one only. UpdateList stops both routines before it starts anew, so one filling at a time
 * writes the shared friends and isEmpty.
 */
#include "game/social/friends/FriendsList.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Rows.h"
#include "game/data/Situation.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/social/friends/FriendPanel.h"
#include "game/social/signin/SocialManager.h"
#include "game/ui/dialogs/LoadingCover.h"

#include <algorithm>

namespace {

constexpr double longestWait = 10;

}

void FriendsList::Fields(FieldList& f) {
    f("socialId", socialId);
    f("panel", panel);
    f("nobody", nobody);
}

void FriendsList::Created() {
    networkService = Services::Get<NetworkService>();
}

void FriendsList::Enabled() {
    networkService->OnSignInComplete.AddForNow(this, &FriendsList::AskAgain);
    UpdateList();
}

void FriendsList::UpdateList() {
    Stop(filling);
    // A routine of its own, which stopping the filling does not end.
    Stop(holding);
    friends.clear();
    // With no friends this removes the old rows and sets isEmpty, which AskAgain relies on.
    ShowFriends({});
    nobody->SetActive(false);
    const Ref<SocialManager> networks = SocialManager::instance;
    const Ref<SocialWrapperBase> provider = networks ? networks->GetWrapper(socialId) : nullptr;
    if (provider && provider->IsActive()) filling = Start(Fill(provider));
}

// Each waits for its own answers: those to an earlier question may still come.
Routine FriendsList::Fill(Ref<SocialWrapperBase> provider) {
    holding = Start(HoldPlayer());
    const AsyncResult<Users> users;
    const auto take = [=](const std::optional<Users>& found) {
        // A failed answer cancels instead of completing with an empty list, so that "no friends"
        // and "not known" stay apart.
        found ? users.Complete(*found) : users.Cancel();
    };
    provider->GetFriends({this, take});
    SetUsers(co_await users);
    Stop(holding);
    bool isKnown = users.IsDone();
    if (!friends.empty()) {
        const AsyncResult<Statuses> statuses = GetOnlineStatus();
        ShowFriends(co_await statuses);
        isKnown = statuses.IsDone();
    }
    // With 5 friends and 3 known to the server, 3 rows stand and this stays hidden. With none
    // known it shows. After a failed question it stays hidden too, though the list is empty.
    nobody->SetActive(isEmpty && isKnown);
}

void FriendsList::AskAgain() {
    // A list that has rows is left alone, so a new sign-in does not make it flicker.
    if (isEmpty) UpdateList();
}

// Until the other network has answered. A line that breaks takes the answer with it.
Routine FriendsList::HoldPlayer() {
    const LoadingCover cover({.showBack = false});
    const double end = Clock::RealTime() + longestWait;
    // Ending here only uncovers the screen: Fill goes on waiting, and an answer after 10 seconds
    // still fills the list.
    co_await Until([end] { return Clock::RealTime() >= end || Situation::LostConnectionMain(); });
}

// --- The friends

void FriendsList::SetUsers(const Users& users) {
    friends = users;
    // Sorted once here; ShowFriends keeps this order for its rows.
    std::ranges::sort(friends, {}, &ISignIn::Account::name);
}

AsyncResult<FriendsList::Statuses> FriendsList::GetOnlineStatus() {
    std::vector<std::string> ids;
    for (const ISignIn::Account& user : friends) ids.push_back(user.id);
    const AsyncResult<Statuses> known;
    const auto take = [=](const std::optional<Statuses>& found) {
        found ? known.Complete(*found) : known.Cancel();
    };
    networkService->GetFriendsOnline(ids, {this, take});
    return known;
}

// Those whom the game server knows.
void FriendsList::ShowFriends(const Statuses& known) {
    // Holds references into both lists, so it must not outlive this call; the panel copies the
    // status it needs.
    struct Friend {
        const ISignIn::Account& user;
        const FriendStatus& status;
    };
    std::vector<Friend> players;
    for (const ISignIn::Account& user : friends) {
        // Matched by id, as the server may leave friends out or answer in another order.
        const auto status = std::ranges::find(known, user.id, &FriendStatus::facebookId);
        if (status != known.end()) players.push_back({user, *status});
    }
    ShowRows(players, *panel, [](SceneObject& row, const Friend& player) {
        row.Get<FriendPanel>()->Show(player.user, player.status);
    });
    isEmpty = players.empty();
}
