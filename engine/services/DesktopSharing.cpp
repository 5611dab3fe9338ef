/*
 * Keeps each note, copies only its text and raises OnCopied inside the call.
 */
#include "engine/services/DesktopSharing.h"

#include "engine/input/Keys.h"

void DesktopSharing::Share(const SharedNote& note) {
    shared.push_back(note);
    Keys::Copy(note.text);
    OnCopied.Raise();
}
