/*
 * Checks that one press of back has one effect: the menu's listener is called while the dialog is
 * still open and does nothing, then the dialog closes in its frame. A second press finds it closed
 * and leaves the page.
 */
#include "engine/input/Keys.h"
#include "engine/scene/Frames.h"
#include "engine/scene/SceneObject.h"

#include <gtest/gtest.h>

namespace {

struct Dialog : Component {
    bool isOpen = true;
    // Once closed it stays closed, as the flag is only ever cleared.
    void Frame() override { isOpen &= !Keys::IsBackPressed(); }
};

struct Menu : Component {
    Ref<Dialog> dialog;
    int pagesLeft = 3;
    void GoBack(Keys::Key key) {
        if (key == Keys::Key::Back && !dialog->isOpen) --pagesLeft;
    }
};

}

TEST(Keys, one_press_of_back_closes_the_dialog_and_the_next_leaves_the_page) {
    Dialog& dialog = SceneObject::New("dialog").Add<Dialog>();
    Menu& menu = SceneObject::New("menu").Add<Menu>();
    menu.dialog = &dialog;
    Keys::OnPressed.Add(&menu, &Menu::GoBack);
    Frames::Run(0.02);
    Keys::Press(Keys::Key::Back);
    Frames::Run(0.02);
    // A second frame without a press: if the first press lasted, the menu would now lose a page.
    Frames::Run(0.02);
    EXPECT_FALSE(dialog.isOpen);
    EXPECT_EQ(menu.pagesLeft, 3);
    Keys::Press(Keys::Key::Back);
    Frames::Run(0.02);
    EXPECT_EQ(menu.pagesLeft, 2);
    Frames::Run(0.02);
    EXPECT_FALSE(Keys::IsBackPressed());
}
