#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/LocalizationService.h"

#include <string_view>

// Tells a player who has lost a match who has won it.
class YouLoseText : public Component {
public:
    void SetName(std::string_view name) {
        Object().Get<Text>()->text = LocalizationService::I->GetString("label_someone_wins", name);
    }
};
