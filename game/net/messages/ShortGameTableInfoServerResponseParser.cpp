/*
 * Turns the short form of a table message into the long one. First the known short names are
 * replaced at every depth, then the bare number lists of the table are wrapped into objects with
 * named members. The second step looks its lists up by their full names and so depends on the
 * first.
 */
#include "game/net/messages/ShortGameTableInfoServerResponseParser.h"

#include <algorithm>
#include <array>

namespace {

struct Name {
    std::string_view brief;
    std::string_view full;
};

constexpr std::array names = {
    Name{"ti", "tableInfo"},      Name{"po", "pointsToWinAmount"},
    Name{"w", "wager"},           Name{"csp", "countdownSecondsPassed"},
    Name{"tim", "timer"},         Name{"ta", "table"},
    Name{"tabi", "tableIndex"},   Name{"pl", "players"},
    Name{"ntb", "nowTurnBy"},     Name{"by", "boneyard"},
    Name{"new", "isNew"},         Name{"rwId", "roundWinnerId"},
    Name{"gwId", "gameWinnerId"}, Name{"ota", "oversleptTurnsAmount"},
    Name{"fn", "firstName"},      Name{"ln", "lastName"},
    Name{"i", "index"},           Name{"dc", "dominoChips"},
    Name{"l", "level"},           Name{"sp", "statisticsPoints"},
    Name{"aid", "avatarId"},      Name{"aurl", "avatarUrl"},
    Name{"robot", "isRobot"},     Name{"dis", "isDisconnected"},
    Name{"bs", "bones"},          Name{"wr", "winRate"},
    Name{"bd", "botDifficulty"},  Name{"twr", "targetWinRate"},
};

// A name that is not in the table is returned as it is, so full names and unknown members pass
// through.
std::string_view FullName(std::string_view name) {
    const auto known = std::ranges::find(names, name, &Name::brief);
    return known == names.end() ? name : known->full;
}

Json ForEach(const Json& list, Json (*make)(const Json& element)) {
    Json made = Json::List();
    for (const Json& element : list.Elements()) made.Add(make(element));
    return made;
}

// What is no list stays as it is, and is refused by who reads it.
Json Expand(Json object, std::string_view list, Json (*make)(const Json& element)) {
    if (object[list].IsList()) object.Set(list, ForEach(object[list], make));
    return object;
}

// For example, {"ti":{"w":50}} becomes {"tableInfo":{"wager":50}}. Names of members are replaced,
// values are not: a text "w" stays "w".
Json WithFullNames(const Json& value) {
    if (value.IsList()) return ForEach(value, &WithFullNames);
    if (!value.IsObject()) return value;
    Json object = Json::Object();
    for (const Json::Member& member : value.Members()) {
        object.Add(FullName(member.name), WithFullNames(member.value));
    }
    return object;
}

// [6,4]
Json Tile(const Json& pair) {
    // [6,4] becomes {"values":[6,4]}. A null stays null, so that no tile does not turn into a tile
    // with null values.
    return pair.IsNull() ? pair : Json::Object().Add("values", pair);
}

// [[6,4],[6,6],0]: the tile, the one that it hangs on, and the side of that one.
Json PlacedTile(const Json& entry) {
    return Json::Object()
        .Add("bone", Tile(entry[0]))
        .Add("parent", Tile(entry[1]))
        .Add("parentDirection", entry[2]);
}

Json Player(const Json& player) {
    return Expand(player, "bones", &Tile);
}

Json Table(const Json& table) {
    return Expand(table, "train", &PlacedTile);
}

}

Json ShortGameTableInfoServerResponseParser::Expand(const Json& message) {
    Json expanded = WithFullNames(message);
    // The leading colons are needed, as the member Expand hides the free function of that name
    // here.
    Json tableInfo = ::Expand(::Expand(expanded["tableInfo"], "players", &Player), "boneyard", &Tile);
    if (tableInfo.Has("table")) tableInfo.Set("table", Table(tableInfo["table"]));
    // Put back only if it is an object, so a message without a tableInfo is not given one.
    if (tableInfo.IsObject()) expanded.Set("tableInfo", tableInfo);
    return expanded;
}
