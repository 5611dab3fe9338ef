/*
 * Walks through the store in the running game and checks which page each tap or back press leads
 * to, then what the pages show and sell. At finds an object by its path, TapAt and PressBack act
 * and wait through Settle, and Title names the place reached, so most steps are one comparison of
 * titles. Tests that act in the middle of a move use Tap and Run directly and settle afterwards.
 * An empty title means that she is outside of the store.
 */
#include "engine/input/Keys.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Text.h"
#include "game/data/conditions/NeedChipsUpsellCondition.h"
#include "game/data/goods/StoreData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/store/StoreFullscreenWindowBehavior.h"
#include "game/ui/DialogManager.h"
#include "tests/Allocations.h"
#include "tests/game/core/RunningGame.h"

namespace {

using Page = StoreSubPageBehavior::SubPageType;

// Ana walks through the store with her finger and the back key.
struct StoreWindowTest : RunningGame {
    StoreWindowTest() {
        OpenMenu();
        Run(3);
    }

    static SceneObject& At(std::string_view path) {
        // The path starts below "screens" and must exist, since the result is used unchecked.
        return *MainMenuManager::I->Object().Find("screens")->Find(path);
    }
    static StoreFullscreenWindowBehavior& Store() {
        return *MainMenuManager::I->info->GetWindow<StoreFullscreenWindowBehavior>(WindowType::Store);
    }

    // Where she is: the title of the store's page, or nothing outside of it.
    static std::string Title() {
        if (MenuHistory::CurrentWindow() != WindowType::Store) return "";
        std::string seen;
        // The page's name is on one of two texts, whichever is more than half opaque. If both
        // were, their names would be joined, as in "StoreChips", and no comparison would match.
        for (const char* title : {"title1", "title2"}) {
            const SceneObject& object = *Store().Object().Find("room")->Find(title);
            if (object.Get<GroupOpacity>()->opacity > 0.5f) seen += object.Get<Text>()->text;
        }
        return seen;
    }
    // Also once she has waited for goods that do not come.
    static std::string Settle() {
        // The first tenth of a second lets the move begin; before that, the menu might not yet say
        // that it is busy.
        Run(0.1);
        // Waits while the menu refuses to switch, for five seconds at most, so a move that never
        // ends fails a check and does not hang the test.
        for (int i = 0; i < 50 && MainMenuManager::I->menuHistory->CanNotSwitchWindow(); ++i) Run(0.1);
        Run(1);
        // A loading dialog would take the next tap, so its time is waited out.
        if (DialogManager::Instance->IsLoading()) Run(11);
        return Title();
    }
    static std::string TapAt(std::string_view path) {
        Tap(At(path));
        return Settle();
    }
    static std::string PressBack() {
        Keys::Press(Keys::Key::Back);
        return Settle();
    }
};

}

TEST_F(StoreWindowTest, leads_from_its_main_page_to_each_other_one_and_back) {
    const struct {
        const char* card;
        const char* title;
    } pages[] = {
        {"toChips", "Chips"},          {"toGoldBones", "Gold bones"}, {"toTokens", "Tokens"},
        {"toTileSkins", "Tile skins"}, {"toPortraits", "Portraits"},  {"toPhrases", "Phrases"},
    };
    EXPECT_EQ(TapAt("edges/bar/bar0"), "Store");
    bool isByKey = false;
    for (const auto& page : pages) {
        EXPECT_EQ(TapAt(std::string("windows/store/room/main/cards/") + page.card), page.title);
        // Alternates the two ways back: Chips is left by the key, Gold bones by the button on the
        // page, and so on.
        isByKey = !isByKey;
        EXPECT_EQ(isByKey ? PressBack() : TapAt("windows/store/room/back"), "Store") << page.title;
    }
    EXPECT_EQ(PressBack(), "");
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
}

TEST_F(StoreWindowTest, is_left_at_once_from_the_page_that_a_balance_led_to) {
    const struct {
        const char* balance;
        const char* title;
    } pages[] = {{"chips", "Chips"}, {"goldBones", "Gold bones"}, {"tokens", "Tokens"}};
    for (const auto& page : pages) {
        EXPECT_EQ(TapAt(std::string("edges/top/balances/") + page.balance), page.title);
        // A second balance changes the page without adding a step, so one press on back still
        // leaves the store.
        EXPECT_EQ(TapAt("edges/top/balances/tokens"), "Tokens");
        EXPECT_EQ(TapAt("windows/store/room/back"), "");
        EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    }
    // Opened from the bar, the store starts at its main page again and not at the one that the
    // last balance led to.
    EXPECT_EQ(TapAt("edges/bar/bar0"), "Store");
}

TEST_F(StoreWindowTest, leads_back_to_the_window_that_sent_her) {
    MainMenuWindowsInfo& windows = *MainMenuManager::I->info;
    windows.OpenWindow(WindowType::PlayerScreen);
    Settle();
    // The second argument is the window to return to. Back therefore skips the store's main page.
    windows.OpenStore(Page::Avatars, WindowType::PlayerInfoAvatars);
    EXPECT_EQ(Settle(), "Portraits");
    EXPECT_EQ(PressBack(), "");
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::PlayerScreen);
    PressBack(); // from her portraits
    PressBack();
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
    // The next time, a page is again one step from the main one.
    EXPECT_EQ(TapAt("edges/bar/bar0"), "Store");
    EXPECT_EQ(TapAt("windows/store/room/main/cards/toPhrases"), "Phrases");
    EXPECT_EQ(PressBack(), "Store");
}

TEST_F(StoreWindowTest, is_where_she_comes_back_to_with_her_free_chips) {
    const auto findFreeChips = [] {
        EXPECT_EQ(TapAt("edges/top/balances/chips"), "Chips");
        TapAt("windows/store/room/chips/middle/source/ways/free");
        // TapAt gives no title here, as she is outside of the store, so the window is checked
        // instead.
        EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::FreeChips);
    };
    findFreeChips();
    // Back from the free chips leads to the main page of the store, not to Chips, where she left
    // it.
    EXPECT_EQ(PressBack(), "Store");
    EXPECT_EQ(PressBack(), "");
    findFreeChips();
    // Leaving the free chips by a balance instead makes that page the only step, and back goes
    // straight to the menu.
    EXPECT_EQ(TapAt("edges/top/balances/tokens"), "Tokens");
    EXPECT_EQ(PressBack(), "");
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::MainMenuScroll);
}

TEST_F(StoreWindowTest, is_left_by_one_press_also_after_a_look_into_the_settings) {
    MainMenuManager::I->info->OpenWindow(WindowType::Setting);
    Settle();
    // A look at another tab of the settings must leave no step behind that the store's back button
    // would have to use up first.
    MainMenuManager::I->menuHistory->SettingsTabPress(SettingsTabType::Faq);
    PressBack();
    EXPECT_EQ(TapAt("edges/bar/bar0"), "Store");
    EXPECT_EQ(TapAt("windows/store/room/back"), "");
}

TEST_F(StoreWindowTest, takes_no_other_step_while_a_page_moves) {
    TapAt("edges/bar/bar0");
    Tap(At("windows/store/room/main/cards/toChips"));
    // The page is on its way now. The balance, the key and the back button are tried in turn, and
    // none may change where it arrives.
    Run(0.1);
    Tap(At("edges/top/balances/tokens"));
    Keys::Press(Keys::Key::Back);
    Tap(At("windows/store/room/back"));
    EXPECT_EQ(Settle(), "Chips");
    // Had one of the three been kept for later, this single step back would not end on the main
    // page.
    EXPECT_EQ(TapAt("windows/store/room/back"), "Store");
}

TEST_F(StoreWindowTest, sells_nothing_to_the_second_half_of_a_double_tap) {
    const std::vector<BoneSkinServerData> skins(12, {._id = "ebony", .buyId = "ebony", .priceGoldBones = 80});
    const auto isBoughtAfter = [&](double seconds) {
        const SceneObject& card = At("windows/store/room/main/cards/toTileSkins");
        // Taken before the first tap, because the card moves away with its page and the second tap
        // has to hit the same spot of the screen.
        const glm::vec2 place = MiddleOf(card);
        Tap(place);
        // The goods are handed over at once instead of waiting for an answer, so that a tile skin
        // can lie under the finger as early as possible.
        Services::Get<NetworkService>()->OnStoreBonesLoaded.Raise(skins);
        Run(seconds);
        // Empties the list of requests, so that only those made after the second tap are looked
        // at.
        server.TakeNames();
        Tap(place);
        EXPECT_EQ(Settle(), "Tile skins");
        const std::vector<std::string> asked = server.TakeNames();
        // Back to the main page, where the next call needs the card.
        PressBack();
        return std::ranges::find(asked, "buy") != asked.end();
    };
    server.replies["buy"] = Json();
    TapAt("edges/bar/bar0");
    for (const double seconds : {0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7})
        EXPECT_FALSE(isBoughtAfter(seconds)) << seconds;
    // The proof that the spot does sell: without it, the refusals above could come from a tap that
    // hits nothing.
    EXPECT_TRUE(isBoughtAfter(1.5));
}

TEST_F(StoreWindowTest, says_more_chips_to_who_lacks_them_and_only_then) {
    for (const int visit : {1, 2}) {
        // The object is gone after this line while the store opens on the next one, so the wish is
        // kept outside of it. One visit uses it up: the next title is "Chips" again. The second
        // round shows that it can be set anew.
        NeedChipsUpsellCondition().SetNeedToFormatStoreHeader(true);
        MainMenuManager::I->info->OpenStore(Page::DominoChips, WindowType::None);
        EXPECT_EQ(Settle(), "More chips") << visit;
        PressBack();
        EXPECT_EQ(TapAt("edges/top/balances/chips"), "Chips");
        PressBack();
    }
}

TEST_F(StoreWindowTest, shows_each_pack_with_the_picture_of_its_place) {
    TapAt("edges/top/balances/chips");
    const SceneObject& packs = At("windows/store/room/chips/middle/packs");
    std::string seen;
    for (const SceneObject* pack : packs.Children()) {
        // Places without a pack are hidden and must not count.
        if (!pack->IsActive()) continue;
        seen += pack->Find("amount/number")->Get<Text>()->text + " ";
        seen += std::string(pack->Find("field/picture")->Get<Image>()->picture->ResourcePath()) + "\n";
    }
    EXPECT_EQ(seen, "5,000 pack-chips-1\n12,500 pack-chips-2\n25,000 pack-chips-3\n50,000 pack-chips-4\n"
                    "75,000 pack-chips-5\n100,000 pack-chips-6\n");
}

TEST_F(StoreWindowTest, scrolls_through_many_goods_without_asking_for_memory) {
    TapAt("edges/bar/bar0");
    TapAt("windows/store/room/main/cards/toPortraits");
    const std::vector<AvatarStoreData> portraits(
        40, AvatarStoreData{._id = "hat", .buyId = "hat", .priceDominoChips = 500});
    Services::Get<NetworkService>()->OnStoreAvatarsLoaded.Raise(portraits);
    Run(2);
    const ScrollArea& shelf = *At("windows/store/room/portraits/shelf").Get<ScrollArea>();
    float lowest = 1;
    const auto scroll = [&] {
        for (int i = 0; i < 60; ++i) {
            // The finger goes down from 200 to 950 in steps of 25 and up again to 225, and stays
            // pressed between the rounds.
            Pointer::Move(0, {960, 200 + 25 * (i < 30 ? i : 60 - i)});
            Frames::Run(0.02);
            lowest = std::min(lowest, shelf.Position().y);
        }
    };
    Pointer::Press(0, {960, 200});
    // The first round is not measured, so whatever is set up once while scrolling is done before
    // the counting begins.
    scroll();
    std::size_t least = 1000; // now and then the servers of the test need some too
    for (int i = 0; i < 3; ++i) {
        const Allocations allocations;
        scroll();
        // One round without any allocation is enough, since what the servers take now and then
        // does not come from scrolling.
        least = std::min(least, allocations.SinceThen());
    }
    EXPECT_EQ(least, 0u);
    // Makes sure that the shelf did move; a shelf that stands still would need no memory either.
    EXPECT_LT(lowest, 0.8f);
}

TEST_F(StoreWindowTest, can_be_left_without_a_connection) {
    TapAt("edges/bar/bar0");
    TapAt("windows/store/room/main/cards/toPortraits");
    LoseConnection();
    Run(12);
    // A dialog may take some of the presses, so up to four are allowed. In the end both the store
    // and the dialogs must be gone.
    for (int i = 0; i < 4 && !Title().empty(); ++i) PressBack();
    EXPECT_EQ(Title(), "");
    EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists());
}
