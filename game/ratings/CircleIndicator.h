#pragma once
#include "engine/scene/SceneObject.h"

#include <string_view>

class Button;

// Marks the way to the leaders until the player has taken it once.
class CircleIndicator : public Component {
public:
    static constexpr std::string_view LeaderBoardFirstClickKey = "LeaderBoardFirstClick";

    static bool IsClicked();
    void TurnOff();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    Ref<SceneObject> circle;
    Ref<Button> button;
};
