#pragma once
#include "tests/game/fingers/Evening.h"
#include "tests/game/fingers/Journey.h"

#include <initializer_list>
#include <map>
#include <random>
#include <string>

// Chooses what happens next to two friends. It comes from a number, and from what is seen: now they go on a
// journey together, now each presses what was pressed least, so that they see the whole game. Mishaps come in
// some stretches of time, and others are left to play.
class CarelessPlayers {
public:
    explicit CarelessPlayers(unsigned seed) : source(seed) {}

    Deed Next(const Evening& evening);

private:
    float From(float low, float high);
    int Below(int limit) { return static_cast<int>(From(0, static_cast<float>(limit) - 0.001f)); }
    bool IsLucky(float chance) { return From(0, 1) < chance; }
    template<class T>
    T OneOf(std::initializer_list<T> values) {
        return values.begin()[static_cast<std::size_t>(Below(static_cast<int>(values.size())))];
    }

    Deed NextOf(int player, const Evening& evening);
    static Deed LookForWayOn(int player, const Evening& evening);
    Deed PlayMatch();
    Deed Tap(const Glance& glance);
    Deed Mishap();

    std::mt19937 source;
    std::map<std::string, int> presses;
    const Journey* journey = nullptr; // none while each goes his own way
    double nextJourney = 0;
    double nextMishap = 30;
    double nextRest = 120;
    double nextRiches = 200;
};
