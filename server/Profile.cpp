/*
 * Turns an account into the replies that games read, and into the player shown at a table.
 * OfAnother builds the part that everybody may see, and Own starts from that same object and adds
 * what concerns only the player himself. The small helpers each make one nested list or object for
 * them. Accounts are only read here, and levels, waiting times and achievements are worked out
 * anew for each reply.
 */
#include "server/Profile.h"

#include <algorithm>

namespace {

Json ListOf(const std::vector<std::string>& texts) {
    Json list = Json::List();
    for (const std::string& text : texts) list.Add(Json(text));
    return list;
}

Json RingOf(const RingProgress& ring) {
    // An empty id means no ring at all, as with a player who wears none or a room that gives none.
    // Its total is 0 then, so that no goal is shown.
    return Json::Object()
        .Add("id", ring.id)
        .Add("gamesTotal", ring.id.empty() ? 0 : GameRoom::winsForRing)
        .Add("gamesWon", ring.gamesWon);
}

// Those that he has won.
Json RingsOf(const PlayerAccount& account) {
    Json rings = Json::List();
    for (const RingProgress& ring : account.rings) {
        // Rings still in progress are left out here; RingIn tells of those, for one room at a
        // time.
        if (ring.IsWon()) rings.Add(RingOf(ring));
    }
    return rings;
}

Json RingOf(const PlayerAccount& account, std::string_view id) {
    const auto ring = std::ranges::find(account.rings, id, &RingProgress::id);
    // A ring that he has not begun counts as one with 0 wins, so callers need not ask first
    // whether it is there. Whether it is won isn't checked.
    return RingOf(ring == account.rings.end() ? RingProgress{std::string(id)} : *ring);
}

Json AvatarsOf(const PlayerAccount& account) {
    Json avatars = Json::List();
    for (const std::string& avatar : account.avatars) {
        avatars.Add(
            Json::Object().Add("_id", avatar).Add("url", "").Add("isActive", avatar == account.avatar));
    }
    return avatars;
}

// What there is to reach, each 1 once it has been.
Json AchievementsOf(const PlayerAccount& account) {
    Json achievements = Json::Object();
    const auto add = [&](std::string_view name, std::size_t count, std::initializer_list<std::size_t> steps) {
        // Steps not yet reached are sent too, as 0. With 12 wins, wins1 and wins10 are 1, while
        // wins50 and those above are 0.
        for (const std::size_t step : steps) {
            achievements.Add(fmt::format("{}{}", name, step), count >= step ? 1 : 0);
        }
    };
    add("wins", static_cast<std::size_t>(account.wins), {1, 10, 50, 100, 250, 500});
    add("level", static_cast<std::size_t>(account.Level()), {5, 10, 20, 30, 40, 50});
    // Counts only complete rings, so one with some wins adds nothing.
    add("rings", static_cast<std::size_t>(std::ranges::count_if(account.rings, &RingProgress::IsWon)),
        {1, 4, 8, 16});
    add("portraits", account.avatars.size(), {3, 6, 9});
    // A new account already owns one tile skin, and one chat pack below, so the first steps are at
    // 2.
    add("tileSkins", account.tileSkins.size(), {2, 5, 9});
    add("phrases", account.chatPacks.size(), {2, 3});
    // Unlike the steps above, this one is missing rather than 0 until there is an id.
    if (!account.facebookId.empty()) achievements.Add("facebookSignin", 1);
    return achievements;
}

Json GamesOf(const PlayerAccount& account) {
    return Json::Object()
        .Add("wins", account.wins)
        .Add("losses", account.losses)
        .Add("forfeits", account.forfeits)
        .Add("total", account.Games());
}

}

Json Profile::OfAnother(const PlayerAccount& account) {
    // Whatever is added here reaches other players as well, and Own too. Anything private, like
    // the token or the key, belongs in Own.
    return Json::Object()
        .Add("event", "profile")
        .Add("userId", account.id)
        .Add("firstName", account.firstName)
        .Add("lastName", account.lastName)
        .Add("dominoChipsAmount", account.chips)
        .Add("goldBonesAmount", account.goldBones)
        .Add("tokens", account.tokens)
        .Add("gamesAmount", GamesOf(account))
        .Add("level", account.Level())
        .Add("xpAmount", account.xp)
        .Add("avatars", AvatarsOf(account))
        .Add("avatarUrl", "")
        .Add("rings", RingsOf(account))
        .Add("activeCharm", RingOf(account, account.activeRing))
        .Add("activeBone", account.tileSkin)
        .Add("bones", ListOf(account.tileSkins))
        .Add("chatpacks", ListOf(account.chatPacks))
        .Add("country", account.country)
        .Add("achievements", AchievementsOf(account))
        .Add("vip", false);
}

Json Profile::Own(const PlayerAccount& account, const std::string& token) {
    // The wait for free chips is sent as seconds left from now, not as a time of day, so it is
    // right only at the moment of the reply.
    return OfAnother(account)
        .Add("token", token)
        .Add("userKey", account.key)
        .Add("nextCollectNowIn", account.SecondsUntilFreeChips())
        .Add("freeToken", account.HasFreeToken())
        .Add("rateUs", account.hasRatedUs)
        .Add("version", "0")
        .Add("starterPack", 0)
        .Add("isTutorialPassed", account.isTutorialPassed)
        .Add("tutorialsPassed", ListOf(account.tutorialsPassed))
        .Add("roomId", account.roomId)
        .Add("tableIndex", 0)
        .Add("templateId", account.templateId)
        .Add("noAds", false)
        .Add("hideBannerAds", false)
        .Add("isGotApologizesTokens2022", account.hasApology)
        .Add("lastFreeTokenIssuedAt", account.freeTokenUsedAt);
}

Json Profile::RingIn(const PlayerAccount& account, const GameRoom& room) {
    return RingOf(account, room.ring);
}

SimplePlayerInfo Profile::AtSeat(const PlayerAccount& account, int seat, bool isBot) {
    SimplePlayerInfo player;
    player.Init(account.id, account.firstName, account.lastName);
    player.avatarId = account.avatar;
    player.index = seat;
    player.isRobot = isBot;
    player.level = account.Level();
    // Credit never lets chips fall below 0, which matters here: a negative number would become a
    // huge one without its sign.
    player.SetDominoChips(static_cast<std::uint64_t>(account.chips));
    // Without any games there is nothing to divide by, and the rate stays as the new object has
    // it. Forfeits count as games: 3 wins, 1 loss and 1 forfeit give 0.6.
    if (account.Games() > 0) {
        player.winRate = static_cast<float>(account.wins) / static_cast<float>(account.Games());
    }
    return player;
}
