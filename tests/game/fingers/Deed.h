#pragma once
#include "engine/scene/EnumNames.h"

#include <cstdint>
#include <fmt/format.h>
#include <glm/vec2.hpp>
#include <optional>
#include <sstream>
#include <string>

// One thing that happens to a game: what careless fingers do to it, or what befalls its player.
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
        Known, // the game is there anew, of a player who has an account and is past his first match
        Rest,  // until all is quiet, and the server and the phone have to agree
        // --- What befalls him
        LinesCut,
        ServerAway,
        ServerSilent,
        ServerRestarted,
        LineCutAtMessage,
        Killed,
        AwayForHours, // with the game ended
        Background,
        Challenged,
        ChallengeWithdrawn,
        Gift,
        Link,
        Note,
        Riches,
        Maintenance,
        SignedInElsewhere,
        Count
    };

    double pause = 0; // seconds before it
    Kind kind = Kind::Wait;
    glm::vec2 where{0}; // from 0 to 1: a part of the screen, or which one of several
    glm::vec2 way{0};   // in parts of the screen's height
    double seconds = 0;
    std::string target = {}; // a control's path, or what is typed

    // A line that Read understands.
    std::string ToString() const {
        return fmt::format("{} {} {} {} {} {} {} {}", pause, EnumNames<Kind>::Of(kind), where.x, where.y,
                           way.x, way.y, seconds, target);
    }
    static std::optional<Deed> Read(const std::string& line) {
        std::istringstream text(line);
        Deed deed;
        std::string kind;
        text >> deed.pause >> kind >> deed.where.x >> deed.where.y >> deed.way.x >> deed.way.y >>
            deed.seconds;
        const auto known = EnumNames<Kind>::Find(kind);
        if (!text || !known) return std::nullopt;
        deed.kind = *known;
        text.get();
        std::getline(text, deed.target);
        return deed;
    }
};
