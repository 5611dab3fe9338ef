#pragma once

// How long the parts of the interface take to move. They move in real time, also while the game stands still.
namespace Motion {

constexpr float downSeconds = 0.08f;   // a button's face, under a finger
constexpr float upSeconds = 0.12f;     // and back
constexpr float toggleSeconds = 0.15f; // a switch's knob, the plate under a tab
constexpr float barSeconds = 0.4f;
constexpr float windowInSeconds = 0.25f;
constexpr float windowOutSeconds = 0.2f;
constexpr float smallWindow = 0.92f; // the scale from which a dialog grows, and to which it shrinks

// Brings a number nearer to its goal by this frame's part of a whole way from 0 to 1 that takes so many
// seconds. Whether it changed.
bool Approach(float& number, float goal, float seconds);

}
