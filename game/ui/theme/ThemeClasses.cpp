#include "game/ui/theme/ThemeClasses.h"

#include "engine/scene/Classes.h"
#include "game/ui/theme/AlphaCurveAnimation.h"
#include "game/ui/theme/AnimationParams.h"
#include "game/ui/theme/BlinkAnimation.h"
#include "game/ui/theme/BoardCountAnimation.h"
#include "game/ui/theme/CameraAligned.h"
#include "game/ui/theme/CheckInternetConnectionButton.h"
#include "game/ui/theme/ColorfulUI.h"
#include "game/ui/theme/ColorfulUIData.h"
#include "game/ui/theme/DialogColorfulUI.h"
#include "game/ui/theme/DownloadSpinner.h"
#include "game/ui/theme/FadeAnimation.h"
#include "game/ui/theme/InternetConnectionButtonFader.h"
#include "game/ui/theme/MenuColorfulUI.h"
#include "game/ui/theme/OfflineUI.h"
#include "game/ui/theme/ParticleEffect.h"
#include "game/ui/theme/ParticleSystemManipulator.h"
#include "game/ui/theme/PulseAnimation.h"
#include "game/ui/theme/RefreshContent.h"
#include "game/ui/theme/RoomWood.h"
#include "game/ui/theme/RootPointsHandler.h"
#include "game/ui/theme/SafeArea.h"
#include "game/ui/theme/SceneComponents.h"
#include "game/ui/theme/ScreenSleepTimeoutController.h"
#include "game/ui/theme/ShaderParams.h"
#include "game/ui/theme/ShaderTuner.h"
#include "game/ui/theme/SpaceImage.h"
#include "game/ui/theme/ToggleSlider.h"
#include "game/ui/theme/ToggleSliderColorChanger.h"
#include "game/ui/theme/UIMatchModeCorrector.h"
#include "game/ui/theme/UISafeArea.h"
#include "game/ui/theme/ValuesAnimation.h"

void AddThemeClasses() {
    Classes::Add<AlphaCurveAnimation>("AlphaCurveAnimation");
    Classes::Add<AnimationParams>("AnimationParams");
    Classes::Add<BlinkAnimation>("BlinkAnimation");
    Classes::Add<BoardCountAnimation>("BoardCountAnimation");
    Classes::Add<CameraAligned>("CameraAligned");
    Classes::Add<CheckInternetConnectionButton>("CheckInternetConnectionButton");
    Classes::Add<ColorfulUI>("ColorfulUI");
    Classes::Add<ColorfulUIData>("ColorfulUIData");
    Classes::Add<DialogColorfulUI>("DialogColorfulUI");
    Classes::Add<DotsAnimation>("DotsAnimation");
    Classes::Add<DownloadSpinner>("DownloadSpinner");
    Classes::Add<FadeAnimation>("FadeAnimation");
    Classes::Add<InternetConnectionButtonFader>("InternetConnectionButtonFader");
    Classes::Add<KeepAspect>("KeepAspect");
    Classes::Add<MenuColorfulUI>("MenuColorfulUI");
    Classes::Add<OfflineUI>("OfflineUI");
    Classes::Add<ParticleEffect>("ParticleEffect");
    Classes::Add<ParticleSystemManipulator>("ParticleSystemManipulator");
    Classes::Add<PulseAnimation>("PulseAnimation");
    Classes::Add<RefreshContent>("RefreshContent");
    Classes::Add<RenderCameraTexture>("RenderCameraTexture");
    Classes::Add<RoomWood>("RoomWood");
    Classes::Add<RootPointsHandler>("RootPointsHandler");
    Classes::Add<SafeArea>("SafeArea");
    Classes::Add<ScreenSleepTimeoutController>("ScreenSleepTimeoutController");
    Classes::Add<ShaderTuner>("ShaderTuner");
    Classes::Add<SortingOrder>("SortingOrder");
    Classes::Add<SpaceImage>("SpaceImage");
    Classes::Add<ToggleSlider>("ToggleSlider");
    Classes::Add<ToggleSliderColorChanger>("ToggleSliderColorChanger");
    Classes::Add<TurnMeDown>("TurnMeDown");
    Classes::Add<TwoColorsLerpParams>("TwoColorsLerpParams");
    Classes::Add<UIMatchModeCorrector>("UIMatchModeCorrector");
    Classes::Add<UISafeAreaCorrector>("UISafeAreaCorrector");
    Classes::Add<UISafeAreaLayoutElement>("UISafeAreaLayoutElement");
    Classes::Add<UISafeAreaLayoutGroup>("UISafeAreaLayoutGroup");
    Classes::Add<UISafeAreaMover>("UISafeAreaMover");
    Classes::Add<UISafeAreaScreenEvent>("UISafeAreaScreenEvent");
    Classes::Add<ValuesAnimation>("ValuesAnimation");
}
