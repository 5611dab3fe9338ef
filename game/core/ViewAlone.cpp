#include "game/core/ViewAlone.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "engine/store/Files.h"
#include "engine/ui/Canvas.h"

#include <algorithm>

namespace fs = std::filesystem;

namespace {

constexpr float secondsBetweenLooks = 0.25f;

// When something of the interface was saved last.
fs::file_time_type PresentVersion() {
    fs::file_time_type latest = fs::file_time_type::min();
    for (const fs::directory_entry& file :
         fs::recursive_directory_iterator(Files::ResourceFolder() / "views")) {
        latest = std::max(latest, file.last_write_time());
    }
    return latest;
}

}

void ViewAlone::Open(const std::string& path) {
    SceneObject& object = SceneObject::New("View");
    object.MakeInterface();
    object.Add<Canvas>();
    ViewAlone& view = object.Add<ViewAlone>();
    view.path = path;
    view.Show();
}

void ViewAlone::Show() {
    shownVersion = PresentVersion();
    for (SceneObject* child : Object().Children()) child->Destroy();
    Template::ForgetAll();
    Template::Load(path)->Create(&Object());
}

void ViewAlone::Frame() {
    nextLook -= Clock::RealDelta();
    if (nextLook > 0) return;
    nextLook = secondsBetweenLooks;
    if (PresentVersion() != shownVersion) Show();
}
