#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"

class Image;
class LevelBadgeUI;
class Text;
struct RatingPlayerInfo;
struct RatingScreenDataElement;

// What is told of a player among the leaders: his results of all time, and the tiles that he plays with.
class PlayerPanel : public Component {
public:
    void Show(const RatingScreenDataElement& player);
    void Hide();
    bool HideIfOpen();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    void SetDominoSprite(const RatingPlayerInfo& info);
    void StartAnimation();
    void GrowTo(float scale);

    Ref<SceneObject> parent;
    Ref<SceneObject> blockPanel; // keeps fingers from the list behind it
    Ref<Image> avatarImage;
    Ref<Image> flagImage;
    Ref<Text> playerNameText;
    Ref<Text> chipsText;
    Ref<LevelBadgeUI> levelBadge;
    Ref<Text> levelText; // its name
    Ref<Text> liveGamePlayedText;
    Ref<Text> gamesWonText;
    Ref<Text> gamesLostText;
    Ref<Text> forfeitsText;
    Ref<Text> winRationText;
    Ref<Image> dominoSkinImage;
    Ref<Picture> defaultDominoSkin;
    Ref<SceneObject> vipPanel;
    float animationDuration = 0.2f;
    Tween scaleTween;
};
