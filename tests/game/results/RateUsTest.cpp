/*
 * Checks when the game asks a player to rate it and how the answer is kept on device and server.
 * The fixture stands in for the game's life: StartGame begins a run with a fresh RateUsCall,
 * ComeToMenu sets the wins and raises the menu event, and Press answers the view that came up.
 * Tests chain these steps, so the wins and stored answers of one step carry over to the next.
 */
#include "engine/scene/Scenes.h"
#include "engine/services/DesktopPhone.h"
#include "engine/store/Preferences.h"
#include "engine/ui/Button.h"
#include "game/core/WindowServices.h"
#include "game/results/opinion/RateUsCall.h"
#include "game/results/opinion/RateUsView.h"
#include "game/ui/DialogManager.h"
#include "tests/game/net/OnlinePlayer.h"

#include <gmock/gmock.h>

namespace {

struct RateUsTest : OnlinePlayer {
    RateUsTest() {
        ShowDialogs();
        AddWindowServices(network, data);
        SignIn();
    }

    // The game is started, and knows the player.
    void StartGame() {
        // The former call goes first, or two would answer the same menu event.
        if (call) call->Object().DestroyNow();
        folder.Restart();
        call = &SceneObject::New("call").Add<RateUsCall>();
        network.InvokeProfileUpdated();
    }
    // Back from a match. Whether he is asked.
    bool ComeToMenu(int wins) {
        data.User().gamesAmount.wins = wins;
        MainManager::I->OnPostLoadMainMenu.Raise();
        Wait(0.5);
        return static_cast<bool>(Scenes::Find<RateUsView>());
    }
    // Needs an open view, since the result of Find is used unchecked; callers therefore assert
    // ComeToMenu first.
    void Press(const char* button) {
        Scenes::Find<RateUsView>()->Object().Find(button)->Get<Button>()->Click();
        Wait(0.5);
        EXPECT_FALSE(Scenes::Find<RateUsView>());
    }
    // The cast throws if the phone service is not a DesktopPhone, so a wrong setup can't pass as
    // zero reviews.
    int Reviews() const { return dynamic_cast<DesktopPhone&>(*Services::Get<IPhone>()).reviewRequests; }

    Ref<RateUsCall> call;
};

}

TEST_F(RateUsTest, who_wants_to_answer_later_is_asked_after_twice_as_many_wins_and_who_answers_never_again) {
    // The 3 wins at the first start are the base. The question comes 10, 20 and 40 wins past it:
    // at 13, 23 and 43.
    data.User().gamesAmount.wins = 3;
    StartGame();
    EXPECT_FALSE(ComeToMenu(12));
    ASSERT_TRUE(ComeToMenu(13));
    Press("card/buttons/close");
    EXPECT_FALSE(ComeToMenu(22));
    StartGame();
    EXPECT_FALSE(ComeToMenu(22));
    ASSERT_TRUE(ComeToMenu(23));
    Press("card/buttons/close");
    StartGame();
    ASSERT_TRUE(ComeToMenu(43));
    EXPECT_EQ(Reviews(), 0);
    Press("card/buttons/rate");
    EXPECT_EQ(Reviews(), 1);
    EXPECT_FALSE(ComeToMenu(500));
    StartGame();
    EXPECT_FALSE(ComeToMenu(500));
}

TEST_F(RateUsTest, a_player_reads_first_what_the_menu_has_to_tell) {
    StartGame();
    DialogManager::Instance->ShowCollectDialog({});
    EXPECT_FALSE(ComeToMenu(500));
    // The menu event comes a second time while the dialog is still open; the two must lead to one
    // view, not two.
    MainManager::I->OnPostLoadMainMenu.Raise();
    DialogManager::Instance->CloseAllOpenDialogs();
    Wait(0.5);
    EXPECT_EQ(Scenes::FindAll<RateUsView>().size(), 1u);
}

TEST_F(RateUsTest, device_and_server_tell_each_other_of_a_vote) {
    // A vote known to the server reaches the device: its preference becomes 1 and nobody is asked.
    data.User().rateUs = true;
    StartGame();
    EXPECT_FALSE(ComeToMenu(500));
    EXPECT_EQ(Preferences::Whole("RateUsPlayerNotVote"), 1);

    data.User().rateUs = false; // another account
    // Now only the device knows of a vote, and the start has to send its value, 2, to the server.
    Preferences::SetWhole("rateUsVoteKey", 2);
    server.TakeNames();
    StartGame();
    EXPECT_FALSE(ComeToMenu(500));
    const auto isVote = [](const Json& request) { return request["msg"].Text() == "rateUs"; };
    const auto vote = std::ranges::find_if(server.requests, isVote);
    ASSERT_NE(vote, server.requests.end());
    EXPECT_EQ((*vote)["value"].Whole(), 2);
}
