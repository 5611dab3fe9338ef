/*
 * Drives the store's pages for portraits, tile skins and phrases, first against the test's own
 * server and later with lists of goods raised by hand on the network service. In the tests with a
 * server a guest enters, a page is opened from its template, goods are pressed by their id, and
 * what the page shows is compared with the account on the server. The fixture holds one page at a
 * time on one canvas, and a player has to enter before the page is opened if its goods are to come
 * from the server.
 */
#include "engine/draw/Screen.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Text.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/core/MainManager.h"
#include "game/core/ServerReactions.h"
#include "game/data/DataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/scenery/BoneSkinInfo.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/store/StoreSubPageBehavior.h"
#include "game/store/pages/GoodsElement.h"
#include "game/ui/DialogManager.h"
#include "game/ui/chat/ChatPacksSmileyContent.h"
#include "game/ui/chat/MessageCloudButton.h"
#include "game/ui/texts/LocalizationService.h"
#include "tests/server/ServerTest.h"

#include <algorithm>
#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Something that a page sells.
struct Thing {
    const char* page;
    const char* id;
    const char* kind; // as the server calls it
    // Also sent to the server as the type of what is earned, and it decides which money RecordOf
    // reads.
    const char* currency;
    // Must be what the server asks for the thing: the tests earn exactly this much and expect
    // nothing of it to be left.
    std::int64_t price;
};
constexpr Thing things[] = {
    {"store/Portraits", "curls", "avatar", "dominoChips", 1500},
    {"store/TileSkins", "ebony", "bone", "goldBones", 80},
    {"store/Phrases", "kind-words", "chatpack", "dominoChips", 1000},
};

// Ana in the store, whose goods come from the game's own server.
class CataloguePagesTest : public ServerTest {
protected:
    // The members declared at the end of the class are built before this body runs, so the
    // services for data, settings and network are registered by now.
    CataloguePagesTest() {
        AddAllClasses();
        AddDesktopServices();
        AddServerReactions(network);
        settings.actualServerUrl = server->Address();
        SceneObject::New("hub").Add<MainManager>().SetOn(false);
        MainManager::I->SetState(GameState::MainMenu);
        Services::Add<LocalizationService>(Make<LocalizationService>(&data, Ref<NetworkService>()));
        Template::Load("SharedObjects")->Create();
        Screen::SetSize({1920, 1080});
        canvas.Add<Canvas>();
    }
    // Services are shared by the whole program, so those of one test are removed before the next
    // fixture adds its own.
    ~CataloguePagesTest() override { Services::Clear(); }

    // Stores who the player is before the connection is opened with his token, then leaves it two
    // seconds to come up.
    void Enter(const ScriptedPlayer& player) {
        SocialWrapperBase::SaveInternal(player.key, player.id, player.token);
        network.AppendMainServer(player.token);
        Wait(2);
    }
    // Ends the connection, so that the next guest of the same test can enter with a token of his
    // own.
    void Leave() {
        network.DisposeMainSocket();
        Wait(1);
    }
    // "dominoChips" or "goldBones".
    void Earn(const ScriptedPlayer& player, std::string_view currency, std::int64_t amount) const {
        // Does not need the game's connection: one test earns before Enter, another after it.
        AskForGame(player, "winThing",
                   Json::Object().Add("type", currency).Add("amount", amount).Add("reason", "debug"));
    }

    void Open(const char* view) {
        // The former page goes at once, so that searches and presses cannot reach goods from it.
        if (page) page->DestroyNow();
        page = &Template::Load(view)->Create(&canvas);
        page->SetActive(true);
        page->Get<StoreSubPageBehavior>()->Prepare();
    }
    std::vector<std::string> Shown() const {
        std::vector<std::string> ids;
        // Keeps the order in which the goods are found on the page; the tests compare the order as
        // well as the ids.
        for (const Ref<GoodsElement>& goods : page->GetAllDown<GoodsElement>()) ids.push_back(goods->Id());
        return ids;
    }
    // The goods must be on the page, because the result of the search is dereferenced as it is. If
    // several share an id, the first is taken.
    GoodsElement& At(std::string_view id) const {
        const auto all = page->GetAllDown<GoodsElement>();
        const auto found =
            std::ranges::find(all, id, [](const Ref<GoodsElement>& goods) { return goods->Id(); });
        return **found;
    }
    void Press(std::string_view id) const { At(id).Object().Get<Button>()->Click(); }
    // Gives the text as it is displayed, so separators count: "2,500" for chips, but "1500" for
    // gold bones.
    std::string PriceOf(std::string_view id) const {
        return At(id).Object().Find("face/price/content/number")->Get<Text>()->text;
    }

    // With a finger that goes down on the first of the goods.
    void Drag(glm::vec2 way) const {
        const Ref<GoodsElement> first = page->GetDown<GoodsElement>();
        // The centre is in the element's own coordinates and has to be turned into those of the
        // world, which the pointer is given here.
        const glm::vec2 start(first->Object().ToWorld(glm::vec3(first->Object().Rectangle().Center(), 0)));
        Pointer::Press(0, start);
        for (int step = 1; step <= 5; ++step) {
            // Goes a fifth of the way at a time with a frame after each step, so that the game
            // sees a movement and not one leap. For {-300, 40} a step is {-60, 8}.
            Pointer::Move(0, start + way * (static_cast<float>(step) / 5));
            Frames::Run(0.02);
        }
        // With a way of {0, 0} the finger never leaves its place, and the whole becomes a plain
        // click.
        Pointer::Release(0, start + way);
        Frames::Run(0.02);
    }

    // What the server has of an account: how much of a currency, and whether he owns the thing.
    struct Record {
        std::int64_t money;
        bool isOwned;

        // Lets one EXPECT_EQ check money and ownership together, so that neither can be right
        // without the other.
        bool operator==(const Record&) const = default;
    };
    Record RecordOf(const ScriptedPlayer& player, const Thing& thing) const {
        // Read from the server itself and not through the game, so that the page is not checked
        // against its own belief. The account must exist.
        const PlayerAccount& account = *server->AccountOf(player.id);
        // The string_view makes == compare the letters and not the addresses. A kind that is
        // neither "avatar" nor "bone" counts as a chat pack, and below a currency other than
        // "goldBones" counts as chips.
        const std::vector<std::string>& owned = thing.kind == std::string_view("avatar") ? account.avatars
                                                : thing.kind == std::string_view("bone") ? account.tileSkins
                                                                                         : account.chatPacks;
        return {thing.currency == std::string_view("goldBones") ? account.goldBones : account.chips,
                std::ranges::find(owned, thing.id) != owned.end()};
    }

    // The order of these three matters: members are built as they are declared, and the network
    // service takes pointers to the data and the settings.
    DataService& data = static_cast<DataService&>(Services::Add<IDataService>(Make<DataService>()));
    SettingsDataMock& settings = Services::Add<SettingsDataMock>(Make<SettingsDataMock>());
    NetworkService& network = Services::Add<NetworkService>(Make<NetworkService>(&data, &settings));
    SceneObject& canvas = SceneObject::New("canvas");
    // Empty until the first Open, so the methods that look at goods need an Open before them.
    Ref<SceneObject> page;
};

}

// A new guest for each thing first presses it without enough money, and nothing may change. Then
// he earns exactly the price and presses again and again. For "curls" 1500 chips come and 1500 go,
// so he must end with the money he began with, and the avatar.
TEST_F(CataloguePagesTest, sell_for_the_price_that_they_show_and_only_once) {
    for (const Thing& thing : things) {
        SCOPED_TRACE(thing.id);
        const Own<ScriptedPlayer> ana = Guest("Ana");
        const Record poor = RecordOf(*ana, thing);
        Enter(*ana);
        Open(thing.page);
        Wait(1);
        EXPECT_FALSE(DialogManager::Instance->IsLoading());
        Press(thing.id);
        Wait(1);
        EXPECT_FALSE(At(thing.id).IsOwned());
        EXPECT_EQ(RecordOf(*ana, thing), poor);
        DialogManager::Instance->CloseAllOpenDialogs(); // where more comes from

        Earn(*ana, thing.currency, thing.price);
        Press(thing.id);
        // There is no wait since the press before, so this one comes before the first purchase was
        // given time to finish.
        Press(thing.id);
        Wait(1);
        EXPECT_TRUE(At(thing.id).IsOwned());
        // A press on what he already owns must not cost anything either.
        Press(thing.id);
        Wait(1);
        EXPECT_EQ(RecordOf(*ana, thing), (Record{poor.money, true}));
        DialogManager::Instance->CloseAllOpenDialogs();
        Leave();
    }
}

// After its first message, or its second, and so on. Then he looks again, and buys what is not his.
TEST_F(CataloguePagesTest, what_was_paid_is_owned_wherever_the_line_breaks_or_the_server_ends) {
    // In the first round only the line breaks; in the second the server is started again as well,
    // so a purchase must outlast it.
    for (const bool isKilled : {false, true}) {
        bool isCut = true;
        // Each round lets one more message through before the cut. The loop ends after the first
        // round in which the cut did not come, so the number of messages in a purchase need not be
        // known here.
        for (int messages = 1; isCut; ++messages) {
            // Takes the things in turn, beginning with the second: 1 gives "ebony", 2
            // "kind-words", 3 "curls", 4 "ebony" again.
            const Thing& thing = things[messages % std::size(things)];
            SCOPED_TRACE(fmt::format("{} {} {}", thing.id, messages, isKilled));
            const Own<ScriptedPlayer> ana = Guest("Ana");
            // Read before the price is earned, so it is what must remain once the thing is paid
            // for.
            const std::int64_t rest = RecordOf(*ana, thing).money;
            Earn(*ana, thing.currency, thing.price);
            Enter(*ana);
            Open(thing.page);
            Wait(1);
            // Set only after the page has had time to load, so that the count begins with the
            // purchase and not with the entering.
            server->menuMischief.messagesUntilCut = messages;
            Press(thing.id);
            // The count reaches zero when the line is cut. If it is still above zero after three
            // seconds, the purchase needed fewer messages, and this is the last round.
            isCut = WaitUntil(3, [&] { return server->menuMischief.messagesUntilCut == 0; });
            // Disarms a cut that has not come, which would otherwise strike during the steps
            // below.
            server->menuMischief.messagesUntilCut = 0;
            if (isKilled) Restart();
            // Time for the game to connect again by itself, as nothing here calls Enter a second
            // time.
            Wait(15);
            EXPECT_FALSE(DialogManager::Instance->IsLoading());
            DialogManager::Instance->CloseAllOpenDialogs();

            const bool isOwned = At(thing.id).IsOwned();
            // Both or neither: for "ebony" the account has the rest and the skin, or the rest plus
            // 80 and no skin. Ownership is read from the page, so page and server must agree too.
            EXPECT_EQ(RecordOf(*ana, thing), (Record{rest + (isOwned ? 0 : thing.price), isOwned}));
            // Pressed in either case: it buys what is not his yet, and must take nothing for what
            // is.
            Press(thing.id);
            Wait(1);
            EXPECT_EQ(RecordOf(*ana, thing), (Record{rest, true}));
            DialogManager::Instance->CloseAllOpenDialogs();
            Leave();
        }
    }
}

TEST_F(CataloguePagesTest, tiles_change_their_skin_when_the_player_says_so_and_not_when_he_buys_one) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Earn(*ana, "goldBones", 80);
    Enter(*ana);
    Open("store/TileSkins");
    Wait(1);
    Press("ebony");
    Wait(1);
    // The purchase alone leaves the ordinary tile in use; the template changes after
    // SetActiveSkin.
    EXPECT_EQ(BoneSkinInfo::I->GetCurrentBoneTemplate(), Template::Load("table/Bone"));
    network.SetActiveSkin("ebony");
    Wait(1);
    EXPECT_EQ(BoneSkinInfo::I->GetCurrentBoneTemplate(), Template::Load("table/skins/Ebony"));
}

TEST_F(CataloguePagesTest, let_the_player_go_when_no_goods_come) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Enter(*ana);
    // The silence begins after he has entered, so that just the goods fail to come.
    server->menuMischief.isSilent = true;
    for (const Thing& thing : things) {
        Open(thing.page);
        // The loading sign has to be there after 9.5 seconds and gone by 10.5. Leaving the page,
        // as below, takes it away at once.
        Wait(9.5);
        EXPECT_TRUE(DialogManager::Instance->IsLoading()) << thing.page;
        Wait(1);
        EXPECT_FALSE(DialogManager::Instance->IsLoading()) << thing.page;
        Open(thing.page);
        Wait(1);
        page->SetActive(false); // he has left
        EXPECT_FALSE(DialogManager::Instance->IsLoading()) << thing.page;
    }
}

TEST_F(CataloguePagesTest, show_what_the_game_knows) {
    Open("store/Portraits");
    // Nobody enters in this test: the lists are handed straight to those who listen to the network
    // service.
    network.OnStoreAvatarsLoaded.Raise(
        {{._id = "chef", .priceGoldBones = 40, .priceDominoChips = 1500},
         {._id = "astronaut", .priceDominoChips = 10},
         {._id = "photo", .url = "http://127.0.0.1/photo", .priceDominoChips = 2500},
         {._id = "cap"}});
    // Not everything that was raised is shown: "astronaut" is missing here, as "plaid" and
    // "sea-words" are below.
    EXPECT_THAT(Shown(), ElementsAre("chef", "photo", "cap"));
    EXPECT_EQ(PriceOf("chef"), "40") << "the price in gold bones goes first";
    EXPECT_EQ(PriceOf("photo"), "2,500");
    EXPECT_EQ(PriceOf("cap"), "0");

    Open("store/TileSkins");
    network.OnStoreBonesLoaded.Raise(
        {{._id = "plaid", .priceGoldBones = 5}, {._id = "rose", .priceGoldBones = 1500}});
    EXPECT_THAT(Shown(), ElementsAre("rose"));
    EXPECT_EQ(PriceOf("rose"), "1500");

    Open("store/Phrases");
    const std::vector<ChatPackStoreData> packs = {{._id = "bold-words", .priceGoldBones = 15},
                                                  {._id = "sea-words", .priceDominoChips = 1},
                                                  {._id = "kind-words", .priceDominoChips = 500},
                                                  {._id = "table-talk", .priceDominoChips = 300}};
    // The packs are put into the settings before the event is raised, so they are there when the
    // page hears of it.
    data.Settings().ChatPack.SetChatPackData(packs);
    network.OnStoreChatpackLoaded.Raise(packs);
    Wait(1);
    // This is not the order in which they were raised: "table-talk" for 300 chips stands before
    // "kind-words" for 500, and "bold-words", priced in gold bones, comes last.
    EXPECT_THAT(Shown(), ElementsAre("table-talk", "kind-words", "bold-words"));
}

TEST_F(CataloguePagesTest, show_the_smileys_of_a_pack_that_has_them) {
    Open("store/Phrases");
    const Ref<Picture> smile = Picture::Load("icon-star");
    // Gives smileys to one pack only, and before the packs are raised, so that the page can find
    // them when it fills its goods.
    page->GetDown<ChatPacksSmileyContent>()->chatPacks = {{"bold-words", {smile, smile}}};
    const std::vector<ChatPackStoreData> packs = {
        {._id = "bold-words", .data = {"1", "2"}},
        {._id = "kind-words", .data = {"1", "2", "3"}, .priceDominoChips = 5}};
    data.Settings().ChatPack.SetChatPackData(packs);
    network.OnStoreChatpackLoaded.Raise(packs);
    Wait(1);
    const auto clouds = [this](std::string_view pack, std::string_view holder) {
        const SceneObject& field = *At(pack).Object().Find("face/field");
        return field.Find(holder)->GetAllDown<MessageCloudButton>().size();
    };
    // A pack with smileys fills their holder and leaves the phrases empty, and one without does
    // the reverse. The numbers follow the data: two entries, two clouds; three entries, three
    // clouds.
    EXPECT_EQ(clouds("bold-words", "smileys"), 2u);
    EXPECT_EQ(clouds("bold-words", "phrases"), 0u);
    EXPECT_EQ(clouds("kind-words", "smileys"), 0u);
    EXPECT_EQ(clouds("kind-words", "phrases"), 3u);
}

TEST_F(CataloguePagesTest, a_drag_over_a_pack_scrolls_its_phrases_or_the_packs_and_buys_nothing) {
    SocialWrapperBase::SaveInternal("key", "ana", "token");
    Open("store/Phrases");
    // Five packs with six phrases each give both areas something to scroll.
    const std::vector<ChatPackStoreData> packs(
        5, {._id = "kind-words", .data = std::vector<std::string>(6), .priceDominoChips = 500});
    data.Settings().ChatPack.SetChatPackData(packs);
    network.OnStoreChatpackLoaded.Raise(packs);
    Wait(1);
    const auto areas = page->GetAllDown<ScrollArea>(); // of the packs, and of the first one's phrases
    struct Case {
        glm::vec2 way;
        std::size_t scrolled;
    };
    // Each way goes 40 in the other direction too, so the longer part has to decide: 300 across
    // moves the packs, 150 upright moves the phrases, and the other area must stay.
    for (const Case& drag : {Case{{-300, 40}, 0}, Case{{40, 150}, 1}}) {
        const glm::vec2 before[] = {areas[0]->content->Offset(), areas[1]->content->Offset()};
        Drag(drag.way);
        for (const std::size_t area : {0, 1}) {
            // A shift of one unit or less does not count as movement.
            const bool hasMoved = glm::distance(areas[area]->content->Offset(), before[area]) > 1;
            EXPECT_EQ(hasMoved, area == drag.scrolled) << area;
        }
        // Lets the scrolling come to rest, then brings the packs back to their start, so that the
        // next drag begins on the first pack again.
        Wait(3);
        areas[0]->SetPosition({0, 0});
        Wait(0.1);
    }
    EXPECT_FALSE(DialogManager::Instance->IsLoading()) << "nothing was bought";
    // The counterpart of the check above: a click in the same place does start a purchase, so the
    // drags could have done so.
    Drag({0, 0});
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
}
