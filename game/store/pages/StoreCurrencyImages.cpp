/*
 * Picks a pack's picture by its place: with three pictures, place 2 gives the last, and places 3
 * and 7 give the first.
 */
#include "game/store/pages/StoreCurrencyImages.h"

void StoreCurrencyImages::Fields(FieldList& f) {
    f("goldBones", goldBones);
    f("dominoChips", dominoChips);
    f("tokens", tokens);
}

Ref<Picture> StoreCurrencyImages::GetImage(const List& list, int index) {
    // A negative index would become a huge one in the cast below, and an empty list has no first
    // picture to fall back on.
    if (index < 0 || list.empty()) return nullptr;
    const auto place = static_cast<std::size_t>(index);
    return place < list.size() ? list[place] : list.front();
}
