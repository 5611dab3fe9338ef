#pragma once
#include "engine/scene/SceneObject.h"

class Image;

// A part of the game's sign that is thrown on the table: a tile, or the shadow of one. It ends exactly where
// and as it lay before.
class FallingLogoPart : public Component {
public:
    void StartFallAnimation() { Animate(false); }
    // It lies there already, and jumps as another one falls beside it.
    void StartBounceAnimation() { Animate(true); }

    void Fields(FieldList& f) override { f("animationSpeed", animationSpeed); }

protected:
    void Created() override;

    virtual Routine AnimateFalling(bool isBouncing) = 0;
    void SetAlpha(float alpha);

    glm::vec3 initPosition{0};
    glm::vec3 initScale{1};
    float animationSpeed = 3; // phases a second

private:
    void Animate(bool isBouncing);

    Ref<Image> image;
    Handle animateRoutine;
};

class MainLogoBone : public FallingLogoPart {
protected:
    Routine AnimateFalling(bool isBouncing) override;
};

// The higher its tile, the farther to its side it lies.
class MainLogoBoneShadow : public FallingLogoPart {
public:
    void Fields(FieldList& f) override;

protected:
    Routine AnimateFalling(bool isBouncing) override;

private:
    float distanceX = 100;
};
