/*
 * Edits one line of text: keys, typed letters and taps change the value, the caret's place or the
 * mark, and Show then brings the label, the frame and the caret in line with them. Places count in
 * bytes of the value, but a password's label holds dots instead, so places are converted between
 * the two by counting letters. Keys and taps elsewhere are listened to from BeginTyping until
 * StopTyping.
 */
#include "engine/ui/TextField.h"

#include "engine/scene/Clock.h"
#include "engine/text/Letters.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

constexpr double blinkSeconds = 0.5;
constexpr std::string_view dot = "•"; // for each letter of a password

std::size_t CountCharacters(std::string_view text) {
    std::size_t count = 0;
    for (std::size_t at = 0; at < text.size(); ++count) Utf8::Next(text, at);
    return count;
}

// Where the last letter ends that is whole within so many characters.
std::size_t EndOfWhole(std::string_view text, std::size_t characters) {
    std::size_t end = 0;
    while (end < text.size()) {
        const std::size_t next = Letters::End(text, end);
        const std::size_t needed = CountCharacters(text.substr(end, next - end));
        // A letter is taken whole or not at all: with 3 characters left, "ab" fits, but an emoji
        // of two characters after it does not.
        if (needed > characters) break;
        characters -= needed;
        end = next;
    }
    return end;
}

bool IsAllowed(TextField::Kind kind, char byte) {
    // The cast keeps the bytes of letters beyond ASCII, which may be negative as char, from
    // passing for control characters.
    const bool isControl = static_cast<unsigned char>(byte) < ' ';
    if (kind == TextField::Kind::Number) return byte >= '0' && byte <= '9';
    return !isControl && !(kind == TextField::Kind::Email && byte == ' ');
}

}

void TextField::Created() {
    place = value.size();
}

void TextField::Enabled() {
    Show();
}

void TextField::Disabled() {
    Control::Disabled();
    StopTyping();
}

void TextField::SetValue(const std::string& newValue) {
    if (newValue == value) return;
    value = newValue;
    place = value.size();
    Change();
}

void TextField::Change() {
    Show();
    const std::string now = value; // who hears of it may set another
    changed.Run(now);
    OnChanged.Raise(now);
}

// --- Beginning and end

void TextField::PointerClick(const PointerEvent& event) {
    if (!Reacts()) return;
    const bool isFirstTap = !isTyping;
    BeginTyping();
    if (isFirstTap && beginsAnew) return Mark(!value.empty());
    const std::size_t shown = label->CharacterAt(Canvas::OwnPoint(label->Object(), event.position));
    // For a password the label has three bytes for each dot: a tap behind the second gives 6,
    // which is two letters, and the loop walks two letters into the value.
    std::size_t letter = Letters::Count(std::string_view(label->text).substr(0, shown));
    std::size_t at = 0;
    while (letter-- > 0) at = Letters::End(value, at);
    MoveCaret(at);
}

void TextField::BeginTyping() {
    if (isTyping) return;
    isTyping = true;
    Keys::OnPressed.AddForNow(this, &TextField::PressKey);
    Keys::OnTyped.AddForNow(this, &TextField::Type);
    Pointer::OnPressed.AddForNow(this, &TextField::PressedAnywhere);
    Keys::Open();
    MoveCaret(value.size());
}

void TextField::EndTyping() {
    if (!isTyping) return;
    // Typing is over before OnLeft is raised, so a listener finds IsTyping false.
    StopTyping();
    OnLeft.Raise(std::string(value)); // who hears of it may set another
}

void TextField::StopTyping() {
    if (!isTyping) return;
    isTyping = isMarked = false;
    StopListening();
    Keys::Close();
    Show();
}

void TextField::PressedAnywhere(const PointerEvent& event) {
    if (!event.target || !event.target->IsUnder(Object())) EndTyping();
}

void TextField::Submit() {
    // A listener of OnLeft, which comes first, may set another value; what was submitted is kept.
    const std::string now = value;
    EndTyping();
    submitted.Run(now);
    OnSubmitted.Raise(now);
}

// --- Typing

void TextField::Mark(bool isNow) {
    isMarked = isNow;
    Show();
}

void TextField::PressKey(Keys::Key key) {
    switch (key) {
    case Keys::Key::Back: return EndTyping();
    case Keys::Key::Enter: return Submit();
    case Keys::Key::Erase: return Erase(Letters::Before(value, place), place);
    case Keys::Key::EraseNext: return Erase(place, Letters::End(value, place));
    case Keys::Key::Left: return MoveCaret(PlaceBeside(-1));
    case Keys::Key::Right: return MoveCaret(PlaceBeside(1));
    case Keys::Key::Home: return MoveCaret(0);
    case Keys::Key::End: return MoveCaret(value.size());
    case Keys::Key::Copy:
    case Keys::Key::Cut:
        if (kind == Kind::Password) return;
        Keys::Copy(value);
        return key == Keys::Key::Cut ? Erase(0, value.size()) : void();
    case Keys::Key::Paste: return Type(Keys::Copied());
    case Keys::Key::Developer: return;
    }
}

void TextField::Type(const std::string& letters) {
    std::string allowed;
    std::copy_if(letters.begin(), letters.end(), std::back_inserter(allowed),
                 [this](char byte) { return IsAllowed(kind, byte); });
    if (maximumLength > 0) {
        const auto most = static_cast<std::size_t>(maximumLength);
        // Marked text is about to be replaced and does not count. The minimum below keeps the
        // difference from wrapping around when SetValue has put in more than the limit: with 5
        // allowed and 7 there, it is 5 - 5 = 0.
        const std::size_t kept = isMarked ? 0 : CountCharacters(value);
        allowed.resize(EndOfWhole(allowed, most - std::min(most, kept)));
    }
    // This comes before the mark is used up: letters that are not allowed leave the marked text as
    // it is.
    if (allowed.empty()) return;
    if (std::exchange(isMarked, false)) {
        value.clear();
        place = 0;
    }
    value.insert(place, allowed);
    place += allowed.size();
    Change();
}

void TextField::Erase(std::size_t from, std::size_t to) {
    if (std::exchange(isMarked, false)) {
        from = 0;
        to = value.size();
    }
    if (from == to) return;
    value.erase(from, to - from);
    place = from;
    Change();
}

// --- What is seen

void TextField::MoveCaret(std::size_t newPlace) {
    place = newPlace;
    isMarked = false;
    Show();
}

// The next letter on that side, which is the one before where the text runs from the right.
std::size_t TextField::PlaceBeside(float direction) const {
    // It compares where the caret would stand, not the order of bytes, since in mixed text the two
    // can run against each other. With places at 0, 20, 40 and 60 and the caret at 40, right gives
    // 60 and left 20; with none on that side it stays.
    const float from = CaretX(place);
    std::size_t nearest = place;
    float shortest = std::numeric_limits<float>::max();
    for (std::size_t at = 0;; at = Letters::End(value, at)) {
        const float distance = (CaretX(at) - from) * direction;
        if (distance > 0 && distance < shortest) {
            shortest = distance;
            nearest = at;
        }
        if (at == value.size()) return nearest;
    }
}

float TextField::CaretX(std::size_t letter) const {
    const bool isHidden = kind == Kind::Password;
    const std::size_t dots = isHidden ? Letters::Count(std::string_view(value).substr(0, letter)) : 0;
    return label->CaretPlace(isHidden ? dots * dot.size() : letter).min.x;
}

void TextField::Show() {
    label->text = value;
    if (kind == Kind::Password) {
        label->text.clear();
        for (std::size_t i = Letters::Count(value); i > 0; --i) label->text += dot;
    }
    if (hint) hint->SetActive(value.empty());
    if (frame) frame->style = isTyping ? typingStyle : style;
    // Restarts the blinking, so the caret is lit right after each change.
    caretSince = Clock::RealTime();
    ShowCaret();
}

// A text longer than the field moves aside, so that the caret is seen.
void TextField::ShowCaret() {
    const float x = CaretX(place);
    caret->SetActive(isTyping && !isMarked);
    if (mark) {
        mark->SetActive(isMarked);
        mark->SetSize({label->ContentWidth(), mark->Size().y});
    }
    caret->SetPosition({x, label->CaretPlace(0).Center().y, 0});

    SceneObject& line = label->Object();
    const float room = line.Parent()->Size().x - caret->Size().x;
    const float end = std::max(label->ContentWidth(), x);
    // The line moves just as far as the caret needs: a room of 100 and a caret at 130 give -30.
    // The second clamp pulls it back when the text has become shorter: with 80 of text the offset
    // returns to 0.
    float aside = std::clamp(line.Offset().x, -x, room - x);
    aside = std::clamp(aside, std::min(room - end, 0.0f), std::max(-x, 0.0f));
    line.SetOffset({isTyping ? aside : 0, line.Offset().y});
}

void TextField::Frame() {
    if (!isTyping || isMarked) return;
    // Lit for the first half of each second: after 1.2 seconds the phase is 0.2, after 1.7 it is
    // 0.7 and dark.
    const double phase = std::fmod(Clock::RealTime() - caretSince, 2 * blinkSeconds);
    caret->SetActive(phase < blinkSeconds);
}

void TextField::Fields(FieldList& f) {
    Control::Fields(f);
    f("value", value);
    f("kind", kind);
    f("maximumLength", maximumLength);
    f("beginsAnew", beginsAnew);
    f("mark", mark);
    f("label", label);
    f("hint", hint);
    f("caret", caret);
    f("frame", frame);
    f("style", style);
    f("typingStyle", typingStyle);
    f("changed", changed);
    f("submitted", submitted);
    f.Action("SetValue", &TextField::SetValue);
}
