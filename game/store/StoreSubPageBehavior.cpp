/*
 * Passes Prepare on to the IStorePage of the same object; a page without one simply has nothing to
 * prepare. An Animator, however, is required, since GetAnimator dereferences it unchecked.
 */
#include "game/store/StoreSubPageBehavior.h"

#include "engine/scene/Animator.h"

void StoreSubPageBehavior::Fields(FieldList& f) {
    f("pageType", pageType);
    f("pageLabel", pageLabel);
}

void StoreSubPageBehavior::Prepare() {
    if (const Ref<IStorePage> page = Object().Get<IStorePage>()) page->Prepare();
}

Animator& StoreSubPageBehavior::GetAnimator() const {
    return *Object().Get<Animator>();
}
