#pragma once
#include "engine/scene/Component.h"
#include "game/ui/windows/IWindow.h"

// A screen of the main menu that has nothing of its own to show yet.
class MenuScreen : public Component, public IWindow {
public:
    ::WindowType WindowType() const override { return type; }

    void Fields(FieldList& f) override { f("type", type); }

private:
    ::WindowType type = ::WindowType::None;
};
