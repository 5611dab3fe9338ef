/*
 * Brings the rows behind an example to the wanted count, destroying the surplus and copying the
 * example for those that lack.
 */
#include "engine/ui/Rows.h"

std::vector<Ref<SceneObject>> MakeRows(SceneObject& example, std::size_t count) {
    SceneObject& parent = *example.Parent();
    const auto all = parent.Children().subspan(static_cast<std::size_t>(example.Index()) + 1);
    // A list of its own, since destroying and copying change the parent's children.
    std::vector<Ref<SceneObject>> rows(all.begin(), all.end());
    for (std::size_t i = count; i < rows.size(); ++i) rows[i]->DestroyNow();
    rows.resize(std::min(rows.size(), count));
    while (rows.size() < count) {
        SceneObject& row = example.Copy(&parent);
        row.SetActive(true);
        rows.push_back(&row);
    }
    return rows;
}
