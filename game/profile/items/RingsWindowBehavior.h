#pragma once
#include "game/menu/PanelWindow.h"

class RingsBlock;

// The screen of the menu with all rings. Its animator also has the states ShowInfo, which tells about rings,
// and ShowRings, which leads back to them.
class RingsWindowBehavior : public PanelWindow {
public:
    ::WindowType WindowType() const override { return ::WindowType::RingsScreen; }

    void ShowWindow() override;
    void ShowRingsInfo();
    void CloseRingsInfo();

    void Fields(FieldList& f) override;

private:
    Ref<RingsBlock> infoBlock;
};
