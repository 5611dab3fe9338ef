#pragma once
#include "engine/scene/Tween.h"
#include "engine/ui/Graphic.h"

#include <vector>

struct MenuColors;

// Fades parts of the menu to the colours of the room that it shows, and back to its own.
class MenuColorfulUI : public Component {
public:
    std::vector<Ref<Graphic>> MenuMainColorObjects;
    std::vector<Ref<Graphic>> MenuTransparentMainColorObjects;
    std::vector<Ref<Graphic>> MenuRoomButtonMainColorObjects;
    std::vector<Ref<Graphic>> MenuRoomBackIconColorObjects;
    std::vector<Ref<Graphic>> MenuRoomGreenIconColorObjects; // like back icons, but green without a room

    virtual void UpdateColours();
    virtual void BackToDefault();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

    void StopFades();

private:
    void FadeTo(const MenuColors& colors, Color greenIconColor);
    void Fade(const std::vector<Ref<Graphic>>& images, Color newColor);

    std::vector<Tween> colorFadeAnimations;
};
