#pragma once
#include "game/profile/screen/PlayerScreenSubPageBehavior.h"
#include "game/ratings/ILeaderboard.h"
#include "game/ui/windows/PagesWindowBehavior.h"

class Animator;
class EditAvatarButton;
class PlayerName;
class PlayerPanel;

// The player's own screen. Its main page has tabs for himself, his friends and the leaders; on the other one
// he chooses his portrait. It opens at the main page, unless he comes back from the store for portraits.
class PlayerFullscreenWindowBehavior : public PagesWindowBehavior<PlayerScreenSubPageBehavior::SubPageType>,
                                       public ILeaderboard {
public:
    using SubPageType = PlayerScreenSubPageBehavior::SubPageType;

    SubPageType targetPageToOpen = SubPageType::PlayerScreen; // the next time

    ::WindowType WindowType() const override { return ::WindowType::PlayerScreen; }

    void ShowWindow() override;
    void HideWindow() override;
    bool StepBack() override;
    void Back() override;
    void SwitchPage(SubPageType targetType) override;
    // To his portraits, if he was there: at once if the window is open, else when it opens.
    void ReturnFromStore(::WindowType place) override;

    void Close();     // from whichever page
    void OpenRings(); // which lead back here

    void ShowPlayerPanel(const RatingScreenDataElement& row) override;
    void HidePlayerPanel() override;

    void Fields(FieldList& f) override;

protected:
    void Started() override;

private:
    Ref<SceneObject> FindPage(SubPageType type) const;
    void ShowPage(Ref<SceneObject> page);
    void ShowTitle();
    void TurnTo(Ref<SceneObject> target, bool isBack);
    Routine TurnPage(Ref<SceneObject> old, Ref<SceneObject> target, bool isBack);
    Routine Open();
    void EndHide();

    Ref<PlayerName> playerName;
    Ref<EditAvatarButton> editAvatarButton;
    Ref<PlayerPanel> playerPanel;
    Ref<Animator> animator;
    Handle opening;
    Handle hiding;
    Handle turning;
};
