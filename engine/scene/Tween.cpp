/*
 * Changes values over time, from an object's place to a component's numbers or whatever a setter
 * does with one. Nodes come from a shared pool and stand on a running list; once a frame RunTurn
 * advances those that are no part of a sequence, and a sequence seeks its own parts. A Tween is
 * just a pointer with a generation, which changes when the node ends, so that old handles stop
 * answering before the node is used again. Seeking goes to a moment rather than by a step, which
 * lets sequences run backwards and repeat. Ended nodes return to the pool after the turn's loop,
 * not while callbacks run.
 */
#include "engine/scene/Tween.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Errors.h"
#include "engine/scene/Frames.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <glm/common.hpp>
#include <numbers>
#include <utility>
#include <vector>

namespace {

// How a value gets from its start to its goal.
enum class Way : std::uint8_t { Straight, Turned, Punched, Shaken };

// Where a value is read and written: in an object's place, in a component's field, or through a setter.
struct Property {
    // Called once, when the tween first shows; writing follows in each showing.
    glm::vec4 (*read)(const TweenNode& node);
    void (*write)(const TweenNode& node, glm::vec4 value);
};

}

// A tween or a sequence, whose parts are tweens too. An interval is one that changes nothing.
struct TweenNode {
    // --- What it is
    Ref<Host> target;
    // Kept apart from the target, because a target that has gone looks like none at all, and an
    // interval, which has none, must not count as lost.
    bool hasTarget = false;
    const Property* property = nullptr;
    std::vector<TweenNode*> parts;
    std::function<void()> atEnd;
    Way way = Way::Straight;
    Ease ease = Ease::OutQuad;
    Tween::Loop loop = Tween::Loop::Restart;
    bool isRelative = false; // the goal is counted from the start
    bool isInRealTime = false;
    // Negative for one without end.
    int times = 1;
    float delay = 0;
    float seconds = 0; // of one time
    // In one whole time, not in a second.
    float swings = 0;
    float elasticity = 1;
    float seed = 0;
    glm::vec4 from{0};
    glm::vec4 to{0};
    // Points into the target, so it may be used only after IsLost has said that the target is
    // there.
    float* numbers = nullptr; // of a component's field
    std::size_t count = 0;
    std::function<void(float)> setter;

    // --- Where it is
    std::uint32_t generation = 1;
    std::int64_t madeIn = 0;
    // Counted from the very beginning, with the delay and all repetitions.
    double time = 0;
    float position = 0; // a sequence's, within one time
    float start = 0;    // a part's, in its sequence
    bool isPart = false;
    bool hasBegun = false;
    bool isDone = false; // a part, until its sequence goes back
    bool isOver = false;

    // A delay of 0.5 and 3 times 2 seconds make 6.5. It means nothing while the times are
    // negative.
    double Length() const { return delay + static_cast<double>(seconds) * times; }
    bool IsEndless() const { return times < 0; }
    bool IsLost() const;
    void End();

    void Advance(double delta);
    void Seek(double newTime);
    int TimeAt(double moment) const;
    float ShareOf(int ofTime) const;
    void SeekParts(float newPosition);
    void Show(float share);
    glm::vec4 ValueAt(float share) const;
};

namespace {

struct Tweens {
    // A deque, because handles, sequences and the running list keep pointers to nodes, and growing
    // at its end moves none. Nodes are reused but not erased, so an old handle can still compare
    // its generation.
    std::deque<TweenNode> nodes;
    std::vector<TweenNode*> unused;
    std::vector<TweenNode*> running; // as they were made; ended ones leave after the next turn
};

void RunTurn();

Tweens& All() {
    // The first use enters RunTurn into the frame. The pool is never freed, so it is still there
    // while other statics are destroyed.
    static Tweens& tweens = *[] {
        Frames::Add(Frames::Place::Tweens, &RunTurn);
        return new Tweens;
    }();
    return tweens;
}

// --- Properties

SceneObject& ObjectOf(const TweenNode& node) {
    return static_cast<SceneObject&>(*node.target);
}

glm::vec4 AsNumbers(glm::quat rotation) {
    return {rotation.x, rotation.y, rotation.z, rotation.w};
}
glm::quat AsRotation(glm::vec4 numbers) {
    // The constructor takes w first, the vector keeps it last.
    return {numbers.w, numbers.x, numbers.y, numbers.z};
}

template<int axis>
void SetPositionOn(const TweenNode& node, glm::vec4 value) {
    // The place is read anew for each write and one axis replaced, so MoveX and MoveY can run side
    // by side on one object.
    glm::vec3 place = ObjectOf(node).Position();
    place[axis] = value[axis];
    ObjectOf(node).SetPosition(place);
}

glm::vec4 ReadPosition(const TweenNode& node) {
    return glm::vec4(ObjectOf(node).Position(), 0);
}
glm::vec4 ReadNumbers(const TweenNode& node) {
    // The count may be 4 at most, which Tween::Field checks by the size of the value.
    glm::vec4 value(0);
    std::copy_n(node.numbers, node.count, &value.x);
    return value;
}

constexpr Property position = {&ReadPosition, [](const TweenNode& node, glm::vec4 value) {
                                   ObjectOf(node).SetPosition(glm::vec3(value));
                               }};
constexpr Property positionX = {&ReadPosition, &SetPositionOn<0>};
constexpr Property positionY = {&ReadPosition, &SetPositionOn<1>};
constexpr Property worldPosition = {
    [](const TweenNode& node) { return glm::vec4(ObjectOf(node).WorldPosition(), 0); },
    [](const TweenNode& node, glm::vec4 value) { ObjectOf(node).SetWorldPosition(glm::vec3(value)); }};
constexpr Property scale = {
    [](const TweenNode& node) { return glm::vec4(ObjectOf(node).Scale(), 0); },
    [](const TweenNode& node, glm::vec4 value) { ObjectOf(node).SetScale(glm::vec3(value)); }};
constexpr Property rotation = {
    [](const TweenNode& node) { return AsNumbers(ObjectOf(node).Rotation()); },
    [](const TweenNode& node, glm::vec4 value) { ObjectOf(node).SetRotation(AsRotation(value)); }};
constexpr Property angles = {
    [](const TweenNode& node) { return glm::vec4(ObjectOf(node).Angles(), 0); },
    [](const TweenNode& node, glm::vec4 value) { ObjectOf(node).SetAngles(glm::vec3(value)); }};
constexpr Property field = {&ReadNumbers, [](const TweenNode& node, glm::vec4 value) {
                                std::copy_n(&value.x, node.count, node.numbers);
                            }};
// Nothing can be read back through a setter, so the start is the number given to Tween::Number.
constexpr Property throughSetter = {[](const TweenNode& node) { return node.from; },
                                    [](const TweenNode& node, glm::vec4 value) { node.setter(value.x); }};

// --- Swings: out to one side and back to the other, ever weaker, and none at the end

float Punch(float time, float swings, float elasticity) {
    // With 5 swings, a time of 0.1 gives a full wave of 1, weakened to 0.9; at 0.3 the wave is -1,
    // weakened to -0.7 and multiplied by the elasticity. An elasticity of 0 therefore never goes
    // beyond the start on the other side.
    const float wave = std::sin(time * std::max(swings, 1.0f) * std::numbers::pi_v<float>);
    return wave * (1 - time) * (wave < 0 ? elasticity : 1);
}

// Where a swing leads: the same place each time it is asked for.
glm::vec4 Goal(float seed, float swing) {
    // A shake thus sets out from where the object stands.
    if (swing == 0) return glm::vec4(0);
    // The fraction of a much enlarged sine looks random but depends on seed and swing alone, so no
    // state is needed. The next line spreads it from -1 to 1.
    const glm::vec4 large = glm::sin((seed + swing) * glm::vec4(12.99f, 78.23f, 37.72f, 0)) * 43758.5f;
    return 2.0f * glm::fract(large) - 1.0f;
}

glm::vec4 Shake(float time, float swings, float seed) {
    // With 5 swings, a time of 0.3 is 1.5: halfway between the goals of swings 1 and 2, at 0.7 of
    // their strength.
    const float at = time * std::max(swings, 1.0f);
    const float swing = std::floor(at);
    return glm::mix(Goal(seed, swing), Goal(seed, swing + 1), at - swing) * (1 - time);
}

// --- Making and freeing

TweenNode& Make(float seconds) {
    TweenNode* node = nullptr;
    if (All().unused.empty()) {
        node = &All().nodes.emplace_back();
    } else {
        node = All().unused.back();
        All().unused.pop_back();
    }
    node->seconds = std::max(seconds, 0.0f);
    node->madeIn = Clock::Frame();
    // Future parts are listed as well, since only Sequence::Add makes a node a part; RunTurn then
    // takes it off.
    All().running.push_back(node);
    return *node;
}

TweenNode& Make(Host& target, const Property& property, glm::vec4 to, float seconds) {
    TweenNode& node = Make(seconds);
    node.target = &target;
    node.hasTarget = true;
    node.property = &property;
    node.to = to;
    return node;
}

TweenNode& MakeSwinging(SceneObject& object, const Property& property, Way way, glm::vec3 by, float seconds,
                        float swings) {
    TweenNode& node = Make(object, property, glm::vec4(by, 0), seconds);
    node.way = way;
    // 10 swings a second over 0.5 seconds are 5 in all.
    node.swings = swings * seconds;
    node.seed = static_cast<float>(All().running.size()); // so that two do not shake alike
    return node;
}

// Parts go back with their sequence, as nothing else lists them by then. End makes handles to
// unfinished parts invalid. The generation is carried over, because a node starting at 1 again
// could match an old handle; the emptied vector is kept for its memory.
void GiveBack(TweenNode& node) {
    for (TweenNode* part : node.parts) GiveBack(*part);
    node.End();
    std::vector<TweenNode*> parts = std::move(node.parts);
    parts.clear();
    const std::uint32_t generation = node.generation;
    node = TweenNode();
    node.parts = std::move(parts);
    node.generation = generation;
    All().unused.push_back(&node);
}

void RunTurn() {
    std::vector<TweenNode*>& running = All().running;
    // By index and with the size asked anew, since callbacks may make tweens and so grow the list.
    // Those are reached in this same turn.
    for (std::size_t i = 0; i < running.size(); ++i) {
        TweenNode& node = *running[i];
        if (node.isPart || node.isOver) continue;
        const double delta = node.isInRealTime ? Clock::RealDelta() : Clock::Delta();
        // A tween made in this frame gets no time yet, so it begins at its start and not a frame's
        // length further on.
        node.Advance(node.madeIn == Clock::Frame() ? 0 : delta);
    }
    // Has to come first: an ended part would otherwise be given back both here and by its
    // sequence, and stand in the pool twice.
    std::erase_if(running, [](TweenNode* node) { return node->isPart; }); // their sequences have them
    std::erase_if(running, [](TweenNode* node) {
        if (!node->isOver) return false;
        GiveBack(*node);
        return true;
    });
}

}

// --- Time

void TweenNode::End() {
    // Ending twice must not raise the generation twice. The callback is not called here, so a
    // stopped tween stays quiet.
    if (std::exchange(isOver, true)) return;
    ++generation;
}

// Whether all that it was to change has gone.
bool TweenNode::IsLost() const {
    // A sequence is lost if it had parts with targets and none of them is left: an ended tween and
    // an interval together are lost, while intervals alone run to their end.
    if (isOver || hasTarget) return isOver || !target;
    bool hadTargets = false;
    for (const TweenNode* part : parts) {
        const bool isLost = part->IsLost();
        if (!isLost && (part->hasTarget || !part->parts.empty())) return false;
        hadTargets |= isLost;
    }
    return hadTargets;
}

void TweenNode::Advance(double delta) {
    if (IsLost()) return End();
    Seek(time + delta);
    // Asked again, because a setter may have failed or a callback stopped this tween during Seek.
    if (isOver || IsEndless() || time < Length()) return;
    // Comes before the callback, which thus finds the handle already over.
    End();
    if (atEnd) atEnd();
}

void TweenNode::Seek(double newTime) {
    const int before = TimeAt(time);
    time = IsEndless() ? newTime : std::min(newTime, Length());
    // Once begun, a moment within the delay is still shown, as share 0, so that a sequence going
    // back restores the start.
    if (time < delay && !hasBegun) return;
    const int now = TimeAt(time);
    if (parts.empty()) return Show(ShareOf(now));

    hasBegun = true;
    // From 0.9 to 1.2 in a sequence of 1 second, Restart seeks 1, then 0, then 0.2, while
    // BackAndForth seeks 1, then 0.8. Without the stop at 1, parts near the end would be skipped
    // in a long frame.
    for (int last = before; last < now; ++last) { // on to the end of each time, and back for the next
        const bool isBack = loop == Tween::Loop::BackAndForth && last % 2 == 1;
        SeekParts(isBack ? 0 : seconds);
        if (loop == Tween::Loop::Restart) SeekParts(0);
    }
    SeekParts(Eased(ease, ShareOf(now)) * seconds);
}

// Which of its times that it repeats.
int TweenNode::TimeAt(double moment) const {
    if (seconds <= 0 || moment < delay) return 0;
    const int index = static_cast<int>((moment - delay) / seconds);
    // 3 times 2 seconds give 3 at moment 6, which is cut to 2; ShareOf then sees the last time
    // complete instead of a fourth beginning.
    return IsEndless() ? index : std::min(index, times - 1);
}

float TweenNode::ShareOf(int ofTime) const {
    // Without any length it is at its goal at once. In BackAndForth the odd times run down: at
    // 1.25 of 1-second times the share is 0.75.
    const double done = seconds > 0 ? (time - delay) / seconds - ofTime : 1;
    const float share = static_cast<float>(std::clamp(done, 0.0, 1.0));
    return loop == Tween::Loop::BackAndForth && ofTime % 2 == 1 ? 1 - share : share;
}

// Forwards in their order, backwards in the opposite one, so that what came first is there again at the
// start.
void TweenNode::SeekParts(float newPosition) {
    const bool isForward = newPosition >= std::exchange(position, newPosition);
    // The callback of a part may stop the whole sequence, which ends this loop.
    for (std::size_t i = 0; i < parts.size() && !isOver; ++i) {
        TweenNode& part = *parts[isForward ? i : parts.size() - 1 - i];
        const float end = part.start + static_cast<float>(part.Length());
        // Forwards, finished parts and those still to come are left out; backwards, those that
        // never began, as they have nothing to restore.
        if (part.IsLost() || (isForward ? part.isDone || newPosition < part.start : !part.hasBegun)) continue;
        // A part that ends beyond the new position is no longer done, so it can run again and call
        // its callback again. Going back over it calls nothing.
        const bool wasDone = std::exchange(part.isDone, newPosition >= end);
        part.Seek(part.isDone ? part.Length() : std::max(newPosition - part.start, 0.0f));
        if (part.isDone && !wasDone && part.atEnd) part.atEnd();
    }
}

// A setter may throw: then this tween is over, and the rest of its sequence goes on.
void TweenNode::Show(float share) {
    // The start is read at the first showing and not when the tween is made, so a later part sets
    // out from what earlier ones left. Repetitions keep that start.
    const bool isFirst = !std::exchange(hasBegun, true);
    if (!property) return;
    const bool isShown = Errors::Guard(*target, [&] {
        if (isFirst) {
            from = property->read(*this);
            // Done once, or each repetition would add the start again.
            if (isRelative) to += from;
        }
        property->write(*this, ValueAt(share));
    });
    if (!isShown) End();
}

glm::vec4 TweenNode::ValueAt(float share) const {
    switch (way) {
    // For swings the goal is a distance from the start, and the ease plays no part. Both swings
    // are zero at share 1, so the value ends where it began.
    case Way::Punched: return from + to * Punch(share, swings, elasticity);
    case Way::Shaken: return from + to * Shake(share, swings, seed);
    // Takes the shorter arc. Spin mixes angles instead, and so can go round more than once.
    case Way::Turned: return AsNumbers(glm::slerp(AsRotation(from), AsRotation(to), Eased(ease, share)));
    case Way::Straight: break;
    }
    return glm::mix(from, to, Eased(ease, share));
}

// --- What game code calls

Tween::Tween(TweenNode& node) : node(&node), generation(node.generation) {}

Tween::operator bool() const {
    return node && node->generation == generation;
}

Tween Tween::Move(SceneObject& object, glm::vec3 to, float seconds) {
    return Tween(Make(object, position, glm::vec4(to, 0), seconds));
}
Tween Tween::MoveX(SceneObject& object, float to, float seconds) {
    return Tween(Make(object, positionX, glm::vec4(to), seconds));
}
Tween Tween::MoveY(SceneObject& object, float to, float seconds) {
    return Tween(Make(object, positionY, glm::vec4(to), seconds));
}
Tween Tween::MoveInWorld(SceneObject& object, glm::vec3 to, float seconds) {
    return Tween(Make(object, worldPosition, glm::vec4(to, 0), seconds));
}
Tween Tween::Scale(SceneObject& object, glm::vec3 to, float seconds) {
    return Tween(Make(object, scale, glm::vec4(to, 0), seconds));
}
Tween Tween::Turn(SceneObject& object, glm::vec3 toAngles, float seconds) {
    TweenNode& node = Make(object, rotation, AsNumbers(RotationFromAngles(toAngles)), seconds);
    node.way = Way::Turned;
    return Tween(node);
}
Tween Tween::Spin(SceneObject& object, glm::vec3 byAngles, float seconds) {
    TweenNode& node = Make(object, angles, glm::vec4(byAngles, 0), seconds);
    node.isRelative = true;
    return Tween(node);
}

Tween Tween::PunchScale(SceneObject& object, glm::vec3 by, float seconds, float swings, float elasticity) {
    TweenNode& node = MakeSwinging(object, scale, Way::Punched, by, seconds, swings);
    node.elasticity = elasticity;
    return Tween(node);
}
Tween Tween::PunchPosition(SceneObject& object, glm::vec3 by, float seconds, float swings, float elasticity) {
    TweenNode& node = MakeSwinging(object, position, Way::Punched, by, seconds, swings);
    node.elasticity = elasticity;
    return Tween(node);
}
Tween Tween::ShakeScale(SceneObject& object, float strength, float seconds, float swings) {
    return Tween(MakeSwinging(object, scale, Way::Shaken, glm::vec3(strength), seconds, swings));
}
Tween Tween::ShakePosition(SceneObject& object, float strength, float seconds, float swings) {
    return Tween(MakeSwinging(object, position, Way::Shaken, glm::vec3(strength), seconds, swings));
}

// The goal is copied at once, because it lies in the caller's parameter; the pointer to the field
// is kept for the whole run.
Tween Tween::Numbers(Host& target, float* numbers, const float* to, std::size_t count, float seconds) {
    TweenNode& node = Make(target, field, glm::vec4(0), seconds);
    std::copy_n(to, count, &node.to.x);
    node.numbers = numbers;
    node.count = count;
    return Tween(node);
}

Tween Tween::Number(Host& target, float from, float to, float seconds, std::function<void(float)> setter) {
    TweenNode& node = Make(target, throughSetter, glm::vec4(to), seconds);
    node.from = glm::vec4(from);
    node.setter = std::move(setter);
    return Tween(node);
}

Tween Tween::With(::Ease ease) const {
    // An ended tween is left alone, since its node may already serve another. The same holds for
    // the other settings.
    if (*this) node->ease = ease;
    return *this;
}
Tween Tween::After(float seconds) const {
    if (*this) node->delay = std::max(seconds, 0.0f);
    return *this;
}
Tween Tween::Repeat(int times, Loop loop) const {
    if (*this) {
        node->times = times;
        node->loop = loop;
    }
    return *this;
}
Tween Tween::InRealTime() const {
    if (*this) node->isInRealTime = true;
    return *this;
}
Tween Tween::Then(std::function<void()> action) const {
    if (*this) node->atEnd = std::move(action);
    return *this;
}

void Tween::Stop() const {
    if (*this) node->End();
}
void Tween::Finish() const {
    if (!*this) return;
    // One without end just stops where it is, without its callback. Others get all their remaining
    // time in one step, in which a sequence still takes its parts in order.
    node->IsEndless() ? node->End() : node->Advance(node->Length() - node->time);
}

void Tween::StopAll(const Host& target) {
    // Parts are reached through their sequences, as they leave the running list after a turn.
    // Nothing is removed here, so this may be called from a callback in the middle of RunTurn.
    const auto stop = [&](TweenNode& node, const auto& self) -> void {
        if (node.target == &target) node.End();
        for (TweenNode* part : node.parts) self(*part, self);
    };
    for (TweenNode* node : All().running) stop(*node, stop);
}

Sequence::Sequence() : Tween(Make(0)) {
    // A sequence's ease bends the time of all its parts; a linear one leaves each at its own pace.
    node->ease = Ease::Linear;
}

Sequence& Sequence::Add(const Tween& part, float start) {
    if (!*this || !part) return *this;
    TweenNode& added = *part.node;
    if (added.IsEndless()) added.times = 1; // or nothing could come after it
    added.isPart = true;
    added.start = start;
    node->parts.push_back(&added);
    // The length is measured here, so delay and repetitions have to be set on a part before it is
    // added. A shorter part that is joined must not shorten the whole.
    node->seconds = std::max(node->seconds, start + static_cast<float>(added.Length()));
    return *this;
}

Sequence& Sequence::Append(const Tween& next) {
    // This is the end of the longest part so far, not of the one added last.
    return Add(next, *this ? node->seconds : 0);
}
Sequence& Sequence::Join(const Tween& together) {
    // After parts of 0.2 and 0.3 seconds have been appended, the last starts at 0.2, and so does
    // the one joined to it.
    return Add(together, *this && !node->parts.empty() ? node->parts.back()->start : 0);
}
Sequence& Sequence::Interval(float seconds) {
    return Append(Tween(Make(seconds)));
}

Sequence& Sequence::Call(Host& owner, std::function<void()> action) {
    // Having no length, it is done as soon as the sequence reaches its start. With its owner as
    // target, it is passed over once the owner has gone.
    TweenNode& call = Make(0);
    call.target = &owner;
    call.hasTarget = true;
    call.atEnd = std::move(action);
    return Append(Tween(call));
}
