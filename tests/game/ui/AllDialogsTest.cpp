/*
 * Opens each entry of the workshop's lists of dialogs and windows in the scene "Dialogs" and
 * drives it through real frames, at two screen sizes. The first test answers a dialog until
 * nothing is left, the second checks the texts of the windows, and the third closes things with
 * the back key and lists what stays. The entries of a test share one scene and one DialogManager,
 * so each round has to clean up; otherwise a leftover would be taken for the next dialog.
 */
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Window.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/diagnostics/DialogsWorkshop.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"
#include "game/ui/windows/BackKey.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"
#include "tests/game/ui/TextMistakes.h"

#include <gtest/gtest.h>

namespace {

constexpr int mostSteps = 6; // from one dialog to the next, or through its pages

// The scene in which whoever works on them sees all dialogs, on the narrowest and the widest phone.
struct AllDialogsTest : testing::TestWithParam<glm::ivec2> {
    // Made before the constructor's body runs and destroyed after the destructor's, so the folder
    // is there as long as the services are.
    DataFolder folder;

    AllDialogsTest() {
        Log::SetConsole(false);
        AddAllClasses();
        AddDesktopServices();
        Screen::SetSize(GetParam());
        Scenes::Load("Dialogs");
        Run(1);
    }
    ~AllDialogsTest() override { Services::Clear(); }

    // Time passes in frames of a tenth of a second: Run(1) makes ten of them. A part of a frame
    // counts as a whole one, so Run(0.25f) would make three.
    static void Run(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.1f) Frames::Run(0.1);
    }
    static SceneObject& Container() { return *Scenes::FindObject("SharedObjects/DialogManager/dialogs"); }
    // What the player sees; empty if there is none.
    static Ref<SceneObject> Shown() {
        // Goes from the last child to the first and stops at the first active one. If that is the
        // dim back itself, no dialog lies before it, and the answer is none even if something
        // active lies further behind.
        for (SceneObject* front : std::views::reverse(Container().Children())) {
            if (front->IsActive()) return front->name == "back" ? nullptr : front;
        }
        return nullptr;
    }

    // The last one is the main one. It may wait for a choice.
    static void PressButton(SceneObject& dialog) {
        const std::vector<Ref<Button>> buttons = dialog.Find("card/buttons")->GetAllDown<Button>();
        if (buttons.empty()) return;
        // A main button that does not react yet waits for a choice in card/extra; without one the
        // dialog would stay until the steps run out.
        if (!buttons.back()->Reacts()) ChooseFirst(*dialog.Find("card/extra"));
        buttons.back()->Click();
    }
    static void ChooseFirst(SceneObject& choice) {
        if (const Ref<Toggle> toggle = choice.GetDown<Toggle>()) {
            toggle->SetValue(true);
        } else {
            choice.GetDown<Button>()->Click();
        }
    }
    // One step of a player, with the texts checked first. A dialog made of pages needs a call for
    // each page: while next is active it is clicked, and on the last page close is.
    static void Answer(Ref<SceneObject> dialog) {
        EXPECT_EQ(TextMistakes(*dialog), "");
        for (const Ref<Text>& text : dialog->GetAllDown<Text>()) EXPECT_NE(text->text, "") << text->Path();
        if (dialog->Find("card")) PressButton(*dialog);
        // One with pages is read to the last.
        if (const Ref<SceneObject> next = dialog->Find("window/next"))
            (next->IsActive() ? next : dialog->Find("window/close"))->Get<Button>()->Click();
        DialogManager::Instance->HideLoading();
        Run(0.6f);
        // The reference turns empty once the dialog is gone; one that is still there gets two more
        // seconds before the next step is tried on it.
        if (dialog) Run(2); // one goes by itself
    }
};

}

TEST_P(AllDialogsTest, say_all_they_have_to_say_in_every_language_and_leave_nothing_behind) {
    for (const char* missing : {"Missing object: Ref<MainManager>", "The menu has no rooms"})
        ExpectError(missing); // beside the dialogs: some lead there
    for (const char* language : {"en-US", "pt-BR", "es-ES", "es-MX"}) {
        Services::Get<IDataService>()->Settings().General.SetLanguage(language);
        for (const DialogsWorkshop::Entry& entry : DialogsWorkshop::Dialogs()) {
            SCOPED_TRACE(fmt::format("{} in {}", entry.name, language));
            entry.Open();
            Run(1.5f);
            // Fatal, because the loop and the checks below would also pass if no dialog had ever
            // come.
            ASSERT_TRUE(Shown());
            for (int steps = 0; Shown() && steps < mostSteps; ++steps) Answer(Shown());
            EXPECT_FALSE(Shown());
            EXPECT_FALSE(DialogManager::Instance->CheckOpenDialogsExists());
            Run(0.5f);
            EXPECT_FALSE(Container().Find("back")->IsActive());
        }
    }
}

TEST_P(AllDialogsTest, also_the_windows_over_all_scenes_fit_in_every_language) {
    for (const char* language : {"en-US", "pt-BR", "es-ES", "es-MX"}) {
        Services::Get<IDataService>()->Settings().General.SetLanguage(language);
        for (const DialogsWorkshop::Entry& entry : DialogsWorkshop::Windows()) {
            SCOPED_TRACE(fmt::format("{} in {}", entry.name, language));
            entry.Open();
            Run(2);
            const std::vector<Ref<Window>> windows = Scenes::FindAll<Window>();
            for (const Ref<Window>& window : windows) EXPECT_EQ(TextMistakes(window->Object()), "");
            // Dialogs go first, then whatever window is still shown, so that the next entry meets
            // an empty screen.
            DialogManager::Instance->CloseAllOpenDialogs();
            for (const Ref<Window>& window : windows) {
                if (window->IsShown()) window->Dismiss();
            }
            Run(1);
        }
    }
}

TEST_P(AllDialogsTest, go_with_the_back_key) {
    std::string left;
    for (const DialogsWorkshop::Entry& entry : DialogsWorkshop::Dialogs()) {
        entry.Open();
        Run(1.5f);
        Keys::Press(Keys::Key::Back);
        Run(2);
        if (Shown()) left += fmt::format("{} ", entry.name);
        DialogManager::Instance->CloseAllOpenDialogs();
        DialogManager::Instance->HideLoading();
        Run(1);
    }
    EXPECT_EQ(left, "Loading ");

    left.clear();
    for (const DialogsWorkshop::Entry& entry : DialogsWorkshop::Windows()) {
        entry.Open();
        Run(2);
        BackKey::IsTaken();
        Keys::Press(Keys::Key::Back);
        Run(1.5f);
        for (const Ref<Window>& window : Scenes::FindAll<Window>()) {
            if (!window->IsShown()) continue;
            left += fmt::format("{} ", entry.name);
            window->Dismiss();
        }
        DialogManager::Instance->CloseAllOpenDialogs();
        Run(1);
    }
    // A banner, summaries that wait for their game, cards that ask first, and what only testers see.
    EXPECT_EQ(left, "NoAdsBanner RoundBonusForTwo RoundBonusForFour ScratcherMinigame ScratcherMatchResult "
                    "SendToChatWebhook ");
}

// 4:3 for the first and 20:9 for the second; each test above runs once with either.
INSTANTIATE_TEST_SUITE_P(Screens, AllDialogsTest,
                         testing::Values(glm::ivec2(1440, 1080), glm::ivec2(2400, 1080)));
