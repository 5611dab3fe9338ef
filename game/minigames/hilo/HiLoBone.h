#pragma once
#include "engine/scene/Component.h"
#include "game/table/Bone.h"

#include <vector>

struct Color;
class Graphic;
class Panel;
class PicturedTile;

// A tile of Higher or Lower: one of those on the ring, or the player's own in its middle.
class HiLoBone : public Component {
public:
    Bone bone;

    void Show(const Bone& newBone);
    void SetDark(bool isDark); // as those are that don't count
    void ShowHalo(const Color& color);
    void HideHalo();

    void Fields(FieldList& f) override;

private:
    Ref<PicturedTile> picture;
    std::vector<Ref<Graphic>> parts; // of its picture
    Ref<Panel> halo;
};
