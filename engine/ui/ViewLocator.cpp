/*
 * Logs that a loaded view lacks the wanted class and destroys it, after which LoadView returns an
 * empty Ref.
 */
#include "engine/ui/ViewLocator.h"

#include "engine/scene/Errors.h"
#include "engine/text/Log.h"

void ViewLocator::Refuse(SceneObject& view, std::string_view path, const std::type_info& type) {
    Log::Error("{} is no {}", path, Errors::TypeName(type));
    view.DestroyNow();
}
