#pragma once
#include "engine/scene/Place.h"
#include "game/core/MatchAlone.h"

#include <filesystem>
#include <glm/vec2.hpp>
#include <optional>
#include <span>
#include <string>
#include <vector>

struct MatchMoment;

// What `./play` was asked for. Without options the game starts in a window, as players know it.
struct StartOptions {
    // A finger that goes down and up again, at this second of the game, there or where it was drawn to.
    // Counted as in a picture: from its upper left corner.
    struct Tap {
        glm::vec2 position;
        double time;
        std::optional<glm::vec2> end;
    };

    std::filesystem::path picture; // where to save what is seen in the end; nothing opens then
    std::string server;            // that is asked first, in place of the one in assets/config/InitServer.xml
    std::filesystem::path data;    // where preferences are kept, in place of the player's own
    std::string scene;
    std::string view; // a view by itself, in place of a scene
    std::optional<MatchAlone> match;
    bool isPlayedBySelf = false;        // the player's seat at a table
    const MatchMoment* until = nullptr; // in a match, for the picture
    glm::ivec2 size{1920, 1080};
    double time = 0; // of the game that passes before the picture
    std::optional<Rect> safeArea;
    std::vector<Tap> taps;
    std::vector<std::string> pushes; // messages to this data folder's phone, as JSON
    std::vector<std::string> links;  // opened on it
    bool isBenchmark = false;
    bool isDebug = false; // with the developers' panel

    // Nothing, with a line in the log, if they cannot be understood.
    static std::optional<StartOptions> Parse(std::span<const char* const> arguments);
    static std::string Help();
};
