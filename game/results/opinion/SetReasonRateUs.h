#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <span>
#include <string>
#include <string_view>

class Button;
class ToggleGroup;

// What may be wrong with the game. Whoever gives it few stars chooses one reason.
class SetReasonRateUs : public Component {
public:
    Event<const std::string&> CheckReasonEvent; // as he has read it

    void Initialize(std::span<const std::string_view> reasons); // the keys of their texts
    void SelectAnyReason();
    void ClickSendReviewButton();

    void Fields(FieldList& f) override;

private:
    Ref<ToggleGroup> reasonPointsToggleGroup;
    Ref<Button> sendReviewButton;
};
