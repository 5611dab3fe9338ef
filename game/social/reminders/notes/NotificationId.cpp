/*
 * Keeps only the Android number of an id. An iOS name is not stored, and LoadPref gives none as
 * its fallback, which makes an id that is not valid.
 */
#include "game/social/reminders/notes/NotificationId.h"

#include "engine/store/Preferences.h"

void NotificationIdHelper::SavePref(std::string_view key, const NotificationId& id) {
    Preferences::SetWhole(key, id.AndroidId);
}

NotificationId NotificationIdHelper::LoadPref(std::string_view key) {
    return NotificationId(static_cast<int>(Preferences::Whole(key, NotificationId::none)));
}
