/*
 * Counts the number in a text towards a target, one step a frame, as a coroutine.
 */
#include "game/ui/theme/ValuesAnimation.h"

#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"

#include <algorithm>
#include <charconv>

namespace {

// As counters write it: "12,500". 0 for a text that is more than a number.
std::uint64_t NumberIn(std::string text) {
    std::erase(text, ',');
    std::uint64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // All of the text has to be digits by now: "12,500" gives 12500, while "1.5K" stops at the dot
    // and gives 0.
    return error == std::errc() && end == text.data() + text.size() ? number : 0;
}

}

Routine ValuesAnimation::ChangeValues(std::uint64_t to, float time, bool format, AsyncResult<> result) {
    const Ref<Text> text = Object().Get<Text>();
    const auto print = [=](std::uint64_t amount) {
        return format ? AmountHelper::GetText(amount) : AmountHelper::GetFullText(amount);
    };
    if (text->text == print(to)) co_return;
    // A shortened text cannot be read back, so the exact last count is used if it still prints as
    // what stands there.
    const auto from = static_cast<double>(text->text == print(shown) ? shown : NumberIn(text->text));
    for (float t = 0; t < 1; co_await NextFrame()) {
        if (result.IsCancelled()) co_return;
        // A time of 0 goes to the end in one step.
        t = time > 0 ? std::min(t + Clock::Delta() / time, 1.0f) : 1;
        shown = static_cast<std::uint64_t>(from + (static_cast<double>(to) - from) * t);
        text->text = print(shown);
    }
}
