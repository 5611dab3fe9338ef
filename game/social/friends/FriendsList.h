#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/services/ISignIn.h"
#include "game/net/FriendStatus.h"

#include <string>
#include <vector>

class NetworkService;

// The player's friends from another network who play here too, by their names. It asks for them anew whenever
// it is opened.
class FriendsList : public Component {
public:
    void UpdateList();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override { UpdateList(); }
    void Disabled() override { EndWait(); }

private:
    using Users = std::vector<ISignIn::Account>;

    // --- Until the other network has answered, a cover shows.
    void Wait();
    Routine WaitInTime();
    void EndWait();

    void SetUsers(const Users& users);
    void GetOnlineStatus();
    void ShowFriends(const std::vector<FriendStatus>& known);

    std::string socialId = "fb"; // of that network
    Ref<SceneObject> panel;      // the example of a friend's row
    Ref<SceneObject> nobody;     // shows where no friend plays
    Users friends;
    Handle waiting;
    Ref<NetworkService> networkService;
};
