#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/AllClasses.h"
#include "game/core/Services.h"
#include "game/data/DataService.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"
#include "game/ui/texts/LocalizationService.h"
#include "tests/DataFolder.h"

#include <gtest/gtest.h>

namespace {

struct DialogManagerTest : testing::Test, Host {
    DataFolder folder;
    Ref<DialogManager> dialogs;
    std::string answers;

    DialogManagerTest() {
        AddAllClasses();
        Screen::SetSize({1920, 1080});
        Services::Add<IDataService>(Make<DataService>());
        Services::Add<LocalizationService>(
            Make<LocalizationService>(Services::Get<IDataService>(), Ref<NetworkService>()));
        Template::Load("UI/DialogManager")->Create();
        dialogs = DialogManager::Instance;
        Wait();
    }
    ~DialogManagerTest() override { Services::Clear(); }

    static void Wait() {
        for (int i = 0; i < 60; ++i) Frames::Run(1 / 60.0);
    }
    Callback<> Answer(char letter) {
        return {this, [this, letter] { answers += letter; }};
    }
    static Ref<UniversalDialog> Shown() { return Scenes::Find<UniversalDialog>(); }
    static std::string TextAt(const char* path) {
        return Shown()->Object().Find(path)->GetDown<Text>()->text;
    }
    static void Press(const char* button) {
        Shown()->Object().Find("card/buttons")->Find(button)->Get<Button>()->Click();
    }
};

}

TEST_F(DialogManagerTest, a_player_reads_why_nothing_works_and_goes_on_with_the_button) {
    dialogs->ShowNoInternetDialog(Answer('a'));
    dialogs->ShowNoInternetDialog(Answer('b')); // one of a kind
    Wait();
    EXPECT_EQ(TextAt("card/title"), "No internet");
    EXPECT_EQ(TextAt("card/buttons/close"), "Close");
    Press("close");
    Press("close");
    Wait();
    EXPECT_EQ(answers, "a");
    EXPECT_FALSE(Shown());
    EXPECT_FALSE(dialogs->CheckOpenDialogsExists());
}

TEST_F(DialogManagerTest, an_important_dialog_closes_all_others_and_keeps_others_away) {
    dialogs->ShowRejectedChallengeDialog("Marisol", Answer('m'));
    Wait();
    EXPECT_EQ(TextAt("card/message"), "Marisol cannot play now.");
    dialogs->ShowPoorConnectionDialog(Answer('p'));
    dialogs->ShowSignoutDialog(Answer('s'));
    EXPECT_TRUE(dialogs->DialogOfTypeExist(UniversalDialogType::PoorConnection));
    EXPECT_FALSE(dialogs->DialogOfTypeExist(UniversalDialogType::Signout));
    Wait();
    Press("close");
    dialogs->ShowSignoutDialog(Answer('s'));
    EXPECT_TRUE(dialogs->DialogOfTypeExist(UniversalDialogType::Signout));
    EXPECT_EQ(answers, "mp");
}

TEST_F(DialogManagerTest, the_first_answer_counts_and_the_back_key_is_none) {
    dialogs->ShowProfileLinkedDialog(Answer('y'), Answer('n'));
    Wait();
    Press("yes");
    Press("no");
    Wait();
    EXPECT_EQ(answers, "y");

    dialogs->ShowProfileLinkedDialog(Answer('y'), Answer('n'));
    Wait();
    Keys::Press(Keys::Key::Back);
    Wait();
    EXPECT_FALSE(Shown());
    EXPECT_EQ(answers, "y");
}

TEST_F(DialogManagerTest, maintenance_covers_everything_until_it_is_over) {
    dialogs->ShowLoading({.fullBlackCover = true});
    dialogs->CloseAllOpenDialogs();
    EXPECT_FALSE(dialogs->IsLoading());
    dialogs->ShowLoading();
    EXPECT_TRUE(dialogs->IsLoading());
    dialogs->ShowServerMessageDialog("Hello!");
    dialogs->ShowMaintenance();
    Wait();
    EXPECT_FALSE(dialogs->IsLoading());
    EXPECT_FALSE(dialogs->CheckOpenDialogsExists());
    const Ref<SceneObject> card = Scenes::FindObject("DialogManager/maintenance/card");
    EXPECT_TRUE(card->IsActiveInHierarchy());
    EXPECT_EQ(card->Find("title")->Get<Text>()->text, "Back soon");
    dialogs->HideMaintenance();
    EXPECT_FALSE(card->IsActiveInHierarchy());
}
