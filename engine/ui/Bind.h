#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Command.h"
#include "engine/ui/Observable.h"

// Ties a view to its view-model. A binding ends with either side.

// Shows the value now and after each change, in a field or through an operation:
//
//     Bind(viewModel->header, header, &Text::text);
//     Bind(viewModel->isLoading, spinner, &SceneObject::SetActive);
//     Bind(viewModel->chips, Ref(this), &ShopView::ShowChips);
//     Bind(viewModel->missions, Ref(this), &MissionsView::ShowMissions); // see Rows.h
template<class T, class Target, class Member, class Owner>
void Bind(Observable<T>& value, const Ref<Target>& target, Member Owner::*member) {
    Event<const T&> now;
    now.Add(&*target, member);
    now.Raise(value.Get());
    value.OnChanged.Add(&*target, member);
}

// Runs the command at each press of the button.
inline void Bind(Command& command, const Ref<Button>& button) {
    Bind(command.isEnabled, button, &Button::isInteractable);
    button->OnClick.Add(&command, &Command::Run);
}

// Also takes over what the player chooses or types: for toggles, toggle groups, sliders, fields and
// drop-downs.
template<class T, class Control>
void BindBothWays(Observable<T>& value, const Ref<Control>& control) {
    Bind(value, control, &Control::SetValue);
    control->OnChanged.Add(&value, &Observable<T>::Set);
}
