#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"
#include "game/social/registration/IRegistrationController.h"

#include <string>
#include <vector>

class RegistrationViewB;

struct AvatarData {
    std::string avatarId;
    Ref<Picture> sprite;
};

// Takes over the portrait and the name that a new player chooses. A guest whom this phone knows is greeted by
// his name instead.
class RegistrationControllerB : public Component, public IRegistrationController {
public:
    std::vector<AvatarData> AvatarDatas;

    void Init() override;

    void SetAvatar(const std::string& avatarId);
    void OnUsernameInputUpdatedHandler(const std::string& value) { UpdateUsername(value); }

    void Fields(FieldList& f) override;

private:
    void UpdateUsername(const std::string& value);
    void SetUsername(const std::string& name);

    Ref<RegistrationViewB> view;
};
