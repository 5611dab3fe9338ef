/*
 * Collects named texts about where an object lies and works out a Place from them. Read notes each
 * value by direction, axis 0 for horizontal and axis 1 for vertical. Result then applies both to a
 * copy of the present place, because edges, size, pivot and anchors depend on each other. Read
 * returns whether it knows the name, while hasError tells whether the text was bad.
 */
#include "engine/scene/PlaceReader.h"

#include "engine/scene/Fields.h"

#include <algorithm>
#include <tuple>

bool PlaceReader::ReadWorld(std::string_view name, std::string_view text) {
    if (name == "position") {
        hasError = !ParseValue(text, world.position);
        // A position also serves as the offset in both directions, but does not itself set
        // isInterface.
        axes[0].offset = world.position.x;
        axes[1].offset = world.position.y;
    } else if (name == "angles") {
        hasError = !ParseValue(text, world.angles);
    } else if (name == "scale") {
        hasError = !ParseValue(text, world.scale);
        float all = 1;
        // One number scales all directions: "2" fails as a vector and becomes 2, 2, 2.
        if (hasError && ParseNumbers(text, &all, 1)) {
            world.scale = glm::vec3(all);
            hasError = false;
        }
    } else {
        return false;
    }
    return true;
}

bool PlaceReader::Read(std::string_view name, std::string_view text) {
    hasError = false;
    if (ReadWorld(name, text)) return true;

    auto& [x, y] = axes;
    struct Number {
        std::string_view name;
        std::optional<float>* value;
    };
    const Number numbers[] = {{"left", &x.low},   {"right", &x.high},  {"bottom", &y.low}, {"top", &y.high},
                              {"width", &x.size}, {"height", &y.size}, {"x", &x.offset},   {"y", &y.offset}};
    for (const Number& number : numbers) {
        if (number.name != name) continue;
        isInterface = true;
        // The optional is filled with 0 first, so it counts as given even if the text is bad.
        hasError = !ParseNumbers(text, &number.value->emplace(), 1);
        return true;
    }

    glm::vec2 pair{0};
    if (name == "size") {
        hasError = !ParseValue(text, pair);
        x.size = pair.x;
        y.size = pair.y;
    } else if (name == "pivot") {
        hasError = !ParseValue(text, pair);
        x.pivot = pair.x;
        y.pivot = pair.y;
    } else if (name == "anchors") {
        hasError = !ReadAnchors(text);
    } else {
        return false;
    }
    isInterface = true;
    return true;
}

// Words parted by "-": "stretch" is for the directions that no other word is for.
bool PlaceReader::ReadAnchors(std::string_view text) {
    glm::vec4 fractions{0};
    if (ParseValue(text, fractions)) {
        // The order is min x, min y, max x, max y: "0 0.5 1 0.5" spans the width at half the
        // height.
        axes[0].anchors.emplace(fractions.x, fractions.z);
        axes[1].anchors.emplace(fractions.y, fractions.w);
        return true;
    }
    constexpr std::pair center{0.5f, 0.5f}, low{0.0f, 0.0f}, high{1.0f, 1.0f}, all{0.0f, 1.0f};
    // Starting values that the words below overwrite: "top-stretch" gives 0 to 1 across and 1 to 1
    // upwards, while "left" alone leaves the vertical at 0.5.
    axes[0].anchors = axes[1].anchors = text.find("stretch") != text.npos ? all : center;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find('-'), text.size());
        const std::string_view word = text.substr(0, end);
        // After the last word there is no "-" to skip, so the cut stops at the end of the text.
        text.remove_prefix(std::min(end + 1, text.size()));
        if (word == "left" || word == "right") {
            axes[0].anchors = word == "left" ? low : high;
        } else if (word == "bottom" || word == "top") {
            axes[1].anchors = word == "bottom" ? low : high;
        } else if (word != "stretch" && word != "center") {
            return false;
        }
    }
    return true;
}

void PlaceReader::Apply(const Axis& axis, int index, Place& place) {
    float& min = place.anchorMin[index];
    float& max = place.anchorMax[index];
    float& pivot = place.pivot[index];
    float& offset = place.offset[index];
    float& size = place.size[index];

    // How far inside the anchors its edges lie. What is not said stays as it was.
    float low = offset - pivot * size;
    // With pivot 0.5, offset 10 and size 20, low is 0 and high is -20: the far edge lies 20 beyond
    // the anchor.
    float high = -offset - (1 - pivot) * size;
    if (axis.anchors) {
        // A stretched size was relative to the old span and means nothing for new anchors.
        if (min != max) size = 0;
        std::tie(min, max) = *axis.anchors;
        low = high = 0;
    }
    low = axis.low.value_or(low);
    high = axis.high.value_or(high);
    pivot = axis.pivot.value_or(pivot);

    // Two edges on point anchors imply stretching over the parent: 10 and 30 give size -40 and,
    // with pivot 0.5, offset -10.
    if (axis.low && axis.high && min == max) min = 0, max = 1;
    // A given size ends the stretching, unless both edges are given too; then the edges win.
    const bool isStretched = min != max && (!axis.size || (axis.low && axis.high));
    if (isStretched) {
        size = -(low + high);
        offset = low + pivot * size;
    } else {
        if (min != max || axis.anchors) offset = 0;
        // One given edge pulls the anchor to its side; otherwise a span shrinks to its middle, 0
        // to 1 becoming 0.5.
        min = max = axis.low ? 0 : axis.high ? 1 : (min + max) / 2;
        size = axis.size.value_or(size);
        // For low 10, size 100 and pivot 0.5 the offset is 60. As low was taken with the old size
        // and pivot, changing just these keeps the edge in place.
        if (min == 0) offset = low + pivot * size;
        if (min == 1) offset = -high - (1 - pivot) * size;
    }
    // An offset that was given outright beats the one derived from the edges.
    offset = axis.offset.value_or(offset);
}

Place PlaceReader::Result() const {
    Place result = place;
    Apply(axes[0], 0, result);
    Apply(axes[1], 1, result);
    return result;
}
