#pragma once
#include "engine/scene/Event.h"
#include "game/data/player/ProfileInfoServer.h"
#include "game/profile/items/PlayerInfoItemBlockElement.h"

// A portrait that the player can wear, or could if he bought it. The one that he wears is a little larger.
class PlayerAvatarPageElement : public PlayerInfoItemBlockElement {
public:
    Event<const PlayerAvatarsData&> OnPress;
    Event<> OnLockedPress; // he doesn't own it

    PlayerAvatarPageElement() { animationSpeed = 20; }

    void Init(const PlayerAvatarsData& data);
    void InitLocked(const std::string& id);

    void Press() override;

private:
    void DisplayAvatar(const PlayerAvatarsData& data, bool isOwned);
    void SetActiveAvatar();
    void SetNonActiveAvatar();
    Routine Resize(float way);

    PlayerAvatarsData curData;
    Handle enlargeAvatarRoutine;
};
