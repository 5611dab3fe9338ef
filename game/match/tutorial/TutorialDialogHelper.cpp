/*
 * Moves the objects a phrase needs under one panel while that phrase stands, then hands each back
 * to its former parent. Started ties this to the level's events for phrases 1, 4 and 10, and to
 * the reset. Each new phrase first undoes the one before, so the parents are noted with the
 * objects back in their own places.
 */
#include "game/match/tutorial/TutorialDialogHelper.h"

#include "engine/scene/SceneObject.h"
#include "game/match/level/Level.h"

#include <utility>

void TutorialDialogHelper::Fields(FieldList& f) {
    f("hidePanel", hidePanel);
    f("neededObjectsPhraseOne", neededObjectsPhraseOne);
    f("neededObjectsPhraseFour", neededObjectsPhraseFour);
    f("neededObjectsPhraseTen", neededObjectsPhraseTen);
}

void TutorialDialogHelper::Started() {
    Level& level = *Level::I;
    level.OnPhraseOne.Add(this, &TutorialDialogHelper::OnPhrase<1>);
    level.OnPhraseFour.Add(this, &TutorialDialogHelper::OnPhrase<4>);
    level.OnPhraseTen.Add(this, &TutorialDialogHelper::OnPhrase<10>);
    level.OnPhraseReset.Add(this, &TutorialDialogHelper::PutBack);
}

void TutorialDialogHelper::OnPhraseHandler(int currentPhrase) {
    PutBack();
    const std::vector<Ref<SceneObject>>& needed = currentPhrase == 1   ? neededObjectsPhraseOne
                                                  : currentPhrase == 4 ? neededObjectsPhraseFour
                                                                       : neededObjectsPhraseTen;
    for (const Ref<SceneObject>& object : needed) {
        moved.push_back({object, object->Parent()});
        object->SetParent(hidePanel);
    }
}

void TutorialDialogHelper::PutBack() {
    // The exchange empties the list before the first object moves, so a second call in a row finds
    // nothing to do.
    for (const Moved& one : std::exchange(moved, {})) one.object->SetParent(one.parent);
}
