/*
 * Checks that whoever offers chips to a player short of them gets an answer, be it that some were
 * bought or that the offer is closed. Both callbacks add a word to one string, which shows their
 * number and order.
 */
#include "game/store/upsells/LowChips.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/store/upsells/NeedChipsUpsellView.h"
#include "game/store/upsells/UpsellDialog.h"
#include "game/ui/DialogManager.h"
#include "tests/game/core/RunningGame.h"

namespace {

struct LowChipsTest : RunningGame {
    std::string heard;

    LowChipsTest() { OpenMenu(); }

    Callback<> Hear(std::string what) {
        return {this, [this, what] { heard += what + " "; }};
    }
};

}

TEST_F(LowChipsTest, who_has_bought_some_goes_on_and_is_led_to_the_packs_the_next_time) {
    OfferChipsForNextMatch(500, Hear("closed"), Hear("bought"));
    ASSERT_TRUE(Scenes::Find<UpsellDialog>());
    Scenes::Find<UpsellDialog>()->BeBought();
    EXPECT_EQ(heard, "bought ");
    Run(1);

    // After a purchase the dialog does not come again, and each call answers "closed" at once.
    for (int i = 0; i < 2; ++i) OfferChipsForNextMatch(500, Hear("closed"), Hear("bought"));
    EXPECT_FALSE(Scenes::Find<UpsellDialog>());
    EXPECT_EQ(heard, "bought closed closed ");
    // The packs arrive only now; two offers were made before, yet one view appears.
    server.Say(
        R"({"event":"userStore","subEvent":"dominoChips","data":[{"_id":"d1","dominoChipsAmount":500}]})");
    Run(1);
    EXPECT_EQ(Scenes::FindAll<NeedChipsUpsellView>().size(), 1u);

    OfferChipsForRoom(500);
    Run(2);
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::Store);
}

TEST_F(LowChipsTest, nobody_waits_for_what_cannot_be_shown) {
    // With this dialog already open the offer cannot be shown, so "closed" must come without a
    // wait.
    DialogManager::Instance->ShowPreChallengeRoomDialog("Ana", {});
    OfferChips(500, Hear("closed"));
    EXPECT_EQ(heard, "closed ");
}
