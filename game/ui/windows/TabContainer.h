#pragma once
#include "engine/scene/SceneObject.h"

#include <algorithm>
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
    // The page behind the tab of this type takes the place of the present one. The first page does if there
    // is none. True if it lies before that one.
    template<class Tab>
    bool OpenPage(typename Tab::TabType type) {
        const auto isWanted = [type](const TabTargetPair& pair) {
            return pair.tab->template Get<Tab>()->target == type;
        };
        const auto found = std::ranges::find_if(tabTargetPairs, isWanted);
        return OpenPage(found == tabTargetPairs.end() ? tabTargetPairs.front() : *found);
    }
    virtual void SwitchPages(Ref<SceneObject> target, Ref<SceneObject> current, bool isNext);

    std::vector<TabTargetPair> tabTargetPairs;

private:
    bool OpenPage(const TabTargetPair& opened);
};
