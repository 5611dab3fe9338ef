/*
 * Turns the text of a server's answer into a profile, and tells whether its numbers can be used.
 * The Fields methods pair each member with its name in the message, and the parser fills the
 * members through them. Create checks only that the text fits these members; a negative number
 * passes it, so FindFault has to be asked before the profile is applied.
 */
#include "game/data/player/ProfileInfoServer.h"

#include "engine/App.h"
#include "engine/text/Json.h"
#include "engine/text/Log.h"

#include <utility>

std::optional<ProfileInfoServer> ProfileInfoServer::Create(std::string_view response) {
    ProfileInfoServer profile;
    if (!Json::Parse(response).ToStrictly(profile)) {
        Log::Warning("This is no profile: {}", response);
        return std::nullopt;
    }
    // UserData::IsRegisteredSince works from this version, so an account that comes without one
    // counts as registered with the running game.
    if (profile.version.empty()) profile.version = App::Version();
    Log::Info("registrationVersion {}", profile.version);
    return profile;
}

std::string_view ProfileInfoServer::FindFault() const {
    // These are the numbers for which the setters of UserData and PlayerData throw. A double holds
    // each int exactly and the float as well. The first negative one in this order is named: with
    // tokens at -1 and level at -2 the answer is "tokens". The names are literals, so the returned
    // view outlives the call.
    const std::pair<std::string_view, double> numbers[] = {{"goldBonesAmount", goldBonesAmount},
                                                           {"tokens", tokens},
                                                           {"starterPack", starterPack},
                                                           {"level", level},
                                                           {"xpAmount", xpAmount}};
    for (const auto& [name, number] : numbers) {
        if (number < 0) return name;
    }
    return {};
}

// The strings are the message's own names, so a member can be renamed here but its string cannot.
void ProfileInfoServer::Fields(FieldList& f) {
    f("token", token);
    f("userId", userId);
    f("userKey", userKey);
    f("isBoneDrawAllowed", isBoneDrawAllowed);
    f("firstName", firstName);
    f("lastName", lastName);
    f("dominoChipsAmount", dominoChipsAmount);
    f("goldBonesAmount", goldBonesAmount);
    f("gamesAmount", gamesAmount);
    f("level", level);
    f("xpAmount", xpAmount);
    f("avatars", avatars);
    f("nextCollectNowIn", nextCollectNowIn);
    f("avatarUrl", avatarUrl);
    f("rings", rings);
    f("activeCharm", activeCharm);
    f("activeBone", activeBone);
    f("chatpacks", chatpacks);
    f("bones", bones);
    f("tokens", tokens);
    f("rateUs", rateUs);
    f("freeToken", freeToken);
    f("country", country);
    f("discountAmount", discountAmount);
    f("itemsAmount", itemsAmount);
    f("version", version);
    f("starterPack", starterPack);
    f("isTutorialPassed", isTutorialPassed);
    f("roomId", roomId);
    f("tableIndex", tableIndex);
    f("templateId", templateId);
    f("noAds", noAds);
    f("hideBannerAds", hideBannerAds);
    f("isGotApologizesTokens2022", isGotApologizesTokens2022);
    f("lastFreeTokenIssuedAt", lastFreeTokenIssuedAt);
    f("tutorialsPassed", tutorialsPassed);
    f("vip", vip);
}

void GamesInfo::Fields(FieldList& f) {
    f("wins", wins);
    f("losses", losses);
    f("forfeits", forfeits);
    f("total", total);
}

void PlayerAvatarsData::Fields(FieldList& f) {
    f("_id", _id);
    f("url", url);
    f("isActive", isActive);
}
