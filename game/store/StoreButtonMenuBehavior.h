/*
 * Turns a press into OnButtonPress with the target page. It opens nothing itself: a listener has
 * to do that.
 */
#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/store/StoreSubPageBehavior.h"

// On the store's main page: leads to another one.
class StoreButtonMenuBehavior : public Component {
public:
    Event<StoreSubPageBehavior::SubPageType> OnButtonPress;

    void Press() { OnButtonPress.Raise(target); }

    void Fields(FieldList& f) override {
        f("target", target);
        f("discountNotification", discountNotification);
        f.Action("Press", &StoreButtonMenuBehavior::Press);
    }

protected:
    void Enabled() override {
        // The mark is optional. It is hidden at each enabling, so whoever wants it seen must show
        // it after that.
        if (discountNotification) discountNotification->SetActive(false);
    }

private:
    StoreSubPageBehavior::SubPageType target = StoreSubPageBehavior::SubPageType::Main;
    Ref<SceneObject> discountNotification;
};
