#include "server/PlayerAccount.h"

namespace {

constexpr int highestLevel = 99;

}

void RingProgress::Fields(FieldList& f) {
    f("id", id);
    f("gamesWon", gamesWon);
}

// Each level takes 150 points of experience more than the one before, the first one 200.
int PlayerAccount::Level() const {
    int level = 1;
    for (std::int64_t end = 200; level < highestLevel && xp >= end; ++level) end += 150 * (level + 1) + 50;
    return level;
}

void PlayerAccount::Fields(FieldList& f) {
    f("id", id);
    f("key", key);
    f("signIns", signIns);
    f("logins", logins);
    f("firstName", firstName);
    f("lastName", lastName);
    f("country", country);
    f("chips", chips);
    f("goldBones", goldBones);
    f("tokens", tokens);
    f("xp", xp);
    f("wins", wins);
    f("losses", losses);
    f("forfeits", forfeits);
    f("rings", rings);
    f("activeRing", activeRing);
    f("avatar", avatar);
    f("avatars", avatars);
    f("tileSkin", tileSkin);
    f("tileSkins", tileSkins);
    f("chatPacks", chatPacks);
    f("isTutorialPassed", isTutorialPassed);
    f("tutorialsPassed", tutorialsPassed);
    f("hasRatedUs", hasRatedUs);
    f("roomId", roomId);
    f("templateId", templateId);
}
