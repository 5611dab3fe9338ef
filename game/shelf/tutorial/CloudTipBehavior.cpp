/*
 * Passes a click on the panel to the tips that are set, then raises OnHideTip. The event comes
 * even if no tip was showing, as Hide ignores those.
 */
#include "game/shelf/tutorial/CloudTipBehavior.h"

#include "engine/ui/Button.h"
#include "game/shelf/tutorial/CloudTip.h"

void CloudTipBehavior::Fields(FieldList& f) {
    f("roomScrollTip", roomScrollTip);
    f("freechipsTip", freechipsTip);
    f("storeTip", storeTip);
    f("blockPanel", blockPanel);
}

void CloudTipBehavior::Created() {
    if (blockPanel) blockPanel->OnClick.Add(this, &CloudTipBehavior::HideTip);
}

void CloudTipBehavior::HideTip() {
    // The tips differ in type, so they are turned into references to their base for one loop.
    for (const Ref<CloudTip> tip :
         {Ref<CloudTip>(roomScrollTip), Ref<CloudTip>(freechipsTip), Ref<CloudTip>(storeTip)}) {
        if (tip) tip->Hide();
    }
    OnHideTip.Raise();
}
