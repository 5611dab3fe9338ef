/*
 * Pairs component classes with the names under which the class registry is to know them. Each name
 * equals that of its type, and whoever looks a class up must use the same string.
 */
#include "game/ui/windows/WindowClasses.h"

#include "engine/scene/Classes.h"
#include "game/ui/windows/BackKey.h"
#include "game/ui/windows/EarnedXpAnimations.h"
#include "game/ui/windows/SimpleTextView.h"
#include "game/ui/windows/UIRoot.h"
#include "game/ui/windows/VerticalSnapScroll.h"

void AddWindowClasses() {
    Classes::Add<BackKey>("BackKey");
    Classes::Add<CloseEarnedXpAnimation>("CloseEarnedXpAnimation");
    Classes::Add<OpenEarnedXpAnimation>("OpenEarnedXpAnimation");
    Classes::Add<SimpleTextView>("SimpleTextView");
    Classes::Add<UIRoot>("UIRoot");
    Classes::Add<VerticalSnapScroll>("VerticalSnapScroll");
}
