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
    // What hears of its end, once, with this result: result.OnEnd().Add(this, &Menu::Answered). If it has
    // ended already, it is heard of at once.
    class End;
    End OnEnd() const { return End{*this}; }

    void Complete(T value = {}) const { Finish(Outcome::Done, std::move(value)); }
    void Cancel() const { Finish(Outcome::Cancelled, T{}); }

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

    void Finish(Outcome outcome, T value) const {
        if (!IsPending()) return;
        const AsyncResult self = *this;
        self.state->value = std::move(value);
        self.state->outcome = outcome;
        self.state->onEnd.Raise(self);
    }

    std::shared_ptr<State> state = std::make_shared<State>();
};

template<class T>
class AsyncResult<T>::End {
public:
    template<class... Handler>
    void Add(Handler... handler) const {
        Event<const AsyncResult&> now;
        Event<const AsyncResult&>& onEnd = result.IsPending() ? result.state->onEnd : now;
        onEnd.Add(handler...);
        now.Raise(result);
    }
    template<class... Handler>
    void Remove(Handler... handler) const {
        result.state->onEnd.Remove(handler...);
    }

private:
    friend class AsyncResult;
    explicit End(AsyncResult result) : result(std::move(result)) {}

    AsyncResult result;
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
