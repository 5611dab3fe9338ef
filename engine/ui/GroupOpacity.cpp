#include "engine/ui/GroupOpacity.h"

bool GroupOpacity::IsInteractive(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        const Ref<GroupOpacity> group = at->Get<GroupOpacity>();
        if (group && group->IsOn() && !group->isInteractive) return false;
    }
    return true;
}

void GroupOpacity::Enabled() {}

void GroupOpacity::Disabled() {}

void GroupOpacity::Fields(FieldList& f) {
    f("opacity", opacity);
    f("isInteractive", isInteractive);
    f("stopsPointers", stopsPointers);
}
