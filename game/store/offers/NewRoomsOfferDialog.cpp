/*
 * Fills the dialog for new rooms from two sources: the room and the number of players come from
 * NewRoomsOfferManager, the chips from the given upsell.
 */
#include "game/store/offers/NewRoomsOfferDialog.h"

#include "engine/ui/Text.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/store/offers/NewRoomsOfferManager.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "game/ui/dialogs/RoomField.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>

namespace {

std::string_view NameOf(SceneType room) {
    const auto found = std::ranges::find(RoomThemes::All(), room, &RoomTheme::type);
    // A room without a theme is shown as the default room.
    return found == RoomThemes::All().end() ? RoomThemes::defaultRoom : found->name;
}

}

void NewRoomsOfferDialog::Fields(FieldList& f) {
    UpsellDialog::Fields(f);
    f("room", room);
    f("players", players);
    f("pack", pack);
}

void NewRoomsOfferDialog::Initialize(const UpsellScreen& upsellData) {
    UpsellDialog::Initialize(upsellData);
    const LocalizationService& texts = *LocalizationService::I;
    // There must be a manager with an offer in it, because SceneType and PlayerCount read the
    // offer unchecked.
    const NewRoomsOfferManager& offer = *NewRoomsOfferManager::I;
    header->text = texts.GetString("label_new_rooms");
    room->Show(NameOf(offer.SceneType()));
    players->text = texts.GetString("label_players", offer.PlayerCount());
    // With 0 chips the rooms are still announced, but without a pack.
    pack->SetActive(upsellData.dominoChipsAmount > 0);
}
