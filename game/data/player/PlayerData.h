#pragma once
#include "engine/scene/Event.h"
#include "game/basics/SecretValues.h"
#include "game/data/IData.h"
#include "game/data/player/ProfileInfoServer.h"

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

// What others see of the player: his name, level, avatar and ring, and the tile skins and chat packs that he
// owns. The server's profile fills it. It is kept on this device for a start without the server.
class PlayerData : public IData {
public:
    Event<const PlayerData&> OnUpdated;

    std::string firstName;
    std::string lastName;
    std::vector<PlayerAvatarsData> avatars;
    std::string avatarUrl; // of his own picture
    std::vector<RingServerData> rings;
    RingServerData activeCharm; // the ring that he shows
    std::string activeBone;     // the tile skin that he plays with
    std::vector<std::string> chatpacks;
    std::vector<std::string> bones; // the tile skins that he owns

    // A negative number is refused with an error.
    int Level() const { return level; }
    void SetLevel(int newLevel);
    int XpAmount() const { return xpAmount; }
    void SetXpAmount(int amount);

    // The name as it is shown: the last name becomes an initial, or the first one is cut, where both are
    // longer than so many characters.
    static std::string FullName(std::string_view firstName, std::string_view lastName, std::size_t maxLength);
    static std::string FullName(std::string_view firstName, std::string_view lastName);

    // The last level for which he has had his gift, by which a new one is noticed.
    void SaveOldLevel() const;
    static int GetOldLevel();

    void SetValues(const ProfileInfoServer& profile);
    void SaveOffline();
    void LoadOffline();
    void Reset() override;

    void Fields(FieldList& f);

private:
    int level = 0;
    int xpAmount = 0;

    SecretValues stored{"PlayerData"};
};
