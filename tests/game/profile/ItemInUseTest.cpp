/*
 * Clicks on tile skins and rings in the profile pages, and checks that the frame around the one in
 * use follows the server and not the click. Use prepares the profile that the server will tell,
 * UpdateProfile fetches it, Press clicks an entry and InUse reads the frames back. Requests are
 * counted through TakeNames, which empties the record, so a count covers what has been sent since
 * the last one. Other tests cover items she does not own and how long the loading dialog stays.
 */
#include "engine/input/Pointer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/profile/RingInfo.h"
#include "game/profile/items/RingsWindowBehavior.h"
#include "game/scenery/BoneSkinInfo.h"
#include "game/ui/DialogManager.h"
#include "tests/game/net/OnlinePlayer.h"

#include <algorithm>
#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Ana has the first two tile skins and the first two rings, and uses the first of each.
struct ItemInUseTest : OnlinePlayer {
    ItemInUseTest() {
        ShowDialogs();
        Template::Load("SharedObjects")->Create();
        canvas.Add<Canvas>();
        // The reply has to be ready before the sign-in and the update below, which bring it into
        // the game.
        Use(skins()[0].id, RingInfo::I->ringsData[0]._id);
        SignIn();
        network.UpdateProfile();
        Wait(1);
        // Throws away the requests of the start, so that the tests count their own.
        server.TakeNames();
    }

    static const std::vector<BoneSkinInfoData>& skins() { return BoneSkinInfo::I->Bones(); }
    static const std::vector<RingData>& rings() { return RingInfo::I->ringsData; }

    // The server's next profile says so.
    void Use(const std::string& skin, const std::string& ring) {
        Json owned = Json::List();
        for (int i : {0, 1}) owned.Add(Json::Object().Add("id", rings()[i]._id));
        server.replies["profile"] =
            Json::Parse(R"({"code":0,"userId":"ana","userKey":"key-of-ana","country":"BR"})")
                .Add("bones", Json::List().Add(skins()[0].id).Add(skins()[1].id))
                .Add("activeBone", skin)
                .Add("rings", owned)
                .Add("activeCharm", Json::Object().Add("id", ring));
    }

    SceneObject& Open(const char* view) {
        SceneObject& page = Template::Load(view)->Create(&canvas);
        // The rings window has to be told to show itself. A page without that component gives an
        // empty Ref and is left as it is.
        if (const Ref<RingsWindowBehavior> window = page.Get<RingsWindowBehavior>()) window->ShowWindow();
        Wait(0.5);
        return page;
    }
    // The places of those that are framed.
    static std::vector<std::size_t> InUse(const SceneObject& list) {
        std::vector<std::size_t> places;
        // Child 0 is not an entry, so place 0 is child 1. Press adds the same 1.
        for (std::size_t i = 1; i < list.Children().size(); ++i) {
            if (list.Children()[i]->Find("halo")->IsActive()) places.push_back(i - 1);
        }
        return places;
    }
    void Press(const SceneObject& list, std::size_t place) {
        list.Children()[place + 1]->Get<Button>()->Click();
        Wait(1);
    }

    SceneObject& canvas = SceneObject::New("canvas");
};

}

TEST_F(ItemInUseTest, changes_only_when_the_server_agrees) {
    struct Case {
        const char* view;
        const char* list;
        const char* request;
    };
    for (const Case& at : {Case{"player/Statistics", "tileSkins/shelf/row", "activeBone"},
                           Case{"player/Statistics", "rings/shelf/row", "activeCharm"},
                           Case{"player/Rings", "window/list/rings", "activeCharm"}}) {
        // Back to the first of both, since the case before has ended with the second.
        Use(skins()[0].id, rings()[0]._id);
        network.UpdateProfile();
        SceneObject& page = Open(at.view);
        const SceneObject& list = *page.Find(at.list);
        const auto requests = [&] { return std::ranges::count(server.TakeNames(), at.request); };
        Press(list, 0);
        EXPECT_EQ(requests(), 0) << at.list << ": it is in use";

        // Code 1 refuses. The request still goes out once, but the frame has to stay at place 0.
        server.replies[at.request] = Json().Add("code", 1);
        Press(list, 1);
        EXPECT_EQ(requests(), 1) << at.list;
        EXPECT_THAT(InUse(list), ElementsAre(0)) << at.list;

        // Without a prepared reply the server agrees. The profile is changed before the click, so
        // that it names the second item when the game next asks for it.
        server.replies.erase(at.request);
        Use(skins()[1].id, rings()[1]._id);
        Press(list, 1);
        EXPECT_EQ(requests(), 1) << at.list;
        EXPECT_THAT(InUse(list), ElementsAre(1)) << at.list;
        page.DestroyNow();
    }
}

TEST_F(ItemInUseTest, has_to_be_bought_or_won_first) {
    SceneObject& page = Open("player/Statistics");
    // Place 2 is the third entry, one past the two that she owns.
    Press(*page.Find("rings/shelf/row"), 2);
    Press(*page.Find("tileSkins/shelf/row"), 2);
    EXPECT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::BuyDominoSkin));

    SceneObject& window = Open("player/Rings");
    const SceneObject& hint = *window.Find("window/hint/behind");
    EXPECT_FALSE(hint.IsActive());
    Press(*window.Find("window/list/rings"), 2);
    EXPECT_TRUE(hint.IsActive());
    window.SetActive(false);
    window.SetActive(true);
    EXPECT_FALSE(hint.IsActive()) << "nobody has asked for it since";
    Press(*window.Find("window/list/rings"), 2);
    Pointer::Press(0, {10, 10}); // anywhere
    Wait(0.1);
    EXPECT_FALSE(hint.IsActive());
    Pointer::Release(0, {10, 10});
    // Covers the whole test: none of the clicks above has sent a request.
    EXPECT_THAT(server.TakeNames(), testing::IsEmpty());
}

TEST_F(ItemInUseTest, is_on_the_table_again_after_the_server_has_refused_another) {
    SceneObject& page = Open("player/Statistics");
    server.replies["activeBone"] = Json().Add("code", 1);
    Press(*page.Find("tileSkins/shelf/row"), 1);
    // The profile still names the first skin, so after this update its tiles have to be the ones
    // on the table.
    network.UpdateProfile();
    Wait(0.5);
    EXPECT_EQ(BoneSkinInfo::I->GetCurrentBoneTemplate(), Template::Load(skins()[0].BoneTemplatePath));
}

TEST_F(ItemInUseTest, the_player_waits_for_a_change_but_not_for_ever) {
    const auto change = [this](const Json& reply) {
        server.replies["activeBone"] = reply;
        // Asks the network directly, without a page. The dialog has to be up when the call
        // returns, before time passes.
        network.SetActiveSkin("ebony");
        EXPECT_TRUE(DialogManager::Instance->IsLoading());
    };
    // Agreed or refused, a reply ends the waiting.
    for (const int code : {0, 1}) {
        change(Json().Add("code", code));
        Wait(0.5);
        EXPECT_FALSE(DialogManager::Instance->IsLoading()) << code;
    }
    change(Json()); // no reply
    // 9 seconds are still within the limit, and 9 + 1.5 = 10.5 are past it.
    Wait(9);
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
    Wait(1.5);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());

    change(Json());
    // A slow connection ends the waiting early: half a second is far below the limit.
    network.ReportSlowConnectionMain(true);
    Wait(0.5);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
}
