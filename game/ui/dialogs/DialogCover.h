#pragma once
#include <cstdint>

// How much is seen of the screen behind a dialog.
enum class DialogCover : std::uint8_t {
    Dim,
    Black,
    Clear, // everything, but fingers don't reach it
    None,  // everything, and fingers reach it
};
