#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Routine.h"

#include <memory>
#include <utility>

struct Nothing {};

// An answer that comes later: pending, then done or cancelled. The first outcome stays. Copies share it.
// Whoever hands one out completes it on every way out: a window that goes away without an answer cancels it.
// Awaiting it gives the value, or an empty one if it was cancelled.
template<class T = Nothing>
class AsyncResult {
public:
    // Raised once, with this result, when it is done or cancelled.
    Event<const AsyncResult&>& OnEnd() const { return state->onEnd; }

    void Complete(T value = {}) const { End(Outcome::Done, std::move(value)); }
    void Cancel() const { End(Outcome::Cancelled, T{}); }

    bool IsPending() const { return state->outcome == Outcome::Pending; }
    bool IsDone() const { return state->outcome == Outcome::Done; }
    bool IsCancelled() const { return state->outcome == Outcome::Cancelled; }
    const T& Value() const { return state->value; }

    auto operator co_await() const;

private:
    enum class Outcome : std::uint8_t { Pending, Done, Cancelled };
    struct State {
        Outcome outcome = Outcome::Pending;
        T value{};
        Event<const AsyncResult&> onEnd;
    };

    void End(Outcome outcome, T value) const {
        if (!IsPending()) return;
        const AsyncResult self = *this;
        self.state->value = std::move(value);
        self.state->outcome = outcome;
        self.state->onEnd.Raise(self);
    }

    std::shared_ptr<State> state = std::make_shared<State>();
};

namespace routines {

template<class T>
struct AwaitResult : Wait {
    explicit AwaitResult(AsyncResult<T> result) : result(std::move(result)) {}
    bool await_ready() { return !result.IsPending(); }
    bool IsOver() override { return !result.IsPending(); }
    T await_resume() { return result.Value(); }

    AsyncResult<T> result;
};

}

template<class T>
auto AsyncResult<T>::operator co_await() const {
    return routines::AwaitResult<T>(*this);
}
