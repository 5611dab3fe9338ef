/*
 * Runs a frame as a fixed sequence of stages, with work added from elsewhere between the steps and
 * the routines. Add puts a function into the list of its place, and RunAdded calls that list under
 * Guard, so one that throws does not keep the others from running.
 */
#include "engine/scene/Frames.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Errors.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Steps.h"

#include <algorithm>
#include <array>
#include <vector>

namespace {

std::array<std::vector<void (*)()>, static_cast<std::size_t>(Frames::Place::Count)> added;

void RunAdded(Frames::Place place) {
    const std::vector<void (*)()>& works = added[static_cast<std::size_t>(place)];
    // Goes by index because a push_back may move the list. Work added to the same place runs in
    // this same pass.
    for (std::size_t i = 0; i < works.size(); ++i) Errors::Guard("frame", works[i]); // which may add another
}

}

void Frames::Add(Place place, void (*work)()) {
    std::vector<void (*)()>& works = added[static_cast<std::size_t>(place)];
    // A function added twice to one place still runs once per pass.
    if (std::find(works.begin(), works.end(), work) == works.end()) works.push_back(work);
}

void Frames::Run(double realSeconds) {
    Clock::Advance(realSeconds);
    RunAdded(Place::Outside);
    RunAdded(Place::Input);
    Steps::RunFirst();
    Steps::Run();
    Routines::RunTurn();
    RunAdded(Place::Tweens);
    RunAdded(Place::Animators);
    Steps::RunLate();
    Steps::RunLayout();
    RunAdded(Place::Layout);
    Draw();
    Routines::RunEndOfFrame();
    Steps::RunDestruction();
    Scenes::RunChanges();
    // Comes after the stages above, so hosts they released are freed when none of them is still at
    // work.
    Host::FreeReleased();
    Errors::LogRepeated();
}

void Frames::Draw() {
    RunAdded(Place::Drawing);
}
