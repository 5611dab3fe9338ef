#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

#include <vector>

// The pictures of packs of currency. They follow the place that a pack has on its page: the further behind,
// the fuller the tray.
class StoreCurrencyImages : public Component {
public:
    using List = std::vector<Ref<Picture>>;

    List goldBones;
    List dominoChips;
    List tokens;

    // The first one for places beyond the list.
    static Ref<Picture> GetImage(const List& list, int index);

    void Fields(FieldList& f) override;
};
