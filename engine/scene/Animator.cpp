#include "engine/scene/Animator.h"

#include "engine/draw/Color.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Copier.h"
#include "engine/scene/Curve.h"
#include "engine/scene/Errors.h"
#include "engine/scene/Frames.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <fmt/format.h>
#include <glm/common.hpp>
#include <stdexcept>
#include <utility>

namespace {

constexpr float beforeTheFirstTurn = -1;

struct PlaceValue {
    std::string_view name;
    glm::vec4 (*read)(const SceneObject& object);
    void (*write)(SceneObject& object, glm::vec4 value);
    bool isHeld = false; // changes at its keys, not between them
};

constexpr std::array placeValues = {
    PlaceValue{"position", [](const SceneObject& o) { return glm::vec4(o.Position(), 0); },
               [](SceneObject& o, glm::vec4 v) { o.SetPosition(v); }},
    PlaceValue{"offset", [](const SceneObject& o) { return glm::vec4(o.Offset(), 0, 0); },
               [](SceneObject& o, glm::vec4 v) { o.SetOffset(v); }},
    PlaceValue{"size", [](const SceneObject& o) { return glm::vec4(o.Size(), 0, 0); },
               [](SceneObject& o, glm::vec4 v) { o.SetSize(v); }},
    PlaceValue{"scale", [](const SceneObject& o) { return glm::vec4(o.Scale(), 0); },
               [](SceneObject& o, glm::vec4 v) { o.SetScale(glm::vec3(v)); }},
    PlaceValue{"angles", [](const SceneObject& o) { return glm::vec4(o.Angles(), 0); },
               [](SceneObject& o, glm::vec4 v) { o.SetAngles(v); }},
    PlaceValue{"active", [](const SceneObject& o) { return glm::vec4(o.IsActive()); },
               [](SceneObject& o, glm::vec4 v) { o.SetActive(v.x != 0); }, true},
};

// How many fractions a field consists of. None if it cannot change smoothly.
int FractionsIn(const FieldType& type) {
    if (&type == &FieldTypeOf<float>()) return 1;
    if (&type == &FieldTypeOf<glm::vec2>()) return 2;
    if (&type == &FieldTypeOf<glm::vec3>()) return 3;
    return &type == &FieldTypeOf<glm::vec4>() || &type == &FieldTypeOf<Color>() ? 4 : 0;
}

std::vector<Ref<Animator>>& Awake() {
    static auto& awake = *new std::vector<Ref<Animator>>;
    return awake;
}

}

// Where a curve is written to.
struct Animator::Channel {
    Ref<SceneObject> object;
    const PlaceValue* place = nullptr;

    Ref<Component> component; // or else its field
    void* field = nullptr;
    int fractions = 0;
    void (*setWhole)(void* field, std::int64_t whole) = nullptr; // if it has none

    glm::vec4 from{0}; // what was there when a cross-fade began

    bool IsThere() const { return place ? bool(object) : bool(component); }
    bool IsHeld() const { return place ? place->isHeld : fractions == 0; }

    glm::vec4 Read() const {
        if (place) return place->read(*object);
        glm::vec4 value(0);
        std::copy_n(static_cast<const float*>(field), fractions, &value.x);
        return value;
    }
    void Write(glm::vec4 value) const {
        if (place) {
            place->write(*object, value);
        } else if (IsHeld()) {
            setWhole(field, std::lround(value.x));
        } else {
            std::copy_n(&value.x, fractions, static_cast<float*>(field));
        }
    }
};

struct Animator::Motion {
    Ref<SceneObject> of;
    std::string value;
    Curve keys;

    Channel channel;

    void Fields(FieldList& f) {
        f("of", of);
        f("value", value);
        f("keys", keys);
    }

    void Bind(SceneObject& own) {
        SceneObject* other = of.GetSet();
        SceneObject& object = other ? *other : own;
        channel = {&object};
        const auto place = std::ranges::find(placeValues, value, &PlaceValue::name);
        if (place != placeValues.end()) {
            channel.place = &*place;
            return;
        }
        for (Component* component : object.Components()) {
            const FieldCollector fields(*component);
            const Field* field = fields.Find(value);
            if (!field || !(FractionsIn(*field->type) || field->type->setWhole)) continue;
            channel.component = component;
            channel.field = field->value;
            channel.fractions = FractionsIn(*field->type);
            channel.setWhole = field->type->setWhole;
            return;
        }
        throw std::invalid_argument(fmt::format("\"{}\" has no \"{}\" to animate", object.name, value));
    }
};

struct Animator::Call {
    float at = 0;
    Actions action;

    void Fields(FieldList& f) {
        f("at", at);
        f("action", action);
    }
};

struct Animator::Clip {
    std::string name;
    std::string next;
    std::vector<Motion> motions;
    std::vector<Call> calls;

    void Fields(FieldList& f) {
        f("name", name);
        f("next", next);
        f.Each("curve", motions);
        f.Each("call", calls);
    }

    float Length() const {
        float length = 0;
        for (const Motion& motion : motions) length = std::max(length, motion.keys.Length());
        for (const Call& call : calls) length = std::max(length, call.at);
        return length;
    }
};

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::Fields(FieldList& f) {
    f("speed", speed);
    f.Each("state", clips);
}

void Animator::Created() {
    Bind();
    Reset();
}

void Animator::Bind() {
    for (Clip& clip : clips) {
        for (Motion& motion : clip.motions) {
            Errors::Guard(*this, [&] { motion.Bind(Object()); });
        }
    }
}

void Animator::Enabled() {
    Frames::Add(Frames::Place::Animators, &Animator::RunTurns);
    if (std::ranges::find(Awake(), Ref<Animator>(this)) == Awake().end()) Awake().push_back(this);
}

// Switched off by itself, it only stands still.
void Animator::Disabled() {
    if (!Object().IsActiveInHierarchy()) Reset();
}

void Animator::Reset() {
    waiting.clear();
    playing = present = 0;
    time = beforeTheFirstTurn;
    fadeSeconds = 0;
    ++begun;
}

// --- What the game asks for

const Animator::Clip* Animator::Find(std::string_view state) const {
    const auto found = std::ranges::find(clips, state, &Clip::name);
    return found == clips.end() ? nullptr : &*found;
}

void Animator::CrossFade(std::string_view state, float seconds) {
    const Clip* clip = Find(state);
    if (!clip) {
        const std::invalid_argument error(fmt::format("there is no state \"{}\"", state));
        return Errors::Report(Path(), std::make_exception_ptr(error));
    }
    const auto index = static_cast<std::size_t>(clip - clips.data());
    if (!waiting.empty() && waiting.back().clip == index) waiting.pop_back();
    waiting.push_back({index, seconds});
}

void Animator::Set(std::string_view state, bool isWanted) {
    const auto isMeant = [&](const Request& request) {
        return request.clip < clips.size() && clips[request.clip].name == state;
    };
    if (!isWanted) {
        std::erase_if(waiting, isMeant);
    } else if (!isMeant(waiting.empty() ? Request{playing, 0} : waiting.back())) {
        Fire(state);
    }
}

const std::string& Animator::State() const {
    static const std::string none;
    return clips.empty() ? none : clips[present].name;
}

float Animator::Length() const {
    return clips.empty() ? 0 : clips[present].Length();
}

float Animator::LengthOf(std::string_view state) const {
    const Clip* clip = Find(state);
    return clip ? clip->Length() : 0;
}

// --- Its turn in a frame

void Animator::RunTurns() {
    std::vector<Ref<Animator>>& awake = Awake();
    for (std::size_t i = 0; i < awake.size(); ++i) {
        const Ref<Animator> animator = awake[i];
        if (animator && animator->IsActive()) Errors::Guard(*animator, [&] { animator->RunTurn(); });
    }
    std::erase_if(awake, [](const Ref<Animator>& animator) { return !animator || !animator->IsActive(); });
}

void Animator::RunTurn() {
    if (!waiting.empty()) {
        const Request next = waiting.front();
        waiting.erase(waiting.begin());
        Begin(next);
    } else if (time == beforeTheFirstTurn && !clips.empty()) {
        Begin({0, 0});
    } else if (playing < clips.size()) {
        Advance(Clock::Delta());
    }
}

void Animator::Begin(const Request& request, float startTime) {
    ++begun;
    playing = request.clip;
    time = startTime;
    fadeTime = 0;
    fadeSeconds = request.fadeSeconds;
    if (fadeSeconds <= 0) present = playing;
    for (Motion& motion : clips[playing].motions) {
        if (fadeSeconds > 0 && motion.channel.IsThere()) motion.channel.from = motion.channel.Read();
    }
    Pose();
    RunCalls(beforeTheFirstTurn);
}

void Animator::Advance(float seconds) {
    const float before = time, length = clips[playing].Length();
    const bool isFading = present != playing || fadeTime < fadeSeconds;
    if (before >= length && !isFading && clips[playing].next.empty()) return; // others may move things now

    time += seconds * speed;
    fadeTime += seconds;
    if (fadeTime >= fadeSeconds) present = playing;
    Pose();
    const int now = begun;
    RunCalls(before);
    if (now != begun || time < length) return;
    if (const Clip* next = Find(clips[playing].next)) {
        Begin({static_cast<std::size_t>(next - clips.data()), 0}, time - length);
    }
}

void Animator::Pose() {
    const float share = fadeTime < fadeSeconds ? fadeTime / fadeSeconds : 1;
    const int now = begun;
    for (std::size_t i = 0; now == begun && i < clips[playing].motions.size(); ++i) {
        const Motion& motion = clips[playing].motions[i];
        const Channel& channel = motion.channel;
        if (!channel.IsThere()) continue;
        if (channel.IsHeld()) {
            channel.Write(motion.keys.HeldAt(time));
        } else {
            channel.Write(glm::mix(channel.from, motion.keys.AllAt(time), share));
        }
    }
}

void Animator::RunCalls(float after) {
    const int now = begun;
    for (std::size_t i = 0; now == begun && i < clips[playing].calls.size(); ++i) {
        const Call& call = clips[playing].calls[i];
        if (call.at > after && call.at <= time) Errors::Guard(*this, [&] { call.action.Run(); });
    }
}
