#pragma once
#include "engine/scene/Component.h"

class Image;
class Panel;
class SimplePlayerInfo;
class Text;

// A player in the results of a match.
class MatchResultPlayerView : public Component {
public:
    void Setup(const SimplePlayerInfo& player, bool isMe, bool isWinner);

    void Fields(FieldList& f) override;

private:
    Ref<Panel> back;
    Ref<Image> avatar;
    Ref<Text> playerName;
    Ref<Text> balance;
    Ref<Text> points;
    Ref<SceneObject> winner;
    Ref<SceneObject> crown;
};
