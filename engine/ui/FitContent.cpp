/*
 * Gives an object the size of its content plus padding, held between minimum and maximum. Enabled
 * finds the content, IsOutdated compares the present rule and wanted size with the last ones, and
 * Arrange sets the size, unless an active layout of the parent does that itself.
 */
#include "engine/ui/FitContent.h"

#include "engine/ui/Layout.h"
#include "engine/ui/LayoutPart.h"

#include <algorithm>
#include <utility>

namespace {

// Then it asks this component, and gives the object its size itself.
bool IsInLayout(const SceneObject& object) {
    const SceneObject* parent = object.Parent();
    const Ref<Layout> layout = parent ? parent->Get<Layout>() : nullptr;
    const Ref<LayoutPart> part = object.Get<LayoutPart>();
    return layout && layout->IsActive() && !(part && part->isIgnored);
}

}

float FitContent::Width() const {
    const float width = content ? content->ContentWidth() + 2 * padding.x : 0;
    // Where the maximum is below the minimum, the minimum wins, as clamp needs its bounds in
    // order: 50 and 20 give 50.
    return std::clamp(width, minimum.x, std::max(minimum.x, maximum.x));
}

float FitContent::Height(float width) const {
    const float height = content ? content->ContentHeight(width - 2 * padding.x) + 2 * padding.y : 0;
    return std::clamp(height, minimum.y, std::max(minimum.y, maximum.y));
}

glm::vec2 FitContent::Wanted() const {
    const glm::vec2 size = Object().Size();
    const float width = fitsWidth ? Width() : size.x;
    // The height is measured for the new width, as a text's lines depend on it.
    return {width, fitsHeight ? Height(width) : size.y};
}

void FitContent::Enabled() {
    Arranger::Enabled();
    content = Object().Get<IContent>();
    isWatched = Object().Get<Layout>() == content;
}

bool FitContent::IsOutdated() {
    const std::tuple rule(fitsWidth, fitsHeight, padding, minimum, maximum,
                          isWatched ? glm::vec2(0) : Wanted());
    // The new rule is stored while it is compared, so one change is reported once.
    return std::exchange(arranged, rule) != rule;
}

void FitContent::Arrange() {
    if (content) content->SetFreeSides(padding);
    if (!IsInLayout(Object())) Resize(Object(), Wanted());
}

void FitContent::Fields(FieldList& f) {
    f("fitsWidth", fitsWidth);
    f("fitsHeight", fitsHeight);
    f("padding", padding);
    f("minimum", minimum);
    f("maximum", maximum);
}
