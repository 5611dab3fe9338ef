#pragma once
#include "engine/scene/EnumNames.h"

#include <cstdint>
#include <fmt/format.h>
#include <glm/vec2.hpp>
#include <optional>
#include <sstream>
#include <string>

// One thing that happens to one of the two games: what its player does, or what befalls him.
struct Deed {
    enum class Kind : std::uint8_t {
        Tap,      // what the target names
        TapTwice, // at once
        TapTwo,   // the target, and with another finger somewhere else
        Touch,    // anywhere, and held for so long
        Drag,
        Tile, // of the hand or the boneyard: tapped or dragged
        Back,
        Type,
        Enter,
        Wait,
        Rest, // until all is quiet, and the server and the phone have to agree
        // --- What befalls him. Of a phone's lines the target names one, or all without it
        Cut,       // and for so long there are no new ones
        Silence,   // nothing comes through for so long
        Network,   // the phone has another one: the server does not know that the lines are gone
        Killed,    // and started again after so long
        Asleep,    // for so long
        Elsewhere, // he signs in on another phone
        Link,
        Note,
        Riches,
        // --- And both
        Hours,   // go by, with the games ended
        Restart, // of the server, which is away for so long
        Maintenance,
        Count
    };

    double pause = 0; // seconds before it
    int player = 0;
    Kind kind = Kind::Wait;
    glm::vec2 where{0}; // from 0 to 1: a part of the screen, or which one of several
    glm::vec2 way{0};   // in parts of the screen's height
    double seconds = 0;
    std::string target = {}; // a control's path, or what is typed

    // A line that Read understands.
    std::string ToString() const {
        return fmt::format("{} {} {} {} {} {} {} {} {}", pause, player, EnumNames<Kind>::Of(kind), where.x,
                           where.y, way.x, way.y, seconds, target);
    }
    static std::optional<Deed> Read(const std::string& line) {
        std::istringstream text(line);
        Deed deed;
        std::string kind;
        text >> deed.pause >> deed.player >> kind >> deed.where.x >> deed.where.y >> deed.way.x >>
            deed.way.y >> deed.seconds;
        const auto known = EnumNames<Kind>::Find(kind);
        if (!text || !known || deed.player < 0 || deed.player > 1) return std::nullopt;
        deed.kind = *known;
        text.get();
        std::getline(text, deed.target);
        return deed;
    }
};
