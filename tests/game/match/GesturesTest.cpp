/*
 * Moves fingers over a running match and checks that the tiles in the scene and the match data
 * agree afterwards. The fixture sits down at a table for two. A test then lays out a position,
 * finds a tile's place on the screen, and sends presses, moves and releases there with frames in
 * between. Make plays a whole gesture from the table of gestures; tests that need a finger to stay
 * down drive the pointer themselves. The game works over time, so how long a test runs before it
 * looks decides whether it sees a tile in flight or at rest.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Scenes.h"
#include "game/ads/AdManagerBase.h"
#include "game/core/MainManager.h"
#include "game/data/GeneralData.h"
#include "game/data/SettingsData.h"
#include "game/match/CameraZoom.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/bots/AILogic.h"
#include "game/match/chat/ChatUIBehaviour.h"
#include "game/match/hud/UIManager.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/table/Opening.h"
#include "game/ui/DialogManager.h"
#include "tests/game/match/AtTable.h"
#include "tests/game/match/Referee.h"

#include <algorithm>
#include <string_view>

namespace {

// Against the 6-6 that SetTable lays down, 3-6 and 1-6 fit by their six, while 2-5 has no end that
// matches.
const Bone fitting(3, 6), second(1, 6), other(2, 5);

// Ways of a finger that goes down on a tile of the hand.
struct Gesture {
    struct Step {
        glm::vec2 way; // in parts of the screen's height
        double seconds;
    };
    std::string_view name;
    std::vector<Step> steps;
    // Make does the taps first and then the steps; a gesture without steps ends with its taps.
    int taps = 0;
    bool playsTile = false;
    bool turnsOther = false; // a tile that can't be played
};

// What is left out stays 0 or false, so "two taps", for example, neither plays a tile nor leaves
// one turned. The fast ways differ from the slow ones by their frames: 0.06 seconds are 3 frames
// at 60 a second, so "flicked" covers its 0.08 of the height in three moves.
const Gesture gestures[] = {
    {"tap", {}, 1, true, true},
    {"two taps", {}, 2},
    {"along the hand", {{{-0.3f, 0.05f}, 0.2}}},
    {"lifted and put back", {{{0, 0.3f}, 0.3}, {{0, -0.3f}, 0.3}}},
    {"pulled back fast", {{{0, 0.3f}, 0.3}, {{0, -0.3f}, 0.06}}},
    {"dragged to the table", {{{0, 0.4f}, 0.5}, {{0, 0}, 0.3}}, 0, true},
    {"thrown", {{{0, 0.4f}, 0.1}}, 0, true},
    {"flicked", {{{0, 0.08f}, 0.06}}, 0, true},
};

struct GesturesTest : AtTable {
    static constexpr double phoneFrame = 1 / 60.0;

    GesturesTest() {
        Begin();
        SitDown({DominoMatchType::AllFive, 2});
    }

    // Hides the one of AtTable, which has to be named in full where a test wants other hands. Of
    // the three tiles here only 3-6 fits.
    static void SetTable(bool isMyTurn) {
        AtTable::SetTable({fitting, other, {0, 1}}, {{4, 6}, {4, 4}}, isMyTurn);
    }

    // The bone has to be in the player's hand, for the result of the search is used unchecked.
    // Tests that look at a tile after it was played therefore keep a Ref to it from before.
    static SimpleBone& TileOf(const Bone& bone) {
        return **std::ranges::find(Level::I->MyPlayer().simpleBones, bone,
                                   [](const Ref<SimpleBone>& tile) { return tile->bone; });
    }
    // In pixels of the screen, as Pointer takes them; the depth is dropped.
    static glm::vec2 PlaceOf(const SimpleBone& tile) {
        return glm::vec2(Level::I->CameraMain->WorldToScreen(tile.Object().WorldPosition()));
    }

    // He then has another that would fit, and the one that he has laid still flies.
    static void LayFitting() {
        AtTable::SetTable({second, fitting, other}, {{4, 6}, {4, 4}}, true);
        const Ref<SimpleBone> tile = &TileOf(fitting);
        Make(gestures[0], PlaceOf(*tile));
        // Stops at the first frame in which the tile flies, so that callers can act during the
        // flight. The match already counts two tiles on the table by then, although the second has
        // not arrived in the scene.
        for (int i = 0; i < 60 && !tile->IsFlying(); ++i) Frames::Run(phoneFrame);
        ASSERT_EQ(Match().table.Train().size(), 2u);
    }
    // None of his tiles fits.
    static void HaveToDraw(const std::vector<Bone>& boneyard) {
        // Laid out in the other's turn first, because SetTable puts a single 5-5 into the boneyard
        // and runs for two seconds. The wanted boneyard and the player's turn come after that, and
        // the level has to be told once more to show them.
        AtTable::SetTable({other, {0, 1}}, {{4, 6}, {4, 4}}, false);
        Match().boneyard = boneyard;
        Match().currentPlayerIndex = Match().myPlayerIndex;
        Level::I->LeaverGotTableInfo();
    }
    static void DrawUselessTile() {
        // Neither 5-5 nor 4-5 fits 6-6, so it does not matter which of them is at the front.
        HaveToDraw({{5, 5}, {4, 5}});
        Run(2);
        const Ref<SimpleBone> tile = Level::I->BoneyardBones.front();
        Pointer::Press(0, PlaceOf(*tile));
        Pointer::Release(0, PlaceOf(*tile));
        Frames::Run(phoneFrame);
        ASSERT_TRUE(tile->IsFlying());
    }

    // The finger is a copy, so the caller's own place does not move. No frame runs after the last
    // release of a gesture with steps, so the caller has to run some before he looks at the
    // outcome.
    static void Make(const Gesture& gesture, glm::vec2 finger) {
        for (int i = 0; i < gesture.taps; ++i) {
            Pointer::Press(0, finger);
            Run(0.04);
            Pointer::Release(0, finger);
            Run(0.04);
        }
        if (gesture.steps.empty()) return;
        Pointer::Press(0, finger);
        Frames::Run(phoneFrame);
        for (const auto& [way, seconds] : gesture.steps) {
            // Rounded down to whole frames: 0.06 seconds are 3.6 frames and become 3. A step
            // shorter than one frame would be left out altogether.
            const int frames = static_cast<int>(seconds / phoneFrame);
            for (int i = 0; i < frames; ++i) {
                // Divided by the frames that are really run, so the finger covers the whole way
                // despite the rounding. Both directions are measured by the height, which keeps a
                // gesture the same on a wider screen.
                finger += way * static_cast<float>(Screen::Size().y) / static_cast<float>(frames);
                Pointer::Move(0, finger);
                Frames::Run(phoneFrame);
            }
        }
        Pointer::Release(0, finger);
    }
};

}

TEST_F(GesturesTest, play_a_tile_only_where_it_fits_and_in_turn) {
    for (const Gesture& gesture : gestures) {
        for (const bool isMyTurn : {true, false}) {
            for (const Bone& bone : {fitting, other}) {
                SCOPED_TRACE(
                    fmt::format("{}: {}{}", gesture.name, bone.ToString(), isMyTurn ? "" : ", out of turn"));
                SetTable(isMyTurn);
                const Ref<SimpleBone> tile = &TileOf(bone);
                // Place and rotation are taken before the gesture, to tell afterwards whether a
                // tile that was not played has come back and whether it was turned.
                const glm::vec2 place = PlaceOf(*tile);
                const glm::quat turned = tile->Object().WorldRotation();
                const bool isPlayable = isMyTurn && bone == fitting;
                Make(gesture, place);
                Run(1.5);

                const bool isPlayed = isPlayable && gesture.playsTile;
                EXPECT_EQ(Match().table.Train().size(), isPlayed ? 2u : 1u);
                EXPECT_TRUE(isPlayed ? tile->IsOnTable() : tile->IsInHand());
                EXPECT_TRUE(Level::I->TableScript->halos.empty());
                if (isPlayed) continue;
                // Within two pixels of where it lay.
                EXPECT_LT(glm::distance(PlaceOf(*tile), place), 2);
                // The dot product of two rotations is the cosine of half the angle between them,
                // so below 0.5 means more than 120 degrees: half a turn gives 0, no turn gives 1.
                // The sign is dropped because a quaternion and its negative are the same rotation.
                const bool isTurned = std::abs(glm::dot(turned, tile->Object().WorldRotation())) < 0.5f;
                // A tap also turns the fitting tile when it is out of turn, since it can't be
                // played then either.
                EXPECT_EQ(isTurned, gesture.turnsOther && !isPlayable);
            }
        }
    }
}

// A second tile would fit, but the player has laid one, or it is still on its way, or another one comes to
// him from the boneyard. He tries it twice.
TEST_F(GesturesTest, lay_no_tile_between_a_move_and_the_next_turn_or_while_others_fly) {
    // Come lays out the table anew and returns in the middle of the moment; laid is how many tiles
    // the line has to have in the end, with the 6-6.
    struct Moment {
        std::string_view name;
        void (*come)();
        std::size_t laid;
    };
    const Moment moments[] = {
        {"after a move", [] { LayFitting(), Run(0.6); }, 2},
        {"as the last tile flies", [] { LayFitting(); }, 2},
        {"as a tile is drawn", &DrawUselessTile, 1},
    };
    for (const Moment& moment : moments) {
        for (const Gesture& gesture : gestures) {
            SCOPED_TRACE(fmt::format("{}: {}", moment.name, gesture.name));
            moment.come();
            const Ref<SimpleBone> tile = Level::I->MyPlayer().simpleBones.front();
            for (int again = 0; again < 2; ++again) {
                Make(gesture, PlaceOf(*tile));
                Run(0.3);
                // It is still his turn by the match data, so the turn alone can't be what keeps
                // the tile from being accepted.
                EXPECT_TRUE(Match().IsMyTurn());
                EXPECT_FALSE(tile->isAcceptable);
            }
            // Lets the tiles that were in flight arrive, since the checks below are about a table
            // at rest.
            Run(3);
            EXPECT_EQ(Match().table.Train().size(), moment.laid);
            EXPECT_TRUE(Level::I->TableScript->halos.empty());
            for (const Ref<SimpleBone>& held : Level::I->MyPlayer().simpleBones)
                EXPECT_TRUE(held->IsInHand());
            EXPECT_TRUE(Referee().Watch()) << "the table is at rest";
        }
    }
}

// A phone that has slept hears of it all at once.
TEST_F(GesturesTest, lay_a_tile_for_good_even_if_the_next_turn_begins_at_once) {
    LayFitting();
    // LayFitting returns while the tile still flies, so the other's turn begins before it has
    // landed.
    Level::I->OnTurnStart(1 - Match().myPlayerIndex);
    Run(5);
    EXPECT_TRUE(Referee().Watch());
    // Counts the tiles in the scene, not those in the match data, which had both before the
    // landing.
    EXPECT_EQ(Level::I->TableScript->TableBones.size(), 2u);
}

TEST_F(GesturesTest, take_no_tile_from_the_table_that_was_touched_again_before_it_was_laid) {
    SetTable(true);
    const Ref<SimpleBone> tile = &TileOf(fitting);
    glm::vec2 finger = PlaceOf(*tile);
    Make(gestures[0], finger);
    // Goes down again right after the tap that plays the tile and stays down while it flies to the
    // table.
    Pointer::Press(0, finger);
    Run(1.5);
    ASSERT_TRUE(tile->IsOnTable());
    for (int i = 0; i < 30; ++i) {
        // Thirty moves add up to 60 pixels sideways and 300 upwards, far enough to drag a tile
        // that could still be held.
        Pointer::Move(0, finger += glm::vec2(2, 10));
        Frames::Run(phoneFrame);
    }
    EXPECT_TRUE(tile->IsOnTable());
    Pointer::Release(0, finger);
    Run(2);
    EXPECT_TRUE(Referee().Watch());
}

TEST_F(GesturesTest, open_with_no_tile_that_was_held_while_a_higher_one_was_chosen) {
    const auto opening = [] { return Opening::Find(Match().players); };
    // Deals again until the player himself has to open, and with a double. Then there is one tile
    // that he must lay, and the others in his hand are wrong.
    do Level::I->ResetGame(true);
    while (!Match().IsMyPlayer(opening().seat) || !opening().bone.IsDouble());
    Frames::Run(phoneFrame);
    const Bone highest = opening().bone;
    const Ref<SimpleBone> held = *std::ranges::find_if(
        Level::I->MyPlayer().simpleBones, [&](const Ref<SimpleBone>& tile) { return tile->bone != highest; });
    // Straight above the tile, at 0.6 of the screen's height, so that it is held over the table.
    const glm::vec2 finger = {PlaceOf(*held).x, 0.6f * static_cast<float>(Screen::Size().y)};
    Pointer::Press(0, PlaceOf(*held));
    Frames::Run(phoneFrame);
    Pointer::Move(0, finger);
    Run(1);
    // The highest tile has become acceptable while another one is still being dragged. The small
    // move that follows makes the game look again at the dragged one, which must get no halo.
    ASSERT_TRUE(TileOf(highest).isAcceptable);
    EXPECT_TRUE(held->IsDragging());
    Pointer::Move(0, finger + glm::vec2(5, 5));
    Frames::Run(phoneFrame);
    EXPECT_TRUE(Level::I->TableScript->halos.empty());
    Pointer::Release(0, finger);
    Run(1);
    EXPECT_TRUE(Match().table.Train().empty());
    EXPECT_TRUE(held->IsInHand());
    EXPECT_FALSE(held->isAcceptable);
    // The wrong tile has not used up the opening: a tap on the right one still lays it.
    Make(gestures[0], PlaceOf(TileOf(highest)));
    Run(1);
    EXPECT_EQ(Match().table.Train().size(), 1u);
}

// The cover that keeps fingers away goes when the line comes back.
TEST_F(GesturesTest, end_the_drawing_with_the_tile_that_fits) {
    Services::Get<IDataService>()->Settings().General.SetAutomaticDraw(true);
    // All three have a six, so the first tile drawn fits, whichever it is, and the drawing has to
    // end there: the hand grows from 2 to 3 and the boneyard keeps 2.
    HaveToDraw({{1, 6}, {2, 6}, {3, 6}});
    const auto drawn = [] { return Level::I->MyPlayer().simpleBones.back(); };
    for (int i = 0; i < 200 && Level::I->MyPlayer().simpleBones.size() < 3; ++i) Frames::Run(phoneFrame);
    ASSERT_TRUE(DialogManager::Instance->IsLoading());
    // Comes while the cover is up, as the line above makes sure. The tap that follows has to reach
    // the tile all the same.
    MainManager::I->OnRecoverConnection.Raise();
    Frames::Run(phoneFrame);
    Make(gestures[0], PlaceOf(*drawn()));
    Run(3);
    EXPECT_EQ(Match().table.Train().size(), 2u);
    EXPECT_EQ(Match().boneyard.size(), 2u);
}

// Nothing that invites him to draw lies in the way, and the heap stays before his eye when that comes down.
TEST_F(GesturesTest, reach_every_tile_of_a_full_boneyard) {
    // Six tiles from 1-1 to 1-6, four from 2-2 to 2-6 without the 2-5 that is in his hand, and
    // four from 3-3 to 3-6 make the 14 that are expected below.
    std::vector<Bone> boneyard;
    for (const int low : {1, 2, 3}) {
        for (int high = low; high <= 6; ++high) {
            if (Bone(low, high) != other) boneyard.emplace_back(low, high);
        }
    }
    LevelCameraMovement& eye = Level::I->CameraMovement();
    const auto reachAll = [&](std::string_view moment) {
        ASSERT_EQ(Level::I->BoneyardBones.size(), 14u);
        // A copy, because the tiles of the hand are added to it and the level's own list must stay
        // as it is.
        std::vector<Ref<SimpleBone>> tiles = Level::I->BoneyardBones;
        tiles.insert(tiles.end(), Level::I->MyPlayer().simpleBones.begin(),
                     Level::I->MyPlayer().simpleBones.end());
        for (const Ref<SimpleBone>& tile : tiles) {
            // Asks what a finger at the middle of the tile would touch, so anything that lies over
            // it, a dialog or another tile, fails with its path.
            const Ref<SceneObject> touched = Pointer::ObjectAt(PlaceOf(*tile));
            EXPECT_EQ(touched, &tile->Object())
                << Screen::Size().x << ", " << moment << ": " << (touched ? touched->Path() : "nothing");
        }
    };
    for (const int width : {1440, 1920, 2400}) {
        Screen::SetSize({width, 1080});
        HaveToDraw(boneyard);
        // Puts the eye at the same place for both moments and all widths, so that none starts from
        // where the one before has left it.
        eye.Object().SetWorldPosition({0, 18, 0});
        Level::I->LeaverGotTableInfo();
        Run(3);
        reachAll("back at the table");

        eye.Object().SetWorldPosition({0, 18, 0});
        Level::I->OnTurnStart(Match().myPlayerIndex);
        Run(2);
        eye.ZoomOutAndCenter(*Level::I->TableScript);
        Run(2);
        reachAll("as the turn begins");
    }
    Screen::SetSize({1920, 1080});
}

TEST_F(GesturesTest, hold_no_tile_over_the_others_when_the_hands_are_laid_open) {
    AtTable::SetTable({fitting, other, {0, 1}}, {{4, 6}}, false);
    const std::vector<Ref<SimpleBone>> hand = Level::I->MyPlayer().simpleBones;
    Pointer::Press(0, PlaceOf(*hand[0]));
    Frames::Run(phoneFrame);
    Pointer::Move(0, PlaceOf(*hand[0]) + glm::vec2(0, 200));
    Frames::Run(phoneFrame);
    // The first tile is now held above the place of the second, and the finger is never released.
    Pointer::Move(0, PlaceOf(*hand[1]) + glm::vec2(0, 200));
    Frames::Run(phoneFrame);
    ASSERT_TRUE(hand[0]->IsDragging());

    PlayerBehavior& bot = *Level::I->Players[1];
    bot.SetRobot({});
    // The bot's only tile fits 6-6, so this move empties his hand and the hands are laid open
    // while the player still drags.
    bot.Object().Get<AILogic>()->StartMove(Bone(4, 6), 0);
    const auto areOpen = [&] { return std::ranges::all_of(hand, &SimpleBone::IsFlying); };
    for (int i = 0; i < 2000 && !areOpen(); ++i) Frames::Run(phoneFrame);
    ASSERT_TRUE(areOpen());
    for (std::size_t i = 0; i < hand.size(); ++i) {
        for (std::size_t j = 0; j < i; ++j) {
            // Compares where the tiles are flying to, not where they are, for each pair once: with
            // three tiles these are 1-0, 2-0 and 2-1.
            EXPECT_GT(glm::distance(hand[i]->calculatedTargetPosition, hand[j]->calculatedTargetPosition), 1);
        }
    }
}

TEST_F(GesturesTest, bring_the_eye_no_lower_than_where_the_boneyard_can_be_touched) {
    SetTable(true);
    SceneObject& eye = Level::I->CameraMovement().Object();
    const float lowest = eye.WorldPosition().y;
    const auto tapTwice = [cloth = Scenes::Find<CameraZoom>()] {
        // Both clicks come without a frame between them, so they count as a double tap.
        for (int i = 0; i < 2; ++i) cloth->PointerClick({});
        Run(1);
    };
    tapTwice();
    EXPECT_GT(eye.WorldPosition().y, lowest);
    eye.SetWorldPosition({0, lowest + 0.5f, 0}); // a move has brought it down again, but for a little
    // From half a unit above the lowest height the double tap goes down instead of out, and it
    // ends exactly at that height.
    tapTwice();
    EXPECT_EQ(eye.WorldPosition().y, lowest);
}

TEST_F(GesturesTest, only_one_finger_holds_a_tile) {
    SetTable(true);
    const glm::vec2 up(0, 0.4f * static_cast<float>(Screen::Size().y));
    const glm::vec2 places[] = {PlaceOf(TileOf(fitting)), PlaceOf(TileOf(other))};
    // The first finger still holds its tile when the second goes down on another.
    for (int finger = 0; finger < 2; ++finger) {
        Pointer::Press(finger, places[finger]);
        Frames::Run(phoneFrame);
        Pointer::Move(finger, places[finger] + up);
        Run(0.3);
    }
    EXPECT_TRUE(TileOf(fitting).IsDragging());
    // This shows that the second finger holds nothing. The count at the end could not, since 2-5
    // would not fit anyway.
    EXPECT_TRUE(TileOf(other).IsInHand());
    for (int finger = 0; finger < 2; ++finger) Pointer::Release(finger, places[finger] + up);
    Run(1);
    EXPECT_EQ(Match().table.Train().size(), 2u);
}

TEST_F(GesturesTest, a_dragged_tile_stops_only_below_a_banner_that_is_seen) {
    SetTable(true);
    AdManagerBase& ads = *AdManagerBase::I;
    const float height = static_cast<float>(Screen::Size().y);
    // Drags the fitting tile towards 0.9 of the height and returns how high it has come, as a part
    // of the height.
    const auto highest = [&] {
        const glm::vec2 start = PlaceOf(TileOf(fitting));
        Pointer::Press(0, start);
        Frames::Run(phoneFrame);
        Pointer::Move(0, {start.x, 0.9f * height});
        Frames::Run(phoneFrame);
        const float reached = PlaceOf(TileOf(fitting)).y / height;
        // Cancelled instead of released, so that the tile is not laid and can be dragged again for
        // the next measurement.
        Pointer::Cancel(0);
        Run(1);
        return reached;
    };
    EXPECT_NEAR(highest(), 0.9f, 0.01f);
    // The banner is wanted but not loaded, so this flag alone must not lower the limit. Once it is
    // loaded the tile stops at 0.75.
    EXPECT_TRUE(ads.IsBannerVisible) << "but there is none";
    ads.IsBannerLoaded = true;
    EXPECT_NEAR(highest(), 0.75f, 0.01f);
    ads.HideBanner();
    EXPECT_NEAR(highest(), 0.9f, 0.01f);
}

TEST_F(GesturesTest, the_back_key_closes_the_chat_before_it_asks_whether_to_leave) {
    const Ref<ChatUIBehaviour> chat = Scenes::Find<ChatUIBehaviour>();
    chat->TriggerAnimation();
    Run(1);
    ASSERT_TRUE(chat->IsShown);
    // Three presses of the same key: the first closes the chat and asks nothing, the second asks,
    // the third takes the question away.
    for (const bool isAsked : {false, true, false}) {
        Keys::Press(Keys::Key::Back);
        Run(1);
        EXPECT_FALSE(chat->IsShown);
        EXPECT_EQ(DialogManager::Instance->CheckOpenDialogsExists(), isAsked);
    }
}

TEST_F(GesturesTest, a_double_tap_beside_the_chat_only_closes_it) {
    const Ref<ChatUIBehaviour> chat = Scenes::Find<ChatUIBehaviour>();
    chat->ShowChat();
    Run(1);
    const glm::vec2 beside(0.4f * static_cast<float>(Screen::Size().x),
                           0.6f * static_cast<float>(Screen::Size().y));
    for (int i = 0; i < 2; ++i) {
        Pointer::Press(0, beside), Pointer::Release(0, beside);
        Run(0.1);
        // Checked after each tap, since the second must neither bring the chat back nor count as
        // something else.
        EXPECT_FALSE(chat->IsShown) << i;
    }
}

TEST_F(GesturesTest, a_phone_that_is_unfolded_or_turned_shows_the_first_tile_and_one_that_fits) {
    const glm::ivec2 before = Screen::Size();
    AtTable::SetTable({{5, 0}, {1, 0}, {2, 0}, {3, 0}, {4, 0}, {1, 1}, {2, 2}}, {{4, 4}}, false);
    // The middle of the tile has to lie between the right edge of the panel at the left and the
    // left edge of the chat button.
    const auto isFree = [](const Bone& bone) {
        const Rect panel = Level::I->UIManager->leftBotPanelRect->WorldRectangle(),
                   chat = Level::I->UIManager->chatButton->WorldRectangle();
        const float x = PlaceOf(TileOf(bone)).x;
        return x > panel.Max().x && x < chat.min.x;
    };
    // Goes from wide to narrow and back, so that each layout starts from the one that another
    // shape has left.
    for (const glm::ivec2 size : {glm::ivec2(2400, 1080), glm::ivec2(1440, 1080), glm::ivec2(2400, 1080),
                                  glm::ivec2(1920, 1080), glm::ivec2(1200, 1080)}) {
        Screen::SetSize(size);
        Run(0.5);
        EXPECT_TRUE(isFree({5, 0})) << size.x;
    }
    // Of these ten tiles only the last, 6-2, fits 6-6. In his own turn that is the one he has to
    // see, however narrow the screen.
    AtTable::SetTable({{5, 0}, {1, 0}, {2, 0}, {3, 0}, {4, 0}, {1, 1}, {2, 2}, {3, 3}, {4, 1}, {6, 2}},
                      {{4, 4}}, true);
    for (const int width : {2400, 1200, 1440}) {
        Screen::SetSize({width, 1080});
        Run(2);
        EXPECT_TRUE(isFree({6, 2})) << width;
    }
    Screen::SetSize(before);
}

TEST_F(GesturesTest, a_window_of_another_shape_shows_the_line_to_both_ends) {
    const auto isSeen = [](const Ref<TableBone>& tile) {
        // Across the screen this runs from 0 at the left edge to 1 at the right one.
        const float x = Level::I->CameraMain->WorldToViewport(tile->Object().WorldPosition()).x;
        return x > 0.08f && x < 0.92f; // with room for the next one
    };
    for (const bool hasToDraw : {false, true}) {
        Screen::SetSize({2400, 1080});
        AtTable::SetTable({other, {0, 1}}, {{4, 6}, {4, 4}}, false);
        for (const auto& [side, arm] :
             {std::pair(Direction::Right, std::vector<Bone>{{6, 1}, {1, 3}, {3, 5}, {5, 4}}),
              std::pair(Direction::Left, std::vector<Bone>{{6, 2}, {2, 0}, {0, 3}, {3, 4}})}) {
            // The first tile of an arm is joined to the 6-6 and names its side; the later ones are
            // turned to fit the tile before them. Two arms of four and the 6-6 make the nine tiles
            // expected below.
            Match().table.AddBone({arm[0], {6, 6}, side});
            for (std::size_t i = 1; i < arm.size(); ++i)
                Match().table.AddBone(TableBoneDescription::TurnTableBoneDescription(arm[i], arm[i - 1]));
        }
        Match().table.RestructureTrain();
        // Both arms end in a 4 and he holds 2-5 and 0-1, so in his turn he has to draw. The
        // boneyard then lies on the table too, and the line must still be seen to both ends.
        if (hasToDraw) Match().currentPlayerIndex = Match().myPlayerIndex;
        Level::I->LeaverGotTableInfo();
        Run(3);
        for (const int width : {2400, 1440, 1920, 1200}) {
            Screen::SetSize({width, 1080});
            Run(3);
            EXPECT_EQ(Level::I->TableScript->TableBones.size(), 9u);
            EXPECT_TRUE(std::ranges::all_of(Level::I->TableScript->TableBones, isSeen)) << width;
            EXPECT_EQ(Level::I->BoneyardScript->IsOnTable(), hasToDraw);
        }
    }
    Screen::SetSize({1920, 1080});
}
