#pragma once
#include "engine/scene/Component.h"

class Image;
class PlayerData;
class Text;

// A player's level on its badge: the own one, or that of another player once it has been told.
class LevelBadgeUI : public Component {
public:
    void Init(int levelNumber);
    void ResetLevelCount();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void OnPlayerDataUpdatedHandler(const PlayerData& playerData);
    void Show(int level);

    Ref<Image> levelImage;
    Ref<Text> levelCount;
    bool isOwn = true;
};
