/*
 * Shows a ring with its name and the picture of its room, and keeps the state that decides what a
 * press means. An owned ring that isn't worn raises OnSelectRing; a locked or worn one raises
 * OnClick.
 */
#include "game/profile/items/RingBlockElement.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/menu/rooms/RoomPicture.h"
#include "game/ui/texts/LocalizedUIText.h"

#include <algorithm>
#include <ranges>

void RingBlockElement::Fields(FieldList& f) {
    ItemBlockElement::Fields(f);
    f("pointForDescription", pointForDescription);
    f("icon", icon);
    f("room", room);
    f("txtName", txtName);
    f("halo", halo);
    f("lock", lock);
}

void RingBlockElement::Init(const RingData& newData, bool isAvaliable, bool isActiveRing) {
    Object().SetScale(1);
    InitData(newData);
    SetAvaliable(isAvaliable);
    // Has to come after SetAvaliable, which sets a state of its own and would put the halo out
    // again.
    if (isActiveRing) SetState(RingBlockElementState::Selected);
}

void RingBlockElement::InitData(const RingData& newData) {
    data = newData;
    icon->picture = data.sprite;
    txtName->ReinitializeLocalization(data.name);
    const auto rooms = RoomThemes::All() | std::views::drop(1); // the first theme is the menu's
    // The room of a ring is the one whose theme has the same ring picture. If none has it, the
    // room picture stays as it was.
    const auto won = std::ranges::find(rooms, data.sprite, &RoomTheme::Ring);
    if (won != rooms.end()) room->Show(*won);
}

void RingBlockElement::SetAvaliable(bool isAvaliable) {
    SetState(isAvaliable ? RingBlockElementState::Avaliable : RingBlockElementState::UnAvaliable);
    SetColor(isAvaliable);
    // The text sits on the same object as its localization, and is coloured apart from the images
    // that SetColor tints.
    txtName->Object().Get<Text>()->color = Color::Named(isAvaliable ? "ivory" : "sand");
    lock->SetActive(!isAvaliable);
}

void RingBlockElement::SetState(RingBlockElementState newState) {
    state = newState;
    halo->SetActive(state == RingBlockElementState::Selected);
}

// A worn ring can't be chosen again, so pressing it asks about it, as with a locked one.
void RingBlockElement::Press() {
    (state == RingBlockElementState::Avaliable ? OnSelectRing : OnClick).Raise(data);
}
