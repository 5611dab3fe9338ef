/*
 * Ends matches against a bot and checks what they bring when the player runs out of time or leaves
 * right then. LayLastTile plays the winning tile for either seat, a disturbance follows after some
 * seconds, and the experience booked in between is compared with the constants.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "game/data/SettingsData.h"
#include "game/data/Situation.h"
#include "game/data/UnpaidClaims.h"
#include "game/data/player/UserData.h"
#include "game/match/bots/AILogic.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"
#include "tests/game/match/AtTable.h"

namespace {

// One tile ends the match, and something else happens meanwhile.
struct MatchResultTest : AtTable {
    static constexpr int almostWon = 90;

    MatchResultTest() { Begin(); }

    // Seat 0 lays by a tap on its front tile, which has to be the 3-6; the bot is told to move.
    // Returns as soon as the record names a winner, so the callers' seconds count from there.
    static void LayLastTile(int seat) {
        const std::vector<Bone> winners = {{3, 6}, {0, 1}}, others = {{0, 2}};
        const bool isMine = seat == 0;
        SetTable(isMine ? winners : others, isMine ? others : winners, isMine, almostWon);
        if (isMine) {
            const SceneObject& tile = Level::I->MyPlayer().simpleBones.front()->Object();
            Tap(glm::vec2(Level::I->CameraMain->WorldToScreen(tile.WorldPosition())));
        } else {
            Level::I->CurrentPlayer().SetRobot({});
            Level::I->CurrentPlayer().Object().Get<AILogic>()->StartMove({}, 0);
        }
        for (int i = 0; i < 100 && Match().gameWinnerId.empty(); ++i) Frames::Run(frameSeconds);
        ASSERT_EQ(Match().gameWinnerId, Match().players.at(static_cast<std::size_t>(seat)).Id);
    }
    static void RunOutOfTime() { Level::I->OnAiWinsWhenPlayerMissed(); }
    static void Leave() {
        Tap(Screen::Size() - glm::ivec2(85, 80)); // on the gear
        Run(0.1);
        // The question may not come up, for instance once the match is over; then nothing is left.
        if (const Ref<UniversalYesNoDialog> question = Scenes::Find<UniversalYesNoDialog>())
            question->YesPressed();
    }

    // What all matches have brought, whether the server knows of it or not.
    static std::int64_t Experience() {
        // Adds what is still to be claimed and what has been asked for, so that a claim on its way
        // to the server isn't missed.
        const std::string& me = Services::Get<IDataService>()->User().userId;
        const UnpaidClaims claims("xpAmount");
        std::int64_t sum = claims.Earned(me);
        for (const UnpaidClaims::Claim& claim : claims.Asked(me)) sum += claim.amount;
        return sum;
    }
};

}

TEST_F(MatchResultTest, is_booked_once_or_never) {
    const GameplayConstants constants;
    for (const int winner : {0, 1}) {
        for (const double seconds : {0.0, 2.0, 4.5}) {
            for (const auto& disturb : {&RunOutOfTime, &Leave}) {
                const bool isLeft = disturb == &Leave;
                SCOPED_TRACE(fmt::format("seat {} wins, after {} s the player {}", winner, seconds,
                                         isLeft ? "leaves" : "is late"));
                SitDown({DominoMatchType::AllFive, 2});
                // Claims add up over all the cases, so only the difference counts.
                const std::int64_t before = Experience();
                LayLastTile(winner);
                Run(seconds);
                disturb();
                Run(8);
                const std::int64_t booked = Experience() - before;
                // Nothing booked is right only if he is back in the main menu; at the table, a
                // zero fails below.
                if (Situation::PresentState() == GameState::MainMenu && booked == 0)
                    continue; // he left early
                // Read from the record again, not from the loop's seat, as that is what the
                // booking has to agree with.
                const bool hasWon = Match().gameWinnerId == Match().players.at(0).Id;
                EXPECT_EQ(booked, hasWon ? constants.XpAmountOfflineWin : constants.XpAmountOfflineLose);
            }
        }
    }
}

TEST_F(MatchResultTest, comes_of_the_players_time_but_not_of_the_bots) {
    SitDown({DominoMatchType::Draw, 2});
    for (const bool isMyTurn : {false, true}) {
        // Both hands are the same, so only whose turn it is can decide what 100 seconds bring.
        SetTable({{3, 6}}, {{3, 6}}, isMyTurn);
        Run(100);
        EXPECT_EQ(Match().gameWinnerId, isMyTurn ? Match().players[1].Id : "");
    }
}
