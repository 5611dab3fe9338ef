/*
 * Follows one video that is watched to its end and one that is closed early, counting the calls of
 * the paid and unpaid callbacks; for each video exactly one of them may be called.
 */
#include "game/ads/VideoCard.h"
#include "engine/input/Keys.h"
#include "engine/ui/Text.h"
#include "game/ads/AdManagerBase.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "tests/game/core/RunningGame.h"

#include <gtest/gtest.h>

// What Ana sees of a video, and what she has then.
TEST_F(RunningGame, a_card_stands_for_a_video_and_pays_once_it_has_counted_down) {
    OpenMenu();
    int paid = 0, unpaid = 0;
    const auto watch = [&] {
        AdManagerBase::I->ShowRewardedVideo("", {this, [&] { ++paid; }}, {this, [&] { ++unpaid; }});
        Run(1.5);
        return Scenes::Find<VideoCard>();
    };
    const auto seconds = [](const Ref<VideoCard>& card) {
        return card->Object().Find("card/seconds")->Get<Text>()->text;
    };

    // Gives the Back key a window it could close, to show that the card keeps the key from it.
    MainMenuManager::I->info->OpenWindow(WindowType::Setting);
    Run(3);
    Ref<VideoCard> card = watch();
    EXPECT_EQ(seconds(card), "4");
    Keys::Press(Keys::Key::Back);
    Run(0.1);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::Setting);
    Scenes::Load("Maintenance"); // whatever happens behind it
    Run(2);
    // 2.1 seconds after it showed 4: the countdown went on although the scene behind it was
    // replaced.
    EXPECT_EQ(seconds(card), "2");
    EXPECT_EQ(paid + unpaid, 0);
    Run(2);
    // The card removes itself at the end, which turns the reference false.
    EXPECT_FALSE(card);
    EXPECT_EQ(paid, 1);

    card = watch();
    Tap(*card->Object().Find("card/close"));
    EXPECT_FALSE(card);
    EXPECT_EQ(paid, 1);
    // Closing early calls the other callback and leaves the first payment as it was.
    EXPECT_EQ(unpaid, 1);
}
