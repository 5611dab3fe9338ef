/*
 * Plays whole matches against bots, for three kinds of game with two and four seats, while a
 * referee compares the table with the record after each frame. Each ends at the victory screen,
 * and its button starts the next.
 */
#include "engine/scene/EnumNames.h"
#include "engine/scene/Random.h"
#include "engine/ui/Button.h"
#include "game/match/SelfPlayer.h"
#include "tests/game/match/AtTable.h"
#include "tests/game/match/Referee.h"

namespace {

// Gives names such as AllFive_of_2, as GoogleTest allows only letters, digits and underscores
// there.
std::string NameOf(const testing::TestParamInfo<MatchAlone>& test) {
    return fmt::format("{}_of_{}", EnumNames<DominoMatchType>::Of(test.param.game), test.param.players);
}

// A whole match against bots, as with `./play --match`.
struct MatchTest : AtTable, testing::WithParamInterface<MatchAlone> {
    // In seconds of Clock::RealTime; a match that gets stuck fails after that instead of running
    // for ever.
    static constexpr double longestMatch = 3600;
};

}

// Again and again, as a player who presses the button for it.
TEST_P(MatchTest, is_played_to_its_end) {
    // The same seed each time, so that a failure can be repeated.
    Random::Seed(1);
    Begin();
    SitDown(GetParam());
    const Own<SelfPlayer> player = Make<SelfPlayer>();
    Referee referee;
    // The second match starts from the button, at the same table and with the same referee, whose
    // turns add up.
    for (int match = 0; match < 2 && !HasFailure(); ++match) {
        SCOPED_TRACE(match);
        const double end = Clock::RealTime() + longestMatch;
        while (!Level::I->VictoryScreen && Clock::RealTime() < end && !HasFailure()) {
            Frames::Run(frameSeconds);
            referee.Watch();
        }
        ASSERT_TRUE(Level::I->VictoryScreen) << "after " << referee.turns << " turns";
        const MatchData& data = Services::Get<IDataService>()->Match();
        const auto winner = std::ranges::find(data.players, data.gameWinnerId, &SimplePlayerInfo::Id);
        ASSERT_NE(winner, data.players.end());
        EXPECT_GE(winner->statisticsPoints, Level::I->WinPoints);

        Run(1);
        Level::I->VictoryScreen->Find("buttons/again")->GetDown<Button>()->Click();
        Run(1);
        EXPECT_FALSE(Level::I->VictoryScreen);
    }
}

constexpr MatchAlone games[] = {
    {DominoMatchType::AllFive, 2}, {DominoMatchType::AllFive, 4}, {DominoMatchType::Draw, 2},
    {DominoMatchType::Draw, 4},    {DominoMatchType::Block, 2},   {DominoMatchType::Block, 4},
};
INSTANTIATE_TEST_SUITE_P(Games, MatchTest, testing::ValuesIn(games), &NameOf);
