#pragma once
#include "engine/scene/SceneObject.h"

#include <vector>

class IDataService;
class NetworkService;
class PlayerAvatarPageElement;
class Text;
struct PlayerAvatarsData;

// Where the player chooses the portrait that everybody sees. Those that he owns come first; the others wait
// in the store.
class PlayerAvatarPage : public Component {
public:
    void Init();
    void UpdateAvatar() { Init(); } // he may wear another one now, or have got one more
    void SetAvatar(const PlayerAvatarsData& avatar);
    void OpenAvatarStorePage();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    void MakeElements(std::size_t count);

    std::vector<Ref<PlayerAvatarPageElement>> elements;
    Ref<SceneObject> avatarContainer;
    glm::vec2 squareCell{0}; // of a portrait on a square screen, where fewer stand side by side
    Ref<SceneObject> avatarBlockTemplate;
    Ref<SceneObject> storeBlock; // the last one, which leads to the store
    Ref<Text> count;
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
};
