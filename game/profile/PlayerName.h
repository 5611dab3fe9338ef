#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/SceneObject.h"

#include <string>

class IDataService;
class NetworkService;
class PlayerData;
class TextField;

// The player's name, which he can change. A pencil stands behind its last letter.
class PlayerName : public Component {
public:
    std::string FullName() const;
    bool AbleChangeName() const;

    void Activate(bool activate); // the pencil

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void LateFrame() override;

private:
    void TakePlayer(const PlayerData& player);
    void Show();
    void UpdatePlayerName(const std::string& playerName);
    Routine AwaitChange(AsyncResult<bool> isAccepted);

    Ref<TextField> inputField;
    Ref<SceneObject> changeImage;
    float offset = 0;  // from the last letter to the field's end, where the pencil stands
    float longest = 0; // that the field may become
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
};
