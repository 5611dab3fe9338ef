/*
 * Binds each member of a friend's record to a field of the same name, so that FieldList can go
 * through them.
 */
#include "game/net/FriendStatus.h"

void FriendStatus::Fields(FieldList& f) {
    f("facebookId", facebookId);
    f("_id", _id);
    f("isOnline", isOnline);
    f("_key", _key);
    f("level", level);
    f("country", country);
    f("dominoChipsAmount", dominoChipsAmount);
    f("goldBonesAmount", goldBonesAmount);
    f("avatarUrl", avatarUrl);
    f("avatarId", avatarId);
    f("lastName", lastName);
    f("firstName", firstName);
}
