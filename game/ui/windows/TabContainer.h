#pragma once
#include "engine/scene/SceneObject.h"

#include <vector>

// A row of tabs, and the page that each of them leads to.
class TabContainer : public Component {
public:
    struct TabTargetPair {
        Ref<SceneObject> tab;
        Ref<SceneObject> target;

        void Fields(FieldList& f) {
            f("tab", tab);
            f("target", target);
        }
    };

    virtual void Prepare() = 0;

    void Fields(FieldList& f) override { f("tabTargetPairs", tabTargetPairs); }

protected:
    virtual void SwitchPages(Ref<SceneObject> target, Ref<SceneObject> current, bool isNext) = 0;

    std::vector<TabTargetPair> tabTargetPairs;
};
