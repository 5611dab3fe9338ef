/*
 * Holds one account, writes its name on the screen, and hands that same account to the listeners
 * of OnChosen when the Choose action runs. Show has to come first, or Choose raises a default
 * account.
 */
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/services/ISignIn.h"
#include "engine/ui/Text.h"

// One of the people on the card of the sign-in.
class SignInPerson : public Component {
public:
    Event<ISignIn::Account> OnChosen;

    void Show(const ISignIn::Account& shown) {
        account = shown;
        name->text = shown.name;
    }
    void Choose() { OnChosen.Raise(account); }

    void Fields(FieldList& f) override {
        f("name", name);
        f.Action("Choose", &SignInPerson::Choose);
    }

private:
    Ref<Text> name;
    ISignIn::Account account;
};
