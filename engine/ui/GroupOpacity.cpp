/*
 * Fades and blocks whole branches through settings that the batch reads, and has batches collect
 * anew when a group is enabled or disabled.
 */
#include "engine/ui/GroupOpacity.h"

#include "engine/ui/GraphicBatch.h"

GroupOpacity& GroupOpacity::Of(SceneObject& object) {
    const Ref<GroupOpacity> group = object.Get<GroupOpacity>();
    return group ? *group : object.Add<GroupOpacity>();
}

bool GroupOpacity::IsInteractive(const SceneObject& object) {
    // Begins at the object itself; one active group that forbids it decides, whatever those
    // further in allow.
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        const Ref<GroupOpacity> group = at->Get<GroupOpacity>();
        if (group && group->IsOn() && !group->isInteractive) return false;
    }
    return true;
}

void GroupOpacity::Enabled() {
    ++GraphicBatch::membersVersion;
}

void GroupOpacity::Disabled() {
    ++GraphicBatch::membersVersion;
}

void GroupOpacity::Fields(FieldList& f) {
    f("opacity", opacity);
    f("isInteractive", isInteractive);
    f("stopsPointers", stopsPointers);
}
