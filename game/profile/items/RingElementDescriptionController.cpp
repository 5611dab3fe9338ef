#include "game/profile/items/RingElementDescriptionController.h"

#include "engine/ui/Button.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizedUIText.h"

#include <algorithm>

void RingElementDescriptionController::Fields(FieldList& f) {
    f("panelWithText", panelWithText);
    f("tail", tail);
    f("name", name);
    f("description", description);
    f("button", button);
    f.Action("HideDescription", &RingElementDescriptionController::HideDescription);
}

// Also when the window was left with it.
void RingElementDescriptionController::Enabled() {
    button->Object().SetActive(false);
}

void RingElementDescriptionController::ShowDescription(Ref<SceneObject> point,
                                                       const std::string& newDescription,
                                                       const std::string& newName) {
    button->Object().SetActive(true);
    name->ReinitializeLocalization(newName);
    description->ReinitializeLocalization(newDescription);
    panelWithText->SetWorldPosition(point->WorldPosition());
    const float room = (button->Object().Size().x - panelWithText->Size().x) / 2;
    const glm::vec3 wanted = panelWithText->Position();
    const float inside = std::clamp(wanted.x, -room, room);
    panelWithText->SetPosition({inside, wanted.y, wanted.z});
    tail->SetPosition({wanted.x - inside, tail->Position().y, 0});
    SoundManager::PlayOneShot(SoundEffectType::ApplyItem);
}

void RingElementDescriptionController::HideDescription() {
    SoundManager::PlayOneShot(SoundEffectType::ButtonClick);
    button->Object().SetActive(false);
}
