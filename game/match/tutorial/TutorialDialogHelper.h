#pragma once
#include "engine/scene/Component.h"

#include <vector>

// While a phrase of the first match halts the game, brings what it speaks of in front of the shadow.
class TutorialDialogHelper : public Component {
public:
    // 1, 4 or 10: the phrases that speak of something beside the line.
    void OnPhraseHandler(int currentPhrase);
    void PutBack();

    void Fields(FieldList& f) override;

protected:
    void Started() override;

private:
    template<int phrase>
    void OnPhrase() {
        OnPhraseHandler(phrase);
    }

    // Each object, and where it stood.
    struct Moved {
        Ref<SceneObject> object;
        Ref<SceneObject> parent;
    };

    Ref<SceneObject> hidePanel; // before the shadow
    std::vector<Ref<SceneObject>> neededObjectsPhraseOne;
    std::vector<Ref<SceneObject>> neededObjectsPhraseFour;
    std::vector<Ref<SceneObject>> neededObjectsPhraseTen;
    std::vector<Moved> moved;
};
