/*
 * Keeps one view on screen and rebuilds it from disk whenever the newest write time in the views
 * folder changes. Open makes a lasting host object with a canvas, and Show puts the view below it
 * as a child, which is what gets replaced on each rebuild. Frame compares the folder with the
 * version noted by the last Show. SignIn stands apart from this cycle: it touches no ViewAlone
 * object and reports through the result it is given.
 */
#include "game/core/ViewAlone.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Errors.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/store/Files.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Window.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/player/TutorialData.h"
#include "game/net/NetworkService.h"
#include "game/services/Constants.h"
#include "game/services/ILoadingCoverService.h"
#include "game/social/signin/GuestWrapper.h"
#include "game/social/signin/SocialManager.h"
#include "game/ui/DialogManager.h"
#include "game/ui/windows/FullscreenWindowBehavior.h"

#include <algorithm>

namespace fs = std::filesystem;

namespace {

// Each look walks the whole views folder, so it is made about four times a second and not in every
// frame.
constexpr float secondsBetweenLooks = 0.25f;
constexpr float secondsUntilCoverIsGone = 1;

// When something of the interface was saved last.
fs::file_time_type PresentVersion() {
    // The lowest possible time, so that any entry replaces it and an empty folder still gives a
    // value that can be compared. The folder itself must exist, as the iterator throws otherwise.
    fs::file_time_type latest = fs::file_time_type::min();
    for (const fs::directory_entry& file :
         fs::recursive_directory_iterator(Files::ResourceFolder() / "views")) {
        latest = std::max(latest, file.last_write_time());
    }
    return latest;
}

}

void ViewAlone::Open(const std::string& path) {
    SceneObject& object = SceneObject::New("View");
    object.MakeInterface();
    object.Add<Canvas>();
    ViewAlone& view = object.Add<ViewAlone>();
    // The path must be set before Show, which loads the view from it.
    view.path = path;
    view.Show();
}

Routine ViewAlone::SignIn(AsyncResult<> isSignedIn) {
    // Both singletons are used right below, and the routine may start before the first scene has
    // created them.
    co_await Until([] { return MainManager::I && DialogManager::Instance; });
    const Ref<MainManager> hub = MainManager::I;
    hub->StopAllRoutines(); // they lead to the menu, which has news of its own to show
    DialogManager::Instance->LoadingDisabled = true;
    TutorialData& tutorial = hub->dataService->Tutorial(); // a guest would begin with his first match
    tutorial.SetTutorialPassed(true);
    tutorial.Tutorial.Set(TutorialType::FirstEnterMainMenuAndGetRewardedChips, true);
    // Without a saved token a guest account is signed in; with one the stored profile is loaded.
    // Both ways meet in the wait for IsSignInComplete.
    if (SocialWrapperBase::GetToken().empty()) {
        SocialManager::instance->GetWrapper<GuestWrapper>()->Auth({});
    } else {
        hub->LoadProfileOffline();
    }
    co_await Until([=] { return hub->networkService->IsSignInComplete(); });
    // Const, yet completed later: the lambda's copy and the one awaited here share one state.
    const AsyncResult<> hasRooms; // the profile comes before them
    hub->networkService->RequestRooms({&*hub, [=] { hasRooms.Complete(); }});
    co_await hasRooms;

    co_await Scenes::Load(Constants::SceneName::MainMenu);
    hub->SetState(GameState::MainMenu);
    DialogManager::Instance->LoadingDisabled = false;
    hub->LoadingCoverService().Hide(0);
    co_await Seconds(secondsUntilCoverIsGone);
    isSignedIn.Complete();
}

void ViewAlone::Show() {
    // Noted before loading. A file saved while the view is being built then differs at the next
    // look; noted afterwards, that save would go unseen.
    shownVersion = PresentVersion();
    for (SceneObject* child : Object().Children()) child->Destroy();
    // Must come before Load, or the view could be built again from templates read earlier.
    Template::ForgetAll();
    SceneObject& shown = Template::Load(path)->Create(&Object());
    // A fullscreen screen is opened by ShowWindow, a Window by Create and then Show. A view that
    // is neither is finished once it has been created.
    if (const Ref<FullscreenWindowBehavior> screen = shown.Get<FullscreenWindowBehavior>())
        screen->ShowWindow();
    const Ref<Window> window = shown.Get<Window>();
    if (!window) return;
    Errors::Guard(*window, [&] { window->Create({}); });
    window->Show();
}

void ViewAlone::Frame() {
    // Starts at 0, so the first frame looks at once. With frames of 0.1 s the value then goes
    // 0.25, 0.15, 0.05, -0.05, and the third frame looks again. It is set anew, not added to, so a
    // long frame causes no burst of looks.
    nextLook -= Clock::RealDelta();
    if (nextLook > 0) return;
    nextLook = secondsBetweenLooks;
    // Compared for difference and not for being later, so putting back an older file also counts.
    if (PresentVersion() != shownVersion) Show();
}
