#pragma once
#include "engine/scene/Component.h"

// Sends friends who do not play yet a link to the game.
class InviteFriend : public Component {
public:
    void InviteFriends();

    void Fields(FieldList& f) override { f.Action("InviteFriends", &InviteFriend::InviteFriends); }
};
