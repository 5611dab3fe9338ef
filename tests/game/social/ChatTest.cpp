/*
 * Drives the chat panel of a running match by taps and swipes and reads the outcome off the scene
 * tree: which bubble is active at a seat, which page is showing, where the panel lies. The fixture
 * seats the player with bots, puts three packs in the store and gives him two of them, so that
 * page numbers and element ids are known beforehand. Panels and bubbles need time to come and go,
 * so a wait stands between an action and the look at its result. The last test uses a server
 * instead and a scripted second player.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Random.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/core/MainManager.h"
#include "game/data/SettingsData.h"
#include "game/data/player/PlayerData.h"
#include "game/match/SelfPlayer.h"
#include "game/match/chat/ChatManager.h"
#include "game/match/chat/ChatUI.h"
#include "game/match/chat/ChatUIBehaviour.h"
#include "game/match/chat/ColorUIChatButton.h"
#include "game/match/hud/PlayerUI.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/ui/chat/ChatPacksSmileyContent.h"
#include "tests/game/match/AtTable.h"
#include "tests/game/net/OnlineGame.h"

namespace {

// Falls back to the phrase even when that is inactive too, so the result means something only
// while the seat is speaking.
SceneObject& BubbleAt(int seat) {
    const SceneObject& panel = Level::I->Players.at(static_cast<std::size_t>(seat))->UIData->Object();
    SceneObject& smiley = *panel.Find("speech/smileyBubble");
    return smiley.IsActive() ? smiley : *panel.Find("speech/phrase");
}

// Rectangles that merely share an edge do not overlap: for x from 0 to 10 and from 10 to 20 the
// test 10 < 10 fails.
bool Overlap(const Rect& a, const Rect& b) {
    return a.min.x < b.Max().x && b.min.x < a.Max().x && a.min.y < b.Max().y && b.min.y < a.Max().y;
}

// What somebody says at the moment. A smiley is a "*".
std::string SaidAt(int seat) {
    // Silence gives the empty string, and a smiley wins if both bubbles should be active.
    const SceneObject& panel = Level::I->Players.at(static_cast<std::size_t>(seat))->UIData->Object();
    if (panel.Find("speech/smileyBubble")->IsActive()) return "*";
    const Ref<SceneObject> phrase = panel.Find("speech/phrase");
    return phrase->IsActive() ? phrase->Get<Text>()->text : "";
}

ChatUI& Chat() {
    return *Scenes::Find<ChatUI>();
}

// Counts from 0 within the page that is showing, so index 1 is a phrase on the first page and a
// smiley after the swipe to the second.
SceneObject& ButtonOf(int element) {
    return *Chat().MessageScrollHolder()->content->Children()[static_cast<std::size_t>(element)];
}

// Against a bot, with a pack of phrases and one of smileys, which is new. The store has another one between
// them.
struct ChatTest : AtTable {
    static IDataService& Data() { return *Services::Get<IDataService>(); }

    // The seed makes the random draws repeatable, and the screen has its size before anything is
    // laid out on it.
    void SetUp() override {
        Screen::SetSize({1920, 1080});
        Random::Seed(1);
        Begin();
        SitDownToTalk(2);
    }
    // Can be called again in the middle of a test for a table of another size. It then hands out
    // the packs and announces the store anew.
    static void SitDownToTalk(int players) {
        SitDown({.players = players});
        Run(0.1);
        // The middle id has no entry in the store and must not leave an empty page: three ids give
        // two pages, 0 for table-talk and 1 for the smileys.
        Data().Player().chatpacks = {"table-talk", "not-in-the-store", "smileys"};
        // Eight phrases make the buttons 0 to 7. The player does not own kind-words, so it has no
        // page, but others may still say something out of it.
        const std::vector<ChatPackStoreData> store = {
            {._id = "table-talk", .data = std::vector<std::string>(8), .order = "0"},
            {._id = "kind-words", .data = {""}, .order = "1"},
            {._id = "smileys", .data = {"", ""}, .isNew = true, .order = "2"}};
        // The settings get the packs before the event is raised, so a listener that reads them
        // there finds the same as in the argument.
        Data().Settings().ChatPack.SetChatPackData(store);
        Services::Get<NetworkService>()->OnStoreChatpackLoaded.Raise(store);
    }
    static void Open() {
        Chat().ChatAnimation()->ButtonPressed();
        Run(0.5);
    }
    // Else the panel would make room for the boneyard.
    static void LetLay() { SetTable({{3, 6}, {0, 1}}, {{4, 6}}, true); }
    // Without an acceptable tile he would have to draw, and the boneyard on the table closes the
    // panel.
    static bool CanLay() {
        return Match().IsMyTurn() &&
               std::ranges::any_of(Level::I->MyPlayer().simpleBones, &SimpleBone::isAcceptable);
    }
    // Begins on the title, so no button is hit. A negative distance turns to the next page, a
    // positive one to the page before.
    static void Wipe(float distance) { Drag(MiddleOf(Chat().ChatTitle()->Object()), distance, 0.2); }
};

class OnlineChatTest : public OnlineGame {};

}

TEST_F(ChatTest, a_bot_answers_from_its_seat_after_a_moment) {
    LetLay();
    Open();
    Tap(ButtonOf(1));
    EXPECT_FALSE(Chat().ChatAnimation()->IsShown);
    EXPECT_EQ(SaidAt(0), "Good luck!");
    // The answer has to come between 1.5 and 4.5 seconds after the phrase. By the end of that time
    // his own bubble must be gone while the bot's is still there.
    Run(1.5);
    EXPECT_EQ(SaidAt(1), "");
    Run(3);
    EXPECT_NE(SaidAt(1), "");
    EXPECT_EQ(SaidAt(0), "");
}

TEST_F(ChatTest, each_pack_has_a_page_that_a_finger_turns) {
    // The halo belongs to a new pack that has not been looked at yet. It goes out once its page
    // has been shown.
    const auto isMarked = [](int page) {
        const auto dots = Chat().DotButton()->Parent()->GetAllDown<Toggle>();
        return dots[static_cast<std::size_t>(page)]->Object().Find("halo")->IsActive();
    };
    LetLay();
    Open();
    EXPECT_EQ(Chat().ChatTitle()->text, "Table talk");
    // Nothing lies before the first page, so this swipe must leave him on page 0.
    Wipe(200);
    EXPECT_EQ(Chat().CurrentDotId(), 0);
    EXPECT_FALSE(isMarked(0));
    EXPECT_TRUE(isMarked(1));
    for (int i = 0; i < 2; ++i) { // there is none behind the last one
        Wipe(-200);
        Run(0.3);
        EXPECT_EQ(Chat().CurrentDotId(), 1);
        EXPECT_EQ(Chat().ChatTitle()->text, "Smileys");
        EXPECT_FALSE(isMarked(1));
    }
    Tap(ButtonOf(1));
    EXPECT_EQ(SaidAt(0), "*");
}

TEST_F(ChatTest, the_open_panel_hides_no_tile_of_the_line) {
    const auto isLongEnough = [] { return Match().table.Train().size() >= 10 && CanLay(); };
    // A SelfPlayer plays for him until the line has ten tiles and he could lay another. The two
    // seconds after its removal may change the turn, so the condition is checked again and play
    // goes on if need be, at most 20 times.
    for (int stops = 0; stops < 20 && !isLongEnough(); ++stops) {
        Own<SelfPlayer> player = Make<SelfPlayer>();
        for (int i = 0; i < 3000 && !isLongEnough(); ++i) Frames::Run(frameSeconds);
        player = nullptr;
        Run(2); // he may just have laid a tile
    }
    for (const glm::ivec2 screen : {glm::ivec2(1440, 1080), {1920, 1080}, {2400, 1080}}) {
        SCOPED_TRACE(screen.x);
        Screen::SetSize(screen);
        Run(0.1);
        Open();
        Run(1.5);
        const SceneObject& panel = *Chat().Object().Find("place");
        // The panel lies in the space of its canvas and the tiles in that of the table. Only as
        // screen positions can the two be compared.
        const float edge = Canvas::Of(panel)->ToScreen(glm::vec3(panel.WorldRectangle().min, 0)).x;
        ASSERT_GE(Level::I->TableScript->TableBones.size(), 10u);
        for (const Ref<TableBone>& tile : Level::I->TableScript->TableBones) {
            // Half a unit to the right of the tile's position is taken for its end.
            const glm::vec3 end = tile->Object().WorldPosition() + glm::vec3(0.5f, 0, 0);
            EXPECT_LT(Level::I->CameraMain->WorldToScreen(end).x, edge);
        }
        Chat().ChatAnimation()->HideChat();
    }
}

TEST_F(ChatTest, the_open_panel_hangs_beside_all_that_the_others_say) {
    for (const int players : {2, 4}) {
        if (players > 2) SitDownToTalk(players);
        for (const glm::ivec2 screen : {glm::ivec2(1440, 1080), {1920, 1080}, {2400, 1080}}) {
            SCOPED_TRACE(fmt::format("{} players, {} wide", players, screen.x));
            Screen::SetSize(screen);
            Run(0.1);
            Open();
            // The panel stays first in the list. Each bubble is compared with all that are there
            // before it joins them, so every pair is checked once.
            std::vector<Rect> places = {Chat().Object().Find("place")->WorldRectangle()};
            const Rect page = Chat().MessageScrollHolder()->Object().WorldRectangle();
            const Rect lastPhrase = ButtonOf(7).WorldRectangle();
            // All eight phrases have to fit on the page without scrolling.
            EXPECT_TRUE(page.Contains(lastPhrase.min) && page.Contains(lastPhrase.Max()));
            for (const char* element : {"kind-words.01", "smileys.01"}) {
                for (int seat = 1; seat < players; ++seat) {
                    const SimplePlayerInfo& player = Match().players.at(static_cast<std::size_t>(seat));
                    // Goes straight to the manager, so that all the others speak at the same
                    // moment.
                    Scenes::Find<ChatManager>()->GetMessage(player.Id, element);
                }
                Run(0.5);
                for (int seat = 1; seat < players; ++seat) {
                    const Rect bubble = BubbleAt(seat).WorldRectangle();
                    for (const Rect& other : places)
                        EXPECT_FALSE(Overlap(bubble, other)) << element << " at " << seat;
                    places.push_back(bubble);
                }
                // Drops the bubbles but keeps the panel, since the next bubbles appear at the same
                // seats.
                places.resize(1);
            }
            Chat().ChatAnimation()->HideChat();
            Run(0.5);
        }
    }
}

TEST_F(ChatTest, who_has_to_draw_sees_the_whole_table) {
    MainManager::I->SetLostConnectionMain(false);
    Chat().ChatAnimation()->EnableChatConstantly();
    const SceneObject& button = Scenes::Find<ColorUIChatButton>()->Object();
    Tap(button);
    ASSERT_TRUE(Chat().ChatAnimation()->IsShown);
    // With the 1-2 he cannot lay, so the boneyard comes out, closes the panel and keeps the button
    // from opening it. With the 1-6 further down, the same tap works again.
    SetTable({{1, 2}}, {{3, 4}}, true);
    ASSERT_TRUE(Level::I->BoneyardScript->IsOnTable());
    EXPECT_FALSE(Chat().ChatAnimation()->IsShown);
    Tap(button);
    EXPECT_FALSE(Chat().ChatAnimation()->IsShown);
    SetTable({{1, 6}}, {{3, 4}}, true);
    Tap(button);
    EXPECT_TRUE(Chat().ChatAnimation()->IsShown);
}

TEST_F(ChatTest, only_a_smileys_own_number_gives_its_picture) {
    const ChatPacksSmileyContent& smileys = *Chat().Object().GetDown<ChatPacksSmileyContent>();
    EXPECT_TRUE(smileys.GetChatSpriteById("smileys.11"));
    // 11 is the last number with a picture. The others go one too far, lack a number, have a sign
    // or letters in it, or name another pack; "1x" must not pass for 1.
    for (const char* id :
         {"smileys.12", "smileys.", "smileys.x", "smileys.1x", "smileys.-1", "smileys", "table-talk.00"}) {
        EXPECT_FALSE(smileys.GetChatSpriteById(id)) << id;
    }
}

TEST_F(OnlineChatTest, two_players_talk_at_one_table) {
    const Own<ScriptedPlayer> rui = Make<ScriptedPlayer>(server->Address());
    rui->SignIn("register/guest?userName=Rui");
    OpenGame();
    player = nullptr;
    ASSERT_TRUE(WaitUntil(5, [&] { return rui->main && rui->main->IsOpen(); }));
    rui->Ask("chooseRoom", Json::Object().Add("templateId", "zezeda-rirav-2"));
    const AsyncResult<> hasBegun;
    Routines::StartFree(MatchAlone::Begin({.players = 2, .isOnline = true}, hasBegun));
    ASSERT_TRUE(WaitUntil(60, [=] { return !hasBegun.IsPending(); }));
    Wait(3);
    Chat().ChatAnimation()->ButtonPressed();
    Wait(0.5);
    Tap(ButtonOf(0));
    ASSERT_TRUE(WaitUntil(2, [&] { return rui->HasHeard("incomingMessage"); }));
    // The id of the phrase travels, not its text. Each side looks the words up by itself.
    EXPECT_EQ(rui->Heard("incomingMessage")["message"].Text(), "table-talk.00");

    rui->AskGame("sendMessage", Json::Object().Add("userId", rui->id).Add("message", "table-talk.03"));
    Wait(0.5);
    // Online he may have either seat, and with two players 1 minus his index is the other one: 0
    // gives 1 and 1 gives 0.
    EXPECT_EQ(SaidAt(1 - Data().Match().myPlayerIndex), "Thank you!");
}
