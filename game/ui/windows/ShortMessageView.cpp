/*
 * Fills the label from the bundle's "text" entry and has itself dismissed one and a half seconds
 * later.
 */
#include "game/ui/windows/ShortMessageView.h"

#include "engine/ui/Text.h"

namespace {

constexpr float seconds = 1.5f;

}

void ShortMessageView::Fields(FieldList& f) {
    f("text", text);
}

void ShortMessageView::OnCreate(const Bundle& bundle) {
    text->text = bundle.Get<std::string>("text");
    CallLater(seconds, &ShortMessageView::DismissNow);
}
