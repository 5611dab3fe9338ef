/*
 * Sets up a DialogManager from its template with just the services for data and texts, and follows
 * dialogs from their opening until they are gone. Buttons are clicked directly and answers gather
 * as letters in one string, which shows what callbacks ran, how often and in which order. What the
 * manager knows changes at once, while objects may stay in the scene until frames have run; so
 * tests wait before they look at the scene, but often ask the manager without waiting.
 */
#include "game/ui/DialogManager.h"
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/store/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/AllClasses.h"
#include "game/data/DataService.h"
#include "game/services/Services.h"
#include "game/ui/dialogs/UniversalYesNoDialog.h"
#include "game/ui/texts/LocalizationService.h"
#include "tests/Allocations.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

struct DialogManagerTest : testing::Test, Host {
    DataFolder folder;
    Ref<DialogManager> dialogs;
    std::string answers;

    DialogManagerTest() {
        AddAllClasses();
        Screen::SetSize({1920, 1080});
        // The data service goes in first, as the one for texts is built from it; the network is
        // left empty.
        Services::Add<IDataService>(Make<DataService>());
        Services::Add<LocalizationService>(
            Make<LocalizationService>(Services::Get<IDataService>(), Ref<NetworkService>()));
        Template::Load("UI/DialogManager")->Create();
        dialogs = DialogManager::Instance;
        Wait();
    }
    ~DialogManagerTest() override { Services::Clear(); }

    // One second in sixty frames, time enough for a dialog to come or go.
    static void Wait() {
        for (int i = 0; i < 60; ++i) Frames::Run(1 / 60.0);
    }
    // The fixture is the callback's host, and each call adds its letter: "mp" means that m ran,
    // then p, each once.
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
    // No frame has run since the first click, so the dialog can still be found, but a second
    // answer no longer counts.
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
    // Closing the rejected challenge answers it, hence the m at the start. The sign-in that comes
    // next is turned away, so its s never appears.
    dialogs->ShowPoorConnectionDialog(Answer('p'));
    dialogs->ShowOfflineSignInDialog(Answer('s'));
    EXPECT_TRUE(dialogs->DialogOfTypeExist(UniversalDialogType::PoorConnection));
    EXPECT_FALSE(dialogs->DialogOfTypeExist(UniversalDialogType::OfflineSignIn));
    Wait();
    Press("close");
    dialogs->ShowOfflineSignInDialog(Answer('s'));
    EXPECT_TRUE(dialogs->DialogOfTypeExist(UniversalDialogType::OfflineSignIn));
    EXPECT_EQ(answers, "mp");
}

TEST_F(DialogManagerTest, the_first_answer_counts_and_the_back_key_is_none) {
    dialogs->ShowLogoutDialog(Answer('y'), Answer('n'));
    Wait();
    Press("yes");
    Press("no");
    Wait();
    EXPECT_EQ(answers, "y");

    dialogs->ShowLogoutDialog(Answer('y'), Answer('n'));
    Wait();
    Keys::Press(Keys::Key::Back);
    Wait();
    EXPECT_FALSE(Shown());
    EXPECT_EQ(answers, "y");
}

TEST_F(DialogManagerTest, lie_over_a_dim_back_that_goes_with_the_last) {
    const SceneObject& all = *Scenes::FindObject("DialogManager/dialogs");
    // Writes the children from the rearmost to the front one: a dialog by the number of its type,
    // anything else that is active as "back". So "27 29 back 31 " means that only 31 lies before
    // the dim back.
    const auto order = [&] {
        std::string types;
        for (const SceneObject* object : all.Children()) {
            const Ref<DialogBehavior> dialog = object->Get<DialogBehavior>();
            if (dialog || object->IsActive())
                types += dialog ? std::to_string(int(dialog->type)) + " " : "back ";
        }
        return types;
    };
    dialogs->ShowSignoutDialog();                // 27
    dialogs->ShowRejectedChallengeDialog("Ana"); // 29
    dialogs->ShowLogoutDialog({}, {});           // 31
    EXPECT_EQ(order(), "27 29 back 31 ");
    dialogs->HideOpenedDialog(UniversalDialogType::Logout);
    Wait();
    EXPECT_EQ(order(), "27 back 29 ");
    // The loading comes and goes while 29 leaves, and still the back must end up right behind 27.
    dialogs->ShowLoading();
    dialogs->HideOpenedDialog(UniversalDialogType::RejectedChallenge);
    dialogs->HideLoading();
    Wait();
    EXPECT_EQ(order(), "back 27 ");
    dialogs->CloseAllOpenDialogs();
    Wait();
    EXPECT_EQ(order(), "");
}

TEST_F(DialogManagerTest, the_back_waits_for_the_end_of_the_loading) {
    const Ref<SceneObject> back = Scenes::FindObject("DialogManager/dialogs/back");
    dialogs->ShowLoading();
    Wait();
    const Color dim = back->Get<Image>()->color;
    dialogs->HideLoading();
    Frames::Run(0.3);
    EXPECT_EQ(back->Get<Image>()->color, dim);
    dialogs->ShowLoading(); // wins over the one that goes
    Wait();
    EXPECT_TRUE(dialogs->IsLoading());
    EXPECT_EQ(back->Get<Image>()->color, dim);
    dialogs->HideLoading();
    // Twice, because the back begins to fade only when the loading has gone.
    Wait();
    Wait();
    EXPECT_FALSE(back->IsActive());
}

TEST_F(DialogManagerTest, close_also_when_their_action_fails) {
    ExpectError("no way");
    dialogs->ShowProfileLinkedDialog({}, [] { throw std::runtime_error("no way"); });
    Wait();
    Press("no");
    EXPECT_FALSE(dialogs->CheckOpenDialogsExists());
    dialogs->ShowSignoutDialog([] { throw std::runtime_error("no way"); });
    Wait();
    Press("close");
    EXPECT_FALSE(dialogs->CheckOpenDialogsExists());
}

TEST_F(DialogManagerTest, one_that_cannot_be_made_leaves_no_dark_screen_and_keeps_nobody_away) {
    const std::filesystem::path resources = Files::ResourceFolder();
    // Without views and texts in this folder the dialog cannot be made. The real folder is put
    // back below, or later tests in this process would find no resources.
    Files::SetResourceFolder(folder.path);
    ExpectError("There are no texts for en-US");
    ExpectError("There is no views/dialogs/UniversalDialog.xml");
    ExpectError("is no UniversalDialog");
    dialogs->ShowNoInternetDialog();
    EXPECT_FALSE(dialogs->CheckOpenDialogsExists());
    EXPECT_FALSE(Scenes::FindObject("DialogManager/dialogs/back")->IsActive());
    Files::SetResourceFolder(resources);
    // Makes the next dialog read its template anew from the folder just restored, and not reuse
    // what was remembered meanwhile.
    Template::ForgetAll();
    dialogs->ShowSignoutDialog();
    EXPECT_TRUE(dialogs->CheckOpenDialogsExists());
}

TEST_F(DialogManagerTest, ask_for_no_memory_at_rest) {
    dialogs->ShowChallengeInProgressDialog("Ana", {});
    dialogs->ShowLoading();
    Wait();
    // Counts from here on, after a second in which the dialog and the loading have settled.
    const Allocations allocations;
    Wait();
    EXPECT_EQ(allocations.SinceThen(), 0);
}

TEST_F(DialogManagerTest, maintenance_covers_everything_until_it_is_over) {
    dialogs->ShowLoading({.fullBlackCover = true});
    dialogs->CloseAllOpenDialogs();
    // Closing all dialogs ends a loading too, even one that covers everything in black.
    EXPECT_FALSE(dialogs->IsLoading());
    dialogs->ShowLoading();
    EXPECT_TRUE(dialogs->IsLoading());
    dialogs->ShowServerMessageDialog("Hello!");
    dialogs->ShowMaintenance();
    Wait();
    EXPECT_FALSE(dialogs->IsLoading());
    EXPECT_FALSE(dialogs->CheckOpenDialogsExists());
    const Ref<SceneObject> card = Scenes::FindObject("DialogManager/maintenance/card");
    // Asks for the card together with its parents, so it notices when only the maintenance object
    // above it is switched off.
    EXPECT_TRUE(card->IsActiveInHierarchy());
    EXPECT_EQ(card->Find("title")->Get<Text>()->text, "Back soon");
    dialogs->HideMaintenance();
    EXPECT_FALSE(card->IsActiveInHierarchy());
}
