#pragma once
#include "game/store/StoreSubPageBehavior.h"
#include "game/ui/windows/PagesWindowBehavior.h"

class Animator;
class LocalizedUIText;
class StoreButtonMenuBehavior;

// The store: a main page with a button for each of the others. Who was brought straight to one of those
// leaves the store from there, and may return to the window that sent him.
class StoreFullscreenWindowBehavior : public PagesWindowBehavior<StoreSubPageBehavior::SubPageType> {
public:
    using SubPageType = StoreSubPageBehavior::SubPageType;

    ::WindowType WindowType() const override { return ::WindowType::Store; }

    // --- Before it opens

    void SetCurrentPageBeforOpenWindow(SubPageType page);
    // None: back leads to where the player was in the menu.
    void OpenAfterCloseWindowNextPage(::WindowType window) { openAfterClose = window; }
    ::WindowType OpenAfterClose() const { return openAfterClose; }

    // --- While it is open. As long as one page makes way for another, nothing else is begun.

    void ShowWindow() override;
    void HideWindow() override;
    void SwitchPage(SubPageType targetType) override;
    void Back() override;
    bool SwitchingPage() const { return static_cast<bool>(turning); }
    bool SameAsOpenPage(SubPageType page) const;
    void OpenFreeChips();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Disabled() override;

private:
    Ref<StoreSubPageBehavior> FindPage(SubPageType type) const;
    void TurnTo(StoreSubPageBehavior& target, bool isBack);
    Routine EndTurn(Ref<SceneObject> old);
    void EndHide();

    std::vector<Ref<StoreButtonMenuBehavior>> tabButtons;
    Ref<Animator> animator;
    Ref<LocalizedUIText> title1; // of the page that it was opened at, and of the main one
    Ref<LocalizedUIText> title2; // of those that came after it
    ::WindowType openAfterClose = ::WindowType::None;
    bool openOnlyOneTab = false;
    Handle turning;
    Handle hiding;
};
