#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "game/core/AllClasses.h"
#include "game/core/Services.h"
#include "game/data/DataService.h"
#include "game/data/PlayerData.h"
#include "game/menu/MatchmakingWindow.h"
#include "game/ui/DialogManager.h"
#include "tests/DataFolder.h"

#include <gtest/gtest.h>

namespace {

// What every scene of the game has beside its own.
struct SharedObjectsTest : testing::Test {
    DataFolder folder;

    SharedObjectsTest() {
        AddAllClasses();
        Services::Add<IDataService>(Make<DataService>());
        Template::Load("SharedObjects")->Create();
        Run(0.1f);
    }
    ~SharedObjectsTest() override { Services::Clear(); }

    static void Run(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.02f) Frames::Run(0.02);
    }
};

}

TEST_F(SharedObjectsTest, whoever_waits_for_the_stakes_goes_on_also_when_the_window_closes) {
    const Ref<MatchmakingWindow> window = DialogManager::Instance->matchmakingWindowA;
    window->ShowWindow({.playerCount = 4, .prize = 400});
    const AsyncResult<> played;
    window->Start(window->CurrencyAnimationForLocalMatch(played));
    EXPECT_FALSE(window->DoneMoving());
    while (played.IsPending()) Run(0.1f);
    EXPECT_TRUE(played.IsDone());
    EXPECT_TRUE(window->DoneMoving());

    const AsyncResult<> closed;
    window->Start(window->CurrencyAnimationForLocalMatch(closed));
    window->HideWindow();
    EXPECT_TRUE(closed.IsCancelled());
    EXPECT_TRUE(window->DoneMoving());
}
