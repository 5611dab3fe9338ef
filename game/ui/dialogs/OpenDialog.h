/*
 * Loads a dialog's view, fills it and only then brings it up, so that a failed fill never reaches
 * the screen. Open puts its own settings before the caller's fill and leaves the rest to Make.
 * Both return null if the view or the fill fails, so callers have to check.
 */
#pragma once
#include "engine/scene/Errors.h"
#include "engine/ui/ViewLocator.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/DialogBehavior.h"

// How the dialog manager opens dialogs: for the files in which it does.

template<class T>
Ref<T> DialogManager::Make(const Fill<T>& fill, std::string_view view) {
    // Without a name the type's own name picks the view, so a renamed class needs its view renamed
    // too.
    const std::string name = view.empty() ? Errors::TypeName(typeid(T)) : std::string(view);
    const Ref<T> dialog = ViewLocator().LoadView<T>("dialogs/" + name, *dialogParent);
    if (!dialog) return nullptr;
    if (fill && !Errors::Guard(*dialog, [&] { fill(*dialog); })) {
        dialog->Object().DestroyNow();
        return nullptr;
    }
    Bring(*dialog);
    return dialog;
}

template<class T>
Ref<T> DialogManager::Open(Type type, const Fill<T>& fill, std::string_view view) {
    const auto fillKind = [&](T& dialog) {
        // Set before the caller's fill, which can therefore read or change them.
        dialog.type = type;
        dialog.isAwaited = IsAwaited(type);
        if (fill) fill(dialog);
    };
    const Ref<T> dialog = Make<T>(fillKind, view);
    // A dialog that has to wait makes no sound now.
    if (dialog && !dialog->IsWaiting()) PlaySound(type);
    return dialog;
}
