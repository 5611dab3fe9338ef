#pragma once
#include "engine/scene/Component.h"

#include <string>

class Image;

// Shows a player's portrait on the image beside it. One that comes late is dropped if somebody else has taken
// his place meanwhile.
class AvatarImage : public Component {
public:
    // The image's own, made if it has none yet.
    static AvatarImage& On(Image& image);

    void Show(const std::string& playerId, const std::string& avatarId, const std::string& url);

private:
    int shown = 0; // how many players it has shown
};
