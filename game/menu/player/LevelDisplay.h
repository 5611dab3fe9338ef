#pragma once
#include "engine/scene/SceneObject.h"

class IDataService;
class Image;
class LevelBadgeUI;
class PlayerData;
class ProgressBar;
class Text;

// How far the player has come: the name of his level, its badge, and the way to the next one; and from where
// he is. What a screen does not have of this is left out.
class LevelDisplay : public Component {
public:
    void UpdateWindow();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void TakePlayer(const PlayerData&) { UpdateWindow(); }
    void ShowCountry();

    Ref<Text> levelLabel;
    Ref<Text> xpCurrent;
    Ref<LevelBadgeUI> badge;
    Ref<ProgressBar> progress;
    Ref<Image> country;
    Ref<SceneObject> countryHolder; // the flag's frame
    Ref<IDataService> dataService;
};
