#pragma once
#include "engine/draw/Bitmap.h"

#include <filesystem>
#include <glm/vec2.hpp>
#include <string>
#include <string_view>

// The running game: its window or, without a display, the same frames drawn in memory.
class App {
public:
    struct Options {
        std::string title = "Pipwright";
        glm::ivec2 size{1920, 1080};
        bool isHidden = false; // draws in memory, also where there is a display
    };

    // Opens window, drawing and sound. False, with a line in the log, where that is not possible.
    static bool Start(const Options& options);
    // Whether a player sees it, or all is drawn in memory.
    static bool HasWindow();

    // One frame of real time: takes the window's events, runs the frame, shows it if anything in it is new.
    // False once the player has closed the game.
    static bool RunFrame();
    // The same for one frame of this length: for pictures and tests, which do not wait.
    static bool RunFrame(double seconds);

    // What a player sees now, in memory or as a PNG file.
    static Bitmap TakePicture();
    static bool SavePicture(const std::filesystem::path& file);

    // No more frames a second than this, to spare a weak phone.
    static void SetFrameRate(int framesPerSecond);

    // Of the game, as in "1.2.3".
    static std::string_view Version();
    // Another one for each program that was built, so that its logs can be told from others'.
    static std::string BuildId();

    static void Quit();
};
