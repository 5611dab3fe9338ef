#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/Window.h"
#include "engine/ui/WindowContainer.h"

#include <string_view>

// Loads views by their resource path: "UI/ForceUpdateView" is the template
// assets/views/UI/ForceUpdateView.xml, with the view's class on its topmost object. What cannot be loaded
// gives an empty Ref and a log line.
class ViewLocator : public Host {
public:
    template<class T>
    Ref<T> LoadView(std::string_view path, SceneObject& parent) {
        SceneObject& view = Template::Load(path)->Create(&parent);
        const Ref<T> found = view.Get<T>();
        if (!found) Refuse(view, path, typeid(T));
        return found;
    }

    template<class T>
    Ref<T> LoadWindow(std::string_view path, Ref<WindowContainer> container = WindowContainer::Default()) {
        return LoadView<T>(path, container->Root());
    }

private:
    static void Refuse(SceneObject& view, std::string_view path, const std::type_info& type);
};
