/*
 * Puts a steady load on a scene: Started fills the rows, sets off two endless tweens and starts
 * the waiting routines, and Frame then prints a new number each time.
 */
#include "game/scenery/BusyTable.h"

#include "engine/scene/Tween.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Text.h"

namespace {

constexpr int waitingRoutines = 40;
constexpr int rounds = 14;
constexpr float secondsOfFlight = 0.5f;
constexpr float secondsOfTurn = 10;

}

void BusyTable::Started() {
    MakeRows(*round, rounds);
    Tween::Move(*tile, tileFliesTo, secondsOfFlight).Repeat(Tween::endless, Tween::Loop::BackAndForth);
    Tween::Field(*time, &Panel::fraction, 0, secondsOfTurn).With(Ease::Linear).Repeat(Tween::endless);
    for (int i = 0; i < waitingRoutines; ++i) Start(Wait());
}

void BusyTable::Frame() {
    // Runs from 999 down to 0 and begins again at 999, so the printed text differs from one frame
    // to the next.
    counted = counted > 0 ? counted - 1 : 999;
    points->Print("{}", counted);
}

Routine BusyTable::Wait() {
    // Stays false while the tile is set, so the routines go on waiting.
    co_await Until([this] { return !tile; });
}

void BusyTable::Fields(FieldList& f) {
    f("tile", tile);
    f("tileFliesTo", tileFliesTo);
    f("time", time);
    f("points", points);
    f("round", round);
}
