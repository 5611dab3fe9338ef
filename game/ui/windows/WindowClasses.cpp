#include "game/ui/windows/WindowClasses.h"

#include "engine/scene/Classes.h"
#include "game/ui/windows/AnimationBorder.h"
#include "game/ui/windows/BackKey.h"
#include "game/ui/windows/BlurBackground.h"
#include "game/ui/windows/EarnedXpAnimations.h"
#include "game/ui/windows/MovingPanelBehavior.h"
#include "game/ui/windows/ScrollToPositionTool.h"
#include "game/ui/windows/SimpleTextView.h"
#include "game/ui/windows/UIRoot.h"
#include "game/ui/windows/UpsellAnimations.h"
#include "game/ui/windows/VerticalSnapScroll.h"
#include "game/ui/windows/VerticalSpaces.h"

void AddWindowClasses() {
    Classes::Add<AnimationBorder>("AnimationBorder");
    Classes::Add<BackKey>("BackKey");
    Classes::Add<BlurBackground>("BlurBackground");
    Classes::Add<CloseEarnedXpAnimation>("CloseEarnedXpAnimation");
    Classes::Add<CloseUpsellAnimation>("CloseUpsellAnimation");
    Classes::Add<CloseWindowWithBackgroundAnimation>("CloseWindowWithBackgroundAnimation");
    Classes::Add<MovingPanelBehavior>("MovingPanelBehavior");
    Classes::Add<OpenEarnedXpAnimation>("OpenEarnedXpAnimation");
    Classes::Add<OpenUpsellAnimation>("OpenUpsellAnimation");
    Classes::Add<OpenWindowWithBackgroundAnimation>("OpenWindowWithBackgroundAnimation");
    Classes::Add<ScrollToPositionTool>("ScrollToPositionTool");
    Classes::Add<SimpleTextView>("SimpleTextView");
    Classes::Add<UIRoot>("UIRoot");
    Classes::Add<VerticalSnapScroll>("VerticalSnapScroll");
    Classes::Add<VerticalSpaces>("VerticalSpaces");
}
