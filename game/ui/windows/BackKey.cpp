/*
 * Lets the back key click the button of the BackKey that was enabled last, unless something above
 * the screens takes the key first. IsTaken checks for a search, typing and dialogs, and then tries
 * the front window. The static list of enabled instances is shared: Enabled appends to it and
 * Disabled erases from it.
 */
#include "game/ui/windows/BackKey.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Window.h"
#include "engine/ui/WindowContainer.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/ui/DialogManager.h"

#include <algorithm>

namespace {

bool IsTyping() {
    const auto fields = Scenes::FindAll<TextField>();
    return std::ranges::any_of(fields, [](const Ref<TextField>& field) { return field->IsTyping(); });
}

// It has a cross of its own.
bool IsSearching() {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    const Ref<MatchmakingWindow> search = dialogs ? dialogs->matchmakingWindowA : nullptr;
    return search && search->IsActive();
}

// What the way out of a window is called: the cross, or what takes its place where there is none.
constexpr std::string_view waysOut[] = {"close", "bttnClose", "leave", "claim", "next"};

void PressCross(const Window& window) {
    const auto buttons = window.Object().GetAllDown<Button>();
    // The order of the names decides, not that of the buttons: where both "close" and "next"
    // exist, "close" is clicked.
    for (const std::string_view name : waysOut) {
        const auto wayOut = std::ranges::find_if(
            buttons, [name](const Ref<Button>& button) { return button->Object().name == name; });
        if (wayOut != buttons.end()) return (*wayOut)->Click();
    }
}

}

Ref<Window> BackKey::FrontWindow() {
    Ref<Window> front;
    for (const std::string_view container : {"Windows", "Upsells"}) {
        const SceneObject& root = WindowContainer::Named(container)->Root();
        for (const SceneObject* object : root.Children()) {
            const Ref<Window> window = object->Get<Window>();
            if (!window || !window->IsShown() || object->Size() != root.Size()) continue;
            // OpenedAs is compared across both containers, so the order in which they are searched
            // does not matter.
            if (!front || window->OpenedAs() > front->OpenedAs()) front = window;
        }
    }
    return front;
}

bool BackKey::IsTaken() {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    const bool isForDialog = dialogs && dialogs->CheckOpenDialogsExists() && !dialogs->IsUnderWindow();
    // Comes before the window is looked at, so that no cross is pressed while one of these has the
    // key.
    if (IsSearching() || IsTyping() || isForDialog) return true;
    const Ref<Window> window = FrontWindow();
    if (window) PressCross(*window);
    // True even if PressCross found no button, so the key does not reach the screen behind.
    return static_cast<bool>(window);
}

void BackKey::Enabled() {
    shown.push_back(this);
    Keys::OnPressed.AddForNow(this, &BackKey::PressKey);
}

void BackKey::Disabled() {
    std::erase(shown, this);
}

// A dialog that opens now would take the key for its answer.
void BackKey::PressKey(Keys::Key key) {
    // IsTaken has to stay last: it can press a button, and the test before it keeps all but the
    // newest instance from doing so.
    if (key == Keys::Key::Back && shown.back() == this && !IsTaken()) CallLater(0, &BackKey::ClickButton);
}

void BackKey::ClickButton() {
    Object().Get<Button>()->Click();
}
