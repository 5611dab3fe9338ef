#pragma once
#include "engine/scene/Event.h"
#include "game/menu/bars/BottomButton.h"

class Button;

// The bottom bar's button for the current offer, which says itself what stands on it.
class OfferBanner : public BottomButton {
public:
    Event<> OnContentUpdated;

    bool IsContentProvided() const { return static_cast<bool>(content); }

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    void InitContent();
    void Leave();

    Ref<Button> offerButton; // that of its own object, if no other is given
    Ref<SceneObject> content;
};
