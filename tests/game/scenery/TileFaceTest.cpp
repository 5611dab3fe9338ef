#include "engine/App.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Mesh.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/core/AllClasses.h"
#include "game/scenery/BoneForPromo.h"

#include <algorithm>
#include <cstdlib>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <utility>

namespace {

constexpr int unit = 100; // pixels to a unit

// A tile seen from straight above, with its top at the left.
class Tabletop {
public:
    Tabletop() {
        AddAllClasses();
        App::Start({.size = {3 * unit, 2 * unit}, .isHidden = true});
        SceneObject& object = SceneObject::New("camera");
        object.SetPosition({0, 12, 0});
        object.SetAngles({90, 0, 0});
        object.Add<Camera>().flatHeight = 2;
    }

    void Look() {
        App::RunFrame(0);
        before = std::exchange(picture, App::TakePicture());
    }
    bool IsDark(float x, float z) const {
        return *picture.At(static_cast<int>((x + 1.5f) * unit), static_cast<int>((1 - z) * unit)) < 100;
    }
    // The largest there is between the pixels now and before the last look.
    int Difference() const {
        int largest = 0;
        for (std::size_t i = 0; i < picture.bytes.size(); ++i) {
            largest = std::max(largest, std::abs(picture.bytes[i] - before.bytes[i]));
        }
        return largest;
    }
    // On the half of the tile whose middle is there.
    int CountPips(float middle) const {
        int pips = 0;
        for (const float x : {-0.265f, 0.0f, 0.265f}) {
            for (const float z : {-0.265f, 0.0f, 0.265f}) pips += IsDark(middle + x, z);
        }
        return pips;
    }

private:
    Bitmap picture, before;
};

}

TEST(TileFace, shows_the_two_numbers_of_each_tile) {
    Tabletop tabletop;
    const Ref<BoneForPromo> tile = Template::Load("table/SampleTile")->Create().Get<BoneForPromo>();
    for (int top = 0; top <= 6; ++top) {
        for (int bottom = top; bottom <= 6; ++bottom) {
            SCOPED_TRACE(fmt::format("{}-{}", top, bottom));
            tile->Show({top, bottom});
            tabletop.Look();
            EXPECT_EQ(tabletop.CountPips(-0.5f), top);
            EXPECT_EQ(tabletop.CountPips(0.5f), bottom);
        }
    }
}

// While nothing moves, what was drawn is shown again.
TEST(TileFace, looks_the_same_in_motion_and_at_rest) {
    Tabletop tabletop;
    SceneObject& tile = Template::Load("table/SampleTile")->Create();
    tile.SetAngles({5, 20, 5});
    tabletop.Look();
    for (int i = 0; i < 2; ++i) {
        tabletop.Look();
        EXPECT_LT(tabletop.Difference(), 12); // of 255: nobody sees it
    }
    tile.SetAngles({0, 90, 0});
    tabletop.Look();
    EXPECT_GT(tabletop.Difference(), 100);
}

// The game shows other pips by moving a half to another cell of the face picture. So each half has to lie
// within one, and all else where none of them is looked for.
TEST(TileFace, has_each_half_in_its_own_cell) {
    int inTop = 0, inBottom = 0;
    for (const Mesh::Corner& corner : Mesh::Load("tile")->Corners()) {
        const auto [u, v] = std::pair(corner.texture.x, corner.texture.y);
        if (u > 0.25f) continue;
        const bool isBottom = corner.position.x > 0 || v > 0.75f;
        EXPECT_GT(u, 0);
        EXPECT_LT(u, 0.25f);
        EXPECT_GT(v, isBottom ? 0.75f : 0.5f);
        EXPECT_LT(v, isBottom ? 1 : 0.75f);
        EXPECT_GT(corner.position.y, 0);
        ++(isBottom ? inBottom : inTop);
    }
    EXPECT_EQ(inTop, 4);
    EXPECT_EQ(inBottom, 4);
}
