/*
 * Opens a bubble with a ring's name and description at a given point, and closes it at the next
 * press. Whether it is open is kept nowhere but in the active state of the area.
 */
#include "game/profile/items/RingElementDescriptionController.h"

#include "engine/input/Pointer.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizedUIText.h"

#include <algorithm>

void RingElementDescriptionController::Fields(FieldList& f) {
    f("panelWithText", panelWithText);
    f("tail", tail);
    f("name", name);
    f("description", description);
    f("area", area);
}

// Also when the window was left with it.
void RingElementDescriptionController::Enabled() {
    area->SetActive(false);
    Pointer::OnPressed.AddForNow(this, &RingElementDescriptionController::HandlePress);
}

void RingElementDescriptionController::HandlePress(const PointerEvent&) {
    // Without an open bubble a press must not play the closing sound.
    if (area->IsActive()) HideDescription();
}

void RingElementDescriptionController::ShowDescription(Ref<SceneObject> point,
                                                       const std::string& newDescription,
                                                       const std::string& newName) {
    area->SetActive(true);
    name->ReinitializeLocalization(newName);
    description->ReinitializeLocalization(newDescription);
    // The point comes in world space. Read back as the panel's own position, it can be measured
    // against the width of the area.
    panelWithText->SetWorldPosition(point->WorldPosition());
    // How far the panel can move from the middle to either side. In an area 1000 wide a panel of
    // 400 has 300, so a wanted x of 420 becomes 300. The panel must not be wider than the area, as
    // clamp needs its lower bound below or equal to the upper.
    const float room = (area->Size().x - panelWithText->Size().x) / 2;
    const glm::vec3 wanted = panelWithText->Position();
    const float inside = std::clamp(wanted.x, -room, room);
    panelWithText->SetPosition({inside, wanted.y, wanted.z});
    // Moves the tail by what the panel was held back, 120 in that example, so that it still points
    // at the ring.
    tail->SetPosition({wanted.x - inside, tail->Position().y, 0});
    SoundManager::PlayOneShot(SoundEffectType::ApplyItem);
}

void RingElementDescriptionController::HideDescription() {
    SoundManager::PlayOneShot(SoundEffectType::ButtonClick);
    area->SetActive(false);
}
