#pragma once
#include "engine/scene/SceneObject.h"
#include "game/menu/cards/BlockBehavior.h"

class Animator;
class Button;

// A block among others that all have their place on the screen, as on a board.
class SmallBlockBehavior : public BlockBehavior {
public:
    void ShowBlock() override;
    void HideBlock() override;
    void PrepareForShowRotation() override;

    // In pixels from the lower left.
    glm::vec2 GetScreenPosition() const;
    void SetInteractable(bool isNow) const;

protected:
    void Created() override;
    void Frame() override;

private:
    Routine Show();
    Routine LeaveScreen();

    Ref<Animator> animator;
    Handle appearance;
};

// A screen of the menu that is a board of small blocks, the children of its grid.
class SmallBlocksGrid : public Component, public IBlocksScreen {
public:
    std::vector<Ref<BlockBehavior>> GetItems() const override;
    std::vector<Ref<BlockBehavior>> GetVisibleItems() const override;
    void SetScrollActive(bool) override {} // it doesn't scroll
    void Hide() override;
    void DisableAll(); // one of them leads on

    void Fields(FieldList& f) override { f("grid", grid); }

protected:
    void Started() override;

private:
    std::vector<Ref<SmallBlockBehavior>> Blocks() const;

    Ref<SceneObject> grid;
    glm::vec3 initPosition{0};
};
