/*
 * Declares the loading cover, which callers reach through Instance and drive with ShowLoading and
 * HideLoading.
 */
#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "engine/scene/Tween.h"

class GroupOpacity;

// Covers the whole menu while a screen is being prepared.
class BigLoadingBehaviour : public Component, public IPointerClick {
public:
    static inline Ref<BigLoadingBehaviour> Instance;

    void ShowLoading();
    void HideLoading();
    bool IsShown() const { return isShown; }

    void PointerClick(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void SwitchOff();

    Ref<GroupOpacity> cover;
    // The one running fade, in or out; it is stopped before another takes its place.
    Tween fade;
    // False as soon as hiding starts, though the cover stays active for the half second of its
    // fade.
    bool isShown = false;
};
