#pragma once
#include "tests/game/fingers/TriedGame.h"

#include <initializer_list>
#include <map>
#include <random>
#include <string>

// Chooses what happens next. It comes from a number, and from what is seen: what was pressed least is pressed
// first, so that it sees the whole game. Mishaps come in some stretches of time, and others are left to play.
class CarelessPlayer {
public:
    explicit CarelessPlayer(unsigned seed) : source(seed) {}

    Deed Next(const TriedGame& game);
    // Presses all that can be pressed, one after the other.
    static Deed LookForWayOn(const TriedGame& game);

private:
    float From(float low, float high);
    int Below(int limit) { return static_cast<int>(From(0, static_cast<float>(limit) - 0.001f)); }
    bool IsLucky(float chance) { return From(0, 1) < chance; }
    template<class T>
    T OneOf(std::initializer_list<T> values) {
        return values.begin()[static_cast<std::size_t>(Below(static_cast<int>(values.size())))];
    }

    Deed PlayMatch();
    Deed Tap(const TriedGame& game);
    Deed Mishap();

    std::mt19937 source;
    std::map<std::string, int> presses;
    double nextMishap = 60;
    double nextRest = 120;
    double nextRiches = 200;
};
