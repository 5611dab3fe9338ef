/*
 * Fills the player's visible profile from the server's, keeps it on the device and builds the name
 * to show. SetValues takes a profile in, saves it and then tells the listeners; LoadOffline brings
 * the saved record back and tells them too. The old level lies outside that record, in Preferences
 * under an account's id, so Reset leaves it alone.
 */
#include "game/data/player/PlayerData.h"

#include "engine/store/Preferences.h"
#include "engine/text/Letters.h"
#include "game/basics/StringExtensions.h"
#include "game/data/player/StoredAccount.h"

#include <fmt/format.h>
#include <limits>
#include <stdexcept>

namespace {

// The account "ana" gives "oldLevel/ana". StoredAccount::Wipe takes what follows the slash for the
// owner, so the slash must stay.
std::string OldLevelOf(std::string_view account) {
    return fmt::format("oldLevel/{}", account);
}

int NotNegative(int number) {
    if (number < 0) throw std::domain_error("a level cannot be negative");
    return number;
}

}

void PlayerData::SetLevel(int newLevel) {
    level = NotNegative(newLevel);
}
void PlayerData::SetXpAmount(int amount) {
    xpAmount = NotNegative(amount);
}

// The limit counts the letters of both names, without the space or the dot. With a limit of 12,
// "Alexander" and "Morgan" have 15 letters and become "Alexander M.".
std::string PlayerData::FullName(std::string_view firstName, std::string_view lastName,
                                 std::size_t maxLength) {
    const std::size_t firstLength = Letters::Count(firstName);
    if (firstLength > maxLength) {
        return StringExtensions::TrimWithDots(firstName, static_cast<std::ptrdiff_t>(maxLength));
    }
    if (lastName.empty()) return std::string(firstName);
    if (firstLength + Letters::Count(lastName) <= maxLength) {
        return fmt::format("{} {}", firstName, lastName);
    }
    return fmt::format("{} {}.", firstName, StringExtensions::TrimToLength(lastName, 1));
}

std::string PlayerData::FullName(std::string_view firstName, std::string_view lastName) {
    // A name has at least as many bytes as letters, so this limit shortens nothing.
    return FullName(firstName, lastName, firstName.size() + lastName.size());
}

void PlayerData::SaveOldLevel() const {
    Preferences::SetWhole(OldLevelOf(StoredAccount::GetUserId()), level);
}
// Nothing is new to an account before its first profile has come.
int PlayerData::GetOldLevel() {
    // No level is above the greatest int, so an account without an entry has no new level to
    // celebrate.
    constexpr int unknown = std::numeric_limits<int>::max();
    return static_cast<int>(Preferences::Whole(OldLevelOf(StoredAccount::GetUserId()), unknown));
}

// An account's first profile on this phone may tell of levels whose gifts he has had on another one.
void PlayerData::SetValues(const ProfileInfoServer& profile) {
    firstName = profile.firstName;
    lastName = profile.lastName;
    SetLevel(profile.level);
    SetXpAmount(profile.xpAmount);
    // Written only where there is no entry yet: a later profile would otherwise raise the old
    // level, and the gift for the new one would be missed.
    if (const std::string old = OldLevelOf(profile.userId); !Preferences::Has(old))
        Preferences::SetWhole(old, level);
    avatars = profile.avatars;
    avatarUrl = profile.avatarUrl;
    rings = profile.rings;
    activeCharm = profile.activeCharm;
    activeBone = profile.activeBone;
    chatpacks = profile.chatpacks;
    bones = profile.bones;
    SaveOffline();
    OnUpdated.Raise(*this);
}

void PlayerData::SaveOffline() {
    stored.Write(*this);
    stored.Save();
}

void PlayerData::LoadOffline() {
    stored.Read(*this);
    OnUpdated.Raise(*this);
}

void PlayerData::Reset() {
    for (std::string* text : {&firstName, &lastName, &avatarUrl, &activeBone}) text->clear();
    level = xpAmount = 0;
    avatars.clear();
    rings.clear();
    activeCharm = {};
    chatpacks.clear();
    bones.clear();
    // Without this the next LoadOffline would bring the old player back.
    stored.RemoveAll();
    stored.Save();
}

void PlayerData::Fields(FieldList& f) {
    f("firstName", firstName);
    f("lastName", lastName);
    f("level", level);
    f("xpAmount", xpAmount);
    f("avatars", avatars);
    f("avatarUrl", avatarUrl);
    f("rings", rings);
    // Stored as "activeRing", though the server's message says "activeCharm". Another name here
    // would no longer find what devices have already saved.
    f("activeRing", activeCharm);
    f("activeBone", activeBone);
    f("chatpacks", chatpacks);
    f("bones", bones);
}
