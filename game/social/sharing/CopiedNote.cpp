/*
 * Shows a note that survives scene changes and removes itself after three seconds of real time.
 */
#include "game/social/sharing/CopiedNote.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"

namespace {

constexpr float secondsToRead = 3;

}

void CopiedNote::Open() {
    // A second copy replaces the note, and its three seconds begin anew.
    if (const Ref<CopiedNote> last = Scenes::Find<CopiedNote>()) last->Object().Destroy();
    Scenes::KeepAcrossLoads(Template::Load("UI/CopiedNote")->Create());
}

Routine CopiedNote::Leave() {
    co_await RealSeconds(secondsToRead);
    Object().Destroy();
}
