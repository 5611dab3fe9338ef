/*
 * Answers what a player's game asks for outside the play at a table: profile, claims, purchases,
 * friends, challenges and the choice of a room. Welcome brings a new line into the lobby and
 * subscribes Answer to its requests. Answer hands each request to Run, which finds the method by
 * the text "msg", checks the token and calls the method with an Asker. The methods work on the
 * account itself and save it after a change. A Refusal thrown on the way becomes the answer in
 * Answer, and a missing Json means that nothing is sent back.
 */
#include "server/MenuRequests.h"

#include "engine/text/Utf8.h"
#include "game/basics/StringExtensions.h"
#include "game/net/messages/NetworkCodes.h"
#include "server/Claims.h"
#include "server/DayBonus.h"
#include "server/PlayerResults.h"
#include "server/Profile.h"
#include "server/ServerBots.h"
#include "server/ServerTime.h"
#include "server/Shop.h"
#include "server/TableMessages.h"

#include <algorithm>

namespace {

// Bounds the amounts that a request may name, in GiveClaim downwards too, and the offset in the
// ranking.
constexpr std::int64_t mostAtOnce = 1'000'000'000;
constexpr std::int64_t freeChips = 600;

// Counted in bytes, so the cut may go through the middle of a character. TakeLog mends that.
constexpr std::size_t longestLog = 500;

// The bonuses that links give, once to each player.
struct Bonus {
    // Noted in the account's usedBonuses once it is given. Under a new id the same bonus could be
    // had again.
    std::string_view id;
    int chips;
};
constexpr Bonus bonuses[] = {{"welcome", 250}, {"comeback", 500}, {"thanks", 1000}};

bool Has(const std::vector<std::string>& list, std::string_view text) {
    return std::ranges::find(list, text) != list.end();
}

// A room without a ring still sends "ring", but its "rings" stay an empty list. The level decides
// only about isAvailable here: the room is described either way.
Json OfferOf(const PlayerAccount& account, const GameRoom& room) {
    const Json ring = Profile::RingIn(account, room);
    Json rings = Json::List();
    if (!room.ring.empty()) rings.Add(ring);
    return Json::Object()
        .Add("_id", room.templateId)
        .Add("name", room.name)
        .Add("wager", room.wager)
        .Add("prizeMultiplier", room.PrizeMultiplier())
        .Add("pointsToWinAmount", room.pointsToWin)
        .Add("neededPlayersAmount", room.players)
        .Add("isTournament", room.isTournament)
        .Add("ring", ring)
        .Add("rings", rings)
        .Add("isAvailable", account.Level() >= room.level);
}

Json FriendRow(const PlayerAccount& account, bool isOnline) {
    return Json::Object()
        .Add("facebookId", account.facebookId)
        .Add("_id", account.id)
        .Add("isOnline", isOnline)
        .Add("_key", account.key)
        .Add("level", account.Level())
        .Add("country", account.country)
        .Add("dominoChipsAmount", account.chips)
        .Add("goldBonesAmount", account.goldBones)
        .Add("avatarUrl", "")
        .Add("avatarId", account.avatar)
        .Add("lastName", account.lastName)
        .Add("firstName", account.firstName);
}

// What was noted for a day to come, when the clock was wrong, counts as now: else he would have to wait for
// that day. True if there was something.
bool MendMoments(PlayerAccount& account) {
    // The loop goes over pointers, so it changes the account itself, and the caller must save it
    // when this returns true. With the clock at 1000, a moment of 5000 becomes 1000, while 900 and
    // 1000 stay as they are.
    bool isMended = false;
    for (std::int64_t* moment :
         {&account.chipsCollectedAt, &account.freeTokenUsedAt, &account.videosEndedAt}) {
        if (*moment <= ServerTime::Seconds()) continue;
        *moment = ServerTime::Seconds();
        isMended = true;
    }
    return isMended;
}

// Throws instead of returning null, so a caller can use the room at once and stops before it has
// changed anything.
const GameRoom& FindRoom(const RequestBody& body) {
    const GameRoom* room = GameRoom::Find(body.Text("templateId"));
    if (!room) throw Refusal("there is no such room");
    return *room;
}

}

// Pairs a request's name with its method. All of them share one signature, so that Run can call
// any of them through the table; who needs no body leaves that parameter unnamed.
struct MenuRequests::Operation {
    std::string_view name;
    Json (MenuRequests::*run)(Asker& asker, const RequestBody& body);
};

// The flag isForDevelopers matters to GiveClaim alone, where it permits the reason "debug".
MenuRequests::MenuRequests(Accounts& accounts, Lobby& lobby, Matchmaker& matchmaker, Tournaments& tournaments,
                           const People& people, bool isForDevelopers)
    : accounts(accounts),
      lobby(lobby),
      matchmaker(matchmaker),
      tournaments(tournaments),
      people(people),
      challenges(accounts, lobby, matchmaker),
      ranking(accounts, lobby),
      isForDevelopers(isForDevelopers) {}

// The lobby must know the line before Return is called, for Return shows the player his table
// through the lobby.
void MenuRequests::Welcome(GuestLine& line) {
    lobby.Enter(line);
    line.OnRequest.Add(this, &MenuRequests::Answer);
    matchmaker.Return(line.accountId);
}

// Who plays is left in peace. While maintenance lasts, Answer adds the flag to the first reply he
// gets after his match.
void MenuRequests::SetMaintenance(bool isOn) {
    isMaintenance = isOn;
    for (const auto& [accountId, line] : lobby.Everybody()) {
        if (!matchmaker.IsPlaying(accountId)) line->Send(Json::Object().Add("isMaintenance", isOn));
    }
}

// Only a Refusal is caught here; any other exception goes on to the caller.
void MenuRequests::Answer(GuestLine& line, const Json& request) {
    const std::string name = request["msg"].Text();
    try {
        Json reply = Run(line, request, name);
        if (reply.IsMissing()) return;
        // Asked after the request has run, so it goes by what the request has changed. It uses the
        // line's own id, since DeleteAccount may have removed the account by now.
        if (isMaintenance && !matchmaker.IsPlaying(line.accountId)) reply.Add("isMaintenance", true);
        line.Reply(request, reply);
    } catch (const Refusal& refusal) {
        line.Refuse(request, refusal);
    }
}

// Refuses an unknown name before it looks at the token. The methods can therefore rely on an
// account that exists and belongs to this line.
Json MenuRequests::Run(GuestLine& line, const Json& request, std::string_view name) {
    // Two names may share a method, which then reads "msg" again to tell them apart, as Wear and
    // Settle do.
    static constexpr Operation operations[] = {
        {"profile", &MenuRequests::TellProfile},
        {"updateProfile", &MenuRequests::ChangeProfile},
        {"removeTutorials", &MenuRequests::ForgetTutorials},
        {"countryCode", &MenuRequests::TakeCountry},
        {"rateUs", &MenuRequests::TakeRating},
        {"activeAvatar", &MenuRequests::Wear},
        {"activeBone", &MenuRequests::Wear},
        {"activeCharm", &MenuRequests::WearRing},
        {"deleteAccount", &MenuRequests::DeleteAccount},
        {"saveFirebaseToken", &MenuRequests::Accept},
        {"bankAdd", &MenuRequests::Accept},
        {"debugLog", &MenuRequests::TakeLog},

        {"xp", &MenuRequests::Settle},
        {"winThing", &MenuRequests::Settle},
        {"bonus", &MenuRequests::GiveBonus},
        {"collectNow", &MenuRequests::GiveFreeChips},
        {"spendToken", &MenuRequests::SpendToken},
        {"userStore", &MenuRequests::TellStore},
        {"buy", &MenuRequests::Sell},
        {"dailyMissions", &MenuRequests::TellMissions},
        {"bonusLever", &MenuRequests::TellDayBonus},

        {"userRank", &MenuRequests::TellRanking},
        {"facebookUserFriends", &MenuRequests::TellFacebookFriends},
        {"userFriends", &MenuRequests::TellFriends},
        {"challenge", &MenuRequests::ChallengeFriend},
        {"challengeAnswer", &MenuRequests::AnswerChallenge},
        {"challengeJoin", &MenuRequests::JoinChallenge},
        {"challengeLeft", &MenuRequests::WithdrawChallenge},

        {"rooms", &MenuRequests::TellRooms},
        {"chooseRoom", &MenuRequests::ChooseRoom},
        {"matchmakingLeave", &MenuRequests::LeaveMatchmaking},
        {"readyToStartTournament", &MenuRequests::BeReadyForTournament},
        {"rematch", &MenuRequests::Ignore}, // the table has heard of it already
    };
    const auto operation = std::ranges::find(operations, name, &Operation::name);
    if (operation == std::end(operations)) throw Refusal("there is no such request");
    const std::string token = request["token"].Text();
    PlayerAccount* account = accounts.FindByToken(token);
    // A token that is valid for another account is refused as well: asker.account and asker.line
    // must be the same player.
    if (!account || account->id != line.accountId) throw Refusal("the token is not his");
    // Done before the method runs, so that its waiting times are already reckoned from mended
    // moments.
    if (MendMoments(*account)) accounts.Save(*account);
    Asker asker{*account, token, line};
    return (this->*operation->run)(asker, RequestBody(request));
}

// --- The player and his account

Json MenuRequests::TellProfile(Asker& asker, const RequestBody& body) {
    // Without an id he asks for himself. Only then can the tutorial be noted as passed, and a
    // false value never takes that back.
    const std::string id = body.TextOr("id", asker.account.id);
    if (id == asker.account.id) {
        if (body.TruthOr("isTutorialPassed", false)) {
            asker.account.isTutorialPassed = true;
            accounts.Save(asker.account);
        }
        return Profile::Own(asker.account, asker.token).Add("code", 0);
    }
    // The bots are looked through before the accounts, so a bot's profile opens like that of a
    // player.
    const auto bot = std::ranges::find(ServerBots::All(), id, &PlayerAccount::id);
    const PlayerAccount* other = bot == ServerBots::All().end() ? accounts.Find(id) : &*bot;
    if (!other) throw Refusal("there is no such player");
    return Profile::OfAnother(*other).Add("code", 0);
}

Json MenuRequests::ChangeProfile(Asker& asker, const RequestBody& body) {
    // A missing name keeps the present one. Both name and tutorial are checked before the account
    // is touched, so a refused request changes neither.
    const std::string name = ShownText(body.TextOr("name", asker.account.firstName));
    const std::string tutorial = body.TextOr("tutorialPassedType", "");
    if (StringExtensions::Trim(name).empty())
        throw Refusal("it is no name", NetworkCodes::Error::nameIsNotValid);
    const bool isTutorial = tutorial == "allfive" || tutorial == "draw" || tutorial == "block";
    if (!tutorial.empty() && !isTutorial) throw Refusal("there is no such tutorial");

    asker.account.firstName = name;
    // Noted once, however often the game repeats it.
    if (isTutorial && !Has(asker.account.tutorialsPassed, tutorial)) {
        asker.account.tutorialsPassed.push_back(tutorial);
    }
    accounts.Save(asker.account);
    return Accepted();
}

Json MenuRequests::ForgetTutorials(Asker& asker, const RequestBody&) {
    asker.account.tutorialsPassed.clear();
    accounts.Save(asker.account);
    return Accepted();
}

Json MenuRequests::TakeCountry(Asker& asker, const RequestBody& body) {
    const std::string code = body.Text("code");
    if (code.size() != 2) throw Refusal("it is no country's code");
    asker.account.country = code;
    accounts.Save(asker.account);
    return Accepted();
}

Json MenuRequests::TakeRating(Asker& asker, const RequestBody& body) {
    // Called for its check alone: the number of the rating is not kept, only that he has rated.
    body.Whole("value", 0, 5);
    asker.account.hasRatedUs = true;
    accounts.Save(asker.account);
    return Accepted();
}

Json MenuRequests::Wear(Asker& asker, const RequestBody& body) {
    const bool isAvatar = body.Message()["msg"].Text() == "activeAvatar";
    Shop::Wear(asker.account, isAvatar ? "avatar" : "bone", body.Text("id"));
    accounts.Save(asker.account);
    return Accepted();
}

Json MenuRequests::WearRing(Asker& asker, const RequestBody& body) {
    const std::string id = body.Text("id");
    const auto ring = std::ranges::find(asker.account.rings, id, &RingProgress::id);
    if (ring == asker.account.rings.end() || !ring->IsWon()) throw Refusal("he has not won the ring");
    asker.account.activeRing = id;
    accounts.Save(asker.account);
    return Accepted();
}

// The order matters: he leaves table, queue and tournament and the ranking while his account still
// exists. After Delete nothing may use asker.account.
Json MenuRequests::DeleteAccount(Asker& asker, const RequestBody&) {
    matchmaker.Leave(asker.account.id);
    ranking.Forget(asker.account);
    accounts.Delete(asker.account);
    return Accepted();
}

// For requests that need an answer but change nothing here.
Json MenuRequests::Accept(Asker&, const RequestBody&) {
    return Accepted();
}

// The team reads it in the server's log: each on one line.
Json MenuRequests::TakeLog(Asker& asker, const RequestBody& body) {
    // Cuts first and mends then: a character of two bytes that begins at the 500th would otherwise
    // stay as a half. Printing as Json escapes line breaks, which keeps the note on one line.
    const auto shorten = [&](std::string_view name) {
        return Json(Utf8::Mend(body.Text(name).substr(0, longestLog))).Print();
    };
    asker.line.Note("{} tells: {} {}", asker.line.Path(), shorten("place"), shorten("log"));
    return {};
}

// Unlike Accept, it returns a missing value, so Answer sends nothing at all.
Json MenuRequests::Ignore(Asker&, const RequestBody&) {
    return {};
}

// --- What he gets and buys

// A game repeats a claim with an id until it is done. So is one that is never paid.
Json MenuRequests::Settle(Asker& asker, const RequestBody& body) {
    const bool isRepeated = !body.TextOr("id", "").empty();
    try {
        return body.Text("msg") == "xp" ? GiveExperience(asker, body) : GiveClaim(asker, body);
    } catch (const Claims::NotYet& notYet) {
        // Thrown again, it leaves Settle at once: the handler below does not see it, so even a
        // claim with an id is not accepted. With 30 seconds left the game gets the code and
        // "notYet" 30.
        if (notYet.seconds == 0) throw;
        return Json::Object().Add("code", notYet.code).Add("notYet", notYet.seconds);
    } catch (const Refusal& refusal) {
        if (!isRepeated) throw;
        asker.line.Note("A claim of {} is never paid: {}", asker.account.id, refusal.what());
        return Accepted();
    }
}

// The amount starts at 0, so experience can't be taken away here, and the reason is fixed whatever
// the game says.
Json MenuRequests::GiveExperience(Asker& asker, const RequestBody& body) {
    Claims::Take(asker.account, "xp", body.Whole("amount", 0, mostAtOnce), "offlineGame",
                 body.TextOr("id", ""));
    accounts.Save(asker.account);
    return Accepted();
}

Json MenuRequests::GiveClaim(Asker& asker, const RequestBody& body) {
    const std::string reason = body.Text("reason");
    if (reason == "debug" && !isForDevelopers) throw Refusal("this server is not for developers");
    // Kept to measure what Take has really changed: from 1000 chips to 1500, the bonus is reckoned
    // from 500, not from the amount in the request.
    const std::int64_t chips = asker.account.chips;
    Claims::Take(asker.account, body.Text("type"), body.Whole("amount", -mostAtOnce, mostAtOnce), reason,
                 body.TextOr("id", ""));
    const std::int64_t bonus = DayBonus::ForClaim(reason, asker.account.chips - chips);
    asker.account.Credit("dominoChips", bonus);
    accounts.Save(asker.account);
    // Goes out before the reply to the claim, which Answer sends only after this method has
    // returned.
    if (bonus > 0) asker.line.Send(TableMessages::BonusCollected(bonus));
    return Accepted();
}

Json MenuRequests::GiveBonus(Asker& asker, const RequestBody& body) {
    const std::string id = body.Text("bonus");
    const auto bonus = std::ranges::find(bonuses, id, &Bonus::id);
    if (bonus == std::end(bonuses)) throw Refusal("there is no such bonus");
    if (Has(asker.account.usedBonuses, id)) throw Refusal("he has had it already");
    // The note and the chips go into the same save, so that neither is kept without the other.
    asker.account.usedBonuses.push_back(id);
    asker.account.Credit("dominoChips", bonus->chips);
    accounts.Save(asker.account);
    return Accepted().Add("bonus", Json::Object().Add("dominoChips", bonus->chips));
}

Json MenuRequests::GiveFreeChips(Asker& asker, const RequestBody&) {
    if (asker.account.SecondsUntilFreeChips() > 0) throw Refusal("it is too early");
    // Set to now, so one request brings 600 chips once, however long he has been away.
    asker.account.chipsCollectedAt = ServerTime::Seconds();
    asker.account.Credit("dominoChips", freeChips);
    accounts.Save(asker.account);
    return Accepted();
}

Json MenuRequests::SpendToken(Asker& asker, const RequestBody& body) {
    // At least 1, for a negative amount would turn spending into a gain.
    Claims::SpendTokens(asker.account, body.Whole("amount", 1, mostAtOnce), body.TextOr("id", ""));
    accounts.Save(asker.account);
    return Accepted();
}

Json MenuRequests::TellStore(Asker&, const RequestBody& body) {
    // "type" goes before "currency", which counts only where "type" is missing.
    const std::string list = body.TextOr("type", body.TextOr("currency", ""));
    const Json things = Shop::List(list);
    if (things.IsMissing()) throw Refusal("the store has no such list");
    return Accepted().Add("event", "userStore").Add("subEvent", list).Add("data", things);
}

Json MenuRequests::Sell(Asker& asker, const RequestBody& body) {
    const Json reply =
        Shop::Sell(asker.account, body.Text("whatToBuy"), body.Text("id"), body.Text("whatToPay"));
    accounts.Save(asker.account);
    return reply;
}

Json MenuRequests::TellMissions(Asker& asker, const RequestBody&) {
    const Json missions = PlayerResults::Missions(asker.account);
    // Saved although he only asks, because putting the missions together may change the account.
    accounts.Save(asker.account);
    return Accepted().Add("data", missions);
}

Json MenuRequests::TellDayBonus(Asker&, const RequestBody&) {
    return Accepted().Add("bonusLever", DayBonus::Describe());
}

// --- Others

Json MenuRequests::TellRanking(Asker& asker, const RequestBody& body) {
    // Whatever is not "daily" gets the ranking of the world.
    const Ranking::Type type = body.Text("type") == "daily" ? Ranking::Type::Daily : Ranking::Type::World;
    const auto offset = static_cast<std::size_t>(body.WholeOr("offset", 0, mostAtOnce, 0));
    return ranking.Page(asker.account, type, offset).Add("code", 0);
}

// Also those who do not play.
Json MenuRequests::TellFacebookFriends(Asker& asker, const RequestBody& body) {
    const Person* person = people.FindByToken(body.Text("accessToken"));
    if (!person) throw Refusal("nobody has this token");
    // The token must belong to the very person linked to this account. The error has a code of its
    // own, so the game can tell it from an unknown token.
    if (person->id != asker.account.facebookId)
        throw Refusal("he is somebody else there", NetworkCodes::Error::linkedElsewhere);
    Json friends = Json::List();
    for (const Person& other : People::FriendsOf(person->id)) {
        friends.Add(Json::Object().Add("id", other.id).Add("name", other.name));
    }
    return Accepted().Add("data", friends);
}

Json MenuRequests::TellFriends(Asker& asker, const RequestBody& body) {
    std::vector<std::string> ids;
    if (!body.Message()["ids"].ToStrictly(ids)) throw Refusal("ids is no list of texts");
    Json friends = Json::List();
    for (const Person& person : People::FriendsOf(asker.account.facebookId)) {
        // The ids only narrow his own list of friends. With friends A, B and C, asking for B and X
        // tells of B alone. A friend without an account here is left out silently.
        if (!Has(ids, person.id)) continue;
        const PlayerAccount* account = accounts.FindByLogin(fmt::format("facebook/{}", person.id));
        if (account) friends.Add(FriendRow(*account, lobby.Find(account->id) != nullptr));
    }
    return Accepted().Add("data", friends);
}

Json MenuRequests::ChallengeFriend(Asker& asker, const RequestBody& body) {
    challenges.Challenge(asker.account, body.Text("friendId"), body.Text("friendKey"), FindRoom(body));
    return Accepted();
}

Json MenuRequests::AnswerChallenge(Asker& asker, const RequestBody& body) {
    // 1 accepts the challenge and 0 declines it. No reply follows.
    challenges.Answer(asker.account, body.Text("challengerId"), body.Whole("answer", 0, 1) == 1);
    return {};
}

Json MenuRequests::JoinChallenge(Asker& asker, const RequestBody& body) {
    challenges.Join(asker.account, body.Text("roomId"));
    return {};
}

Json MenuRequests::WithdrawChallenge(Asker& asker, const RequestBody&) {
    challenges.Withdraw(asker.account);
    return Accepted();
}

// --- The way to a table

Json MenuRequests::TellRooms(Asker& asker, const RequestBody&) {
    Json offers = Json::List();
    for (const GameRoom& room : GameRoom::All()) offers.Add(OfferOf(asker.account, room));
    return Accepted().Add("data", offers);
}

Json MenuRequests::ChooseRoom(Asker& asker, const RequestBody& body) {
    const GameRoom& room = FindRoom(body);
    // Comes before the chips are counted: who is merely shown his way again needs no wager for it,
    // and must not join anew.
    if (tournaments.ShowWayAgain(asker.account.id, room)) return Accepted();
    // Seat counts them once more, since he may spend them while he waits.
    if (asker.account.chips < room.wager) throw Refusal("he has too few chips");
    if (!room.isTournament) { // whoever plays again does not mean another tournament
        asker.account.templateId = room.templateId;
        accounts.Save(asker.account);
    }
    // This may seat him at once, before the reply below is sent. Matchmaker::Announce therefore
    // waits for the next frame before it shows the way.
    matchmaker.Join(asker.account, room);
    return Accepted();
}

// It is not for good where his search has ended without his doing. Who names a match means no other one: his
// game says it until it is heard, and he may have begun the next by then, also on another phone.
Json MenuRequests::LeaveMatchmaking(Asker& asker, const RequestBody& body) {
    const std::string left = body.TextOr("roomId", "");
    // Accepted, not refused, so that the game stops saying it. If it names room A while his
    // account holds B, B goes on untouched.
    if (!left.empty() && left != asker.account.roomId) return Accepted();
    // Counts as 1 where it is missing. Leave also gives up his seat and his tournament, while
    // StopWaiting ends only the search and keeps a seat already given.
    const bool isForGood = body.WholeOr("leftForever", 0, 1, 1) == 1;
    isForGood ? matchmaker.Leave(asker.account.id) : matchmaker.StopWaiting(asker.account.id);
    return Accepted();
}

Json MenuRequests::BeReadyForTournament(Asker& asker, const RequestBody&) {
    // Who is in no tournament is accepted all the same, without effect.
    if (Tournament* tournament = tournaments.FindOf(asker.account.id)) tournament->BeReady(asker.account.id);
    return Accepted();
}
