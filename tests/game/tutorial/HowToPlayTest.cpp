/*
 * Checks the windows that explain the three games: that they open from their cards and can be read
 * to the last page in four languages and two screen shapes, and that the tiles pictured in them
 * meet with equal halves. The first test clicks through the running menu. The second creates the
 * windows from their templates and compares tiles in pairs through FitsIfItTouches, which gets the
 * place of every half from HalvesOf.
 */
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/data/GeneralData.h"
#include "game/data/SettingsData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/tutorial/PicturedTile.h"
#include "game/tutorial/QuestionButton.h"
#include "game/tutorial/TutorialMenuView.h"
#include "tests/game/core/RunningGame.h"
#include "tests/game/ui/TextMistakes.h"

namespace {

using HowToPlayTest = RunningGame;

// The two halves of a tile, and where they lie in its picture.
struct Half {
    // Measured from the tile's parent, as its offset is. Only halves under the same parent can be
    // compared.
    glm::vec2 place;
    float pips;
};
std::array<Half, 2> HalvesOf(const PicturedTile& tile) {
    const SceneObject& object = tile.Object();
    const bool isLying = object.Size().x > object.Size().y;
    // A tile 3-5 lying at (100, 0) has its 3 at (48, 0) and its 5 at (152, 0). If it stands, the
    // first half is at +52 in y instead.
    const glm::vec2 middle = object.Offset(), toFirst = isLying ? glm::vec2(-52, 0) : glm::vec2(0, 52);
    return {Half{middle + toFirst, tile.bone.x}, Half{middle - toFirst, tile.bone.y}};
}
bool IsUpright(const PicturedTile& tile) {
    return tile.Object().Size().y > tile.Object().Size().x;
}

// Whether two tiles of a picture lie end to end, or an end at a double, and what meets there.
bool FitsIfItTouches(const PicturedTile& one, const PicturedTile& other) {
    // Upright tiles side by side needn't match. With the same x they stand end to end and are
    // checked like the others.
    if (IsUpright(one) && IsUpright(other) && one.Object().Offset().x != other.Object().Offset().x)
        return true; // a hand
    // The distance of the middles less half of both sizes. Two lying tiles of length 200 at x = 0
    // and 204 leave 204 - 200 = 4, so they touch; more than 10 in either direction means that they
    // don't.
    const glm::vec2 gap = glm::abs(one.Object().Offset() - other.Object().Offset()) -
                          (one.Object().Size() + other.Object().Size()) / 2.0f;
    if (std::max(gap.x, gap.y) > 10) return true;
    const auto distance = [](const std::pair<Half, Half>& pair) {
        return glm::distance(pair.first.place, pair.second.place);
    };
    std::vector<std::pair<Half, Half>> pairs;
    for (const Half& a : HalvesOf(one)) {
        for (const Half& b : HalvesOf(other)) pairs.push_back({a, b});
    }
    // Of the four pairs of halves the closest one is where the tiles meet. If a tile ends at the
    // middle of a double, both halves of the double are equally near, but they have the same pips,
    // so it doesn't matter which is taken.
    const auto nearest = std::ranges::min_element(pairs, {}, distance);
    return nearest->first.pips == nearest->second.pips;
}

}

TEST_F(HowToPlayTest, opens_from_each_games_card_and_can_be_read_in_every_language) {
    OpenMenu();
    const Ref<BigBlocksGrid> games =
        MainMenuManager::I->info->GetWindow<BigBlocksGrid>(WindowType::MainMenuScroll);
    std::vector<std::size_t> pages;
    for (const glm::ivec2 size : {glm::ivec2(1440, 1080), glm::ivec2(2400, 1080)}) {
        Screen::SetSize(size);
        for (const char* language : {"en-US", "pt-BR", "es-ES", "es-MX"}) {
            Data().Settings().General.SetLanguage(language);
            for (int game = 0; game < 3; ++game) {
                games->SetScrollToElement(game);
                Run(0.5);
                games->CurrentCenteredElement()
                    ->Object()
                    .GetDown<QuestionButton>()
                    ->Object()
                    .Get<Button>()
                    ->Click();
                Run(0.5);
                const Ref<TutorialMenuView> window = Scenes::Find<TutorialMenuView>();
                ASSERT_TRUE(window) << game;
                EXPECT_EQ(TextMistakes(window->Object()), "") << language;
                pages.push_back(window->Object().Find("window/dots")->Children().size());
                // One click less than there are pages: six pages need five. After that the button
                // has to be gone.
                for (std::size_t i = 1; i < pages.back(); ++i) {
                    EXPECT_TRUE(window->Object().Find("window/next")->IsActive());
                    window->Object().Find("window/next")->Get<Button>()->Click();
                    Run(0.1);
                }
                EXPECT_FALSE(window->Object().Find("window/next")->IsActive());
                window->OnCloseBttnHandler();
                Run(0.5);
                EXPECT_FALSE(Scenes::Find<TutorialMenuView>());
            }
        }
    }
    // Of the 24 counts from two sizes, four languages and three games, the first three are kept,
    // one for each game.
    pages.resize(3);
    EXPECT_EQ(pages, (std::vector<std::size_t>{2, 6, 5})) << "Draw, All Fives, Block";
}

TEST_F(HowToPlayTest, shows_only_lines_that_could_lie_on_a_table) {
    int lines = 0;
    for (const char* view : {"AllFiveTutorialMenuView", "BlockTutorialMenuView", "DrawTutorialMenuView"}) {
        SceneObject& window = Template::Load(std::string("UI/") + view)->Create();
        const std::vector<Ref<PicturedTile>> tiles = window.GetAllDown<PicturedTile>(true);
        for (const Ref<PicturedTile>& one : tiles) {
            for (const Ref<PicturedTile>& other : tiles) {
                // Tiles of different pictures have nothing to do with each other, and their
                // offsets start from different places.
                if (one == other || one->Object().Parent() != other->Object().Parent()) continue;
                ++lines;
                EXPECT_TRUE(FitsIfItTouches(*one, *other)) << one->Path() << " " << other->Path();
            }
        }
    }
    // Without this the test would also pass if no tiles were found at all. Each pair is counted in
    // both orders, so more than ten pairs are needed.
    EXPECT_GT(lines, 20);
}
