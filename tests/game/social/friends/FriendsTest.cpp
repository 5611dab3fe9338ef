/*
 * Tests the list of friends and the challenges among them, against a fake server whose replies and
 * messages the test writes itself. The fixture signs Ana in, gives her enough chips and offers
 * helpers that read the visible rows, deliver an invitation and collect the answers sent back.
 * Most checks compare what is on the screen with what went to the server. Time passes just in Run,
 * so a test has to run the game after an action before it looks.
 */
#include "engine/ui/Text.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/cards/BigBlockBehavior.h"
#include "game/menu/rooms/RoomBigBlocksGrid.h"
#include "game/menu/rooms/RoomBlockParameters.h"
#include "game/social/friends/ChallengeDialogs.h"
#include "game/social/friends/FriendPanel.h"
#include "game/social/friends/FriendsList.h"
#include "game/store/upsells/UpsellDialog.h"
#include "game/table/MatchStartConfig.h"
#include "game/ui/DialogManager.h"
#include "tests/game/core/RunningGame.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Ana is in the menu, and signed in with Facebook.
struct FriendsTest : RunningGame {
    FriendsTest() {
        // Three friends on Facebook, of whom the reply below knows two as players: f3 is Rui and
        // f1 is Mia. Leo is missing there and so must not be listed.
        server.replies["facebookUserFriends"] = Json::Parse(
            R"({"code":0,"data":[{"id":"f3","name":"Rui"},{"id":"f1","name":"Mia"},{"id":"f2","name":"Leo"}]})");
        server.replies["userFriends"] = Json::Parse(
            R"({"code":0,"data":[{"facebookId":"f3","_id":"rui","_key":"key-of-rui","isOnline":true,"level":3,)"
            R"("country":"","dominoChipsAmount":1250,"goldBonesAmount":0},)"
            R"({"facebookId":"f1","_id":"mia","_key":"key-of-mia","isOnline":false,"level":12,"country":"BR"}]})");
        OpenMenu();
        SignInWithFacebook();
        Run(3);
        Data().User().dominoChipsAmount = 5000;
        Data().User().SetFacebookSignIn(true);
        // Empties the names of requests noted during the sign-in, so that a test finds its own.
        server.TakeNames();
    }
    static void OpenFriends() {
        MainMenuManager::I->info->OpenWindow(WindowType::ChallengeFriendScreen);
        Run(2);
    }
    // One line for a row, as "name state chips". Mia's reply has no amount of chips, which gives
    // 0, and Rui's 1250 is shown as "1,250".
    static std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const Ref<FriendPanel>& row : Scenes::FindAll<FriendPanel>()) {
            const auto text = [&](const char* part) { return row->Object().Find(part)->Get<Text>()->text; };
            // Rows that are switched off may still be found, and do not count as friends.
            if (row->IsActive())
                names.push_back(
                    fmt::format("{} {} {}", text("name"), text("state/online"), text("money/chips")));
        }
        return names;
    }

    // Needs a FriendsList in the scenes, so open the window once before asking.
    static bool NobodyPlays() { return Scenes::Find<FriendsList>()->Object().Find("nobody")->IsActive(); }

    // The one name serves as the id and as the shown name of the challenger, which lets Answers be
    // compared with it directly. The wager is 100.
    void SayThatChallenges(std::string_view name) {
        server.Say(Json::Object()
                       .Add("event", "challengeFriend")
                       .Add("templateId", "t1")
                       .Add("challengerId", name)
                       .Add("challengerKey", "key")
                       .Add("challengerName", name)
                       .Add("name", "Hawaii")
                       .Add("wager", 100)
                       .Print());
        Run(0.5);
    }
    // To whom the game has answered what since the last time.
    std::vector<std::string> Answers() {
        std::vector<std::string> answers;
        // Takes out other requests along with the answers, so look for those before calling it.
        for (const Json& request : std::exchange(server.requests, {})) {
            if (request["msg"].Text() == "challengeAnswer")
                answers.push_back(
                    fmt::format("{} {}", request["challengerId"].Text(), request["answer"].Whole()));
        }
        return answers;
    }
    // Gives nothing for a hidden dialog too. Test the result before pressing a button on it.
    static Ref<ChallengeFriendDialog> Invitation() {
        const Ref<ChallengeFriendDialog> dialog = Scenes::Find<ChallengeFriendDialog>();
        return dialog && dialog->IsShown() ? dialog : nullptr;
    }
};

}

// The reply names Rui first and the list has Mia first, so the order comes from the names and not
// from the server.
TEST_F(FriendsTest, who_play_too_are_listed_by_their_names) {
    OpenFriends();
    EXPECT_THAT(Names(), ElementsAre("Mia Offline 0", "Rui Online 1,250"));
    EXPECT_FALSE(DialogManager::Instance->IsLoading());

    // Opening the window again has to ask again, and not show the rows of the last time.
    server.replies["userFriends"] = Json::Parse(R"({"code":0,"data":[]})");
    MainMenuManager::I->menuHistory->Back();
    Run(2);
    OpenFriends();
    EXPECT_THAT(Names(), IsEmpty());
    EXPECT_TRUE(NobodyPlays());
}

TEST_F(FriendsTest, no_cover_stays_when_no_answer_comes) {
    // An empty value stands for a server that stays silent.
    server.replies["facebookUserFriends"] = Json();
    OpenFriends();
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
    // With the two seconds in OpenFriends this makes eleven, by which the cover has to have given
    // up.
    Run(9);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());

    MainMenuManager::I->menuHistory->Back();
    Run(2);
    OpenFriends();
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
    MainMenuManager::I->menuHistory->Back(); // she was quicker than the cover
    Run(2);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
    OpenFriends();
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
    // Here the cover has to go within half a second, well before it would give up by itself.
    LoseConnection();
    Run(0.5);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
    Run(10);
    // Without an answer the list is unknown, which is not the same as empty.
    EXPECT_FALSE(NobodyPlays()) << "which she cannot know";
}

TEST_F(FriendsTest, are_asked_for_again_if_the_line_broke_before_the_answer) {
    // Holds the reply back for the first question and restores it once that has been asked. The
    // connection then drops, so the list can be filled just by a second question.
    const Json friends = std::exchange(server.replies["facebookUserFriends"], Json());
    OpenFriends();
    server.replies["facebookUserFriends"] = friends;
    server.guest->Drop();
    for (const int seconds : {5, 10}) { // by then no answer to the first question can come any more
        Run(seconds);
        // Checked twice, after 5 and 15 seconds, so that a late end of the first question can
        // neither empty the list nor double it.
        EXPECT_EQ(Names().size(), 2);
    }
}

TEST_F(FriendsTest, are_not_those_of_somebody_else) {
    // With this code the game has to show the dialog about a linked profile and sign out of
    // Facebook again.
    server.replies["facebookUserFriends"] = Json::Parse(R"({"code":121})");
    Services::Get<ISignIn>()->SignOut("fb"); // she has to sign in there anew, and chooses another account
    OpenFriends();
    EXPECT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::ProfileLinked));
    EXPECT_FALSE(Services::Get<ISignIn>()->Present("fb")) << "she is asked again the next time";
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
    EXPECT_FALSE(NobodyPlays());
}

TEST_F(FriendsTest, are_challenged_in_a_room_of_the_players_choice) {
    server.replies["rooms"] = Json::Parse(
        R"({"code":0,"data":[{"_id":"t1","name":"Zozudo Ruvizi","wager":100,"neededPlayersAmount":2,)"
        R"("prizeMultiplier":100,"pointsToWinAmount":100}]})");
    OpenFriends();
    // The rows are in the order of names, so the last one is Rui.
    Scenes::FindAll<FriendPanel>().back()->DoChallenge();
    Run(1);
    Scenes::Find<UniversalDialog>()->HideDialog();
    Run(4);
    ASSERT_EQ(MenuHistory::CurrentWindow(), WindowType::RoomScrollTwo);
    // An invitation from Mia comes while Ana is choosing a room for Rui. Until it is answered,
    // starting must send nothing.
    SayThatChallenges("mia");
    server.TakeNames();
    Scenes::Find<RoomBlockParameters>()->StartMatchImmediately();
    Run(1);
    EXPECT_THAT(server.TakeNames(), IsEmpty());
    ASSERT_TRUE(Invitation()) << "which she has to answer first";
    Invitation()->NoPressed();
    Run(1);
    Scenes::Find<RoomBlockParameters>()->StartMatchImmediately();
    Run(3);
    // Looks into the requests themselves, since the names alone do not show for whom the challenge
    // is.
    const auto sent = std::ranges::find(server.requests, "challenge",
                                        [](const Json& request) { return request["msg"].Text(); });
    ASSERT_NE(sent, server.requests.end());
    // Joined into one text: the room "t1", the friend "rui" and his key.
    EXPECT_EQ((*sent)["templateId"].Text() + (*sent)["friendId"].Text() + (*sent)["friendKey"].Text(),
              "t1ruikey-of-rui");
    EXPECT_EQ(MenuHistory::CurrentWindow(), WindowType::ChallengeFriendScreen);

    server.TakeNames();
    Scenes::Find<ChallengeInProgressDialog>()->OnCancellButtonPressed();
    Run(1);
    // Exactly one, so that he is not told twice.
    EXPECT_EQ(std::ranges::count(server.TakeNames(), "challengeLeft"), 1);
    EXPECT_FALSE(Data().Challenge().IsOpen());
}

TEST_F(FriendsTest, hear_the_answer_to_their_challenge_whatever_it_is) {
    SayThatChallenges("rui");
    ASSERT_TRUE(Invitation());
    // The same invitation again must neither be answered nor replace the open one, while another
    // friend is refused at once.
    SayThatChallenges("rui"); // as a push message too
    SayThatChallenges("mia");
    EXPECT_THAT(Answers(), ElementsAre("mia 0"));
    EXPECT_EQ(Data().Challenge().challengerName, "rui");
    // Mia's was refused already, so her leaving must not close the invitation from Rui.
    server.Say(R"({"event":"challengeLeft","name":"mia","challengerId":"mia"})");
    Run(0.5);
    ASSERT_TRUE(Invitation()) << "of another friend";
    Invitation()->YesPressed();
    Run(1);
    EXPECT_THAT(Answers(), ElementsAre("rui 1"));

    server.Say(R"({"event":"challengeLeft","name":"rui","challengerId":"rui"})");
    Run(1);
    // Clears what his leaving has put on the screen before the next invitations.
    DialogManager::Instance->CloseAllOpenDialogs();
    // Three ways to close an invitation, each of which has to send one refusal. The plus turns the
    // lambdas into plain function pointers, which gives the list a single type.
    for (const auto& close : {+[] { Invitation()->NoPressed(); }, +[] { Keys::Press(Keys::Key::Back); },
                              +[] { DialogManager::Instance->CloseAllOpenDialogs(); }}) {
        SayThatChallenges("leo");
        ASSERT_TRUE(Invitation());
        close();
        Run(1);
        EXPECT_THAT(Answers(), ElementsAre("leo 0"));
        EXPECT_FALSE(Data().Challenge().IsOpen());
    }
}

TEST_F(FriendsTest, hear_at_once_that_the_player_is_on_his_way_to_a_match) {
    // The match has begun in the data while the menu is still there, and that has to be enough for
    // a refusal without a dialog.
    MatchStartConfig::Room({.name = "Hawaii"}, DominoMatchType::AllFive).Begin(Data());
    SayThatChallenges("rui"); // while she turns the wheel for it
    EXPECT_FALSE(Invitation());
    EXPECT_THAT(Answers(), ElementsAre("rui 0"));

    MatchStartConfig::End(Data());
    // In the second round a note is in front and the invitation is not shown. It still has to be
    // refused when the state changes.
    for (const bool isSeen : {true, false}) { // behind a note
        if (!isSeen) DialogManager::Instance->ShowPreChallengeRoomDialog("Ana", {});
        SayThatChallenges("mia");
        EXPECT_EQ(static_cast<bool>(Invitation()), isSeen);
        Hub().SetState(GameState::MatchMaking);
        Run(1);
        EXPECT_FALSE(Invitation());
        EXPECT_THAT(Answers(), ElementsAre("mia 0"));
        Hub().SetState(GameState::MainMenu);
    }
}

TEST_F(FriendsTest, hear_no_answer_that_was_meant_for_another_challenge) {
    // Less than the wager of 100, so saying yes opens an offer and sends no answer yet.
    Data().User().dominoChipsAmount = 10;
    // The challenge behind the offer is withdrawn and a new one comes before the offer closes.
    // With "rui" both have the same challenger, so comparing ids would not tell them apart.
    for (const char* next : {"leo", "rui"}) {
        SayThatChallenges("rui");
        Invitation()->YesPressed();
        Run(1);
        const Ref<UpsellDialog> offer = Scenes::Find<UpsellDialog>();
        ASSERT_TRUE(offer && offer->IsShown()) << "she has too few chips";
        server.Say(R"({"event":"challengeLeft","name":"rui","challengerId":"rui"})");
        Run(1);
        SayThatChallenges(next);
        offer->Close();
        Run(1);
        // Closing the offer belongs to the old challenge and must leave the new one unanswered and
        // open.
        EXPECT_THAT(Answers(), IsEmpty());
        ASSERT_TRUE(Invitation() && Data().Challenge().challengerId == next);
        Invitation()->NoPressed();
        Run(1);
        DialogManager::Instance->CloseAllOpenDialogs();
        // Throws away the refusal just sent, so that the next round starts with none.
        Answers();
    }
}

TEST_F(FriendsTest, leave_no_dialog_behind_when_the_line_breaks) {
    SayThatChallenges("rui");
    server.guest->Drop();
    Run(1);
    EXPECT_FALSE(Invitation());
    EXPECT_FALSE(Data().Challenge().IsOpen());
    // Time to connect again. The same friend must then be able to invite her, with nothing left
    // over from the broken invitation.
    Run(10);
    SayThatChallenges("rui");
    EXPECT_TRUE(Invitation());
}
