#include "game/ui/windows/WindowClasses.h"

#include "engine/scene/Classes.h"
#include "game/menu/MenuButtons.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/ScreenElementsState.h"
#include "game/ui/windows/AnimationBorder.h"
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
    Classes::Add<BackButton>("BackButton");
    Classes::Add<BigBlockSaver>("BigBlockSaver");
    Classes::Add<BlurBackground>("BlurBackground");
    Classes::Add<CloseChallengeButton>("CloseChallengeButton");
    Classes::Add<CloseEarnedXpAnimation>("CloseEarnedXpAnimation");
    Classes::Add<CloseUpsellAnimation>("CloseUpsellAnimation");
    Classes::Add<CloseWindowWithBackgroundAnimation>("CloseWindowWithBackgroundAnimation");
    Classes::Add<MenuHistory>("MenuHistory");
    Classes::Add<MovingPanelBehavior>("MovingPanelBehavior");
    Classes::Add<OpenEarnedXpAnimation>("OpenEarnedXpAnimation");
    Classes::Add<OpenUpsellAnimation>("OpenUpsellAnimation");
    Classes::Add<OpenWindowWithBackgroundAnimation>("OpenWindowWithBackgroundAnimation");
    Classes::Add<ScreenElementsState>("ScreenElementsState");
    Classes::Add<ScrollToPositionTool>("ScrollToPositionTool");
    Classes::Add<SettingsButton>("SettingsButton");
    Classes::Add<SimpleTextView>("SimpleTextView");
    Classes::Add<UIRoot>("UIRoot");
    Classes::Add<VerticalSnapScroll>("VerticalSnapScroll");
    Classes::Add<VerticalSpaces>("VerticalSpaces");
}
