#pragma once
#include "game/social/signin/SocialManager.h"

// Signs out of all providers. The connections stay open.
class UILogoutButton : public Component {
public:
    void Press() { SocialManager::instance->DeleteData(); }

    void Fields(FieldList& f) override { f.Action("Press", &UILogoutButton::Press); }
};
