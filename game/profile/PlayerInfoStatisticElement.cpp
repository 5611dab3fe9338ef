#include "game/profile/PlayerInfoStatisticElement.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

#include <algorithm>

namespace {

constexpr float lowest = 8;

}

void PlayerInfoStatisticElement::Fields(FieldList& f) {
    f("number", number);
    f("bar", bar);
}

void PlayerInfoStatisticElement::Init(int total, int current) {
    const float full = bar->Parent()->Size().y;
    const float share = total > 0 ? static_cast<float>(current) / static_cast<float>(total) : 0;
    bar->SetSize({bar->Size().x, share > 0 ? std::clamp(full * share, lowest, full) : 0});
    number->Print("{}", current);
}
