/*
 * Builds objects and whole scenes by copying an original that is read from XML once and kept
 * outside any scene. Load only finds or makes the entry for a path; the file is read by the first
 * Create, CreateScene, Errors or Read. Forget throws the original away, so the next use reads the
 * file again.
 */
#include "engine/scene/Template.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/TemplateReader.h"
#include "engine/store/Files.h"
#include "engine/text/Log.h"

#include <filesystem>
#include <unordered_map>

namespace {

auto& Loaded() {
    static auto& templates = *new std::unordered_map<std::string, Own<Template>>;
    return templates;
}

std::filesystem::path FileOf(const std::string& path) {
    return (path.starts_with("scenes/") ? path : "views/" + path) + ".xml";
}

}

Ref<Template> Template::Load(std::string_view path) {
    Own<Template>& known = Loaded()[std::string(path)];
    if (!known) {
        known = Make<Template>(path);
        known->Forget();
    }
    return known.get();
}

void Template::ForgetAll() {
    // The entries stay in the map and are only emptied, so a Ref that Load gave out earlier still
    // leads to the same template.
    for (const auto& [path, known] : Loaded()) known->Forget();
}

void Template::Forget() {
    if (original) original->DestroyNow();
    parameters.clear();
    state = State::Unread;
    isStandIn = !std::filesystem::exists(Files::ResourceFolder() / FileOf(ResourcePath()));
}

void Template::Read() {
    if (state != State::Unread) return;
    // Set before the reader runs, so that a nested Read of the same template returns at once
    // instead of starting over.
    state = State::Reading;
    const std::filesystem::path file = FileOf(ResourcePath());
    if (const std::optional<std::string> text = Files::Read(Files::ResourceFolder() / file)) {
        TemplateReader(*this, file, *text).Read();
    } else {
        errors = {"There is no " + file.string()};
        Log::Error("{}", errors.front());
        // Without a file there is still an object to copy, so Create and CreateScene work on.
        original = &TemplateReader::NewObject(ResourcePath());
    }
    state = State::Read;
}

const std::vector<std::string>& Template::Errors() {
    Read();
    return errors;
}

Own<Template> Template::ReadPanel(std::string_view name, std::string_view xml,
                                  std::span<const OwnAsset> ownAssets) {
    Own<Template> made = Make<Template>(name);
    TemplateReader reader(*made, std::string(name), std::string(xml));
    reader.SetForPanel(ownAssets);
    reader.Read();
    // Keeps a later Read from looking for a file of this name.
    made->state = State::Read;
    return made->errors.empty() ? std::move(made) : nullptr;
}

Template::~Template() {
    if (original) original->DestroyNow();
}

SceneObject& Template::Create(Ref<SceneObject> parent) {
    Read();
    return original->Copy(parent);
}

void Template::CreateScene(LoadedScene& scene) {
    Read();
    SceneObject& whole = Copier::Copy(*original);
    // The children are taken out of the copy first, or destroying it below would take them along.
    const std::vector<SceneObject*> roots = std::exchange(whole.children, {});
    for (SceneObject* root : roots) {
        root->parent = nullptr;
        root->scene = &scene;
        scene.roots.push_back(root);
    }
    whole.DestroyNow();
    // Switched on only when all roots are in the scene, so that the first ones can find the later
    // ones. The Refs are checked because one root's steps may destroy another.
    const std::vector<Ref<SceneObject>> inOrder(roots.begin(), roots.end());
    for (const Ref<SceneObject>& root : inOrder) {
        if (root) root->UpdateActive();
    }
}
