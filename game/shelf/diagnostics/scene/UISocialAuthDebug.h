#pragma once
#include "engine/scene/Component.h"

#include <string>

// Has the text beside it tell how a sign-in goes, and who has signed in.
class UISocialAuthDebug : public Component {
protected:
    void Created() override;

private:
    void OnBeforeAuth() { Show("Starting auth..."); }
    void OnAuth(bool success);
    void Show(const std::string& text);
};
