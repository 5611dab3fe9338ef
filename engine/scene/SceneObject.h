#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Place.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <span>
#include <string>
#include <string_view>
#include <vector>

struct LoadedScene;

// Angles are in degrees: z turns first, then x, then y.
glm::quat RotationFromAngles(glm::vec3 angles);

// A thing in a scene: a tile, a seat, a button. It has a place, a parent, ordered children, and components
// that make it what it is. Interface objects have a rectangle in their parent's as their place.
class SceneObject final : public Host {
public:
    // An empty object, under the parent or else at the root of the present scene.
    static SceneObject& New(std::string_view name, Ref<SceneObject> parent = nullptr);

    // A copy of its whole tree with the present values of all fields; inner references point at the copies.
    SceneObject& Copy(Ref<SceneObject> parent = nullptr) const;

    // Takes effect at the end of the frame, after some seconds of game time if given.
    void Destroy();
    void Destroy(float seconds);
    // Takes the object out at once; its memory stays until the end of the frame.
    void DestroyNow();

    std::string name;
    std::string tag;
    int layer = 0; // decides which cameras see it

    bool IsActive() const { return isActive; }                       // its own flag
    bool IsActiveInHierarchy() const { return isActiveInHierarchy; } // with all its parents
    void SetActive(bool isActive);

    // --- The hierarchy. The order of children is data: a hand and the drawing order are read from it.

    SceneObject* Parent() const { return parent; }
    void SetParent(Ref<SceneObject> newParent, bool keepsWorldPlace = true);
    std::span<SceneObject* const> Children() const { return children; }
    int Index() const;
    void SetIndex(int index);
    void SetLast() { SetIndex(-1); }
    bool IsUnder(const SceneObject& ancestor) const; // or is it
    // By name, or by a path of names as in "card/title". Inactive ones too.
    Ref<SceneObject> Find(std::string_view path) const;

    // --- Components

    // The component is created inside the call.
    template<class T>
    T& Add() {
        T* component = new T;
        Add(component, []() -> Component* { return new T; });
        return *component;
    }
    // The first component of a class or interface on this object.
    template<class T>
    Ref<T> Get() const {
        for (Component* component : components) {
            if (T* found = dynamic_cast<T*>(component)) return found;
        }
        return nullptr;
    }
    // The nearest one on this object or above it.
    template<class T>
    Ref<T> GetUp() const {
        for (const SceneObject* at = this; at; at = at->parent) {
            if (const Ref<T> found = at->Get<T>()) return found;
        }
        return nullptr;
    }
    // All of them on this object and below it, parents first.
    template<class T>
    std::vector<Ref<T>> GetAllDown(bool withInactive = false) const {
        std::vector<Ref<T>> found;
        Visit(withInactive, [&](const SceneObject& at) {
            for (Component* component : at.components) {
                if (T* match = dynamic_cast<T*>(component)) found.push_back(match);
            }
            return true;
        });
        return found;
    }
    // The first of them.
    template<class T>
    Ref<T> GetDown(bool withInactive = false) const {
        Ref<T> found;
        Visit(withInactive, [&](const SceneObject& at) { return !(found = at.Get<T>()); });
        return found;
    }
    std::span<Component* const> Components() const { return components; }

    // --- Place. For an interface object the position is its pivot's, counted from its parent's pivot.

    glm::vec3 Position() const;
    void SetPosition(glm::vec3 position);
    glm::quat Rotation() const { return rotation; }
    void SetRotation(glm::quat rotation);
    glm::vec3 Angles() const;
    void SetAngles(glm::vec3 angles);
    glm::vec3 Scale() const { return scale; }
    void SetScale(glm::vec3 scale);
    void SetScale(float all) { SetScale(glm::vec3(all)); }

    const glm::mat4& World() const; // from this object's space into the world's
    glm::vec3 WorldPosition() const { return glm::vec3(World()[3]); }
    void SetWorldPosition(glm::vec3 position);
    glm::quat WorldRotation() const;
    void SetWorldRotation(glm::quat rotation);
    glm::vec3 WorldScale() const;
    glm::vec3 ToWorld(glm::vec3 point) const { return glm::vec3(World() * glm::vec4(point, 1)); }
    glm::vec3 FromWorld(glm::vec3 point) const;

    // Grows with every change of its place in the world, its size included.
    std::uint32_t PlaceVersion() const;

    // --- The rectangle of an interface object

    bool IsInterface() const { return isInterface; }
    void MakeInterface();
    const ::Place& Place() const { return place; }
    void SetPlace(const ::Place& place);
    glm::vec2 Offset() const { return place.offset; }
    void SetOffset(glm::vec2 offset);
    glm::vec2 Size() const;       // in its own units, stretched as its anchors say
    void SetSize(glm::vec2 size); // whatever the anchors are
    Rect Rectangle() const;       // in its own space: the pivot is at 0
    Rect WorldRectangle() const;  // the box around its corners, in the world's x and y

    // Grow whenever an interface object comes, goes, is switched or changes its order, and whenever one has
    // another size. Who keeps a list of such objects sees by them that it is out of date.
    static std::uint32_t OrderVersion() { return orderVersion; }
    static std::uint32_t SizeVersion() { return sizeVersion; }

    std::string Path() const override; // "Canvas/Card/Title"

private:
    friend class Component;
    friend class Copier;
    friend class Scenes;
    friend class Steps;
    friend class Template;
    friend class TemplateReader;

    SceneObject() = default;

    void Add(Component* component, Component* (*createAnother)());
    void Remove(Component& component);
    void Attach(SceneObject* newParent);
    void Detach();
    void UpdateActive();
    void Activate();
    void Deactivate();
    bool HasSteps() const;
    void MarkDestroyed();
    void TellDestroyed();
    void ReleaseAll();
    void Changed();
    void Resolve() const;
    void ResolveAll() const;
    glm::vec2 Anchor() const;
    // Also while children come and go: the operation leaves those alone that it has done.
    template<class Operation>
    void ForChildren(Operation&& operation) {
        for (std::size_t i = 0; i < children.size();) {
            SceneObject* child = children[i];
            operation(*child);
            i = i < children.size() && children[i] == child ? i + 1 : 0;
        }
    }
    template<class Visitor>
    void VisitAll(Visitor&& visitor) const {
        visitor(*this);
        for (const SceneObject* child : children) child->VisitAll(visitor);
    }
    template<class Visitor>
    bool Visit(bool withInactive, Visitor&& visitor) const {
        if (!withInactive && !isActiveInHierarchy) return true;
        if (!visitor(*this)) return false;
        for (std::size_t i = 0; i < children.size(); ++i) {
            if (!children[i]->Visit(withInactive, visitor)) return false;
        }
        return true;
    }

    static inline std::uint32_t orderVersion = 1;
    static inline std::uint32_t sizeVersion = 1;

    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children;
    std::vector<Component*> components;
    bool isActive = true;
    bool isActiveInHierarchy = false;
    LoadedScene* scene = nullptr; // of a root; templates are in none, so nothing of them runs
    bool isInterface = false;
    bool isDestroyed = false;

    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};
    ::Place place;

    mutable bool isResolved = false; // what follows is up to date; never without the parent's
    mutable std::uint32_t version = 0;
    mutable glm::vec2 size{0};
    mutable glm::mat4 world{1};
};
