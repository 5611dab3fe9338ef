#pragma once
#include "game/menu/cards/BigBlockBehavior.h"
#include "game/menu/cards/ScrollableMenu.h"
#include "game/ui/windows/IWindow.h"

// A screen of the menu that is a row of large blocks: the games, the rooms, the robots.
class BigBlocksGrid : public ScrollableMenu<BigBlockBehavior>, public IWindow, public IBlocksScreen {
public:
    int playerCount = 2; // in the rooms that it shows

    ::WindowType WindowType() const override { return windowType; }
    bool IsRoomSelectWindow() const { return isRoomSelectWindow; }
    float ScrollSpeed() const;

    std::vector<Ref<BlockBehavior>> GetItems() const override;
    std::vector<Ref<BlockBehavior>> GetVisibleItems() const override;
    void SetScrollActive(bool isNow) override; // its block in the middle then hears of it
    void Hide() override { Object().SetActive(false); }

    // Jumps to a block, counted from 0.
    void SetScrollToElement(int index);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void RectangleChanged() override;
    void FillContent() override;
    virtual void OnScreenSwitchedHandler(::WindowType type);

private:
    void ScrollToSavedElement();

    ::WindowType windowType = ::WindowType::None;
    bool isRoomSelectWindow = false;
    bool isMainScroll = false; // its blocks are the games
};
