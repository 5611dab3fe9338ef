/*
 * Plays gestures at the running table with a second pointer. A source hands out one deed at a
 * time; a routine waits for its pause, turns its start into a place on the screen, skips it if
 * there is no such place or a button lies there, and otherwise notes it, presses, glides and lets
 * go. The place is looked up after the pause, because tiles move and go meanwhile. The play ends
 * when the source gives nothing.
 */
#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Host.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "game/match/level/Level.h"
#include "game/match/line/HaloScript.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"

#include <algorithm>
#include <fmt/format.h>
#include <functional>
#include <optional>
#include <random>
#include <string>
#include <utility>
#include <vector>

// One thing that a finger does at the table, whatever the match is doing meanwhile.
struct FingerDeed {
    enum class Start { OwnTile, Boneyard, OpenPlace, Anywhere };

    float pause = 0; // seconds before it
    Start start = Start::OwnTile;
    glm::vec2 where{0}; // which of the tiles, or which part of the screen: from 0 to 1
    glm::vec2 way{0};   // in parts of the screen's height; it taps if there is none
    float seconds = 0;  // for the way
    float rest = 0;     // seconds before it is let go
    bool comesBack = false;

    // Puts the fields between braces in their declared order, with the start as its number: 1 is
    // Boneyard.
    std::string ToString() const {
        return fmt::format("{{{}f, FingerDeed::Start({}), {{{}f, {}f}}, {{{}f, {}f}}, {}f, {}f, {}}}", pause,
                           static_cast<int>(start), where.x, where.y, way.x, way.y, seconds, rest, comesBack);
    }
};

// What an impatient child does: taps, pulls, throws, holds and puts back. The same number brings the same
// deeds.
class RandomDeeds {
public:
    explicit RandomDeeds(unsigned seed) : source(seed) {}

    FingerDeed operator()() {
        using Start = FingerDeed::Start;
        // Four of the seven entries are OwnTile, so more than half of the deeds begin there.
        constexpr Start starts[] = {Start::OwnTile,  Start::OwnTile,   Start::OwnTile, Start::OwnTile,
                                    Start::Boneyard, Start::OpenPlace, Start::Anywhere};
        // The draws follow one another in a fixed order, so one more or one fewer changes every
        // later deed of the same seed.
        FingerDeed deed{.pause = OneOf({0.02f, 0.05f, 0.2f, 1, 3}),
                        .start = starts[static_cast<std::size_t>(From(0, 6.99f))],
                        .where = {From(0, 1), From(0, 1)}};
        // Two deeds in five end here as taps, with no way, seconds or rest.
        if (From(0, 1) < 0.4f) return deed;
        deed.way = {From(-0.3f, 0.3f), From(-0.1f, 0.6f)};
        // None of these is zero, since Glide divides by it.
        deed.seconds = OneOf({0.06f, 0.2f, 0.5f});
        deed.rest = OneOf({0, 0, 0.1f, 1.2f});
        deed.comesBack = From(0, 1) < 0.3f;
        return deed;
    }

private:
    // Keeps 24 bits of a draw, as many as a float holds exactly. Rounding can still reach high, so
    // callers that want an index stop short of the whole number: 6.99 gives 0 to 6.
    float From(float low, float high) {
        return low + (high - low) * static_cast<float>(source() >> 8) / static_cast<float>(1 << 24);
    }
    float OneOf(std::initializer_list<float> values) {
        return values.begin()[static_cast<std::size_t>(From(0, static_cast<float>(values.size()) - 0.01f))];
    }

    std::mt19937 source;
};

// A second hand over the player's, which does one thing after the other, as long as it is told another. It
// presses no button.
class RestlessFinger : public Host {
public:
    using Deeds = std::function<std::optional<FingerDeed>()>;

    explicit RestlessFinger(Deeds next) : next(std::move(next)) { Start(Play()); }
    // It may go in the middle of a deed, and its press must not outlive it.
    ~RestlessFinger() override { Pointer::Cancel(finger); }

    std::vector<std::pair<double, FingerDeed>> done; // and when

    std::string LastDeeds(std::size_t count) const {
        std::string text;
        // With 3 deeds done and a count of 10 this starts at 0; without the smaller of the two the
        // unsigned difference would wrap.
        for (std::size_t i = done.size() - std::min(count, done.size()); i < done.size(); ++i) {
            text += fmt::format("{:.2f}: {}\n", done[i].first, done[i].second.ToString());
        }
        return text;
    }

private:
    static constexpr int finger = 1;

    Routine Play() {
        while (const std::optional<FingerDeed> deed = next()) {
            co_await Seconds(deed->pause);
            const std::optional<glm::vec2> start = PlaceOf(*deed);
            if (!start || IsButton(*start)) continue;
            // Noted before the press, so that a deed which breaks the match is in the list too.
            done.emplace_back(Clock::Time(), *deed);
            co_await Do(*deed, *start);
        }
    }

    Routine Do(FingerDeed deed, glm::vec2 start) {
        // Both directions are measured in heights: 0.5 is 540 pixels on a screen 1080 high,
        // sideways as well.
        const glm::vec2 end = start + deed.way * static_cast<float>(Screen::Size().y);
        Pointer::Press(finger, start);
        co_await NextFrame();
        if (deed.seconds > 0) co_await Glide(start, end, deed.seconds);
        if (deed.rest > 0) co_await Seconds(deed.rest);
        if (deed.comesBack) co_await Glide(end, start, deed.seconds);
        // Without seconds it has not glided, so it is let go where it was pressed, even if it has
        // a way.
        Pointer::Release(finger, deed.comesBack || deed.seconds == 0 ? start : end);
    }
    Routine Glide(glm::vec2 start, glm::vec2 end, float seconds) {
        for (float t = 0; t < 1;) {
            // The cap makes the last step land on the end itself, however long the frame was.
            t = std::min(t + Clock::Delta() / seconds, 1.0f);
            Pointer::Move(finger, glm::mix(start, end, t));
            co_await NextFrame();
        }
    }

    static std::optional<glm::vec2> PlaceOf(const FingerDeed& deed) {
        if (!Level::I || !Level::I->CanGetMyPlayer()) return std::nullopt;
        switch (deed.start) {
        case FingerDeed::Start::OwnTile: return PlaceOfOne(Level::I->MyPlayer().simpleBones, deed.where.x);
        case FingerDeed::Start::Boneyard: return PlaceOfOne(Level::I->BoneyardBones, deed.where.x);
        case FingerDeed::Start::OpenPlace: return PlaceOfOne(Level::I->TableScript->halos, deed.where.x);
        case FingerDeed::Start::Anywhere: break;
        }
        return deed.where * glm::vec2(Screen::Size());
    }
    template<class T>
    static std::optional<glm::vec2> PlaceOfOne(const std::vector<Ref<T>>& things, float which) {
        if (things.empty()) return std::nullopt;
        // Keeps a choice of exactly 1 inside the list: of 7 things, 1 * 6.99 gives index 6.
        const auto last = static_cast<float>(things.size()) - 0.01f;
        const Ref<T>& thing = things[static_cast<std::size_t>(which * last)];
        if (!thing) return std::nullopt;
        return glm::vec2(Level::I->CameraMain->WorldToScreen(thing->Object().WorldPosition()));
    }
    static bool IsButton(glm::vec2 place) {
        const Ref<SceneObject> object = Pointer::ObjectAt(place);
        return object && object->GetUp<Button>();
    }

    Deeds next;
};
