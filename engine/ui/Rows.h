#pragma once
#include "engine/scene/SceneObject.h"

#include <vector>

// So many copies of an example row that is not active itself and the last child of its parent in the
// template. They stand behind it; those that are there already are used again.
std::vector<Ref<SceneObject>> MakeRows(SceneObject& example, std::size_t count);

// One row for each item of a list:
//
//     ShowRows(missions, *exampleRow, [&](SceneObject& row, const Mission& mission) { ... });
template<class Items, class Show>
void ShowRows(const Items& items, SceneObject& example, Show show) {
    const std::vector<Ref<SceneObject>> rows = MakeRows(example, items.size());
    auto row = rows.begin();
    for (const auto& item : items) show(**row++, item);
}
