#pragma once
#include "engine/scene/Component.h"

#include <string_view>

class Text;
struct ProfileInfoServer;

// What a player's profile tells the others at the table.
class PlayerInfoGame : public Component {
public:
    void Init(const ProfileInfoServer& profile);
    void ShowOwnProfile();

private:
    Text& Value(std::string_view line) const;
};
