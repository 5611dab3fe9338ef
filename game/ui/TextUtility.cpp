/*
 * Lets a number in a text count towards a new value. Both ways of counting keep their handle in
 * the ValuesAnimation on the text's object, which is added when first needed. Through that handle
 * SetText can stop a count before it writes.
 */
#include "game/ui/TextUtility.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/basics/StringExtensions.h"
#include "game/ui/theme/ValuesAnimation.h"

namespace {

constexpr int steps = 20;

Routine CountUp(Ref<Text> text, std::uint64_t from, std::uint64_t to, std::string pattern, float duration) {
    // Signed, so that counting down works too. From 100 to 40 the difference is -60; step 10 of 20
    // adds -30 and shows 70.
    const auto difference = static_cast<std::int64_t>(to - from);
    // Step 0 shows the start and step 20 exactly the end. The text is checked anew after the
    // waits, as it may be gone by then.
    for (int step = 0; step <= steps && text; ++step) {
        const std::uint64_t value = from + static_cast<std::uint64_t>(difference * step / steps);
        text->text = StringExtensions::Format(pattern, {AmountHelper::GetFullText(value)});
        co_await RealSeconds(duration / steps);
    }
}

// What counts the text, and has just stopped.
ValuesAnimation& FreeCounter(Text& text) {
    SceneObject& object = text.Object();
    const Ref<ValuesAnimation> present = object.Get<ValuesAnimation>();
    ValuesAnimation& counter = present ? *present : object.Add<ValuesAnimation>();
    counter.Stop(counter.counting);
    return counter;
}

}

void TextUtility::DoChangeValues(Text& text, std::uint64_t to, float time, bool isShort,
                                 const AsyncResult<>& result) {
    if (!text.Object().IsActiveInHierarchy()) return;
    ValuesAnimation& counter = FreeCounter(text);
    counter.counting = counter.Start(counter.ChangeValues(to, time, isShort, result));
}

void TextUtility::SetText(Text& text, std::string_view shown) {
    // A count left running would overwrite the new words at its next step.
    if (const Ref<ValuesAnimation> animation = text.Object().Get<ValuesAnimation>())
        animation->Stop(animation->counting);
    text.text = shown;
}

void TextUtility::DoChangeValues(Text& text, std::uint64_t startValue, std::uint64_t endValue,
                                 const std::string& pattern, float duration) {
    FreeCounter(text).counting = Routines::StartFree(CountUp(&text, startValue, endValue, pattern, duration));
}
