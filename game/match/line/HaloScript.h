#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "engine/scene/Tween.h"
#include "game/table/TableBoneDescription.h"

#include <optional>

class MeshView;
class SimpleBone;
class WorldText;

// A place on the table that glows because a tile can be played there. In All Fives it tells what the open
// ends would then add up to.
class HaloScript : public Component, public IPointerClick {
public:
    std::optional<TableBoneDescription> possiblePosition;

    // Goes where the tile would lie.
    void Place();
    // The tile is about to lie here.
    void ConnectToParent(SimpleBone& tile) const;
    void BoardCount(int count);

    void Show();
    void Hide();
    void HideAndDestroy();
    // One of all is highlighted.
    void Highlight();
    void Blend();

    void PointerClick(const PointerEvent& event) override;

protected:
    void Created() override;

private:
    void FadeTo(float opacity);
    void SetOpacity(float newOpacity);
    void BlendTo(float newBlend);
    void SetBlend(float newBlend);

    Ref<MeshView> view;
    Ref<WorldText> scoreText;
    float opacity = 0;
    float blend = 0;
    bool isShown = false;
    bool isHighlighted = false;
    Tween fading;
    Tween blending;
};
