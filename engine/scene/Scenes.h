#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// A scene that is on, with the objects at its top.
struct LoadedScene {
    std::string name;
    std::vector<SceneObject*> roots;
    bool isClosing = false; // what its last steps still put into it is never seen
};

// Which scenes are on. A change happens between two frames: the old objects are disabled and destroyed, the
// new ones created and enabled, then the action given with the load runs, then OnUnloaded and OnLoaded are
// raised. Changes happen in the order in which they were asked for, whoever asked may be gone by then.
class Scenes {
public:
    using Action = std::function<void()>;

    // Replaces everything but the objects marked to survive.
    static AsyncResult<> Load(std::string_view name, Action afterLoad = {});
    // Puts a scene beside the present ones, and takes it away again.
    static AsyncResult<> Add(std::string_view name, Action afterLoad = {});
    static AsyncResult<> Remove(std::string_view name);

    // Lets an object at the top of its scene outlive all scenes.
    static void KeepAcrossLoads(SceneObject& object);

    static const std::string& PresentName();
    static bool IsLoaded(std::string_view name);
    static bool IsLoading();

    static inline Event<const std::string&> OnLoaded;
    static inline Event<const std::string&> OnUnloaded;

    // In all scenes, the surviving objects included.
    template<class T>
    static std::vector<Ref<T>> FindAll(bool withInactive = false) {
        std::vector<Ref<T>> found;
        for (SceneObject* root : Roots()) {
            for (const Ref<T>& match : root->GetAllDown<T>(withInactive)) found.push_back(match);
        }
        return found;
    }
    template<class T>
    static Ref<T> Find(bool withInactive = false) {
        for (SceneObject* root : Roots()) {
            if (const Ref<T> found = root->GetDown<T>(withInactive)) return found;
        }
        return nullptr;
    }
    static Ref<SceneObject> FindObject(std::string_view path);
    static std::vector<SceneObject*> Roots();

    // Makes the changes asked for. The frame's loop calls it.
    static void RunChanges();

    // For tests that start the application anew: no object is left, nor a change that was asked for.
    static void EndAll();

private:
    friend class SceneObject;
    friend class Template;

    // Where new objects without a parent go.
    static LoadedScene& Present();
};
