/*
 * Fills a cell with its prize and passes its states on to the animator.
 */
#include "game/minigames/scratch/ScratcherBlockInfo.h"

#include "engine/scene/Animator.h"
#include "engine/ui/Text.h"

void ScratcherBlockInfo::Fields(FieldList& f) {
    f("value", value);
    f("animator", animator);
}

void ScratcherBlockInfo::Init(const ScratcherPrizeData& prize) {
    prizeData = prize;
    opened = false;
    value->text = prize.Name;
    // Removes every space, also those inside: "5 000" is shown as "5000".
    std::erase(value->text, ' ');
    animator->Set("Available", true);
}

void ScratcherBlockInfo::Select() {
    animator->Set("Win", true);
}

void ScratcherBlockInfo::Unselect() {
    animator->Set("Dark", true);
}
