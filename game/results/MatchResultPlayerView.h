#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/SceneObject.h"

#include <cstdint>

class Image;
class IDataService;
class LocalizedUIText;
class Panel;
class PlayerData;
class SimplePlayerInfo;
class Text;
class UserData;

// A player in the results of a match. What the match has brought flies to the player's own row, which also
// tells how much experience he has earned.
class MatchResultPlayerView : public Component {
public:
    void Setup(const SimplePlayerInfo& player, std::uint64_t balance, bool isMyPlayer, bool isWinner);

    bool IsMyPlayer() const { return isMyPlayer; }
    const Ref<Text>& TxtBalance() const { return txtBalance; }

    void Fields(FieldList& f) override;

private:
    void SetupResultXp();
    void ShowXp(const PlayerData& player);
    void ShowVip(const UserData& user);

    Ref<Panel> imgBackground;
    Ref<Image> imgIcon;
    Ref<Panel> imgCircle;
    Ref<Text> txtUsername;
    Ref<SceneObject> winner;
    Ref<SceneObject> crown;
    Ref<SceneObject> panelVip;
    Ref<SceneObject> purse;
    Ref<Text> txtBalance;
    Ref<Text> txtResultXp;
    Ref<Text> txtStatisticPoints;
    Ref<LocalizedUIText> unit;
    Color colorWithoutBorder; // of the ring around the portrait of who has lost: of others, and the player's
                              // own
    Color colorWithBorder;

    Ref<IDataService> dataService;
    bool isMyPlayer = false;
    int shownXp = 0;
};
