#include "engine/ui/ViewLocator.h"

#include "engine/scene/Errors.h"
#include "engine/scene/Template.h"
#include "engine/text/Log.h"

Ref<SceneObject> ViewLocator::Load(std::string_view path, SceneObject& parent) {
    return &Template::Load(path)->Create(&parent);
}

void ViewLocator::Refuse(SceneObject& view, std::string_view path, const std::type_info& type) {
    Log::Error("{} is no {}", path, Errors::TypeName(type));
    view.DestroyNow();
}
