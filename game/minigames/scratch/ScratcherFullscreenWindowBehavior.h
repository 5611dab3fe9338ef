/*
 * Declares the window that holds the scratch card together with store pages, which are told apart
 * by their SubPageType. It reports itself as the ScratcherMiniGame window and takes over showing,
 * hiding and paging from PagesWindowBehavior.
 */
#pragma once
#include "game/store/StoreSubPageBehavior.h"
#include "game/ui/windows/PagesWindowBehavior.h"

class Animator;
class ScratcherMaskBehavior;

// The menu's window with the scratch card. It is a new one each time it opens.
class ScratcherFullscreenWindowBehavior : public PagesWindowBehavior<StoreSubPageBehavior::SubPageType> {
public:
    using SubPageType = StoreSubPageBehavior::SubPageType;

    ::WindowType WindowType() const override { return ::WindowType::ScratcherMiniGame; }

    void ShowWindow() override;
    void HideWindow() override;

    // --- Its pages

    void SwitchPage(SubPageType targetType) override;
    void Back() override;
    void SetCurrentPageWithoutAnimation(SubPageType type);
    bool SameAsOpenPage(SubPageType type) const;

    void Fields(FieldList& f) override;

private:
    Ref<SceneObject> FindPage(SubPageType type) const;
    // Static, as it works on the page handed to it and needs nothing of the window.
    static void PreparePage(SceneObject& page);
    void TurnTo(Ref<SceneObject> page, bool isBack);
    // The page is taken by value, so the routine keeps its own Ref across its waits.
    Routine HidePage(Ref<SceneObject> page, bool isBack);
    Routine ShowPage(Ref<SceneObject> page, bool isBack);
    void EndHide();

    Ref<ScratcherMaskBehavior> mask;
    Ref<Animator> animator;
    Handle hiding;
};
