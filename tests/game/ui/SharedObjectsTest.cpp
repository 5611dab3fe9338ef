/*
 * Checks three things that rely on the objects of the SharedObjects template: the stakes that move
 * in the matchmaking window, currency pictures that fly to a counter, and the chips label. The
 * fixture registers classes and services before it creates the template, then runs a few frames so
 * that the tests find DialogManager::Instance ready. Time passes only when a test calls Run, so
 * the tests can look at the state between two steps. The services are global, so the destructor
 * clears them for the next test.
 */
#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/data/DataService.h"
#include "game/data/player/UserData.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/rewards/MovingCurrencyContainer.h"
#include "game/rewards/MovingCurrencyElement.h"
#include "game/services/Services.h"
#include "game/shelf/menu/bars/ChipsValue.h"
#include "game/ui/DialogManager.h"
#include "tests/DataFolder.h"

#include <gtest/gtest.h>

namespace {

// What every scene of the game has beside its own.
struct SharedObjectsTest : testing::Test {
    DataFolder folder;

    SharedObjectsTest() {
        AddAllClasses();
        AddDesktopServices();
        Services::Add<IDataService>(Make<DataService>());
        Template::Load("SharedObjects")->Create();
        Run(0.1f);
    }
    ~SharedObjectsTest() override { Services::Clear(); }

    static void Run(float seconds) {
        // The counter adds up rounded float steps, so a run may take one frame more than the
        // division gives: 0.1 s is five or six frames.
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
    // The second animation is still pending here. Hiding the window must settle its result as
    // cancelled, or whoever waits for it would wait forever.
    window->HideWindow();
    EXPECT_TRUE(closed.IsCancelled());
    EXPECT_TRUE(window->DoneMoving());
}

TEST_F(SharedObjectsTest, a_won_currency_flies_picture_by_picture_to_its_target) {
    SceneObject& screen = SceneObject::New("screen");
    screen.Add<Canvas>();
    SceneObject &counter = SceneObject::New("counter", &screen), &prize = SceneObject::New("prize", &screen);
    counter.SetPosition({500, 300, 0});
    auto& container = prize.Add<MovingCurrencyContainer>();
    container.targetObject = &counter;
    container.objectTemplate = Template::Load("menu/FlyingCurrency");
    container.Move(3, StoreBuyableItem::Token);
    Run(0.1f);
    const auto flying = prize.GetAllDown<MovingCurrencyElement>();
    ASSERT_EQ(flying.size(), 3u);
    EXPECT_EQ(flying[0]->Object().Get<Image>()->picture, Picture::Load("currency-token"));
    Run(1.5f);
    // About 1.6 s after Move the first picture must be near the counter and still exist, as it is
    // read here; 0.6 s later all are gone.
    EXPECT_LT(glm::distance(flying[0]->Object().WorldPosition(), counter.WorldPosition()), 20);
    Run(0.6f);
    EXPECT_TRUE(prize.Children().empty());
}

TEST_F(SharedObjectsTest, a_hidden_label_of_the_chips_is_right_when_it_is_seen_again) {
    SceneObject& balance = SceneObject::New("balance");
    const Ref<Text> label = &balance.Add<Text>();
    balance.Add<ChipsValue>().chipsValue = label;
    balance.SetActive(false);
    UserData& user = Services::Get<IDataService>()->User();
    user.dominoChipsAmount = 12500;
    // Raised while the label is inactive; the new amount must show once it is active again.
    user.OnUpdated.Raise(user);
    balance.SetActive(true);
    Run(0.1f);
    EXPECT_EQ(label->text, "12,500");
}
