#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/ISignIn.h"
#include "game/net/FriendStatus.h"

#include <string>
#include <vector>

class NetworkService;
class SocialWrapperBase;

// The player's friends from another network who play here too, by their names. It asks for them anew whenever
// it is opened, and once more if the line breaks before it has found any.
class FriendsList : public Component {
public:
    void UpdateList();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    using Users = std::vector<ISignIn::Account>;
    using Statuses = std::vector<FriendStatus>;

    Routine Fill(Ref<SocialWrapperBase> provider);
    Routine HoldPlayer();
    void AskAgain();

    void SetUsers(const Users& users);
    AsyncResult<Statuses> GetOnlineStatus();
    void ShowFriends(const Statuses& known);

    std::string socialId = "fb"; // of that network
    Ref<SceneObject> panel;      // the example of a friend's row
    Ref<SceneObject> nobody;     // shows where no friend plays
    Users friends;
    bool isEmpty = true;
    Handle filling;
    Handle holding;
    Ref<NetworkService> networkService;
};
