/*
 * Shows the registration window with its flow and fades it out again. Init sets up AuthData only
 * while it has no flow yet, so choices last from one showing to the next until
 * SetupRegistrationFlow is called. Hiding takes two steps: HideWindow starts the fade, and EndHide
 * switches the window off.
 */
#include "game/social/registration/RegistrationScreenContainer.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "engine/text/Log.h"
#include "engine/ui/GroupOpacity.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/data/player/AuthData.h"

namespace {

constexpr float hideSeconds = 0.6f;

}

void RegistrationScreenContainer::Fields(FieldList& f) {
    FullscreenWindowBehavior::Fields(f);
    f("flowDefault", flowDefault);
    f("flowA", flowA);
    f("flowB", flowB);
}

void RegistrationScreenContainer::SetupRegistrationFlow() {
    AuthData::I = {};
    AuthData::I.flow = "b";
    Log::Info("Registration flow: {}", AuthData::I.flow);
    AnalyticsManager::SetRegistrationFlow(AuthData::I.flow);
}

void RegistrationScreenContainer::ShowWindow() {
    // An EndHide still to come would switch off the window that is just being shown.
    Stop(hiding);
    Object().SetActive(true);
    // A fade may have left it partly or wholly transparent.
    GroupOpacity::Of(Object()).opacity = 1;
    if (MainManager::I) MainManager::I->HideNoAdsBanner(true);
    Init();
    FullscreenWindowBehavior::ShowWindow();
}

void RegistrationScreenContainer::Init() {
    if (AuthData::I.flow.empty()) SetupRegistrationFlow();
    const Ref<SceneObject> flow = GetFlow(AuthData::I.flow);
    flow->SetActive(true);
    flowController = flow->Get<IRegistrationController>();
    flowController->Init();
    AuthData::I.mainscreenFlow = "b";
    Log::Info("Main Screen flow: {}", AuthData::I.mainscreenFlow);
    AnalyticsManager::SetOnBoardingFlow(AuthData::I.mainscreenFlow);
    AnalyticsManager::DebugNewPlayer10();
}

void RegistrationScreenContainer::HideWindow() {
    // A second call during the fade would otherwise plan another EndHide.
    if (hiding) return;
    Tween::Field(GroupOpacity::Of(Object()), &GroupOpacity::opacity, 0, hideSeconds);
    // Waits just as long as the fade, 0.6 seconds, so the window does not vanish halfway through.
    hiding = CallLater(hideSeconds, &RegistrationScreenContainer::EndHide);
}

void RegistrationScreenContainer::EndHide() {
    Object().SetActive(false);
    FullscreenWindowBehavior::HideWindow();
}
