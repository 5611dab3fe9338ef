/*
 * Puts numbers into the player's data and reads back what the statistics page and single labels
 * show. The page is created after the data has been set and gets a moment to fill, while Shown
 * builds a lone label and raises OnUpdated for it. Texts are compared as written, bars by their
 * height.
 */
#include "engine/ui/Canvas.h"
#include "game/profile/items/PlayerInfoBonesBlock.h"
#include "game/profile/statistics/ProfileStats.h"
#include "game/shelf/profile/statistics/PlayerInfoStatisticPageA.h"
#include "tests/game/net/OnlinePlayer.h"

namespace {

struct StatisticsTest : OnlinePlayer {
    StatisticsTest() {
        ShowDialogs();
        Template::Load("SharedObjects")->Create();
        canvas.Add<Canvas>();
    }

    // It shows a value of the player wherever it stands.
    template<class Stat>
    const std::string& Shown() {
        // The event fills the label, so statText has to be set before it is raised. The object
        // stays on the canvas, which keeps the returned reference valid.
        SceneObject& object = SceneObject::New("stat", &canvas);
        Text& text = object.Add<Text>();
        object.Add<Stat>().statText = &text;
        data.Player().OnUpdated.Raise(data.Player());
        return text.text;
    }

    SceneObject& canvas = SceneObject::New("canvas");
};

}

TEST_F(StatisticsTest, tell_how_the_matches_of_a_player_have_ended) {
    struct Case {
        GamesInfo games;
        const char* rate;
        float wins, losses; // how high their bars are
    };
    // A full bar is 136 high: 1 win of 3 gives 136 / 3 = 45.3, and 1 of 4 gives 34. Once a match
    // has been played, a count of zero still shows 8, but without matches both bars are 0. In the
    // row with 4 matches the third number is part of the total and of neither bar.
    for (const Case& at : {Case{{0, 0, 0, 0}, "0%", 0, 0}, Case{{0, 1, 0, 1}, "0%", 8, 136},
                           Case{{1, 2, 0, 3}, "33.3%", 45.3f, 90.7f}, Case{{1, 2, 1, 4}, "25.0%", 34, 68},
                           Case{{1, 1, 0, 2}, "50%", 68, 68}, Case{{3, 0, 0, 3}, "100%", 136, 8}}) {
        data.User().gamesAmount = at.games;
        SceneObject& page = Template::Load("player/Statistics")->Create(&canvas);
        Wait(0.1);
        const auto text = [&page](const char* path) { return page.Find(path)->Get<Text>()->text; };
        const auto height = [&page](const char* ending) {
            return page.Find("matches/endings")->Find(ending)->Find("track/part")->Size().y;
        };
        EXPECT_EQ(text("matches/facts/ratePlate/rate"), at.rate);
        EXPECT_EQ(text("matches/facts/playedPlate/played"), std::to_string(at.games.total));
        EXPECT_NEAR(height("wins"), at.wins, 0.1) << at.rate;
        EXPECT_NEAR(height("losses"), at.losses, 0.1) << at.rate;
        EXPECT_EQ(Shown<WinRateStat>(), at.rate);
        EXPECT_EQ(Shown<LoseStat>(), std::to_string(at.games.losses));
        page.DestroyNow();
    }
}

TEST_F(StatisticsTest, count_what_can_be_collected_but_not_his_own_photo) {
    data.Player().avatars = {{._id = "own"}, {._id = "hat"}};
    data.Player().bones = {"ebony", "rose"};
    data.User().achievements = {{"first", 1}, {"second", 0}};
    const SceneObject& page = Template::Load("player/Statistics")->Create(&canvas);
    Wait(0.1);
    // The hat and two tile skins make 3, as "own" is left out. The number after the slash depends
    // on the game's lists and is left open. Below, "second" stands at 0 and so is not achieved.
    EXPECT_TRUE(page.Find("matches/facts/itemsPlate/items")->Get<Text>()->text.starts_with("3 / "));
    EXPECT_EQ(page.Find("matches/facts/achievedPlate/achieved")->Get<Text>()->text, "1 / 2");
}

TEST_F(StatisticsTest, show_a_dash_for_the_chips_to_begin_with) {
    struct Case {
        std::uint64_t chips;
        int games;
        const char* shown;
    };
    // The dash needs both, exactly 250 chips and no match played. After one match, or with another
    // sum such as 0, the number is shown.
    for (const Case& at : {Case{250, 0, "-"}, Case{250, 1, "250"}, Case{1250, 0, "1,250"}, Case{0, 0, "0"}}) {
        data.User().dominoChipsAmount = at.chips;
        data.User().gamesAmount.total = at.games;
        EXPECT_EQ(Shown<ChipsStat>(), at.shown);
    }
}

TEST_F(StatisticsTest, can_be_a_page_of_tile_skins_alone) {
    const SceneObject& strip = Template::Load("player/TileSkins")->Create(&canvas);
    // The page is an object apart from the strip and gets its block before time runs. It has to
    // fill the tile skins though it has none of its other parts.
    SceneObject::New("page", &canvas).Add<PlayerInfoStatisticPageA>().bones =
        strip.Get<PlayerInfoBonesBlock>();
    Wait(0.1);
    EXPECT_EQ(strip.GetAllDown<PlayerInfoBonesBlockElement>().size(), BoneSkinInfo::I->Bones().size());
}
