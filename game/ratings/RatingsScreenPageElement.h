#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "game/ratings/InfinityScrollModel.h"
#include "game/ratings/RatingScreenDataElement.h"

class Graphic;
class Image;
class LevelBadgeUI;
class Panel;
class Text;

// A row of a leaderboard: a player with his place, and with what he has won of all time or today.
class RatingsScreenPageElement : public Component, public ISetData<RatingScreenDataElement> {
public:
    RatingScreenDataElement Data;

    void SetData(const RatingScreenDataElement& data) override;
    const std::string& PositionText() const;
    void Click();

    void Fields(FieldList& f) override;

private:
    void ShowPlace(int rank);
    void ShowPlayer();
    void ShowResults(bool isDaily);
    static void ShowAmount(Text& number, Image& icon, std::uint64_t amount);

    Ref<Panel> block;
    std::string myPlayerSprite; // panel styles
    std::string anotherPlayerSprite;

    Ref<Text> positionText;
    Ref<Image> positionImage;
    Ref<Picture> FirstPlaceImage;
    Ref<Picture> SecondPlaceImage;
    Ref<Picture> ThirdPlaceImage;
    Color normalColor;
    Color transparentColor{0, 0, 0, 0};
    Color medalInk; // of a place that is written on a medal
    Color placeInk;

    Ref<Image> avatar;
    Ref<SceneObject> vipPanel;
    Ref<Text> playerName;
    Ref<Image> country;
    Ref<Graphic> countryHolder;
    Ref<LevelBadgeUI> levelBadge;
    Ref<Text> levelLabel;

    Ref<Text> winCount;
    Ref<Text> loseCount;
    Ref<Text> forfeitsCount;
    Ref<Text> winRateCount;
    Ref<Text> dominoChips;
    Ref<Image> dominoChipsIcon;
    Ref<Text> goldBones;
    Ref<Image> goldBonesIcon;
};
