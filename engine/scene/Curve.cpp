/*
 * Turns a curve's text into keys and works out the values between them. ParseValue reads the keys,
 * refuses times that run backwards and then gives the inner keys their slopes. The finished shape
 * is no longer changed, so copies can share it. AllAt finds the key before a time and goes on to
 * the next by the named ease or by a cubic with the slopes. A curve without keys has no shape and
 * gives 0.
 */
#include "engine/scene/Curve.h"

#include "engine/draw/Color.h"
#include "engine/scene/Fields.h"

#include <algorithm>
#include <glm/common.hpp>
#include <optional>
#include <stdexcept>
#include <vector>

struct Curve::Key {
    float time = 0;
    glm::vec4 value{0};
    glm::vec4 slope{0};
    std::optional<Ease> way; // that leads here
};

struct Curve::Shape {
    std::string text;
    std::vector<Key> keys;
};

namespace {

// The part before the mark. It is taken off the text, the mark too.
std::string_view TakeUntil(char mark, std::string_view& text) {
    // Without the mark, the part is the whole text and nothing is left of it.
    const std::size_t end = std::min(text.find(mark), text.size());
    const std::string_view part = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return part;
}

bool ParseKeyValue(std::string_view text, glm::vec4& value) {
    if (text == "true" || text == "false") {
        value = glm::vec4(text == "true");
        return true;
    }
    // A character outside this set makes it a colour, as the letters in gold/50 do.
    if (Color color; text.find_first_not_of("0123456789.,-e") != text.npos) {
        if (!ParseValue(text, color)) return false;
        value = {color.r, color.g, color.b, color.a};
        return true;
    }
    int count = 0;
    for (; !text.empty() && count < 4; ++count) {
        if (!ParseNumbers(TakeUntil(',', text), &value[count], 1)) return false;
    }
    if (count == 1) value = glm::vec4(value.x); // as a scale that is the same in all directions
    // Text that is left after four numbers means there were too many.
    return count > 0 && text.empty();
}

// A slope with which a curve passes from one rise into the next without going beyond its keys.
float SlopeBetween(float before, float after) {
    // The harmonic mean, which stays near the flatter rise: 1 and 3 give 1.5. If the rises go
    // opposite ways or one is 0, the slope is 0, so that a peak stays the highest point.
    return before * after > 0 ? 2 * before * after / (before + after) : 0;
}

}

Curve::Curve(std::string_view text) {
    if (!ParseValue(text, *this)) throw std::invalid_argument("This is no curve: " + std::string(text));
}

bool ParseValue(std::string_view text, Curve& curve) {
    // The text is stored before the loop uses it up, as PrintValue gives it back.
    Curve::Shape shape{std::string(text), {}};
    std::vector<Curve::Key>& keys = shape.keys;
    while (!text.empty()) {
        std::string_view word = TakeUntil(' ', text);
        if (word.empty()) continue;
        Curve::Key& key = keys.emplace_back();
        if (!ParseNumbers(TakeUntil(':', word), &key.time, 1)) return false;
        if (!ParseKeyValue(TakeUntil(':', word), key.value)) return false;
        if (!word.empty() && !(key.way = EnumNames<Ease>::Find(word))) return false;
        // Equal times are allowed and make a jump: from that time on the later key holds.
        if (keys.size() > 1 && key.time < keys[keys.size() - 2].time) return false;
    }
    // The first and last keys keep a slope of 0, and so do keys beside a jump, where the rise
    // would be divided by 0.
    for (std::size_t i = 1; i + 1 < keys.size(); ++i) {
        const float before = keys[i].time - keys[i - 1].time, after = keys[i + 1].time - keys[i].time;
        if (before <= 0 || after <= 0) continue;
        for (int n = 0; n < 4; ++n) {
            keys[i].slope[n] = SlopeBetween((keys[i].value[n] - keys[i - 1].value[n]) / before,
                                            (keys[i + 1].value[n] - keys[i].value[n]) / after);
        }
    }
    // Set only at the end, so a text that is refused leaves the curve as it was.
    curve.shape = keys.empty() ? nullptr : std::make_shared<Curve::Shape>(std::move(shape));
    return true;
}

std::string PrintValue(const Curve& curve) {
    return curve.shape ? curve.shape->text : std::string();
}

float Curve::Length() const {
    return shape ? shape->keys.back().time : 0;
}

// The first one if the time lies before it.
const Curve::Key& Curve::KeyBefore(float time) const {
    const auto after = std::upper_bound(shape->keys.begin(), shape->keys.end(), time,
                                        [](float at, const Key& key) { return at < key.time; });
    return after == shape->keys.begin() ? *after : *(after - 1);
}

glm::vec4 Curve::HeldAt(float time) const {
    return shape ? KeyBefore(time).value : glm::vec4(0);
}

glm::vec4 Curve::AllAt(float time) const {
    if (!shape) return glm::vec4(0);
    const Key& from = KeyBefore(time);
    // Past this line the time lies strictly between two keys, so the length is above 0 and t is
    // between 0 and 1.
    if (time <= from.time || &from == &shape->keys.back()) return from.value;

    const Key& to = *(&from + 1);
    const float length = to.time - from.time;
    const float t = (time - from.time) / length;
    if (to.way) return glm::mix(from.value, to.value, Eased(*to.way, t));
    const float rest = 1 - t;
    // A cubic Hermite curve. Slopes are per unit of time, hence the factor length. With both
    // slopes 0, t = 0.5 gives the mean of the two values.
    return (1 + 2 * t) * rest * rest * from.value + t * t * (3 - 2 * t) * to.value +
           t * rest * length * (rest * from.slope - t * to.slope);
}
