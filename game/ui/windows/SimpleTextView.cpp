/*
 * Binds the label to the text of the view model that the bundle carries under "viewModel".
 */
#include "game/ui/windows/SimpleTextView.h"

#include "engine/ui/Bind.h"
#include "engine/ui/Text.h"

void SimpleTextView::Fields(FieldList& f) {
    Window::Fields(f);
    f("text", text);
}

void SimpleTextView::OnCreate(const Bundle& bundle) {
    Bind(bundle.Get<SimpleTextViewModel>("viewModel")->Text, text, &Text::text);
}
