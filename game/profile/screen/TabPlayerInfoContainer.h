#pragma once
#include "game/profile/screen/TabPlayerInfoBehavior.h"
#include "game/ui/windows/TabContainer.h"

class EditAvatarButton;

// The tabs of the player's screen, and the page behind each. It begins with the first one.
class TabPlayerInfoContainer : public TabContainer {
public:
    void Prepare() override;
    void OpenTab(TabPlayerInfoBehavior::TabType target);

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    Ref<EditAvatarButton> editAvatarButton; // there is one as long as the tabs are there
};
