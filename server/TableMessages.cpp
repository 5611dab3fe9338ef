/*
 * Builds the JSON messages that tell players' games about their table. Answers about a room carry
 * a "code", the others an "event" name. WithMembers spreads a value's members beside the event,
 * and TableOf writes the match as the games expect it. ShortTable sends the same table through
 * Shorten, which goes down recursively and trades long names for short ones.
 */
#include "server/TableMessages.h"

#include "game/net/messages/NetworkCodes.h"
#include "server/DayBonus.h"

#include <algorithm>

namespace {

struct ShortName {
    std::string_view name;
    std::string_view shortName;
};
// Names that are not listed go out unchanged, so a new field works without an entry here but stays
// long.
constexpr ShortName shortNames[] = {
    {"pointsToWinAmount", "po"},
    {"wager", "w"},
    {"countdownSecondsPassed", "csp"},
    {"timer", "tim"},
    {"table", "ta"},
    {"tableIndex", "tabi"},
    {"players", "pl"},
    {"nowTurnBy", "ntb"},
    {"boneyard", "by"},
    {"isNew", "new"},
    {"roundWinnerId", "rwId"},
    {"gameWinnerId", "gwId"},
    {"firstName", "fn"},
    {"lastName", "ln"},
    {"index", "i"},
    {"dominoChips", "dc"},
    {"level", "l"},
    {"statisticsPoints", "sp"},
    {"avatarId", "aid"},
    {"avatarUrl", "aurl"},
    {"isRobot", "robot"},
    {"isDisconnected", "dis"},
    {"bones", "bs"},
    {"winRate", "wr"},
};

std::string_view ShortNameOf(std::string_view name) {
    const auto found = std::ranges::find(shortNames, name, &ShortName::name);
    return found == std::end(shortNames) ? name : found->shortName;
}

// All members, tiles as pairs and placed tiles as lists.
Json Shorten(const Json& value) {
    // Lists keep their order and length; only what is in them is shortened.
    if (value.IsList()) {
        Json list = Json::List();
        for (const Json& element : value.Elements()) list.Add(Shorten(element));
        return list;
    }
    // A tile is replaced by its bare values and loses its other members. This has to come before
    // the general case for objects, which would keep "values" as a member.
    if (value.Has("values")) return value["values"];
    if (value.Has("parentDirection")) {
        // A placed tile becomes tile, parent, direction: 6-3 laid at 6-6 gives
        // [[6,3],[6,6],direction]. Without a parent the middle one is null, so that the direction
        // is still third.
        const Json& parent = value["parent"]["values"];
        return Json::List()
            .Add(value["bone"]["values"])
            .Add(parent.Elements().empty() ? Json(nullptr) : parent)
            .Add(value["parentDirection"]);
    }
    if (!value.IsObject()) return value;
    Json object = Json::Object();
    for (const Json::Member& member : value.Members())
        object.Add(ShortNameOf(member.name), Shorten(member.value));
    return object;
}

// The members land on the same level as "event", not in an object of their own.
Json WithMembers(std::string_view event, const Json& members) {
    Json message = Json::Object().Add("event", event);
    for (const Json::Member& member : members.Members()) message.Add(member.name, member.value);
    return message;
}

// The games find the spinner themselves, and link their tiles to the new line when they do.
Json TableOf(const MatchData& match) {
    // The inner "table" is changed in a copy and then put back, so the match itself stays as it
    // is.
    Json table = Json::From<MatchDescriptionServer>(match);
    return table.Set("table", Json(table["table"]).Set("spinnerFound", false));
}

}

Json TableMessages::RoomIsOk(bool isPaused) {
    return Json::Object().Add("code", NetworkCodes::roomIsOk).Add("isPaused", isPaused);
}

Json TableMessages::RoomNotFound() {
    return Json::Object().Add("code", NetworkCodes::Error::roomOrTableNotFound);
}

Json TableMessages::WithTable(std::string_view event, const MatchData& match) {
    return WithMembers(event, TableOf(match));
}

Json TableMessages::MatchStart(const MatchData& match, const std::string& roomId) {
    return WithTable("matchStart", match).Add("roomId", roomId);
}

Json TableMessages::MatchEnd(const MatchData& match) {
    return WithTable("matchEnd", match).Add("winnerId", match.gameWinnerId);
}

// Here the move's members are on the top level, so the table goes under "tableInfo", unlike in
// WithTable, where the table's own members are on top.
Json TableMessages::Turn(const TurnDescription& move, const MatchData& match) {
    return WithMembers("turn", Json::From(move)).Add("tableInfo", TableOf(match));
}

Json TableMessages::PlayerLeft(const SimplePlayerInfo& player) {
    return WithMembers("playerLeft", Json::From(player));
}

Json TableMessages::BonusCollected(std::int64_t bonus) {
    return Json::Object()
        .Add("event", "bonusLeverCollected")
        .Add("value", bonus)
        .Add("type", DayBonus::Type());
}

Json TableMessages::RematchRejected(const SimplePlayerInfo& player) {
    return Json::Object().Add("event", "playerRejectedRematch").Add("userId", player.Id);
}

// Only what is under "ti" is shortened; "event" and "ti" are written as they stand here.
Json TableMessages::ShortTable(const MatchData& match) {
    return Json::Object().Add("event", "gameTableInfo").Add("ti", Shorten(TableOf(match)));
}
