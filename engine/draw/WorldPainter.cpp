/*
 * Draws the mesh views and added parts that a camera sees, from behind to ahead. See collects and
 * sorts them and calls for a new frame if something differs from what was last drawn; Draw
 * follows, as it works with the items and the view that See left. Shapes in a row with the same
 * shader and pictures go into one draw call, since each corner carries its object's place and
 * colours. What rests at the back and at the front is kept as two still pictures, so that only the
 * items between are drawn anew.
 */
#include "engine/draw/WorldPainter.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Device.h"
#include "engine/draw/Lamp.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Shader.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Frames.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/packing.hpp>
#include <map>
#include <optional>
#include <ranges>
#include <tuple>
#include <utility>

// A shader from assets/shaders that builds on world.glsl, with the places of what all of them are told.
class WorldPainter::Look {
public:
    explicit Look(std::string_view name) : shader(name, "world") {
        // Has to come before Set, which acts on the current program. The program keeps the two
        // units, so they are told only once.
        shader.Use();
        Shader::Set(shader.Find("_MainTex"), 0);
        Shader::Set(shader.Find("_MainTex02"), 1);
        Frames::Add(Frames::Place::Outside, &BuildNext);
    }

    // A map never moves its elements, so the calls may point at a Look while others are added.
    static const Look& Named(const std::string& name) { return All().try_emplace(name, name).first->second; }

    // What was loaded will be seen. The driver builds one shader at a time, and none while the game still
    // loads.
    static void BuildNext() {
        constexpr int framesOfLoading = 8;
        static std::size_t begun = 0, known = 0;
        static int framesLeft = 0;
        const std::vector<std::string>& used = Material::UsedShaders();
        // Each growth of the list starts the wait anew: the call that notices it and the seven
        // after it return, the ninth begins a shader, and each one after that takes the next name
        // while there is one.
        if (std::exchange(known, used.size()) != used.size()) framesLeft = framesOfLoading;
        if (begun == known || framesLeft-- > 0) return;
        const std::string& next = used[begun++];
        // A Look that exists has its shader already; one built ahead now would be taken over by no
        // Look.
        if (!All().contains(next)) Shader::BuildAhead(next, "world");
    }

    void Use(const View& view) const {
        shader.Use();
        // Uniforms stay with their program, so each Look sends the view again only when it differs
        // from the one that it was told last.
        if (told == view) return;
        told = view;
        Shader::Set(camera, view.camera);
        Shader::Set(eye, view.eye);
        Shader::Set(forward, view.forward);
        Shader::Set(upward, view.upward);
        Shader::Set(pixel, view.pixel);
        Shader::Set(screenWidth, view.screenWidth);
        Shader::Set(handDistance, view.handDistance);
        Shader::Set(lamp, view.lamp);
        Shader::Set(lampColor, view.lampColor);
        Shader::Set(lampLight, view.lampLight);
    }

    // Where a picture is missing, the plain colour is seen.
    void BindPictures(const std::array<Ref<Picture>, 2>& pictures) const {
        static const Texture& white = *new Texture({1, 1}, Texture::Format::Colors, "\xff\xff\xff\xff");
        for (int unit = 0; unit < pictureCount; ++unit) {
            (pictures[unit] ? pictures[unit]->Pixels() : white).Bind(unit);
        }
    }

private:
    static std::map<std::string, Look>& All() {
        static auto& looks = *new std::map<std::string, Look>;
        return looks;
    }

    // Stands before the places below, whose initial values ask it.
    Shader shader;
    int pictureCount = shader.Find("_MainTex02") >= 0 ? 2 : shader.Find("_MainTex") >= 0 ? 1 : 0;
    int camera = shader.Find("camera");
    int eye = shader.Find("eye");
    int pixel = shader.Find("pixel");
    int screenWidth = shader.Find("screenWidth");
    int forward = shader.Find("forward");
    int upward = shader.Find("upward");
    int handDistance = shader.Find("handDistance");
    int lamp = shader.Find("lamp");
    int lampColor = shader.Find("lampColor");
    int lampLight = shader.Find("lampLight");
    mutable std::optional<View> told;
};

namespace {

constexpr float fartherAside = 0.1f; // by so much with each height of the screen

// Not owned: a part has to be removed before it goes, or Collect would follow a dangling pointer.
std::vector<IWorldPart*> parts;

std::uint32_t Packed(const Color& color) {
    return glm::packUnorm4x8(glm::vec4(color.r, color.g, color.b, color.a));
}

// From a mesh's point in a picture to the texture that the picture is a part of.
glm::vec2 InTexture(const Ref<Picture>& picture, glm::vec2 point) {
    if (!picture) return point;
    const glm::vec4 part = picture->Part();
    // The height runs the other way: with a part of (0.5, 0.25, 1, 0.75) the point (0, 0) becomes
    // (0.5, 0.75) and (1, 1) becomes (1, 0.25).
    return {glm::mix(part.x, part.z, point.x), glm::mix(part.w, part.y, point.y)};
}

// On the screen. In a hand a tile leans towards the player, by less than it is thick.
Box SeenBox(const Camera& camera, const Box& bounds) {
    const glm::vec3 lean(bounds.Size().y);
    const Box around{bounds.min - lean, bounds.max + lean};
    Box seen;
    for (const glm::vec3 corner : around.Corners()) seen.Add(camera.WorldToScreen(corner));
    return seen;
}

std::optional<Color> BackgroundOf(const Camera& camera) {
    return camera.clears ? std::optional(camera.background) : std::nullopt;
}

// While it is asked for, a picture also stays on the graphics chip.
std::array<std::uint64_t, 2> VersionsOf(const std::array<Ref<Picture>, 2>& pictures) {
    const auto versionOf = [](const Ref<Picture>& picture) {
        // Texture versions count from 1, so 0 can only mean that there is no picture.
        return picture ? picture->Pixels().Version() : 0;
    };
    return {versionOf(pictures[0]), versionOf(pictures[1])};
}

// What cameras draw may change in any frame, so what shows it and what lies beyond that is always drawn.
std::size_t CountKeepable(const auto& some) {
    const auto showsCamera = [](const auto& item) {
        if (item.part) return false;
        return std::ranges::any_of(item.view->material->All().pictures,
                                   [](const Ref<Picture>& picture) { return picture && picture->Target(); });
    };
    // The number of items before the first that shows such a picture. For the layer ahead the list
    // comes reversed, so it counts from the front.
    return static_cast<std::size_t>(std::ranges::find_if(some, showsCamera) - some.begin());
}

}

void WorldPainter::Add(IWorldPart& part) {
    parts.push_back(&part);
}

void WorldPainter::Remove(IWorldPart& part) {
    std::erase(parts, &part);
}

WorldPainter::View WorldPainter::ViewOf(const Camera& camera) {
    const glm::quat turned = camera.Object().WorldRotation();
    const glm::vec3 ahead = turned * glm::vec3(0, 0, 1);
    const glm::vec2 pixels = camera.PixelSize();
    // For a flat camera eye is a direction with w 0, for others a place with w 1.
    const bool isFlat = camera.flatHeight > 0;
    View view{.camera = camera.Projection() * camera.View(),
              .eye = isFlat ? glm::vec4(-ahead, 0) : glm::vec4(camera.Object().WorldPosition(), 1),
              .forward = ahead,
              .upward = turned * glm::vec3(0, 1, 0),
              .pixel = 2 * camera.HalfView(1).y / pixels.y,
              .screenWidth = pixels.x,
              .handDistance = isFlat ? 0 : camera.handDistance,
              .lampLight = glm::vec2(1)}; // without a lamp everything has its own colour
    if (const Ref<Lamp> lamp = Lamp::Present()) {
        const glm::vec3 place = lamp->Object().WorldPosition();
        view.lamp = {place.x, place.z, lamp->reach * place.y, lamp->warmth};
        view.lampColor = {lamp->color.r, lamp->color.g, lamp->color.b};
        view.lampLight = {lamp->dark, lamp->bright};
    }
    return view;
}

void WorldPainter::Collect(const Camera& camera) {
    items.clear();
    for (const MeshView* view : MeshView::Active()) {
        if (!view->mesh || !view->material) continue;
        Collect(camera, view->Object(),
                {.view = view,
                 .order = view->material->Order(),
                 .mesh = view->mesh->Version(),
                 .material = view->material->Version(),
                 .pictures = VersionsOf(view->material->All().pictures),
                 .color = view->color});
    }
    for (IWorldPart* part : parts)
        Collect(camera, part->Place(), {.part = part, .order = part->Order(), .mesh = part->Version()});
    // Lower orders come first, then the farther ones, so that nearer things are painted over them.
    // The index decides between equals, which this sort could otherwise leave in any order.
    std::ranges::sort(items, {},
                      [](const Item& item) { return std::tuple(item.order, -item.distance, item.index); });
}

// What lies in one plane keeps its order although the camera's place is never quite exact. But solid things
// turn a side to the middle of the view, which their neighbours there hide: the more they lie aside, the
// farther they count as.
void WorldPainter::Collect(const Camera& camera, const SceneObject& object, Item item) {
    if (!camera.Sees(object)) return;
    const glm::vec3 onScreen = camera.WorldToScreen(object.WorldPosition());
    const bool isSolid = item.view && item.view->mesh->Bounds().Size().y > 0;
    const glm::vec2 screen = camera.PixelSize();
    const float aside = isSolid ? glm::distance(glm::vec2(onScreen), screen / 2.0f) / screen.y : 0;
    // Whole thousandths: a solid thing at depth 2 that lies half a screen height aside counts as 2
    // + 0.5 * 0.1, which gives 2050. Tiny differences mostly vanish in the rounding, and then the
    // index decides.
    item.distance = static_cast<int>(std::lround((onScreen.z + aside * fartherAside) * 1000));
    item.index = static_cast<std::uint32_t>(items.size());
    item.place = object.PlaceVersion();
    items.push_back(item);
}

void WorldPainter::AddShape(const Mesh& mesh, const glm::mat4& world, const std::string& shader,
                            const Material::Values& values) {
    const Look& look = Look::Named(shader);
    // Only the last call can be joined. An earlier one with the same look would bring the shape
    // before things that it has to cover.
    if (calls.empty() || calls.back().look != &look || calls.back().pictures != values.pictures) {
        calls.push_back({nullptr, &look, values.pictures, indexes.size(), 0});
    }
    Corner corner{};
    // The fourth row is left out, as it is 0, 0, 0, 1 for a matrix that only moves, turns and
    // scales.
    for (int row = 0; row < 3; ++row) corner.place[row] = glm::row(world, row);
    std::ranges::transform(values.colors, corner.colors.begin(), &Packed);
    corner.numbers = values.numbers;

    const auto first = static_cast<std::uint32_t>(corners.size());
    for (const Mesh::Corner& from : mesh.Corners()) {
        corner.position = from.position;
        corner.texture = {InTexture(values.pictures[0], from.texture),
                          InTexture(values.pictures[1], from.texture)};
        corners.push_back(corner);
    }
    // Indexes start at 0 in each mesh: with 4 corners already there, 2 becomes 6.
    for (const std::uint16_t index : mesh.Triangles()) indexes.push_back(first + index);
    calls.back().indexCount = indexes.size() - calls.back().firstIndex;
}

void WorldPainter::Write(std::span<const Item> some) {
    Empty();
    for (const Item& item : some) {
        if (item.part) {
            // Keeps the part's turn among the shapes and ends the call before it.
            calls.push_back({.part = item.part});
            continue;
        }
        const Material& material = *item.view->material;
        // A copy, since the tint below is the item's own and must not get into the material.
        Material::Values values = material.All();
        values.colors[0] = values.colors[0] * item.color;
        AddShape(*item.view->mesh, item.view->Object().World(), material.Shader(), values);
    }
    Upload();
}

void WorldPainter::Empty() {
    corners.clear();
    indexes.clear();
    calls.clear();
}

void WorldPainter::Upload() {
    buffer.SetCorners(corners);
    buffer.SetIndexes(indexes);
}

void WorldPainter::Fill(const RenderTarget& picture, const std::string& shader,
                        const Material::Values& values) {
    static const Mesh& quad = *Mesh::Load("quad");
    // Uses the painter's own lists, buffer and view, so what Write left there is gone.
    Empty();
    AddShape(quad, glm::mat4(1), shader, values);
    Upload();
    // Doubled, so that what lies half a unit from the middle reaches the picture's edge.
    view = {.camera = glm::scale(glm::mat4(1), glm::vec3(2, 2, 1)),
            .eye = {0, 0, -1, 0},
            .pixel = 1 / static_cast<float>(picture.Size().y),
            .lampLight = glm::vec2(1)};

    Screen::Outdate(); // which may show the picture
    const RenderTarget* before = Device::Target();
    Device::SetTarget(&picture);
    Device::Clear({0, 0, 0, 0});
    DrawAll();
    picture.Finish();
    Device::SetTarget(before);
}

// Compares with the last frame. False if all is as it was.
bool WorldPainter::FindChanges(const Camera& camera) {
    const std::span<const Item> now = items, before = drawnItems;
    // The number of equal items from the back, and below the same from the front. If A B C D
    // follows A B X D, these are 2 and 1.
    const auto fromBehind = std::ranges::mismatch(now, before).in1 - now.begin();
    const auto fromAhead =
        std::ranges::mismatch(now | std::views::reverse, before | std::views::reverse).in1.base();
    const bool hasSameObjects = drawnChanges == MeshView::Changes();
    const bool hasSameGround = view == drawnView && BackgroundOf(camera) == drawnBackground;
    // Resting counts of 0 make both layers empty, so a camera with a target, or one that doesn't
    // clear, is drawn without them.
    const bool canRest = hasSameObjects && hasSameGround && !camera.target && camera.clears;
    restingBehind = canRest ? static_cast<std::size_t>(fromBehind) : 0;
    restingAhead = canRest ? static_cast<std::size_t>(now.end() - fromAhead) : 0;
    // Another view with equal items is no change here: corners hold their objects' places, and
    // DrawAll hands the view to the shaders.
    const bool hasChanged = !hasSameObjects || now.size() != before.size() || fromBehind < std::ssize(now);
    if (hasChanged) drawnItems = items;
    drawnView = view;
    drawnBackground = BackgroundOf(camera);
    drawnChanges = MeshView::Changes();
    return hasChanged;
}

// It grows once more has rested for two frames: a finger that drags a tile doesn't move it in each.
bool WorldPainter::Layer::Keep(std::size_t resting) {
    // Traced from an empty layer: 5 resting gives a steady 0 and nothing happens; 5 again makes
    // the count 5; then 3 makes it 3 at once, since a picture with a changed item in it can't be
    // shown.
    const std::size_t steady = std::min(resting, std::exchange(restingBefore, resting));
    if (count <= resting && steady <= count) return false;
    count = steady;
    return true;
}

// True if another part of the objects has to be drawn than before.
bool WorldPainter::KeepLayers(const Camera& camera) {
    const std::span<const Item> all = items;
    const bool hasNewBehind = behind.Keep(CountKeepable(all.first(restingBehind)));
    const int height = camera.PixelSize().y;
    if (hasNewBehind) DrawLayer(behind, camera, all.first(behind.count), camera.background, height);
    // No item may be in both layers. With 10 items, 4 of them behind and 8 resting ahead, 6 are
    // free.
    const std::size_t free = std::min(restingAhead, all.size() - behind.count);
    const bool hasNewAhead = ahead.Keep(CountKeepable(all.last(free) | std::views::reverse));
    if (hasNewAhead) {
        aheadArea = AreaOf(camera, all.last(ahead.count));
        // Mostly this is a hand at the lower edge. In steps, so that the picture can be used again.
        const int step = height / 8 + 1, rows = (static_cast<int>(aheadArea.Max().y) / step + 1) * step;
        // With 800 rows a step is 101, and an area that ends anywhere from 202 to 302 gets 303
        // rows. The clear ground lets what lies behind show through.
        DrawLayer(ahead, camera, all.last(ahead.count), {0, 0, 0, 0}, std::min(rows, height));
    }
    return hasNewBehind || hasNewAhead;
}

// The part of the screen that these cover, or a little more.
Rect WorldPainter::AreaOf(const Camera& camera, std::span<const Item> some) {
    const glm::vec2 screen = camera.PixelSize();
    // Starts inside out, so that without any visible item the size below comes out as 0.
    glm::vec2 min = screen, max(0);
    for (const Item& item : some) {
        const Box seen = item.part ? Box() : SeenBox(camera, item.view->WorldBounds());
        if (item.part || seen.min.z <= 0) return {{0, 0}, screen}; // it may be anywhere
        if (!seen.Overlaps({{0, 0, -INFINITY}, {screen, INFINITY}})) continue;
        min = glm::min(min, glm::vec2(seen.min));
        max = glm::max(max, glm::vec2(seen.max));
    }
    // Rounded outwards: from 10.4 to 20.2 becomes 10 with a size of 11.
    min = glm::floor(glm::max(min, 0.0f));
    return {min, glm::max(glm::ceil(max) - min, 0.0f)};
}

void WorldPainter::DrawLayer(Layer& layer, const Camera& camera, std::span<const Item> some,
                             const Color& ground, int rows) {
    if (some.empty()) return;
    layer.picture.Begin(camera.PixelSize(), rows);
    Device::Clear(ground);
    Write(some);
    DrawAll();
    // Only a camera without a target has layers, so this is where Draw goes on.
    Device::SetTarget(nullptr);
}

void WorldPainter::See(const Camera& camera) {
    Collect(camera);
    view = ViewOf(camera);
    // Nothing is remembered here: until Draw has run, See goes on finding the same difference.
    const bool isSame = items == drawnItems && drawnChanges == MeshView::Changes() && view == drawnView &&
                        BackgroundOf(camera) == drawnBackground;
    if (!isSame) Screen::Outdate();
}

void WorldPainter::Draw(const Camera& camera) {
    // Has to come before KeepLayers, which needs the resting counts from it.
    const bool hasChanged = FindChanges(camera);
    const bool hasNewLayers = KeepLayers(camera);
    if (behind.count > 0) {
        // The picture has the background in it, so nothing needs to be cleared.
        behind.picture.Show();
    } else if (camera.clears) {
        Device::Clear(camera.background);
    }
    // DrawLayer wrote its own items into the same lists and buffer, so a new layer, too, means
    // writing the middle again. Otherwise the calls written last are drawn once more.
    if (hasChanged || hasNewLayers)
        Write(std::span(items).subspan(behind.count, items.size() - behind.count - ahead.count));
    DrawAll();
    if (ahead.count > 0) ahead.picture.ShowOver(aheadArea);
}

void WorldPainter::DrawAll() const {
    for (const Call& call : calls) {
        if (call.part) {
            call.part->Draw(view.camera);
        } else {
            DrawShapes(call);
        }
    }
}

void WorldPainter::DrawShapes(const Call& call) const {
    Device::SetBlending(Device::Blending::Over);
    Device::SetSides(Device::Sides::MirroredFront);
    call.look->Use(view);
    call.look->BindPictures(call.pictures);
    buffer.Draw(call.firstIndex, call.indexCount);
    Renderer::CountDraw(static_cast<int>(call.indexCount / 3));
}
