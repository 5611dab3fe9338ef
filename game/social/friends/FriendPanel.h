#pragma once
#include "engine/scene/Component.h"
#include "engine/services/ISignIn.h"
#include "game/net/FriendStatus.h"

class ChooseRoomData;
class Image;
class LevelBadgeUI;
class Panel;
class Text;

// A friend of the player: how far he has come, whether he is there, and the way to a match with him. Also who
// was away when the list came can be challenged: the server knows whether he still is.
class FriendPanel : public Component {
public:
    void Show(const ISignIn::Account& user, const FriendStatus& newStatus);

    // Asks for the room, and then him.
    void DoChallenge();

    void Fields(FieldList& f) override;

private:
    void ShowOnline(bool isOnline);
    void ChooseRoom();

    Ref<Text> playerName;
    Ref<Image> avatar;
    Ref<Panel> playerCircle;
    Ref<Text> onlineText;
    Ref<Image> friendCountry;
    Ref<SceneObject> countryHolder;
    Ref<LevelBadgeUI> levelBadge;
    Ref<Text> levelName;
    Ref<Text> dominoChips;
    Ref<Text> goldBones;
    FriendStatus status;
};
