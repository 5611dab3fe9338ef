#pragma once
#include "engine/scene/Asset.h"
#include "engine/scene/SceneObject.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

struct LoadedScene;

// Something that came from a server together with a panel, which finds it by its name: a picture, say.
struct OwnAsset {
    std::string_view name;
    const void* reference; // a Ref to it
    const FieldType* type; // of that Ref
};

// An object with its children and components as XML: a view, a part of one, or a whole scene.
// "UI/ForceUpdateView" is assets/views/UI/ForceUpdateView.xml, "scenes/MainMenu" is
// assets/scenes/MainMenu.xml. engine/README.md tells how they are written.
class Template : public Asset {
public:
    // The file is read when something is first made from it.
    static Ref<Template> Load(std::string_view path);

    ~Template() override;

    // A panel that came from a server: the same format, but only with components that are meant for it, and
    // without other files than those that came with it.
    static Own<Template> ReadPanel(std::string_view name, std::string_view xml,
                                   std::span<const OwnAsset> ownAssets = {});

    // Lets the files be read again when they are next needed.
    static void ForgetAll();

    // Leaves less to do for who makes something from it first.
    void Read();
    SceneObject& Create(Ref<SceneObject> parent = nullptr);
    void CreateScene(LoadedScene& scene);

    // What was wrong with it, each with its file and line. All else of it was built.
    const std::vector<std::string>& Errors();

    // A value that whoever uses the template can set by one name:
    // <parameter name="text" sets="#label.Text.text"/>
    struct Parameter {
        Ref<SceneObject> user; // the object on whose element it is set
        std::string name;
        Ref<Component> component;
        std::string field;
    };

private:
    friend class TemplateReader;
    using Asset::Asset;
    template<class T, class... Args>
    friend Own<T> Make(Args&&... args);

    enum class State : std::uint8_t { Unread, Reading, Read };

    void Forget();

    State state = State::Unread;
    Ref<SceneObject> original; // never in a scene, so none of its steps run
    std::vector<Parameter> parameters;
    std::vector<std::string> errors;
};
