/*
 * Registers the classes of this folder under text names, all in one call of AddThemeClasses. A
 * further class needs its header above and an entry in the list below.
 */
#include "game/ui/theme/ThemeClasses.h"

#include "engine/scene/Classes.h"
#include "game/ui/theme/AnimationParams.h"
#include "game/ui/theme/BlinkAnimation.h"
#include "game/ui/theme/BoardCountAnimation.h"
#include "game/ui/theme/CheckInternetConnectionButton.h"
#include "game/ui/theme/ColorfulUI.h"
#include "game/ui/theme/ColorfulUIData.h"
#include "game/ui/theme/DialogColorfulUI.h"
#include "game/ui/theme/MenuColorfulUI.h"
#include "game/ui/theme/OfflineUI.h"
#include "game/ui/theme/ParticleEffect.h"
#include "game/ui/theme/RoomWood.h"
#include "game/ui/theme/ScreenSleepTimeoutController.h"
#include "game/ui/theme/ShaderParams.h"
#include "game/ui/theme/ShaderTuner.h"
#include "game/ui/theme/ToggleSlider.h"
#include "game/ui/theme/ValuesAnimation.h"

void AddThemeClasses() {
    // The names are plain strings that the compiler does not compare with the types. Renaming a
    // class therefore leaves its text name as it was until that is changed too, together with
    // whatever refers to it.
    Classes::Add<AnimationParams>("AnimationParams");
    Classes::Add<BlinkAnimation>("BlinkAnimation");
    Classes::Add<BoardCountAnimation>("BoardCountAnimation");
    Classes::Add<CheckInternetConnectionButton>("CheckInternetConnectionButton");
    Classes::Add<ColorfulUI>("ColorfulUI");
    Classes::Add<ColorfulUIData>("ColorfulUIData");
    Classes::Add<DialogColorfulUI>("DialogColorfulUI");
    Classes::Add<MenuColorfulUI>("MenuColorfulUI");
    Classes::Add<OfflineUI>("OfflineUI");
    Classes::Add<ParticleEffect>("ParticleEffect");
    Classes::Add<RoomWood>("RoomWood");
    Classes::Add<ScreenSleepTimeoutController>("ScreenSleepTimeoutController");
    Classes::Add<ShaderTuner>("ShaderTuner");
    Classes::Add<ToggleSlider>("ToggleSlider");
    // ShaderParams has no entry of its own: its GetModified is pure virtual, so no object of it
    // can be made, and this derived class is registered instead.
    Classes::Add<TwoColorsLerpParams>("TwoColorsLerpParams");
    Classes::Add<ValuesAnimation>("ValuesAnimation");
}
