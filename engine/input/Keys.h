#pragma once
#include "engine/scene/Event.h"

#include <cstdint>
#include <string>
#include <string_view>

// What is typed, on a keyboard or on the one that a phone shows, and the phone's back key (Escape on a
// desktop).
class Keys {
public:
    enum class Key : std::uint8_t {
        Back,
        Enter,
        Erase,
        EraseNext,
        Left,
        Right,
        Home,
        End,
        Copy,
        Cut,
        Paste,
        Developer, // F12 on a desktop: for whoever works on the game
    };

    static inline Event<Key> OnPressed;              // again and again while it is held, but for Back
    static inline Event<const std::string&> OnTyped; // one or more letters

    // For what lies over the whole game, as a video does. Until it is taken away or has ended, nobody hears
    // of any key.
    static void Cover(Host& cover);
    static void Uncover(Host& cover);

    // Whether the back key went down in this frame. Who acts on it only while no dialog is open decides in
    // OnPressed, before all frame steps: everything still stands there as the player saw it.
    static bool IsBackPressed();

    // What the window or a test does. Handled in the next frame.
    static void Press(Key key);
    static void Type(std::string_view text);

    // What was copied last, here or elsewhere on the device.
    static std::string Copied();
    static void Copy(const std::string& text);

    // Asks the phone for its keyboard. Nothing is typed without it.
    static void Open();
    static void Close();
};
