/*
 * Keeps objects in a tree, runs the steps of their components as parts of it are switched on, off
 * or destroyed, and works out where each object lies. Activity comes down from the parent through
 * UpdateActive. Places are worked out late: a setter calls Changed, which marks the object and
 * what is below it, and Resolve computes size and world matrix when they are next needed, parents
 * first. Steps can call back into this code, so flags are set before they run and tested again
 * after.
 */
#include "engine/scene/SceneObject.h"

#include "engine/scene/Copier.h"
#include "engine/scene/Errors.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Steps.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <stdexcept>

// isInterface is taken from the parent before Attach, which counts a change of order only for
// interface objects. A parent that is gone throws before anything is made; none at all makes a
// root.
SceneObject& SceneObject::New(std::string_view name, Ref<SceneObject> parent) {
    SceneObject* under = parent.GetSet();
    SceneObject& object = *new SceneObject;
    object.name = name;
    object.isInterface = under && under->isInterface;
    object.Attach(under);
    object.UpdateActive();
    return object;
}

// --- The hierarchy

void SceneObject::Attach(SceneObject* newParent) {
    parent = newParent;
    scene = newParent ? nullptr : &Scenes::Present();
    (parent ? parent->children : scene->roots).push_back(this);
    if (isInterface) ++orderVersion;
}

void SceneObject::Detach() {
    if (isInterface) ++orderVersion;
    if (parent) std::erase(parent->children, this);
    if (scene) std::erase(scene->roots, this);
    parent = nullptr;
    scene = nullptr;
}

void SceneObject::SetParent(Ref<SceneObject> newParent, bool keepsWorldPlace) {
    // An object with neither a parent nor a scene goes on even when no parent is wanted, and so
    // becomes a root of the present scene.
    if (newParent.GetSet() == parent && (parent || scene)) return;
    if (isDestroyed) return;
    if (newParent && newParent->IsUnder(*this)) {
        throw std::invalid_argument(Path() + " cannot become a child of " + newParent->Path());
    }
    const glm::vec3 oldPosition = WorldPosition();
    const glm::quat oldRotation = WorldRotation();
    const glm::vec3 oldScale = WorldScale();
    Detach();
    Attach(newParent.Get());
    Changed();
    if (keepsWorldPlace) {
        const glm::vec3 parentScale = parent ? parent->WorldScale() : glm::vec3(1);
        // An old world scale of 6 under a parent of 2 becomes 3. A parent scale of 0 cannot be
        // divided by, so the object's own scale stays.
        if (parentScale.x != 0 && parentScale.y != 0 && parentScale.z != 0) SetScale(oldScale / parentScale);
        SetWorldRotation(oldRotation);
        SetWorldPosition(oldPosition);
    }
    UpdateActive();
}

int SceneObject::Index() const {
    const std::vector<SceneObject*>& siblings = parent ? parent->children : scene->roots;
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetIndex(int index) {
    if (isDestroyed) return;
    std::vector<SceneObject*>& siblings = parent ? parent->children : scene->roots;
    std::erase(siblings, this);
    // Counted with the object already taken out: in A, B, C, moving A to 1 gives B, A, C, while 2
    // or a negative index puts it last.
    const bool isLast = index < 0 || index >= static_cast<int>(siblings.size());
    siblings.insert(isLast ? siblings.end() : siblings.begin() + index, this);
    if (isInterface) ++orderVersion;
    Changed();
}

bool SceneObject::IsUnder(const SceneObject& ancestor) const {
    for (const SceneObject* at = this; at; at = at->parent) {
        if (at == &ancestor) return true;
    }
    return false;
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    const std::size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (SceneObject* child : children) {
        if (child->name != first) continue;
        if (slash == std::string_view::npos) return child;
        // Siblings may share a name: if the rest of the path is not under this one, the next is
        // tried.
        if (const Ref<SceneObject> found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

std::string SceneObject::Path() const {
    return parent ? parent->Path() + "/" + name : name;
}

// --- Steps

void SceneObject::SetActive(bool newIsActive) {
    if (isDestroyed) return;
    isActive = newIsActive;
    UpdateActive();
}

void SceneObject::UpdateActive() {
    const bool isWanted = isActive && !isDestroyed && (parent ? parent->isActiveInHierarchy : HasSteps());
    if (isWanted == isActiveInHierarchy) return;
    if (isInterface) ++orderVersion;
    if (isWanted) {
        Activate();
        // Changed queues only active objects, so what was moved while switched off is queued here.
        Steps::AddUnresolved(*this);
    } else {
        Deactivate();
    }
}

// Any of these steps may switch this object off again, or destroy it: then the rest is not run. What a
// component has begun before ended with its last Disabled, even if that has led here.
void SceneObject::Activate() {
    // Set before any step runs: a step that calls SetActive(false) must find it true, or
    // UpdateActive would see no change.
    isActiveInHierarchy = true;
    for (Component* component : components) {
        if (!component->isEnabled) component->StopAllRoutines();
    }
    // By index, since a step may call Remove, which changes the list under the loop.
    for (std::size_t i = 0; i < components.size() && isActiveInHierarchy; ++i) components[i]->TellCreated();
    for (std::size_t i = 0; i < components.size() && isActiveInHierarchy; ++i) components[i]->UpdateEnabled();
    ForChildren([this](SceneObject& child) {
        // A step may already have switched the child on, and it must not be activated twice.
        const bool isAsleep = !child.isActiveInHierarchy && !child.isDestroyed;
        if (isActiveInHierarchy && child.isActive && isAsleep) child.Activate();
    });
}

// And these may switch it on again, or destroy it: that finishes what has only begun here.
void SceneObject::Deactivate() {
    isActiveInHierarchy = false;
    for (std::size_t i = 0; i < components.size() && !isActiveInHierarchy; ++i) {
        Component& component = *components[i];
        component.UpdateEnabled();
        // Skipped if a step has switched the object on again, or routines begun since then would
        // be stopped.
        if (!isActiveInHierarchy) component.StopAllRoutines();
    }
    ForChildren([this](SceneObject& child) {
        if (!isActiveInHierarchy) child.Deactivate();
    });
}

// Templates, and what is being destroyed, only have components: none of their steps run.
bool SceneObject::HasSteps() const {
    if (isDestroyed) return false;
    // Only a root is in a scene, so the question climbs to it.
    return parent ? parent->HasSteps() : scene && !scene->isClosing;
}

void SceneObject::Add(Component* component, Component* (*createAnother)()) {
    component->Join(*this, createAnother);
    if (!HasSteps()) return;
    component->TellCreated();
    component->UpdateEnabled();
}

SceneObject& SceneObject::Copy(Ref<SceneObject> newParent) const {
    SceneObject* under = newParent.GetSet();
    SceneObject& copy = Copier::Copy(*this);
    copy.Attach(under);
    copy.UpdateActive();
    return copy;
}

void SceneObject::Remove(Component& component) {
    if (component.life == Component::Life::Created) component.life = Component::Life::Leaving;
    component.UpdateEnabled();
    component.TellDestroyed();
    if (component.IsEnded()) return; // these steps destroyed the whole object
    std::erase(components, &component);
    component.Release();
}

// --- Destruction

void SceneObject::Destroy() {
    Steps::Destroy(this);
}

void SceneObject::Destroy(float seconds) {
    CallLater(seconds, [this] { Destroy(); });
}

void SceneObject::DestroyNow() {
    if (isDestroyed) return;
    MarkDestroyed();
    Deactivate();
    // Told while the whole tree is still there: releasing starts only when this has gone through
    // it.
    TellDestroyed();
    ReleaseAll();
    Detach();
}

// From here on nothing in the tree can be moved, switched on, or destroyed again.
void SceneObject::MarkDestroyed() {
    isDestroyed = true;
    for (SceneObject* child : children) child->MarkDestroyed();
}

void SceneObject::TellDestroyed() {
    for (std::size_t i = 0; i < components.size(); ++i) components[i]->TellDestroyed();
    for (std::size_t i = 0; i < children.size(); ++i) children[i]->TellDestroyed();
}

void SceneObject::ReleaseAll() {
    for (SceneObject* child : children) child->ReleaseAll();
    for (Component* component : components) component->Release();
    Release();
}

// --- Place

void SceneObject::Changed() {
    // What is unresolved has only unresolved objects below it, since Resolve does parents first,
    // so the walk can stop here.
    if (!isResolved) return;
    // Only the top of a changed tree is queued. Its children find it already marked unresolved,
    // which is why the flag falls before the loop.
    if (isActiveInHierarchy && !(parent && !parent->isResolved)) Steps::AddUnresolved(*this);
    isResolved = false;
    for (SceneObject* child : children) child->Changed();
}

void SceneObject::Resolve() const {
    if (isResolved) return;
    if (parent) parent->Resolve();
    if (isInterface) {
        // Anchors at 0.25 and 0.75 of a parent 200 wide span 100; a place size of -20 then makes
        // 80.
        const glm::vec2 spanned =
            parent && parent->isInterface ? (place.anchorMax - place.anchorMin) * parent->size : glm::vec2(0);
        const glm::vec2 newSize = spanned + place.size;
        if (newSize != size) {
            size = newSize;
            ++sizeVersion;
            Steps::AddResized(const_cast<SceneObject&>(*this));
        }
    }
    glm::mat4 place3d = glm::mat4_cast(rotation);
    place3d[3] = glm::vec4(Position(), 1);
    // A point is scaled first, then turned, then moved, and last goes through the parent's matrix.
    world = glm::scale(parent ? parent->world * place3d : place3d, scale);
    ++version;
    isResolved = true;
}

void SceneObject::ResolveAll() const {
    if (!isActiveInHierarchy) return;
    Resolve();
    for (const SceneObject* child : children) child->ResolveAll();
}

// Where the middle of its anchors lies, counted from its parent's pivot.
glm::vec2 SceneObject::Anchor() const {
    if (!isInterface || !parent || !parent->isInterface) return glm::vec2(0);
    // The pivot picks the point between the anchors, which is their middle at 0.5. Anchors 0 and
    // 1, pivot 0.25 and a parent 200 wide with pivot 0.5 give (0.25 - 0.5) * 200 = -50.
    return (glm::mix(place.anchorMin, place.anchorMax, place.pivot) - parent->place.pivot) * parent->Size();
}

glm::vec3 SceneObject::Position() const {
    return isInterface ? glm::vec3(Anchor() + place.offset, position.z) : position;
}

void SceneObject::SetPosition(glm::vec3 newPosition) {
    // The reverse of Position: with the anchor at 100, a wanted 130 is stored as an offset of 30.
    if (isInterface) place.offset = glm::vec2(newPosition) - Anchor();
    position = newPosition;
    Changed();
}

void SceneObject::SetRotation(glm::quat newRotation) {
    rotation = newRotation;
    Changed();
}

void SceneObject::SetScale(glm::vec3 newScale) {
    scale = newScale;
    Changed();
}

glm::quat RotationFromAngles(glm::vec3 angles) {
    const glm::vec3 radians = glm::radians(angles);
    // Turns about z first, then x, then y. Angles relies on this order to take the rotation apart.
    return glm::angleAxis(radians.y, glm::vec3(0, 1, 0)) * glm::angleAxis(radians.x, glm::vec3(1, 0, 0)) *
           glm::angleAxis(radians.z, glm::vec3(0, 0, 1));
}

void SceneObject::SetAngles(glm::vec3 angles) {
    SetRotation(RotationFromAngles(angles));
}

glm::vec3 SceneObject::Angles() const {
    const glm::mat3 turned = glm::mat3_cast(rotation); // columns: where x, y and z point
    // The z axis points -sin(x) along y. Rounding can carry the value past 1, where asin gives no
    // number.
    const float sine = glm::clamp(-turned[2][1], -1.0f, 1.0f);
    const float x = std::asin(sine);
    // Near x = 90 or -90 degrees, y and z turn about the same axis, so the whole turn goes to y
    // and z is 0.
    if (std::abs(sine) > 0.99999f)
        return glm::degrees(glm::vec3(x, std::atan2(-turned[0][2], turned[0][0]), 0));
    // asin keeps x from -90 to 90: angles set as 100, 0, 0 come back with x at 80 and y and z at
    // half a turn.
    return glm::degrees(
        glm::vec3(x, std::atan2(turned[2][0], turned[2][2]), std::atan2(turned[0][1], turned[1][1])));
}

const glm::mat4& SceneObject::World() const {
    Resolve();
    return world;
}

std::uint32_t SceneObject::PlaceVersion() const {
    Resolve();
    return version;
}

glm::vec3 SceneObject::FromWorld(glm::vec3 point) const {
    return glm::vec3(glm::inverse(World()) * glm::vec4(point, 1));
}

void SceneObject::SetWorldPosition(glm::vec3 newPosition) {
    SetPosition(parent ? parent->FromWorld(newPosition) : newPosition);
}

glm::quat SceneObject::WorldRotation() const {
    return parent ? parent->WorldRotation() * rotation : rotation;
}

void SceneObject::SetWorldRotation(glm::quat newRotation) {
    SetRotation(parent ? glm::inverse(parent->WorldRotation()) * newRotation : newRotation);
}

glm::vec3 SceneObject::WorldScale() const {
    const glm::mat4& matrix = World();
    return {glm::length(glm::vec3(matrix[0])), glm::length(glm::vec3(matrix[1])),
            glm::length(glm::vec3(matrix[2]))};
}

// --- Rectangle

void SceneObject::MakeInterface() {
    isInterface = true;
    Changed();
}

void SceneObject::SetPlace(const ::Place& newPlace) {
    if (newPlace == place) return;
    place = newPlace;
    isInterface = true;
    Changed();
}

void SceneObject::SetOffset(glm::vec2 offset) {
    place.offset = offset;
    Changed();
}

glm::vec2 SceneObject::Size() const {
    Resolve();
    return size;
}

void SceneObject::SetSize(glm::vec2 newSize) {
    const glm::vec2 spanned =
        parent && parent->isInterface ? (place.anchorMax - place.anchorMin) * parent->Size() : glm::vec2(0);
    if (newSize - spanned == place.size) return;
    // Only what the anchors do not span is kept: 150 wanted under a parent of 200 with anchors 0
    // and 1 is stored as -50.
    place.size = newSize - spanned;
    Changed();
}

Rect SceneObject::Rectangle() const {
    const glm::vec2 now = Size();
    // The pivot is the origin: 100 wide with pivot 0.25 reaches from -25 to 75.
    return {-place.pivot * now, now};
}

Rect SceneObject::WorldRectangle() const {
    const Rect own = Rectangle();
    const glm::vec2 corners[] = {own.min, own.Max(), {own.min.x, own.Max().y}, {own.Max().x, own.min.y}};
    glm::vec2 low(INFINITY), high(-INFINITY);
    for (const glm::vec2 corner : corners) {
        const glm::vec2 point(ToWorld(glm::vec3(corner, 0)));
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    return {low, high - low};
}
