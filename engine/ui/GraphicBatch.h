#pragma once
#include "engine/draw/VertexBuffer.h"
#include "engine/scene/Box.h"
#include "engine/ui/Brush.h"
#include "engine/ui/CallPlan.h"
#include "engine/ui/Graphic.h"

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

class ClipArea;
class GroupOpacity;

// All graphics under an object, painted together in few calls. Each keeps what it was painted as until it,
// its place, or a group or clip area around it changes.
class GraphicBatch {
public:
    // Grows with every graphic, group and clip area that comes or goes.
    static inline std::uint32_t membersVersion = 1;

    // How the space that the graphics are painted in lies on the screen.
    struct Screen {
        float pixels = 1;    // to its unit
        glm::vec2 origin{0}; // where its 0 is, in pixels
        bool operator==(const Screen&) const = default;
    };

    // Paints what has changed since the last time.
    void Refresh(const SceneObject& root, const Screen& screen);
    // Grows whenever something looks different.
    std::uint64_t Version() const { return version; }
    // Around all that has looked different since this was asked last, in the root's space.
    Box TakeChanged() { return std::exchange(changed, {}); }
    void Draw(const glm::mat4& toScreen);

    // The frontmost graphic at a point of the world that stops pointers.
    Graphic* At(const SceneObject& root, glm::vec3 worldPoint);

private:
    // A group or a clip area, with those around it.
    struct Scope {
        const SceneObject* object;
        const GroupOpacity* group; // one of the two is set
        const ClipArea* clip;
        int around; // the next one out, or -1

        float opacity = -1;            // of all that is in it; none yet
        std::vector<glm::vec4> planes; // between which that is seen, in the root's space
        std::uint32_t place = 0;
        bool hasChanged = true;
    };

    struct Member {
        Graphic* graphic;
        const SceneObject* object;
        int scope = -1;

        // As it was painted last
        std::uint32_t place = 0; // 0: never
        glm::mat4 toRoot{0};
        const SceneObject* group = nullptr; // the object of the scope around it
        glm::vec2 size{0};
        Color color;
        float scale = 1;
        int framesUntilLetters = 0; // of its present scale, if that stands
        Brush::Kind kind = Brush::Kind::Plain;
        Ref<Picture> picture;
        bool hasLetters = false;
        bool isUnfinished = false; // its letters are not those of its present scale
        CallPlan::Cells cells;
        const Texture* texture = nullptr;
        std::size_t first = 0; // of its corners
        std::size_t count = 0;

        // What waits in the brush
        bool isFresh = false;
        bool hasNewLook = true; // another picture, or another kind of shape
        std::size_t freshFirst = 0;
        std::size_t freshCount = 0;
    };

    void Collect(const SceneObject& root);
    void CollectFrom(const SceneObject& object, int around);
    void AddMember(Graphic& graphic, const SceneObject& object);
    int AddScope(const Scope& scope);
    void RefreshScope(Scope& scope);
    void AddPlanes(const SceneObject& object, std::vector<glm::vec4>& planes) const;
    bool HasChanged(Member& member);
    bool HasMoved(Member& member);
    void Paint(Member& member);
    void TakeFresh();
    void NoteChange(const Member& member);
    void NoteChange(std::span<const FlatCorner> looks);
    std::span<const FlatCorner> CornersOf(const Member& member) const;
    void Upload();
    void FindTextures();
    void PlanCalls();

    std::uint64_t version = 0;
    Box changed;
    std::uint32_t orderVersion = 0;
    std::uint32_t collectedMembers = 0;
    bool hasNewOrder = false;
    std::size_t lastPlace = 0; // before, of what was collected last
    bool isShuffled = false;   // what was there before lies in another order
    std::vector<Scope> scopes, oldScopes;
    std::vector<Member> members, oldMembers;

    std::uint32_t rootPlace = 0;
    Rect area; // the root's
    glm::mat4 fromWorld{1};
    Screen screen;
    int lettersEdition = 0;

    Brush brush;
    std::vector<FlatCorner> corners, nextCorners;
    bool hasFresh = false;

    CallPlan plan;
    bool isPlanned = false;
    std::vector<int> callOfMember;
    std::vector<std::uint32_t> indexes;
    std::unique_ptr<VertexBuffer> buffer;
    bool isUploaded = false;
};
