/*
 * Renders small scenes of single-coloured quads and checks pixels of the resulting picture. A test
 * sets up or changes objects, runs a frame of zero seconds and then samples places given in world
 * units. Several tests move one object over many frames and change another in between, so that
 * anything kept from earlier frames would show as a stale colour. The last test needs no picture
 * and looks at how materials are shared and copied.
 */
#include "engine/App.h"
#include "engine/draw/MeshView.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/WorldClasses.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

#include <gtest/gtest.h>

namespace {

constexpr Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1}, black{0, 0, 0};

// A screen of 90 x 60 pixels, 9 x 6 units. Everything in it is a quad of one colour.
class World : public testing::Test {
protected:
    World() {
        AddWorldClasses();
        App::Start({.size = {90, 60}, .isHidden = true});
        camera = &SceneObject::New("camera").Add<Camera>();
        // Six units over 60 pixels make 10 pixels a unit, without perspective, so distance changes
        // what covers what but not where it appears.
        camera->flatHeight = 6;
    }

    static MeshView& NewQuad(glm::vec3 position, Color color, int order = 0) {
        SceneObject& object = SceneObject::New("quad");
        object.SetPosition(position);
        MeshView& view = object.Add<MeshView>();
        view.mesh = Mesh::Load("quad");
        view.material = Material::Load("Picture");
        view.color = color;
        // Quads share the loaded material. Setting the order on a copy of its own keeps the others
        // where they are.
        if (order != 0) view.material.OwnCopy().SetOrder(order);
        return view;
    }

    // What is seen at a place in the world.
    static Color At(float x, float y) {
        // Shows the last frame that was run, so a change needs App::RunFrame() before it can be
        // seen here.
        const Bitmap picture = App::TakePicture();
        // The world's origin is at pixel (45, 30), and rows count downwards: (3.5, 0.5) is pixel
        // (80, 25).
        const std::uint8_t* pixel = picture.At(static_cast<int>(45 + x * 10), static_cast<int>(30 - y * 10));
        return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f};
    }

    Ref<Camera> camera;
};

}

TEST_F(World, is_painted_by_order_and_then_from_far_to_near) {
    NewQuad({0, 0, 5}, red);
    NewQuad({0.5f, 0, 6}, green);
    NewQuad({0, 0.5f, 9}, blue, 1);
    App::RunFrame(0);
    // Red was made before green and still covers it, so it is not the order of making that
    // decides.
    EXPECT_EQ(At(-0.3f, -0.3f), red);
    EXPECT_EQ(At(0.3f, -0.3f), red); // nearer than the green one
    EXPECT_EQ(At(0.8f, 0), green);
    EXPECT_EQ(At(0.3f, 0.3f), blue); // farther, but later in the order
    EXPECT_EQ(At(3, 0), black);
    // All three go out in a single draw call, even though the blue one has its own material.
    EXPECT_EQ(Renderer::LastFrame().drawCalls, 1);
}

TEST_F(World, shows_what_has_changed_since_the_last_frame) {
    MeshView& quad = NewQuad({0, 0, 5}, red);
    App::RunFrame(0);
    quad.Object().SetPosition({2, 0, 5});
    App::RunFrame(0);
    EXPECT_EQ(At(0, 0), black);
    EXPECT_EQ(At(2, 0), red);
    quad.color = green;
    App::RunFrame(0);
    EXPECT_EQ(At(2, 0), green);
    // The corners are relative to the object at x = 2, so the quad now covers x from 3 to 4 and y
    // from 0 to 1. The copy keeps the shared "quad" mesh as it was for others.
    quad.mesh.OwnCopy().SetCorners({{{1, 0, 0}, {}}, {{1, 1, 0}, {}}, {{2, 1, 0}, {}}, {{2, 0, 0}, {}}});
    App::RunFrame(0);
    EXPECT_EQ(At(2, 0), black);
    EXPECT_EQ(At(3.5f, 0.5f), green);
    quad.SetOn(false);
    App::RunFrame(0);
    EXPECT_EQ(At(3.5f, 0.5f), black);
}

TEST_F(World, shows_what_lies_behind_a_moving_object_as_it_is) {
    MeshView& behind = NewQuad({0, 0, 5}, red);
    MeshView& moving = NewQuad({0, 0, 4}, green);
    const auto moveTo = [&](float x) {
        moving.Object().SetPosition({x, 0, 4});
        App::RunFrame(0);
    };
    // Each of these places still covers the origin, as a quad reaches 0.5 to either side.
    for (const float x : {0.1f, 0.2f, 0.1f, 0.0f}) {
        moveTo(x);
        EXPECT_EQ(At(0, 0), green);
    }
    moveTo(2);
    EXPECT_EQ(At(0, 0), red);
    // The still object changes in the same frame in which the other moves; neither change may hide
    // the other.
    behind.color = green;
    moveTo(-2);
    EXPECT_EQ(At(0, 0), green);
    EXPECT_EQ(At(2, 0), black);
    behind.SetOn(false);
    moveTo(2);
    EXPECT_EQ(At(0, 0), black);
    EXPECT_EQ(At(2, 0), green);
}

TEST_F(World, shows_a_picture_behind_a_moving_object_as_it_was_painted_last) {
    const auto plain = [](std::uint8_t r, std::uint8_t g) {
        Bitmap bitmap{glm::ivec2(1)};
        bitmap.bytes = {r, g, 0, 255};
        return bitmap;
    };
    const Own<Picture> picture = Picture::FromBitmap("plain", plain(255, 0));
    NewQuad({0, 0, 5}, Color()).material.OwnCopy().SetPicture("_MainTex", picture.get());
    MeshView& moving = NewQuad({2, 0, 4}, blue);
    const auto move = [&] {
        // Starts at x = 1.6 at the nearest, so the moving quad never covers the origin that is
        // sampled.
        for (const float x : {2.1f, 2.2f, 2.3f}) {
            moving.Object().SetPosition({x, 0, 4});
            App::RunFrame(0);
        }
    };
    move();
    EXPECT_EQ(At(0, 0), red);
    // Just the content of the picture changes; the quad and its material are not touched, so
    // nothing but the picture can tell that a repaint is due.
    picture->SetBitmap(plain(0, 255));
    move();
    EXPECT_EQ(At(0, 0), green);
}

TEST_F(World, shows_what_lies_before_a_moving_object_as_it_is) {
    MeshView& moving = NewQuad({0, 0, 5}, green);
    // Nearer than the moving quad and half see-through, so green must shine through it.
    MeshView& before = NewQuad({0, 0, 4}, {0, 0, 1, 0.5f});
    float x = 0;
    const auto move = [&] {
        for (int i = 0; i < 4; ++i) {
            // x carries on from one call of move() to the next: 0.2, 0.4, 0.6 and 0.8 at their
            // ends.
            moving.Object().SetPosition({x += 0.05f, 0, 5});
            App::RunFrame(0);
        }
    };
    move();
    // At x = 0.2 the green quad covers -0.3 to 0.7, so 0.3 has green behind the blue and -0.4 has
    // black. Neither adds blue, so the blue parts must be equal.
    EXPECT_EQ(At(0.3f, 0).b, At(-0.4f, 0).b);
    EXPECT_GT(At(0.3f, 0).g, 0.4f);
    EXPECT_EQ(At(-0.4f, 0).g, 0);
    before.color = red;
    move();
    EXPECT_EQ(At(0, 0), red);
    before.Object().SetPosition({3, 0, 4});
    move();
    // Green now covers 0.1 to 1.1 and nothing lies before it any more.
    EXPECT_EQ(At(0.3f, 0), green);
    EXPECT_EQ(At(3, 0), red);
    before.SetOn(false);
    move();
    EXPECT_EQ(At(3, 0), black);
}

TEST_F(World, cameras_see_their_layers_and_draw_over_one_another) {
    NewQuad({0, 0, 5}, red).Object().layer = 1;
    NewQuad({2, 0, 5}, green).Object().layer = 2;
    // An object has the number of one layer, a camera a bit for each layer that it sees.
    camera->layers = 1 << 1;
    App::RunFrame(0);
    EXPECT_EQ(At(0, 0), red);
    EXPECT_EQ(At(2, 0), black);

    Camera& second = SceneObject::New("second").Add<Camera>();
    second.flatHeight = 6;
    second.order = 1;
    second.layers = 1 << 2;
    // Without clearing, the second camera adds its green quad to what the first has painted; with
    // clearing, the red one is lost.
    second.clears = false;
    App::RunFrame(0);
    EXPECT_EQ(At(0, 0), red);
    EXPECT_EQ(At(2, 0), green);
    second.clears = true;
    App::RunFrame(0);
    EXPECT_EQ(At(0, 0), black);
}

TEST_F(World, a_camera_draws_into_a_picture_when_asked) {
    const Own<Picture> picture = Picture::ForCamera("picture", {90, 60});
    Camera& painter = SceneObject::New("painter").Add<Camera>();
    painter.flatHeight = 6;
    painter.layers = 1 << 1;
    painter.target = picture.get();
    // Switched off, it takes no part in the frames and paints just when Draw() is called.
    painter.SetOn(false);
    MeshView& brush = NewQuad({-3, 2, 5}, red);
    brush.Object().layer = 1;
    painter.Draw();
    painter.clears = false; // as a scratched card keeps what was scratched
    brush.Object().SetPosition({3, -2, 5});
    painter.Draw();

    // Bit 0 alone: the brush on layer 1 is hidden from this camera, so red can come from the
    // picture only.
    camera->layers = 1;
    MeshView& shown = NewQuad({0, 0, 5}, Color());
    // Fills the view of 9 x 6 units, so a place in the picture appears at the same place in the
    // world.
    shown.Object().SetScale({9, 6, 1});
    shown.material.OwnCopy().SetPicture("_MainTex", picture.get());
    App::RunFrame(0);
    EXPECT_EQ(At(-3, 2), red);
    EXPECT_EQ(At(3, -2), red);
    EXPECT_EQ(At(3, 2), black);
}

// A player's photo takes the place of a portrait while their seat is being filled.
TEST_F(World, a_material_paints_the_pictures_of_the_interface_too) {
    const auto plain = [](std::uint8_t r, std::uint8_t g, std::uint8_t b) {
        Bitmap bitmap{glm::ivec2(1)};
        bitmap.bytes = {r, g, b, 255};
        return Picture::FromBitmap("plain", std::move(bitmap));
    };
    const Own<Picture> first = plain(255, 0, 0), second = plain(0, 0, 255);
    SceneObject& canvas = SceneObject::New("canvas");
    canvas.Add<Canvas>();
    SceneObject& object = SceneObject::New("image", &canvas);
    object.SetSize({1920, 1080});
    Image& image = object.Add<Image>();
    image.picture = first.get();
    image.material = Material::Load("TwoPictures");
    Material& fade = image.material.OwnCopy();
    fade.SetPicture("_MainTex02", second.get());

    struct Case {
        float state;
        Color left, right;
    };
    // The second picture comes in from the left: at 0.5 it has reached the middle, and the values
    // below 0 and above 1 show one picture on both sides.
    for (const Case& each : {Case{-0.2f, red, red}, Case{0.5f, blue, red}, Case{1.2f, blue, blue}}) {
        fade.SetNumber("_FadeState", each.state);
        App::RunFrame(0);
        EXPECT_EQ(At(-4, 0), each.left);
        EXPECT_EQ(At(4, 0), each.right);
    }
}

TEST_F(World, a_grey_picture_takes_on_two_colors) {
    const auto grey = [](std::uint8_t light) {
        Bitmap bitmap{glm::ivec2(1)};
        bitmap.bytes = {light, light, light, 255};
        return Picture::FromBitmap("grey", std::move(bitmap));
    };
    MeshView& quad = NewQuad({0, 0, 5}, Color());
    quad.material = Material::Load("TwoColors");
    Material& colors = quad.material.OwnCopy();
    colors.SetColor("_FColor", red);
    colors.SetColor("_SColor", blue);
    const Own<Picture> white = grey(255), dark = grey(0);
    // White takes the first colour and black the second.
    for (const auto& [picture, color] : {std::pair(white.get(), red), std::pair(dark.get(), blue)}) {
        colors.SetPicture("_MainTex", picture);
        App::RunFrame(0);
        EXPECT_EQ(At(0, 0), color);
    }
}

TEST(Material, is_shared_until_an_object_changes_its_own) {
    AddWorldClasses();
    SceneObject& object = SceneObject::New("tile");
    MeshView& first = object.Add<MeshView>();
    first.material = Material::Load("table/Tile");
    MeshView& second = SceneObject::New("tile").Add<MeshView>();
    second.material = Material::Load("table/Tile");

    // Written through the arrow, the number goes into the material that both views share.
    first.material->SetNumber("_Border", 0.25f);
    EXPECT_EQ(second.material->GetNumber("_Border"), 0.25f);
    // From here on the first view has a material of its own, so the second keeps its colour.
    first.material.OwnCopy().SetColor("_Color", red);
    EXPECT_EQ(first.material->GetColor("_Color"), red);
    EXPECT_EQ(second.material->GetColor("_Color"), Color());

    // A copy of the object looks the same and can be changed by itself.
    const Ref<MeshView> copy = object.Copy().Get<MeshView>();
    EXPECT_EQ(copy->material->GetColor("_Color"), red);
    copy->material.OwnCopy().SetColor("_Color", blue);
    EXPECT_EQ(first.material->GetColor("_Color"), red);

    // A misspelt name throws instead of returning some default.
    EXPECT_THROW(first.material->GetNumber("_Colour"), std::invalid_argument);
}
