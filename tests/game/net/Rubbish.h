/*
 * Builds spoiled copies of a JSON message for tests: In parses it, Variants goes through members
 * and elements, and InPlaceOf recurses through Variants before adding values of other kinds. A
 * message that is a bare value yields nothing, as its root is not replaced.
 */
#pragma once
#include "engine/text/Json.h"

#include <string>
#include <vector>

// The same message again and again, each time with a value of another kind in one of its members, at any
// depth.
class Rubbish {
public:
    static std::vector<std::string> In(const std::string& message) {
        std::vector<std::string> spoiled;
        for (const Json& variant : Variants(Json::Parse(message))) spoiled.push_back(variant.Print());
        return spoiled;
    }

private:
    static std::vector<Json> Variants(const Json& value) {
        std::vector<Json> variants;
        for (const Json::Member& member : value.Members()) {
            const std::vector<Json> inner = InPlaceOf(member.value);
            for (const Json& other : inner) variants.push_back(Json(value).Set(member.name, other));
        }
        for (std::size_t i = 0; i < value.Elements().size(); ++i) {
            for (const Json& other : InPlaceOf(value[i])) {
                Json list = Json::List();
                // The list is rebuilt for one replacement at place i, so a variant differs from
                // the message in a single spot.
                for (std::size_t j = 0; j < value.Elements().size(); ++j) list.Add(i == j ? other : value[j]);
                variants.push_back(list);
            }
        }
        return variants;
    }
    static std::vector<Json> InPlaceOf(const Json& value) {
        static const char* const kinds[] = {"true", "-7", "1e300", "\"x\"", "[[]]", "{\"values\":7}"};
        std::vector<Json> others = Variants(value);
        for (const char* text : kinds) {
            Json other = Json::Parse(text);
            // A number is also replaced by 1e300, though of the same kind: {"a":1} gives five
            // variants, since -7 is passed over.
            const bool isTooBig = value.IsNumber() && other.Print() == "1e300";
            if (other.What() != value.What() || isTooBig) others.push_back(std::move(other));
        }
        return others;
    }
};
