#include "game/social/GuestWrapper.h"

#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"

namespace {

constexpr std::string_view nameKey = "Guest_name";
constexpr std::string_view userKey = "Guest_user";

}

std::string GuestWrapper::StoredUser() {
    return Secrets::Text(userKey);
}

void GuestWrapper::StoreUser(std::string_view user, std::string_view name) {
    Secrets::SetText(userKey, user);
    Preferences::SetText(nameKey, name);
}

void GuestWrapper::ClearStoredUser() {
    Secrets::Remove(userKey);
    Preferences::Remove(nameKey);
}
