#pragma once
#include <coroutine>
#include <cstddef>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <string_view>
#include <type_traits>
#include <utility>

// Code that goes on in later frames.
//
//     Routine DialogBack::FadeIn() {
//         for (float t = 0; t < 1; co_await NextFrame()) t += Clock::Delta();
//     }
//
// A routine is a member of a Host or a free function, and takes values. It does nothing until a Host starts
// it (Host::Start) or another routine awaits it. RoutineOf<T> is one that gives a result with co_return.

class Host;
class Handle;

namespace routines {

class Task;
class Wait;

// Keeps a host's memory while one of its routines is left.
class Pin {
public:
    Pin() = default;
    explicit Pin(Host& host);
    ~Pin();
    Pin(const Pin&) = delete;
    Pin& operator=(const Pin&) = delete;

private:
    Host* host = nullptr;
};

void* AllocateFrame(std::size_t size);
void FreeFrame(void* frame, std::size_t size);

struct PromiseBase {
    PromiseBase() = default;
    template<class First, class... Rest>
    explicit PromiseBase(First& first, Rest&...) : pin(PinOf(first)) {}

    static void* operator new(std::size_t size) { return AllocateFrame(size); }
    static void operator delete(void* frame, std::size_t size) { FreeFrame(frame, size); }

    // Goes on with the routine that awaits this one directly; a started one just ends.
    struct Finish {
        bool await_ready() noexcept { return false; }
        template<class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> ended) noexcept {
            return ended.promise().Leave();
        }
        void await_resume() noexcept {}
    };
    std::suspend_always initial_suspend() noexcept { return {}; }
    Finish final_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }
    void RethrowError() {
        if (error) std::rethrow_exception(std::exchange(error, nullptr));
    }
    std::coroutine_handle<> Leave() noexcept;

    Pin pin;
    Task* task = nullptr;
    std::coroutine_handle<> awaiting;
    std::exception_ptr error;

private:
    template<class First>
    static Pin PinOf(First& first) {
        if constexpr (std::is_base_of_v<Host, std::remove_cv_t<First>>) {
            return Pin(const_cast<std::remove_cv_t<First>&>(first));
        } else {
            return Pin();
        }
    }
};

// Owns a routine's frame until it is started or has ended.
class Frame {
public:
    template<class Promise>
    explicit Frame(std::coroutine_handle<Promise> frame) : frame(frame),
                                                           promise(&frame.promise()) {}
    Frame(Frame&& other) noexcept
        : frame(std::exchange(other.frame, nullptr)),
          promise(std::exchange(other.promise, nullptr)) {}
    Frame& operator=(Frame&& other) noexcept {
        std::swap(frame, other.frame);
        std::swap(promise, other.promise);
        return *this;
    }
    ~Frame() {
        if (frame) frame.destroy();
    }

    std::coroutine_handle<> frame;
    PromiseBase* promise = nullptr;
};

// Makes the awaited routine a part of the awaiting one.
std::coroutine_handle<> Enter(Frame& awaited, PromiseBase& awaiter, std::coroutine_handle<> frame);

// Leaves the routine waiting until the wait is over.
void Suspend(PromiseBase& promise, std::coroutine_handle<> frame, Wait& wait);

template<class Promise>
struct AwaitRoutine {
    Frame awaited;

    bool await_ready() { return false; }
    template<class Awaiter>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<Awaiter> frame) {
        return Enter(awaited, frame.promise(), frame);
    }
    auto await_resume() {
        awaited.promise->RethrowError();
        return static_cast<Promise*>(awaited.promise)->TakeResult();
    }
};

// What a routine may wait for: asked once a frame, in the routines' turn, from the next frame on.
class Wait {
public:
    enum class Turn : std::uint8_t {
        Frame,      // with all routines
        EndOfFrame, // after drawing
        Routine,    // as Frame, and again as soon as another routine has ended
    };

    virtual ~Wait() = default;
    virtual bool IsOver() = 0;

    bool await_ready() { return false; }
    template<class Promise>
    void await_suspend(std::coroutine_handle<Promise> frame) {
        Suspend(frame.promise(), frame, *this);
    }
    void await_resume() {
        if (error) std::rethrow_exception(error);
    }

    const Turn turn;
    std::exception_ptr error; // thrown by IsOver, and passed on to the routine that waits

protected:
    explicit Wait(Turn turn = Turn::Frame) : turn(turn) {}
};

// A routine is a member of a Host or a free function, and takes values: what it refers to may be gone after
// a wait. (A lambda's captures are gone even earlier.)
template<class T>
constexpr bool isRoutineArgument =
    !std::is_reference_v<T> && !std::is_same_v<std::remove_cv_t<T>, std::string_view>;

template<class... Args>
constexpr bool isRoutineSignature = true;
template<class First, class... Rest>
constexpr bool isRoutineSignature<First, Rest...> =
    (isRoutineArgument<First> ||
     (std::is_lvalue_reference_v<First> && std::is_base_of_v<Host, std::remove_cvref_t<First>>)) &&
    (isRoutineArgument<Rest> && ...);

}

class [[nodiscard]] Routine : public routines::Frame {
public:
    struct Promise : routines::PromiseBase {
        using PromiseBase::PromiseBase;
        Routine get_return_object() { return Routine(std::coroutine_handle<Promise>::from_promise(*this)); }
        void return_void() {}
        void TakeResult() {}
    };
    auto operator co_await() && { return routines::AwaitRoutine<Promise>{std::move(*this)}; }

private:
    using Frame::Frame;
};

template<class T>
class [[nodiscard]] RoutineOf : public routines::Frame {
public:
    struct Promise : routines::PromiseBase {
        using PromiseBase::PromiseBase;
        RoutineOf get_return_object() {
            return RoutineOf(std::coroutine_handle<Promise>::from_promise(*this));
        }
        void return_value(T value) {
            if (sharedResult) *sharedResult = value;
            result = std::move(value);
        }
        T TakeResult() { return std::move(result); }

        T result{};
        std::shared_ptr<T> sharedResult; // for those who hold the handle of a started routine
    };
    auto operator co_await() && { return routines::AwaitRoutine<Promise>{std::move(*this)}; }

    std::shared_ptr<T> ShareResult() {
        return static_cast<Promise*>(promise)->sharedResult = std::make_shared<T>();
    }

private:
    using Frame::Frame;
};

template<class... Args>
struct std::coroutine_traits<Routine, Args...> {
    static_assert(routines::isRoutineSignature<Args...>,
                  "A routine is a member of a Host or a free function, and takes values.");
    using promise_type = Routine::Promise;
};
template<class T, class... Args>
struct std::coroutine_traits<RoutineOf<T>, Args...> {
    static_assert(routines::isRoutineSignature<Args...>,
                  "A routine is a member of a Host or a free function, and takes values.");
    using promise_type = typename RoutineOf<T>::Promise;
};

// A routine that was started. It tests false once the routine has ended or was stopped. Awaiting it goes on
// in the routines' turn after that, at once if it is empty.
class Handle {
public:
    Handle() = default;
    explicit operator bool() const;

    auto operator co_await() const;

private:
    friend class Routines;

    routines::Task* task = nullptr;
    std::uint32_t generation = 0;
};

// The handle of a routine with a result. A routine that was stopped gives the empty value (false, 0).
template<class T>
class HandleOf : public Handle {
public:
    HandleOf() = default;
    HandleOf(Handle handle, std::shared_ptr<T> result) : Handle(handle), result(std::move(result)) {}

    auto operator co_await() const;

private:
    std::shared_ptr<T> result;
};

namespace routines {

struct AwaitHandle : Wait {
    explicit AwaitHandle(const Handle& handle) : Wait(Turn::Routine), handle(handle) {}
    bool await_ready() { return !handle; }
    bool IsOver() override { return !handle; }

    Handle handle;
};

template<class T>
struct AwaitHandleOf : AwaitHandle {
    AwaitHandleOf(const Handle& handle, std::shared_ptr<T> result)
        : AwaitHandle(handle),
          result(std::move(result)) {}
    T await_resume() { return result ? *result : T{}; }

    std::shared_ptr<T> result;
};

}

inline auto Handle::operator co_await() const {
    return routines::AwaitHandle(*this);
}
template<class T>
auto HandleOf<T>::operator co_await() const {
    return routines::AwaitHandleOf<T>(*this, result);
}

// Goes on in the next frame.
struct NextFrame : routines::Wait {
    bool IsOver() override { return true; }
};

// Goes on after this frame has been drawn.
struct EndOfFrame : routines::Wait {
    EndOfFrame() : Wait(Turn::EndOfFrame) {}
    bool IsOver() override { return true; }
};

// Goes on after some seconds of game time, which may stand still. Never before the next frame.
struct Seconds : routines::Wait {
    explicit Seconds(double seconds);
    bool IsOver() override;

    double end;
};

// Goes on after some seconds of real time.
struct RealSeconds : routines::Wait {
    explicit RealSeconds(double seconds);
    bool IsOver() override;

    double end;
};

// Goes on once the condition holds, asked once a frame.
template<class Condition>
struct Until : routines::Wait {
    explicit Until(Condition condition) : condition(std::move(condition)) {}
    bool IsOver() override { return condition(); }

    Condition condition;
};

// Goes on once the condition no longer holds.
template<class Condition>
struct While : routines::Wait {
    explicit While(Condition condition) : condition(std::move(condition)) {}
    bool IsOver() override { return !condition(); }

    Condition condition;
};

// Runs the started routines. The frame's loop calls the turns; game code starts routines through its Host,
// or as free ones here, which outlive whoever started them.
class Routines {
public:
    static Handle StartFree(Routine routine);
    static void Stop(const Handle& routine);

    static void RunTurn();
    static void RunEndOfFrame();

    // How many are running now: for tests and the diagnostics.
    static int Count();

private:
    friend class Host;
    friend class Handle;

    static Handle Start(Host& owner, routines::Frame routine);
    static Handle Start(Host& owner, routines::Frame routine, bool isCall);
    static Handle CallLater(Host& owner, float seconds, std::function<void()> call);
    static void StopAll(Host& owner, bool withCalls);
    static void Resume(routines::Task& task);
    static void End(routines::Task& task);
    static void Try(routines::Task& task);
};
