#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/SceneObject.h"

#include <vector>

class Button;
class Graphic;
class Image;
class Picture;
class Text;

// One of the things that the player can use: a portrait, a tile skin or a ring. What he does not own is
// dimmed. What he uses has colours of its own, and a halo that fades in.
class PlayerInfoItemBlockElement : public Component {
public:
    // The player wants to use it.
    virtual void Press() {}

    void SetBorderColor(Color color) const;
    void SetDefaultBackColor() const;
    void SetActiveBackColor() const;
    void SetActiveBorderColor() const;
    void SetTextColor() const; // that of the icon
    Ref<Graphic> GetHalo() const { return halo; }

    Routine ShowActiveHalo();
    Routine HideActiveHalo();

    void Fields(FieldList& f) override;

protected:
    void Show(Ref<Picture> picture, bool isAvaliable, bool isInUse);

    Ref<Image> icon;
    std::vector<Ref<Graphic>> changeColorImages; // the borders
    std::vector<Ref<Graphic>> changeColorBackImages;
    std::vector<Ref<Text>> changeColorText;
    Color avaliableColor; // of the icon, if the player owns it
    Color unavaliableColor;
    Color activeColor; // of the back, while he uses it
    Color activeBorderColor;
    Color defaultBackImageColor;
    Ref<Graphic> halo;
    Ref<SceneObject> lock; // on what he does not own
    Ref<Button> button;
    bool isActive = false; // he uses it
    float activeHaloAlpha = 1;
    Handle haloRoutine;
    float animationSpeed = 3; // of the halo, in opacity a second
};
