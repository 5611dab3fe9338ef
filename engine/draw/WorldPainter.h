#pragma once
#include "engine/draw/IWorldPart.h"
#include "engine/draw/MeshView.h"
#include "engine/draw/StillPicture.h"
#include "engine/draw/VertexBuffer.h"
#include "engine/scene/Place.h"

#include <array>
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <optional>
#include <span>
#include <vector>

class Camera;
class RenderTarget;

// Draws the world's objects as one camera sees them. All of them are in one buffer, in the order in which
// they are painted, and the buffer is only rewritten when one of them has changed. Neighbours with the same
// shader and pictures are one draw call. What rests behind all that changes is kept as a picture, and so is
// what rests in front of it.
class WorldPainter {
public:
    static void Add(IWorldPart& part);
    static void Remove(IWorldPart& part);

    // Finds what the camera sees, and outdates the screen if something is different from what was drawn.
    void See(const Camera& camera);
    // Draws what was found.
    void Draw(const Camera& camera);

    // Paints all of a picture in one look. What is drawn after goes where it went before.
    void Fill(const RenderTarget& picture, const std::string& shader, const Material::Values& values);

private:
    // What shaders know of the camera and the lamp.
    struct View {
        glm::mat4 camera;
        glm::vec4 eye;
        glm::vec3 forward;
        glm::vec3 upward;
        float pixel;
        float screenWidth;
        float handDistance;
        glm::vec4 lamp;
        glm::vec3 lampColor;
        glm::vec2 lampLight;
        bool operator==(const View&) const = default;
    };
    class Look;

    // A corner with all that its object's material tells: so the objects of one draw call may differ in it.
    struct Corner {
        glm::vec3 position;
        glm::vec4 texture;              // in both pictures
        std::array<glm::vec4, 3> place; // the rows of the object's matrix
        std::array<std::uint32_t, 4> colors;
        std::array<float, 4> numbers;
    };
    // An object as it was drawn last.
    struct Item {
        const MeshView* view;
        IWorldPart* part; // or this
        int order;
        int distance; // to the camera, in thousandths
        std::uint32_t index;
        std::uint32_t place;
        std::uint64_t mesh; // its version, or the part's
        std::uint64_t material;
        std::array<std::uint64_t, 2> pictures; // the versions of their pixels
        Color color;
        bool operator==(const Item&) const = default;
    };
    // Objects at one end of the order that rest, as a picture.
    struct Layer {
        StillPicture picture;
        std::size_t count = 0; // of its objects
        std::size_t restingBefore = 0;

        // Whether it has to be drawn anew, now that so many rest.
        bool Keep(std::size_t resting);
    };
    struct Call {
        IWorldPart* part; // or what follows
        const Look* look;
        std::array<Ref<Picture>, 2> pictures;
        std::size_t firstIndex;
        std::size_t indexCount;
    };

    void Collect(const Camera& camera);
    void Collect(const Camera& camera, const SceneObject& object, Item item);
    static View ViewOf(const Camera& camera);
    static Rect AreaOf(const Camera& camera, std::span<const Item> some);
    bool FindChanges(const Camera& camera);
    bool KeepLayers(const Camera& camera);
    void DrawLayer(Layer& layer, const Camera& camera, std::span<const Item> some, const Color& ground,
                   int rows);
    void Write(std::span<const Item> some);
    void Empty();
    void Upload();
    void DrawAll() const;
    void AddShape(const Mesh& mesh, const glm::mat4& world, const std::string& shader,
                  const Material::Values& values);
    void DrawShapes(const Call& call) const;

    std::vector<Item> items;
    View view{};

    std::vector<Item> drawnItems;
    View drawnView{};
    std::optional<Color> drawnBackground; // none if the camera leaves what was there
    std::uint64_t drawnChanges = 0;
    std::size_t restingBehind = 0; // so many are as they were, from the hindmost on
    std::size_t restingAhead = 0;  // and from the foremost on
    Layer behind, ahead;
    Rect aheadArea; // of the screen

    std::vector<Corner> corners;
    std::vector<std::uint32_t> indexes;
    std::vector<Call> calls;
    VertexBuffer buffer{sizeof(Corner),
                        {{3, offsetof(Corner, position)},
                         {4, offsetof(Corner, texture)},
                         {4, offsetof(Corner, place)},
                         {4, offsetof(Corner, place) + 16},
                         {4, offsetof(Corner, place) + 32},
                         {4, offsetof(Corner, colors), 1},
                         {4, offsetof(Corner, colors) + 4, 1},
                         {4, offsetof(Corner, colors) + 8, 1},
                         {4, offsetof(Corner, colors) + 12, 1},
                         {4, offsetof(Corner, numbers)}}};
};
