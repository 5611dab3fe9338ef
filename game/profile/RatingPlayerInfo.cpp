/*
 * Names the fields of a rating's players and pages for FieldList, and joins the two lists of a
 * page into one. The names are part of the data format, so changing one changes what is read or
 * written.
 */
#include "game/profile/RatingPlayerInfo.h"

void RatingPlayerInfo::Fields(FieldList& f) {
    f("_id", _id);
    f("avatarUrl", avatarUrl);
    f("avatarId", avatarId);
    f("level", level);
    f("rank", rank);
    f("firstName", firstName);
    f("lastName", lastName);
    f("isOnline", isOnline);
    f("country", country);
    f("wins", wins);
    f("winsDaily", winsDaily);
    f("losses", losses);
    f("lossesDaily", lossesDaily);
    f("forfeits", forfeits);
    f("forfeitsDaily", forfeitsDaily);
    f("dominoChipsAmount", dominoChipsAmount);
    f("dominoChipsAmountDaily", dominoChipsAmountDaily);
    f("goldBonesAmount", goldBonesAmount);
    f("activeBone", activeBone);
    f("vip", vip);
}

void RatingPageServerData::Fields(FieldList& f) {
    f("totalPlayers", totalPlayers);
    f("first", first);
    f("other", other);
}

void RatingPageServerData::Merge(std::vector<RatingPlayerInfo>& list) const {
    // Appends to what the list already holds, the first players before the others. Nothing is
    // cleared or checked for duplicates, so merging a page twice lists its players twice.
    list.insert(list.end(), first.begin(), first.end());
    list.insert(list.end(), other.begin(), other.end());
}
