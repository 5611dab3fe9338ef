/*
 * Queues scene changes and makes them when RunChanges is called, closing old scenes before a new
 * one is built from its template. Load, Add and Remove only put an entry in the queue; the result
 * they return completes once the change has been made. The scenes that are on share one list whose
 * front is the present scene, while objects kept across loads sit in a separate scene that no
 * change closes. Lookups go through the roots of both.
 */
#include "engine/scene/Scenes.h"

#include "engine/scene/Errors.h"
#include "engine/scene/Template.h"

#include <algorithm>
#include <deque>
#include <memory>
#include <ranges>
#include <span>
#include <utility>

namespace {

enum class ChangeKind : std::uint8_t { Load, Add, Remove };

struct Change {
    ChangeKind kind;
    std::string name;
    Scenes::Action afterLoad;
    AsyncResult<> result;
};

using SceneList = std::vector<std::unique_ptr<LoadedScene>>;

// The first scene is the one that was loaded, the others were added to it.
SceneList& Loaded() {
    // Starts with one nameless scene, so that Present has something to return before the first
    // load. Scenes are held by pointer because objects keep the address of theirs, which must not
    // move when the list grows.
    static SceneList& scenes = *new SceneList([] {
        SceneList list;
        list.push_back(std::make_unique<LoadedScene>());
        return list;
    }());
    return scenes;
}

LoadedScene& Survivors() {
    static LoadedScene& survivors = *new LoadedScene;
    return survivors;
}

std::deque<Change>& Changes() {
    static std::deque<Change>& changes = *new std::deque<Change>;
    return changes;
}

auto IsNamed(std::string_view name) {
    return [=](const auto& scene) { return scene->name == name; };
}

AsyncResult<> Ask(ChangeKind kind, std::string_view name, Scenes::Action afterLoad) {
    AsyncResult<> result;
    Changes().push_back({kind, std::string(name), std::move(afterLoad), result});
    return result;
}

void Raise(const Event<const std::string&>& event, const std::string& name) {
    if (name.empty()) return; // what was there before the first scene
    Errors::Guard("scene " + name, [&] { event.Raise(name); });
}

// Everything is switched off before the first object is destroyed, so that they still find each other then.
void Close(std::span<const std::unique_ptr<LoadedScene>> scenes) {
    // All are flagged before any object is switched off, because the steps that this runs may
    // already put new objects into one of them.
    for (const auto& scene : scenes) scene->isClosing = true;
    for (const auto& scene : scenes) {
        // Switching a root off may change the list or destroy other roots, so the loop goes over a
        // copy and checks each Ref.
        const std::vector<Ref<SceneObject>> roots(scene->roots.begin(), scene->roots.end());
        for (const Ref<SceneObject>& root : roots) {
            if (root) root->SetActive(false);
        }
    }
    // The first one last: what these steps still make is put there.
    for (const auto& scene : scenes | std::views::reverse) {
        while (!scene->roots.empty()) scene->roots.front()->DestroyNow();
    }
}

// Closes what the change replaces or takes away, and gives the names.
std::vector<std::string> CloseOld(const Change& change) {
    SceneList& all = Loaded();
    auto first = all.begin();
    auto last = all.end();
    // Load takes the whole list, Add an empty range, and Remove looks only behind the first scene.
    // With A, B and C on, removing B closes B alone; removing A or an unknown name closes nothing.
    if (change.kind != ChangeKind::Load) {
        first =
            change.kind == ChangeKind::Add ? last : std::find_if(all.begin() + 1, last, IsNamed(change.name));
        last = first == last ? last : first + 1;
    }
    Close({first, last});
    std::vector<std::string> names;
    for (auto scene = first; scene != last; ++scene) names.push_back((*scene)->name);
    all.erase(first, last);
    return names;
}

void Open(const Change& change) {
    // Goes into the list before its objects are made: after a Load the list is empty, and Present
    // needs a front.
    Loaded().push_back(std::make_unique<LoadedScene>(LoadedScene{change.name}));
    Template::Load("scenes/" + change.name)->CreateScene(*Loaded().back());
    if (change.afterLoad) Errors::Guard("after loading " + change.name, change.afterLoad);
}

void Make(const Change& change) {
    // With A and B on, loading C closes both, builds C, raises OnUnloaded for A and B, then
    // OnLoaded for C, and completes the result last. Handlers of OnUnloaded therefore already find
    // C.
    const std::vector<std::string> closed = CloseOld(change);
    if (change.kind != ChangeKind::Remove) Open(change);
    for (const std::string& name : closed) Raise(Scenes::OnUnloaded, name);
    if (change.kind != ChangeKind::Remove) Raise(Scenes::OnLoaded, change.name);
    Errors::Guard("scene " + change.name, [&] { change.result.Complete(); });
}

}

LoadedScene& Scenes::Present() {
    return *Loaded().front();
}

AsyncResult<> Scenes::Load(std::string_view name, Action afterLoad) {
    return Ask(ChangeKind::Load, name, std::move(afterLoad));
}

AsyncResult<> Scenes::Add(std::string_view name, Action afterLoad) {
    return Ask(ChangeKind::Add, name, std::move(afterLoad));
}

AsyncResult<> Scenes::Remove(std::string_view name) {
    return Ask(ChangeKind::Remove, name, {});
}

// What is asked for meanwhile happens after the next frame.
void Scenes::RunChanges() {
    for (std::size_t left = Changes().size(); left > 0; --left) {
        // Leaves the queue before it is made, so IsLoading no longer counts it while its own steps
        // and events run.
        const Change change = std::move(Changes().front());
        Changes().pop_front();
        Make(change);
    }
}

void Scenes::KeepAcrossLoads(SceneObject& object) {
    // Becomes a root first, so that the root list of its scene is the one to take it out of.
    object.SetParent(nullptr);
    if (object.isDestroyed || object.scene == &Survivors()) return;
    std::erase(object.scene->roots, &object);
    object.scene = &Survivors();
    Survivors().roots.push_back(&object);
}

void Scenes::EndAll() {
    Changes().clear();
    Close(Loaded());
    while (!Survivors().roots.empty()) Survivors().roots.front()->DestroyNow();
    // The front stays because Present reads it without a check; it is then reset to a nameless
    // scene that is not closing.
    Loaded().resize(1);
    *Loaded().front() = {};
}

const std::string& Scenes::PresentName() {
    return Loaded().front()->name;
}

bool Scenes::IsLoaded(std::string_view name) {
    return std::any_of(Loaded().begin(), Loaded().end(), IsNamed(name));
}

bool Scenes::IsLoading() {
    return !Changes().empty();
}

std::vector<SceneObject*> Scenes::Roots() {
    std::vector<SceneObject*> roots = Survivors().roots;
    for (const auto& scene : Loaded()) roots.insert(roots.end(), scene->roots.begin(), scene->roots.end());
    return roots;
}

Ref<SceneObject> Scenes::FindObject(std::string_view path) {
    const std::size_t slash = path.find('/');
    // For "Canvas/Card/Title" a root named "Canvas" is searched for "Card/Title". If it has none,
    // the next root of that name is tried, survivors before the others.
    for (SceneObject* root : Roots()) {
        if (root->name != path.substr(0, slash)) continue;
        if (slash == std::string_view::npos) return root;
        if (const Ref<SceneObject> found = root->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}
