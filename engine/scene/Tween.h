#pragma once
#include "engine/scene/Ease.h"
#include "engine/scene/Errors.h"
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"

#include <cstdint>
#include <functional>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <type_traits>

struct TweenNode;

// Moves, grows, turns or fades something within some seconds.
//
//     Tween::Scale(*panel, 1.1f, 0.3f).With(Ease::OutBack).Then(this, &Dialog::ShowButtons);
//     co_await Tween::Move(tile->Object(), place, 0.4f);
//
// It sets out from what is there when its turn comes, after the routines of this frame. It ends with its
// target, quietly; whoever awaits it then goes on.
class Tween {
public:
    enum class Loop : std::uint8_t { Restart, BackAndForth };
    static constexpr int endless = -1;

    Tween() = default;
    explicit operator bool() const; // still running, or to come

    // --- What changes. Positions and scales are the object's own, in its parent.

    static Tween Move(SceneObject& object, glm::vec3 to, float seconds);
    static Tween MoveX(SceneObject& object, float to, float seconds);
    static Tween MoveY(SceneObject& object, float to, float seconds);
    static Tween MoveInWorld(SceneObject& object, glm::vec3 to, float seconds);
    static Tween Scale(SceneObject& object, glm::vec3 to, float seconds);
    static Tween Scale(SceneObject& object, float to, float seconds) {
        return Scale(object, glm::vec3(to), seconds);
    }
    // To these angles by the shortest way; or by these angles, also several times round.
    static Tween Turn(SceneObject& object, glm::vec3 toAngles, float seconds);
    static Tween Spin(SceneObject& object, glm::vec3 byAngles, float seconds);

    // There and back, ever weaker: so many swings a second. The elasticity says how far it swings back beyond
    // where it began.
    static Tween PunchScale(SceneObject& object, glm::vec3 by, float seconds, float swings = 10,
                            float elasticity = 1);
    static Tween PunchPosition(SceneObject& object, glm::vec3 by, float seconds, float swings = 10,
                               float elasticity = 1);
    static Tween ShakeScale(SceneObject& object, float strength, float seconds, float swings = 10);
    static Tween ShakePosition(SceneObject& object, float strength, float seconds, float swings = 10);

    // A number, a colour or a vector of a component: Tween::Field(*image, &Image::color, clear, 0.3f).
    template<class T, class Owner, class Value>
    static Tween Field(T& target, Value Owner::*field, std::type_identity_t<Value> to, float seconds) {
        static_assert(sizeof(Value) <= sizeof(glm::vec4) && std::is_trivially_copyable_v<Value>);
        return Numbers(target, reinterpret_cast<float*>(&(target.*field)),
                       reinterpret_cast<const float*>(&to), sizeof(Value) / sizeof(float), seconds);
    }
    // Hands a number to an operation of the target, or to a function that ends with it, in each frame.
    template<class T, class Setter>
    static Tween Number(T& target, Setter setter, float from, float to, float seconds) {
        return Number(static_cast<Host&>(target), from, to, seconds,
                      [&target, setter](float value) { Invoke(target, setter, value); });
    }

    // --- How

    Tween With(Ease ease) const; // Ease::OutQuad if nothing is said
    Tween After(float seconds) const;
    Tween Repeat(int times, Loop loop = Loop::Restart) const;
    Tween InRealTime() const;
    // Called at its end, not if it was stopped or its target went.
    template<class T, class Action>
    Tween Then(T* owner, Action action) const {
        return Then(Guarded(owner, action));
    }

    void Stop() const;   // stays where it is
    void Finish() const; // is at its end at once
    static void StopAll(const Host& target);

    auto operator co_await() const;

private:
    friend class Sequence;

    explicit Tween(TweenNode& node);
    static Tween Numbers(Host& target, float* numbers, const float* to, std::size_t count, float seconds);
    static Tween Number(Host& target, float from, float to, float seconds, std::function<void(float)> setter);
    Tween Then(std::function<void()> action) const;

    template<class T, class Action>
    static std::function<void()> Guarded(T* owner, Action action) {
        return [owner = Ref<T>(owner), action] {
            if (owner) Errors::Guard(*owner, [&] { Invoke(*owner, action); });
        };
    }
    template<class T, class Action, class... Args>
    static void Invoke(T& owner, const Action& action, Args... args) {
        if constexpr (std::is_member_function_pointer_v<Action>) {
            (owner.*action)(args...);
        } else {
            action(args...);
        }
    }

    TweenNode* node = nullptr;
    std::uint32_t generation = 0;
};

// Tweens one after the other, or side by side. It ends when all of their targets have gone.
//
//     Sequence().Append(Tween::Scale(*panel, 1.1f, 0.2f)).Append(Tween::Scale(*panel, 0, 0.3f))
//               .Join(Tween::Field(*back, &Image::color, clear, 0.3f)).Then(this, &Dialog::Close);
class Sequence : public Tween {
public:
    Sequence();
    Sequence& Append(const Tween& next);   // after all that was added before
    Sequence& Join(const Tween& together); // beginning with the one added last
    Sequence& Interval(float seconds);
    template<class T, class Action>
    Sequence& Call(T* owner, Action action) {
        return Call(*owner, Guarded(owner, action));
    }

private:
    Sequence& Add(const Tween& part, float start);
    Sequence& Call(Host& owner, std::function<void()> action);
};

struct AwaitTween : routines::Wait {
    explicit AwaitTween(const Tween& tween) : tween(tween) {}
    bool await_ready() { return !tween; }
    bool IsOver() override { return !tween; }

    Tween tween;
};
inline auto Tween::operator co_await() const {
    return AwaitTween(*this);
}
