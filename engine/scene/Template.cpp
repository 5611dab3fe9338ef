#include "engine/scene/Template.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/TemplateReader.h"
#include "engine/store/Files.h"
#include "engine/text/Log.h"

#include <algorithm>
#include <unordered_map>

namespace {

auto& Loaded() {
    static auto& templates = *new std::unordered_map<std::string, Own<Template>>;
    return templates;
}

// Those being read now, the outermost first: none of them can be used inside itself.
std::vector<std::string> reading;

std::string FileOf(const std::string& path) {
    return (path.starts_with("scenes/") ? path : "views/" + path) + ".xml";
}

}

Ref<Template> Template::Load(std::string_view path) {
    const std::string key(path);
    const auto found = Loaded().find(key);
    if (found != Loaded().end()) return found->second.get();
    if (std::find(reading.begin(), reading.end(), key) != reading.end()) return nullptr;

    reading.push_back(key);
    Own<Template> made = Make<Template>(path);
    const std::string file = FileOf(key);
    if (const std::optional<std::string> text = Files::Read(Files::ResourceFolder() / file)) {
        TemplateReader(*made, file, *text).Read();
    } else {
        made->errors.push_back("There is no " + file);
        Log::Error("{}", made->errors.back());
        made->original = &TemplateReader::NewObject(key);
    }
    reading.pop_back();
    return Loaded().emplace(key, std::move(made)).first->second.get();
}

Own<Template> Template::ReadPanel(std::string_view name, std::string_view xml) {
    Own<Template> made = Make<Template>(name);
    TemplateReader reader(*made, std::string(name), std::string(xml));
    reader.SetForPanel();
    reader.Read();
    return made->errors.empty() ? std::move(made) : nullptr;
}

Template::~Template() {
    if (original) original->DestroyNow();
}

void Template::ForgetAll() {
    Loaded().clear();
}

SceneObject& Template::Create(Ref<SceneObject> parent) const {
    return original->Copy(parent);
}

void Template::CreateScene(LoadedScene& scene) const {
    SceneObject& whole = Copier::Copy(*original);
    const std::vector<SceneObject*> roots = std::exchange(whole.children, {});
    for (SceneObject* root : roots) {
        root->parent = nullptr;
        root->scene = &scene;
        scene.roots.push_back(root);
    }
    whole.DestroyNow();
    const std::vector<Ref<SceneObject>> inOrder(roots.begin(), roots.end());
    for (const Ref<SceneObject>& root : inOrder) {
        if (root) root->UpdateActive();
    }
}
