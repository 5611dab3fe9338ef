#pragma once
#include "engine/scene/SceneObject.h"

#include <vector>

// A block of a menu's screen, which comes and goes with it.
class BlockBehavior : public Component {
public:
    bool isShowing = false; // on its way in or out, or about to

    virtual void ShowBlock() = 0;
    virtual void HideBlock() = 0;
    virtual void PrepareForShowRotation() = 0; // not seen until it is shown

    void Fields(FieldList& f) override { f("childBlock", childBlock); }

protected:
    void Created() override {
        if (!childBlock) childBlock = Object().Children().front();
    }

    Ref<SceneObject> childBlock; // what moves of it
};

// A screen of the menu that consists of blocks.
class IBlocksScreen {
public:
    virtual ~IBlocksScreen() = default;

    virtual std::vector<Ref<BlockBehavior>> GetItems() const = 0;
    // Those that the player sees.
    virtual std::vector<Ref<BlockBehavior>> GetVisibleItems() const = 0;
    virtual void SetScrollActive(bool isNow) = 0;
    virtual void Hide() = 0; // its blocks are gone
};
