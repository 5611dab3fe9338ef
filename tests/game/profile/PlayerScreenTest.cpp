/*
 * Walks through the player's window as she would, by taps and the back key, and checks where she
 * ends up. TapAt and PressBack act, let Settle wait for the transitions and return the name that
 * Place reads from the screen, so a test reads as a list of steps. What she owns and wears comes
 * from the profile reply, which some tests rewrite and have fetched again.
 */
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "game/data/player/PlayerData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/profile/screen/PlayerAvatarPageElement.h"
#include "game/ui/DialogManager.h"
#include "tests/game/core/RunningGame.h"

namespace {

constexpr const char* wearsHat = R"([{"_id":"hat","isActive":true},{"_id":"chef"}])";
constexpr const char* wearsChefsHat = R"([{"_id":"hat"},{"_id":"chef","isActive":true}])";

// Ana looks at herself. She owns two portraits.
struct PlayerScreenTest : RunningGame {
    PlayerScreenTest() {
        // Before the menu opens, so that its first profile already brings both portraits.
        TellPortraits(wearsHat);
        OpenMenu();
        SignInWithFacebook();
        Run(3);
    }

    void TellPortraits(const std::string& avatars) {
        server.replies["profile"].Set("avatars", Json::Parse(avatars));
    }

    static SceneObject& At(std::string_view path) {
        return *MainMenuManager::I->Object().Find("screens")->Find(path);
    }
    static SceneObject& InWindow(std::string_view path) { return *At("windows/player/window").Find(path); }
    // A page that is fading counts as hidden up to an opacity of 0.9, so the answer is of use once
    // the screen has come to rest.
    static bool Shows(std::string_view path) {
        const SceneObject& object = InWindow(path);
        return object.IsActiveInHierarchy() && object.Get<GroupOpacity>()->opacity > 0.9f;
    }
    // Where she is: in the window its tab or page, else the screen of the menu.
    static std::string Place() {
        const WindowType window = MenuHistory::CurrentWindow();
        if (window != WindowType::PlayerScreen) return WindowTypeUtility::ToString(window);
        // Names are joined, so two pages seen at once give a text such as "himselfportraits", and
        // an empty window gives an empty one. Neither matches what a test expects.
        std::string seen;
        for (const char* page :
             {"profile/besideCard/himself", "profile/wide/friends", "profile/wide/leaders", "portraits"}) {
            if (Shows(page)) seen += InWindow(page).name;
        }
        return seen;
    }
    // Also once she has waited for goods of the store that do not come.
    static std::string Settle() {
        // The first 0.1 lets the tap begin a change. Then it waits up to 50 * 0.1 = 5 seconds for
        // the menu to accept another, and one more second for the pages to come to rest.
        Run(0.1);
        for (int i = 0; i < 50 && MainMenuManager::I->menuHistory->CanNotSwitchWindow(); ++i) Run(0.1);
        Run(1);
        if (MenuHistory::CurrentWindow() == WindowType::Store) Run(11);
        return Place();
    }
    static std::string TapAt(SceneObject& button) {
        Tap(button);
        return Settle();
    }
    static std::string PressBack() {
        Keys::Press(Keys::Key::Back);
        return Settle();
    }
    // Has to start from the menu. It goes by way of her own page, as the edit button is on the
    // card there, and so back leads from the portraits to that page first.
    static std::string OpenPortraits() {
        TapAt(At("edges/top/plate"));
        return TapAt(InWindow("card/edit"));
    }

    // 1 is the hat and 2 the chef's hat, both hers from the start. 3 is locked until a profile
    // brings it.
    static PlayerAvatarPageElement& Portrait(int number) { // after the example
        return *InWindow("portraits/list/content")
                    .Children()[static_cast<std::size_t>(number)]
                    ->Get<PlayerAvatarPageElement>();
    }
    static bool IsMarked(int number) { return Portrait(number).GetHalo()->Object().IsActiveInHierarchy(); }
};

}

TEST_F(PlayerScreenTest, opens_by_the_plate_and_leads_everywhere_and_back) {
    EXPECT_EQ(TapAt(At("edges/top/plate")), "himself");
    EXPECT_EQ(TapAt(InWindow("profile/tabs/toLeaders")), "leaders");
    EXPECT_FALSE(InWindow("card").IsActive()) << "the list needs its room";
    EXPECT_EQ(TapAt(InWindow("profile/tabs/toFriends")), "friends");
    EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists());
    EXPECT_EQ(TapAt(InWindow("profile/tabs/toHimself")), "himself");
    EXPECT_EQ(TapAt(InWindow("card/charm")), "rings");
    EXPECT_EQ(PressBack(), "himself");
    EXPECT_EQ(TapAt(InWindow("card/edit")), "portraits");
    EXPECT_FALSE(InWindow("card/edit").IsActive());
    EXPECT_EQ(TapAt(InWindow("portraits/back")), "himself");
    EXPECT_TRUE(InWindow("card/edit").IsActive());
    EXPECT_EQ(TapAt(InWindow("card/edit")), "portraits");
    EXPECT_EQ(PressBack(), "himself");
    // Leaves the window from a tab where the card is hidden. If it opened on that tab again,
    // OpenPortraits would find no edit button to tap.
    TapAt(InWindow("profile/tabs/toLeaders"));
    EXPECT_EQ(TapAt(InWindow("close")), "scroll_main_menu");
    EXPECT_EQ(OpenPortraits(), "portraits") << "it begins anew";
    EXPECT_EQ(TapAt(InWindow("close")), "scroll_main_menu");
    EXPECT_EQ(TapAt(At("edges/top/plate")), "himself");
    EXPECT_EQ(PressBack(), "scroll_main_menu");
}

TEST_F(PlayerScreenTest, is_never_empty_however_fast_she_taps) {
    TapAt(At("edges/top/plate"));
    // The key comes at different moments of the change, from right after the tap to 0.2 seconds
    // into it.
    for (const double seconds : {0.0, 0.04, 0.1, 0.2}) {
        Tap(InWindow("card/edit"));
        Run(seconds);
        Keys::Press(Keys::Key::Back);
        EXPECT_EQ(Settle(), "himself") << seconds;
        Tap(InWindow("profile/tabs/toFriends"));
        Run(seconds);
        Tap(InWindow("profile/tabs/toHimself")); // not heard while a page still moves out
        // One more tap is allowed if the other came too early. An empty or a mixed window still
        // fails, as its name is neither of the two.
        if (Settle() == "friends") TapAt(InWindow("profile/tabs/toHimself"));
        EXPECT_EQ(Place(), "himself") << seconds;
    }
    TapAt(InWindow("card/edit"));
    Tap(InWindow("portraits/back"));
    EXPECT_EQ(TapAt(InWindow("portraits/back")), "himself") << "two taps are one step";
}

TEST_F(PlayerScreenTest, leads_to_the_store_and_takes_her_back) {
    TapAt(At("edges/top/plate"));
    EXPECT_EQ(TapAt(InWindow("profile/besideCard/himself/page/tileSkins/store")), "store");
    EXPECT_EQ(PressBack(), "himself");
    // The store counts as one step: the first back led to the page she came from, and this one
    // leaves the window.
    EXPECT_EQ(PressBack(), "scroll_main_menu");
    // Both ways into the store, the button for more and a locked portrait, must lead back by the
    // same steps.
    for (const bool isByLocked : {false, true}) {
        OpenPortraits();
        EXPECT_EQ(TapAt(isByLocked ? Portrait(3).Object() : InWindow("portraits/list/content/more")),
                  "store");
        EXPECT_EQ(PressBack(), "portraits");
        EXPECT_EQ(PressBack(), "himself");
        EXPECT_EQ(PressBack(), "scroll_main_menu");
    }
}

TEST_F(PlayerScreenTest, takes_another_name_where_hers_stands) {
    TapAt(At("edges/top/plate"));
    const SceneObject& name = InWindow("card/line/name");
    // The name is itself the text field, so typing begins with no button in between.
    Tap(name);
    EXPECT_TRUE(name.Get<TextField>()->IsTyping());
}

TEST_F(PlayerScreenTest, changes_her_portrait_when_the_server_agrees) {
    OpenPortraits();
    EXPECT_TRUE(IsMarked(1));
    EXPECT_FALSE(IsMarked(2));
    server.TakeNames();
    TapAt(Portrait(1).Object());
    EXPECT_EQ(std::ranges::count(server.TakeNames(), "activeAvatar"), 0) << "she wears it already";

    const Json none;
    // A refusal and a missing reply have to end alike: the mark stays where it was, and one
    // request has gone out.
    for (const Json& reply : {Json().Add("code", 1), none}) {
        server.replies["activeAvatar"] = reply;
        TapAt(Portrait(2).Object());
        // Without a reply the loading dialog has to give up first. TapAt has already run for at
        // least 1.1 seconds, so this makes more than 11.
        Run(reply.IsMissing() ? 10 : 0);
        EXPECT_FALSE(DialogManager::Instance->IsLoading());
        EXPECT_TRUE(IsMarked(1));
        EXPECT_FALSE(IsMarked(2));
        EXPECT_EQ(std::ranges::count(server.TakeNames(), "activeAvatar"), 1);
        Hub().networkService->UpdateProfile(); // settles it, and she can try again
        Run(1);
    }

    server.replies["activeAvatar"] = Json().Add("code", 0);
    // Set before the tap, so that a profile fetched after the change names the chef's hat too.
    TellPortraits(wearsChefsHat);
    TapAt(Portrait(2).Object());
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
    EXPECT_FALSE(IsMarked(1));
    EXPECT_TRUE(IsMarked(2));
    EXPECT_EQ(InWindow("card/portrait/picture").Get<Image>()->picture->ResourcePath(), "portrait-chef");
}

TEST_F(PlayerScreenTest, shows_a_portrait_that_she_has_got_meanwhile) {
    OpenPortraits();
    const Text& count = *InWindow("portraits/count").Get<Text>();
    EXPECT_EQ(count.text, "2 / 14");
    // One more in the profile raises the first number from 2 to 3, and the cap is marked without
    // the page being opened again.
    TellPortraits(R"([{"_id":"hat"},{"_id":"chef"},{"_id":"cap","isActive":true}])");
    Hub().networkService->UpdateProfile();
    Run(1);
    EXPECT_EQ(count.text, "3 / 14");
    EXPECT_TRUE(IsMarked(3));
}

TEST_F(PlayerScreenTest, shows_the_ring_that_she_has_chosen) {
    TapAt(At("edges/top/plate"));
    const Image& ring = *InWindow("card/charm/worn").Get<Image>();
    EXPECT_EQ(ring.picture->ResourcePath(), "ring-none");
    for (const char* id : {"hawaii", "regalis", "of-a-newer-game"}) {
        server.replies["profile"].Set("activeCharm", Json().Add("id", id));
        Hub().networkService->UpdateProfile();
        Run(1);
        // The game does not know the last id and falls back to "ring-none". One side has to be a
        // std::string, or == would compare addresses.
        const std::string expected = id == std::string("of-a-newer-game") ? "none" : id;
        EXPECT_EQ(ring.picture->ResourcePath(), "ring-" + expected);
        // Whatever the ring does on a change has to be over after a second, with the ring at its
        // normal size.
        EXPECT_NEAR(ring.Object().Scale().x, 1, 0.1);
    }
}

TEST_F(PlayerScreenTest, has_two_rows_for_rings_on_a_square_screen) {
    // 1440 / 1080 is 4:3. It is set before the window opens, so that the page is laid out for it.
    Screen::SetSize({1440, 1080});
    TapAt(At("edges/top/plate"));
    const auto rings = InWindow("profile/besideCard/himself/page/rings/shelf/row").Children();
    const auto isInFirstRow = [&](const SceneObject* ring) {
        // Child 1 is the first ring. Those exactly as high share its row, and hidden ones do not
        // count.
        return ring->IsActive() && ring->Position().y == rings[1]->Position().y;
    };
    EXPECT_EQ(std::ranges::count_if(rings, isInFirstRow), 8);
}
