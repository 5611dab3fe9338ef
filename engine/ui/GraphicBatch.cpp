/*
 * Turns the graphics under one root into one list of corners and a plan of draw calls, and redoes
 * only what has changed. Refresh collects members and scopes in painting order, brings the scopes
 * up to date, lets outdated members paint into the brush and merges their corners with the rest.
 * Draw uploads the corners, looks up the textures and plans the calls anew if the old plan no
 * longer holds. The steps speak to each other through flags such as hasNewOrder, isPlanned and
 * isUploaded, so their order matters. At collects on its own and searches from the front.
 */
#include "engine/ui/GraphicBatch.h"

#include "engine/draw/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Shader.h"
#include "engine/scene/Errors.h"
#include "engine/ui/ClipArea.h"
#include "engine/ui/GlyphSheet.h"
#include "engine/ui/GroupOpacity.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstddef>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

namespace {

// What a place may differ by and still be the same: a hundredth of a unit, which nobody sees.
constexpr float tolerance = 0.01f;
constexpr float scaleTolerance = 0.0001f; // beyond it somebody changes the scale on purpose
// Counted in paintings: after a change of scale four of them use plain letters, and the fifth gets
// letters of the new size.
constexpr int framesUntilScaleStands = 4; // what begins to move may do so a little later

// The axes are held to a thousandth of the tolerance because coordinates multiply them: an error
// of 0.00001 moves a point 1000 units out by 0.01, as much as the shift itself may differ.
bool IsSamePlace(const glm::mat4& a, const glm::mat4& b) {
    for (int i = 0; i < 3; ++i) {
        const glm::vec4 turned = glm::abs(a[i] - b[i]);
        if (std::max({turned.x, turned.y, turned.z}) > tolerance / 1000) return false;
    }
    const glm::vec4 moved = glm::abs(a[3] - b[3]);
    return std::max({moved.x, moved.y, moved.z}) <= tolerance;
}

// Remembers the matrix it was told last, so that calls in a row with the same one do not set it
// again. It begins as all zeros, which no usable matrix equals, so the first one is sent.
struct Program {
    Shader shader;
    int toScreen;
    mutable glm::mat4 told{0};

    // Its only picture is at unit 0.
    explicit Program(std::string_view name) : shader(name, "interface"), toScreen(shader.Find("toScreen")) {}

    void Use(const glm::mat4& newToScreen) const {
        shader.Use();
        if (told != newToScreen) Shader::Set(toScreen, told = newToScreen);
    }

    static const Program& Of(Brush::Kind kind) {
        constexpr std::array names = {"interface-plain", "interface-picture", "interface-round-picture",
                                      "interface-panel"};
        // Made on first use and never destroyed, so no shader is released while the program's
        // statics are torn down. The names are looked up by the number of the kind and have to
        // stand in the same order.
        static auto& programs = *new std::array<std::unique_ptr<Program>, names.size()>;
        const auto index = static_cast<std::size_t>(kind);
        if (!programs[index]) programs[index] = std::make_unique<Program>(names[index]);
        return *programs[index];
    }
};

}

// --- What there is

void GraphicBatch::Collect(const SceneObject& root) {
    // Both Refresh and At come through here, so the flags for a new order are only ever added to;
    // TakeFresh clears them once the corners follow.
    if (orderVersion == SceneObject::OrderVersion() && collectedMembers == membersVersion) return;
    orderVersion = SceneObject::OrderVersion();
    collectedMembers = membersVersion;
    oldMembers.swap(members);
    members.clear();
    oldScopes.swap(scopes);
    scopes.clear();
    lastPlace = 0;
    CollectFrom(root, -1);
    hasNewOrder |= members.size() != oldMembers.size() || scopes.size() != oldScopes.size();
    // AddMember has cleared the pointer of each one it took over, so those left have gone. Their
    // pointers are only tested, not followed, and their corners still lie at the old places.
    for (const Member& gone : oldMembers) {
        if (gone.graphic) NoteChange(std::span(corners).subspan(gone.first, gone.count));
    }
}

// Goes through parents before children, which makes the order of members the order from back to
// front. An inactive object ends the walk for its whole branch.
void GraphicBatch::CollectFrom(const SceneObject& object, int around) {
    if (!object.IsActiveInHierarchy()) return;
    const std::size_t first = members.size();
    const ClipArea* clip = nullptr;
    int scope = around;
    for (Component* component : object.Components()) {
        if (!component->IsActive()) continue;
        if (auto* graphic = dynamic_cast<Graphic*>(component)) {
            AddMember(*graphic, object);
        } else if (const auto* group = dynamic_cast<GroupOpacity*>(component)) {
            scope = AddScope({&object, group, nullptr, around});
        } else if (const auto* area = dynamic_cast<ClipArea*>(component)) {
            clip = area;
        }
    }
    // Done after the loop so that a group reaches the object's own graphics whichever component
    // comes first. The clip scope is added later and therefore bounds the children only, inside
    // the object's group if it has one.
    for (std::size_t i = first; i < members.size(); ++i) members[i].scope = scope;
    if (clip) scope = AddScope({&object, nullptr, clip, scope});
    for (const SceneObject* child : object.Children()) CollectFrom(*child, scope);
}

// What was painted already stays as it is.
void GraphicBatch::AddMember(Graphic& graphic, const SceneObject& object) {
    const std::size_t place = graphic.batchPlace;
    // A stored place can be left over from an earlier collection, so it counts only if the old
    // list has this very graphic there.
    const bool isKnown = place < oldMembers.size() && oldMembers[place].graphic == &graphic;
    hasNewOrder |= !isKnown || place != members.size();
    graphic.batchPlace = static_cast<std::uint32_t>(members.size());
    members.push_back(isKnown ? oldMembers[place] : Member{&graphic, &object});
    if (!isKnown) return;
    oldMembers[place].graphic = nullptr; // the others are gone
    // Places that only grow mean that some have gone but none changed order: 0, 2 is fine, while
    // 2, 0, 1 is shuffled because 0 comes after 2.
    isShuffled |= place < lastPlace;
    lastPlace = place;
}

int GraphicBatch::AddScope(const Scope& scope) {
    const auto known = std::ranges::find_if(oldScopes, [&](const Scope& old) {
        return old.object == scope.object && old.group == scope.group && old.clip == scope.clip;
    });
    // Has to be worked out before the scope is pushed, while the size is still the index it will
    // get.
    const bool isInPlace = known - oldScopes.begin() == std::ssize(scopes);
    scopes.push_back(scope);
    // The known scope brings its last opacity and planes along, so that RefreshScope can tell
    // whether they really change. Its old index of the scope around may be out of date, so it is
    // compared first and then replaced.
    if (known != oldScopes.end()) scopes.back() = std::move(*known);
    hasNewOrder |= !isInPlace || known == oldScopes.end() || scopes.back().around != scope.around;
    scopes.back().around = scope.around;
    return static_cast<int>(scopes.size() - 1);
}

// --- What has changed

void GraphicBatch::Refresh(const SceneObject& root, const Screen& newScreen) {
    Collect(root);
    if (rootPlace != root.PlaceVersion()) {
        rootPlace = root.PlaceVersion();
        fromWorld = glm::inverse(root.World());
    }
    const bool hasNewGround = newScreen != screen || root.Size() != area.size;
    screen = newScreen;
    area = root.Rectangle();
    // A scope is added after the one around it, so going forward means that the outer one is
    // already up to date when an inner one reads it.
    for (Scope& scope : scopes) RefreshScope(scope);

    const int edition = GlyphSheet::Edition();
    const bool hasNewLetters = lettersEdition != edition;
    for (Member& member : members) {
        // HasChanged has to stand first: it also stores the member's new place, which Paint uses,
        // and would be skipped if another condition had already decided.
        if (HasChanged(member) || hasNewGround || (hasNewLetters && member.hasLetters)) Paint(member);
    }
    // If the sheet of letters was full, all have to find their place on the new one.
    lettersEdition = GlyphSheet::Edition();
    // The edition was stored before this second pass, so if the sheet begins anew during it, the
    // next frame notices and paints the letters again.
    if (lettersEdition != edition) {
        for (Member& member : members) {
            if (member.hasLetters) Paint(member);
        }
    }
    TakeFresh();
}

// Opacities multiply from the outside in: a group of 0.5 within one of 0.5 gives 0.25. Planes add
// up instead, so nested clip areas leave only what lies in all of them.
void GraphicBatch::RefreshScope(Scope& scope) {
    const Scope* around = scope.around < 0 ? nullptr : &scopes[scope.around];
    const float opacity = (around ? around->opacity : 1) * (scope.group ? scope.group->opacity : 1);
    const std::uint32_t place = scope.clip ? scope.object->PlaceVersion() : 0;
    scope.hasChanged = opacity != scope.opacity;
    scope.opacity = opacity;
    if (place == scope.place && !hasNewOrder && !(around && around->hasChanged)) return;

    scope.place = place;
    static std::vector<glm::vec4> planes;
    planes.clear();
    if (around) planes = around->planes;
    if (scope.clip) AddPlanes(*scope.object, planes);
    scope.hasChanged |= planes != scope.planes;
    // The swap leaves the old planes in the static list, whose memory the next scope uses again.
    scope.planes.swap(planes);
}

// Along the four sides of its rectangle.
void GraphicBatch::AddPlanes(const SceneObject& object, std::vector<glm::vec4>& planes) const {
    // The transposed inverse has as its first two columns what yields a root point's x and y in
    // the object's own space. Each plane's product with a point is at least 0 inside: for a side
    // at x = -50 of an unturned object at x = 100, it is x - 50, which is 0 at the root's x = 50.
    const glm::mat4 toOwn = glm::transpose(glm::inverse(fromWorld * object.World()));
    const Rect area = object.Rectangle();
    for (const int axis : {0, 1}) {
        planes.push_back(toOwn[axis] - glm::vec4(0, 0, 0, area.min[axis]));
        planes.push_back(glm::vec4(0, 0, 0, area.Max()[axis]) - toOwn[axis]);
    }
}

// The colour is compared here, so graphics need not report it in IsOutdated. That is not asked if
// something else already calls for painting, since Paint follows anyway.
bool GraphicBatch::HasChanged(Member& member) {
    const bool hasMoved = member.place != member.object->PlaceVersion() && HasMoved(member);
    const Scope* scope = member.scope < 0 ? nullptr : &scopes[member.scope];
    return hasMoved || member.isUnfinished || member.color != member.graphic->color ||
           (scope && scope->hasChanged) || member.group != (scope ? scope->object : nullptr) ||
           member.graphic->IsOutdated();
}

// Within the root: not if all of it has moved.
bool GraphicBatch::HasMoved(Member& member) {
    const bool isNew = member.place == 0;
    member.place = member.object->PlaceVersion();
    const glm::mat4 toRoot = fromWorld * member.object->World();
    const glm::vec2 size = member.object->Size();
    // A small move leaves the stored matrix as it was painted, so slow drift adds up against it:
    // at 0.004 a frame, the third step reaches 0.012 and is painted.
    if (!isNew && size == member.size && IsSamePlace(toRoot, member.toRoot)) return false;
    member.toRoot = toRoot;
    member.size = size;
    return true;
}

void GraphicBatch::Paint(Member& member) {
    Graphic& graphic = *member.graphic;
    // While its scale changes, a text is shown with the letters of its plain size, scaled: each step has no
    // use for letters of its own.
    const float scale = glm::length(glm::vec3(member.toRoot[0]));
    // Each further change of scale starts the count again, so letters of the new size are asked
    // for only once it has stood still.
    if (std::abs(scale - member.scale) > scaleTolerance) member.framesUntilLetters = framesUntilScaleStands;
    const bool isScaling = member.framesUntilLetters > 0;
    if (isScaling) --member.framesUntilLetters;
    member.scale = scale;
    Brush::Ground ground{member.toRoot};
    ground.pixels = screen.pixels;
    ground.origin = screen.origin;
    ground.letterScale = isScaling ? 1 : scale;
    member.group = nullptr;
    if (member.scope >= 0) {
        member.group = scopes[member.scope].object;
        ground.opacity = scopes[member.scope].opacity;
        ground.clips = scopes[member.scope].planes;
    }
    brush.Begin(ground);
    // The brush gathers the corners of all members painted in this frame one after another, so
    // each has to remember where its own begin. A member painted twice simply points to its later
    // ones.
    member.freshFirst = brush.corners.size();
    Errors::Guard(graphic, [&] { graphic.Paint(brush); });
    member.freshCount = brush.corners.size() - member.freshFirst;
    member.isFresh = hasFresh = true;
    member.color = graphic.color;
    const CallPlan::Cells cells = CallPlan::CellsOf(brush.lowest, brush.highest, area);
    // The plan depends on kind and cells; a different texture is noticed later, in FindTextures.
    isPlanned &= brush.kind == member.kind && cells == member.cells;
    // Another picture can leave every corner the same, so comparing corners would miss it. The
    // flag is added to because a member may be painted twice before TakeFresh.
    member.hasNewLook |= brush.kind != member.kind || brush.picture != member.picture;
    member.cells = cells;
    member.kind = brush.kind;
    member.picture = brush.picture;
    if (member.picture && ground.opacity <= 0) member.picture->ReadAhead(); // most that fades in begins so
    member.hasLetters = brush.hasLetters;
    // Keeps the member outdated until its letters have their real size. Near a scale of 1 the
    // plain letters are already right.
    member.isUnfinished = brush.hasLetters && isScaling && std::abs(scale - 1) > tolerance;
}

// --- Corners

// Brings what was just painted among the rest.
void GraphicBatch::TakeFresh() {
    if (!hasFresh && !hasNewOrder) return;
    // Changes have to be noted while the old corners are still in place, as they are compared with
    // the fresh ones.
    for (const Member& member : members) {
        if (member.isFresh) NoteChange(member);
    }
    // Overlapping graphics may look different in another order even with equal corners, so
    // everything counts as changed, here where it was and below where it is now.
    if (isShuffled) NoteChange(corners);
    const auto fits = [](const Member& member) {
        return !member.isFresh || member.freshCount == member.count;
    };
    // With the same order and counts, fresh corners can overwrite the old ones. Otherwise all are
    // packed again: counts of 4, 8 and 4 begin at 0, 4 and 12, and the indexes have to be planned
    // anew.
    if (!hasNewOrder && std::ranges::all_of(members, fits)) {
        for (const Member& member : members) {
            if (member.isFresh) std::ranges::copy(CornersOf(member), corners.begin() + member.first);
        }
    } else {
        nextCorners.clear();
        for (Member& member : members) {
            const std::span<const FlatCorner> now = CornersOf(member);
            member.first = nextCorners.size();
            member.count = now.size();
            nextCorners.insert(nextCorners.end(), now.begin(), now.end());
        }
        corners.swap(nextCorners);
        isPlanned = false;
    }
    if (isShuffled) NoteChange(corners);
    // Only now, since CornersOf needs isFresh to know which list to read from.
    for (Member& member : members) member.isFresh = member.hasNewLook = false;
    isShuffled = false;
    brush.corners.clear();
    hasFresh = false;
    hasNewOrder = false;
    isUploaded = false;
}

// A painting that gave the same bytes does not raise the version. Otherwise both the old and the
// new corners count, so that the spot a graphic has left is included too.
void GraphicBatch::NoteChange(const Member& member) {
    const auto before = std::span<const FlatCorner>(corners).subspan(member.first, member.count);
    const auto now = CornersOf(member);
    const bool isSame = !member.hasNewLook && std::ranges::equal(std::as_bytes(before), std::as_bytes(now));
    if (isSame) return;
    NoteChange(before);
    NoteChange(now);
}

void GraphicBatch::NoteChange(std::span<const FlatCorner> looks) {
    if (looks.empty()) return;
    ++version;
    for (const FlatCorner& corner : looks) changed.Add(corner.position);
}

std::span<const FlatCorner> GraphicBatch::CornersOf(const Member& member) const {
    if (member.isFresh) return std::span(brush.corners).subspan(member.freshFirst, member.freshCount);
    return std::span(corners).subspan(member.first, member.count);
}

// --- Drawing

void GraphicBatch::Upload() {
    // TakeFresh clears the flag, so unchanged corners are sent once. The buffer is made at the
    // first drawing; the colours of a corner go in as five attributes, four bytes apart.
    if (std::exchange(isUploaded, true)) return;
    if (!buffer) {
        constexpr std::size_t colors = offsetof(FlatCorner, colors);
        buffer.reset(new VertexBuffer(sizeof(FlatCorner), {{3, offsetof(FlatCorner, position)},
                                                           {4, offsetof(FlatCorner, place), 2, true},
                                                           {4, offsetof(FlatCorner, texel), 2},
                                                           {4, offsetof(FlatCorner, sizes), 2},
                                                           {4, offsetof(FlatCorner, radii), 2},
                                                           {4, colors, 1},
                                                           {4, colors + 4, 1},
                                                           {4, colors + 8, 1},
                                                           {4, colors + 12, 1},
                                                           {4, colors + 16, 1}}));
    }
    buffer->SetCorners(corners);
}

// A picture may get other pixels at any time. What is outside its clip area needs none.
void GraphicBatch::FindTextures() {
    const Texture& letters = GlyphSheet::Pixels();
    for (Member& member : members) {
        const Texture* texture = member.hasLetters ? &letters : nullptr;
        if (member.picture && member.count > 0) texture = &member.picture->Pixels();
        // Runs at each drawing, as the texture behind a picture can be another one than last time;
        // then the plan no longer holds.
        isPlanned &= texture == member.texture;
        member.texture = texture;
    }
}

void GraphicBatch::PlanCalls() {
    plan.Clear();
    callOfMember.clear();
    for (const Member& member : members) {
        const bool isSeen = member.count > 0;
        callOfMember.push_back(isSeen ? plan.Add(member.kind, member.texture, member.cells) : -1);
    }
    indexes.clear();
    // Goes through all members once for each call, so that a call's indexes lie together and keep
    // the order from back to front.
    for (std::size_t call = 0; call < plan.calls.size(); ++call) {
        plan.calls[call].firstIndex = indexes.size();
        for (std::size_t i = 0; i < members.size(); ++i) {
            if (callOfMember[i] != static_cast<int>(call)) continue;
            const auto first = static_cast<std::uint32_t>(members[i].first);
            const auto end = static_cast<std::uint32_t>(first + members[i].count);
            // Corners come in fours, and each four gives two triangles: from corner 4 these are 4,
            // 5, 6 and 4, 6, 7.
            for (std::uint32_t corner = first; corner < end; corner += 4) {
                indexes.insert(indexes.end(),
                               {corner, corner + 1, corner + 2, corner, corner + 2, corner + 3});
            }
        }
        plan.calls[call].indexCount = indexes.size() - plan.calls[call].firstIndex;
    }
    buffer->SetIndexes(indexes);
}

void GraphicBatch::Draw(const glm::mat4& toScreen) {
    if (corners.empty()) return;
    // Upload makes the buffer that PlanCalls gives its indexes to, and FindTextures sets the
    // textures it plans with and may call for a new plan, so both come first.
    Upload();
    FindTextures();
    if (!std::exchange(isPlanned, true)) PlanCalls();
    Device::SetBlending(Device::Blending::Over);
    Device::SetSides(Device::Sides::Both);
    for (const CallPlan::Call& call : plan.calls) {
        Program::Of(call.kind).Use(toScreen);
        if (call.texture) call.texture->Bind();
        buffer->Draw(call.firstIndex, call.indexCount);
        Renderer::CountDraw(static_cast<int>(call.indexCount / 3));
    }
}

// --- Pointers

Graphic* GraphicBatch::At(const SceneObject& root, glm::vec3 worldPoint) {
    // Makes the answer right even if objects came or went since the last Refresh.
    Collect(root);
    const auto isIn = [&](const SceneObject& object) {
        return object.Rectangle().Contains(glm::vec2(object.FromWorld(worldPoint)));
    };
    // Goes outwards through all scopes: one group that lets pointers through is enough, whatever
    // the groups inside it say. Opacity is not asked, so a graphic faded to 0 still stops
    // pointers.
    const auto isReached = [&](int scope) {
        for (; scope >= 0; scope = scopes[scope].around) {
            if (scopes[scope].group && !scopes[scope].group->stopsPointers) return false;
            if (scopes[scope].clip && !isIn(*scopes[scope].object)) return false;
        }
        return true;
    };
    for (auto member = members.rbegin(); member != members.rend(); ++member) {
        if (member->graphic->stopsPointers && isIn(*member->object) && isReached(member->scope))
            return member->graphic;
    }
    return nullptr;
}
