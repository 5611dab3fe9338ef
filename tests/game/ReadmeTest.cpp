/*
 * Plays the README's example against the real game: its view is opened with a window class written
 * out here, and its players come from a server started for the test. The fixture brings up the
 * server, the services and the first scene. The test then compares the README's code with the
 * class, signs a player in and opens the window. The window fills its rows when the network
 * service calls back, and shows its own chips again whenever the user's OnUpdated is raised.
 */
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Window.h"
#include "game/basics/AmountHelper.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/core/ViewAlone.h"
#include "game/data/IDataService.h"
#include "game/data/player/RatingPlayerInfo.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/services/InitServer.h"
#include "game/services/Services.h"
#include "game/ui/TextUtility.h"
#include "server/GameServer.h"
#include "tests/DataFolder.h"
#include "tests/ReadmePage.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

// The players with the most chips, of the world or of today.
class Leaders : public Window {
public:
    void ShowBoard(int tab) {
        const RatingType type = tab == 0 ? RatingType::World : RatingType::Daily;
        // The page is kept in a member because ShowPlayers gets no argument and reads the players
        // from there.
        page = Services::Get<NetworkService>()->GetRatingPage(type, {this, &Leaders::ShowPlayers});
    }

    void Fields(FieldList& f) override {
        Window::Fields(f);
        f("row", row);
        f("ownChips", ownChips);
        f.Action("ShowBoard", &Leaders::ShowBoard);
    }

protected:
    void OnCreate(const Bundle&) override {
        UserData& user = Services::Get<IDataService>()->User();
        user.OnUpdated.Add(this, &Leaders::ShowOwnChips);
        // The event tells of later changes, so the present amount is shown by hand once.
        ShowOwnChips(user);
        ShowBoard(0);
    }

private:
    void ShowOwnChips(const UserData& user) {
        TextUtility::DoChangeValues(*ownChips, user.dominoChipsAmount, 1);
    }
    void ShowPlayers() {
        ShowRows(*page, *row, [](SceneObject& shown, const RatingPlayerInfo& player) {
            shown.Find("place")->Get<Text>()->Print("{}", player.rank);
            shown.Find("title")->Get<Text>()->text = player.firstName;
            shown.Find("end/number")->Get<Text>()->text = AmountHelper::GetText(player.dominoChipsAmount);
        });
    }

    NetworkService::RatingPage page;
    Ref<SceneObject> row;
    Ref<Text> ownChips;
};

// A new player at a server that has seen others.
class GameReadme : public testing::Test {
protected:
    GameReadme() {
        Clock::UseSteps();
        AddAllClasses();
        AddDesktopServices();
        // Set before the first scene loads, so that the game starts out with the address of this
        // server.
        InitServer::Setting().address = server->Address();
        Scenes::Load("BootstrapScene");
        Scenes::RunChanges();
    }
    // Runs before the members are destroyed, so the services are cleared while the server still
    // stands.
    ~GameReadme() override { Services::Clear(); }

    static void Wait(double seconds) {
        // Wait(2) comes to about 40 frames.
        for (double time = 0; time < seconds; time += 0.05) Frames::Run(0.05);
    }

    // Declared before the server, whose data lies in it, and so made first and destroyed last.
    DataFolder folder;
    Own<GameServer> server = Make<GameServer>(GameServerSettings{.data = folder.path / "server"});
};

}

TEST_F(GameReadme, has_an_example_that_works) {
    const ReadmePage page("game/README.md");
    const std::vector<std::string> code = page.Examples("cpp"), views = page.Examples("xml");
    ASSERT_EQ(code.size(), 1);
    ASSERT_EQ(views.size(), 1);
    // The example has to stand here letter for letter, spaces included. Whoever changes Leaders
    // changes the README with it.
    EXPECT_THAT(ReadmePage::FileOfRepository("tests/game/ReadmeTest.cpp"), testing::HasSubstr(code[0]));

    Classes::Add<Leaders>("Leaders");
    const OwnView view("UI/Leaders", views[0]);
    EXPECT_THAT(Template::Load("UI/Leaders")->Errors(), testing::IsEmpty());
    const AsyncResult<> isSignedIn;
    Routines::StartFree(ViewAlone::SignIn(isSignedIn));
    Wait(5);
    ASSERT_TRUE(isSignedIn.IsDone());
    ViewAlone::Open("UI/Leaders");
    Wait(2);

    const Ref<SceneObject> body = Scenes::FindObject("View/Leaders/window/body");
    const SceneObject& list = *body->Find("list/content");
    // Before the first row lies their example.
    const auto textOf = [&](std::size_t row, const char* name) {
        return list.Children()[row]->Find(name)->Get<Text>()->text;
    };
    // The example row and at least ten players.
    ASSERT_GE(list.Children().size(), 11);
    EXPECT_NE(textOf(1, "place"), "0");
    EXPECT_NE(textOf(2, "title"), "");
    EXPECT_EQ(body->Find("own/number")->Get<Text>()->text, "250");
    EXPECT_EQ(body->Find("boards/today/label")->Get<Text>()->text, "Today");

    UserData& user = Services::Get<IDataService>()->User();
    user.dominoChipsAmount = 1300;
    // Setting the amount alone shows nothing. Raising the event calls ShowOwnChips with the same
    // user.
    user.OnUpdated.Raise(user);
    // Leads to ShowBoard with a tab other than 0, which asks for the daily ratings.
    body->Find("boards/today")->Get<Toggle>()->SetValue(true);
    Wait(2);
    EXPECT_EQ(body->Find("own/number")->Get<Text>()->text, "1,300");
    EXPECT_EQ(textOf(1, "place"), "0") << "among those who have won today";
}
