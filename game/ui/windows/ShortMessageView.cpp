#include "game/ui/windows/ShortMessageView.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace {

constexpr float seconds = 1.5f;

}

void ShortMessageView::Fields(FieldList& f) {
    f("text", text);
    f("icon", icon);
}

void ShortMessageView::OnCreate(const Bundle& bundle) {
    text->text = bundle.Get<std::string>("text");
    icon->picture = Picture::Load(bundle.Get<std::string>("picture"));
    CallLater(seconds, &ShortMessageView::DismissNow);
}
