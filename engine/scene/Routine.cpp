#include "engine/scene/Clock.h"
#include "engine/scene/Errors.h"
#include "engine/scene/Host.h"

#include <array>
#include <deque>
#include <vector>

using namespace routines;

// One started routine, with whatever it awaits directly. Tasks are used again, so that starting one in a
// running match allocates nothing.
class routines::Task {
public:
    std::coroutine_handle<> whole;   // the started routine's frame
    std::coroutine_handle<> present; // the frame that goes on next: its own, or of one that it awaits
    PromiseBase* promise = nullptr;
    Wait* wait = nullptr;
    Host* owner = nullptr;
    Task* previous = nullptr; // the owner's other tasks
    Task* next = nullptr;
    std::int64_t waitsSince = 0;
    std::uint32_t generation = 1;
    bool isRunning = false;
    bool isEnded = true;
    bool isCall = false; // made by CallLater: goes on while its owner may not run routines

    bool IsWaiting() const { return wait && !isEnded && !isRunning; }
};

namespace {

// The end of long chains of routines that wait for each other comes within one turn, but a circle of
// routines that end at once must not hang the frame.
constexpr int maxRounds = 64;

// Sums of frame lengths are not exact: ten frames of a tenth are a second.
constexpr double timeTolerance = 1e-4;

struct Scheduler {
    std::deque<Task> tasks;
    std::vector<Task*> unused;
    std::vector<Task*> inOrder; // as started; ended ones leave after the next turn
    int running = 0;
    bool hasOneEnded = false;

    Task& Take() {
        if (unused.empty()) return tasks.emplace_back();
        Task& task = *unused.back();
        unused.pop_back();
        return task;
    }
};

Scheduler& All() {
    static Scheduler& scheduler = *new Scheduler;
    return scheduler;
}

// Frames come from lists by size, so that a match at the table allocates nothing. Under the sanitizer they
// do not, so that it sees a frame that is used after its end.
#ifdef PIPWRIGHT_SANITIZED
constexpr bool keepsFrames = false;
#else
constexpr bool keepsFrames = true;
#endif
constexpr std::size_t frameStep = 64;
constexpr std::size_t frameSizes = 32;
std::array<std::vector<void*>, frameSizes>& UnusedFrames() {
    static auto& frames = *new std::array<std::vector<void*>, frameSizes>;
    return frames;
}

class FreeRoutines : public Host {
public:
    std::string Path() const override { return "free routine"; }
};

}

void* routines::AllocateFrame(std::size_t size) {
    const std::size_t step = (size + frameStep - 1) / frameStep;
    if (!keepsFrames || step >= frameSizes) return ::operator new(size);
    std::vector<void*>& unused = UnusedFrames()[step];
    if (unused.empty()) return ::operator new(step* frameStep);
    void* frame = unused.back();
    unused.pop_back();
    return frame;
}

void routines::FreeFrame(void* frame, std::size_t size) {
    const std::size_t step = (size + frameStep - 1) / frameStep;
    if (!keepsFrames || step >= frameSizes) return ::operator delete(frame);
    UnusedFrames()[step].push_back(frame);
}

Pin::Pin(Host& host) : host(&host) {
    ++host.pins;
}

Pin::~Pin() {
    if (host && --host->pins == 0 && host->isFreeable) delete host;
}

std::coroutine_handle<> PromiseBase::Leave() noexcept {
    if (!awaiting) return std::noop_coroutine();
    task->present = awaiting;
    return awaiting;
}

std::coroutine_handle<> routines::Enter(Frame& awaited, PromiseBase& awaiter, std::coroutine_handle<> frame) {
    awaited.promise->task = awaiter.task;
    awaited.promise->awaiting = frame;
    awaiter.task->present = awaited.frame;
    return awaited.frame;
}

void routines::Suspend(PromiseBase& promise, std::coroutine_handle<> frame, Wait& wait) {
    promise.task->present = frame;
    promise.task->wait = &wait;
    promise.task->waitsSince = Clock::Frame();
}

Handle::operator bool() const {
    return task && task->generation == generation;
}

Seconds::Seconds(double seconds) : end(Clock::Time() + seconds) {}
bool Seconds::IsOver() {
    return Clock::Time() >= end - timeTolerance;
}

RealSeconds::RealSeconds(double seconds) : end(Clock::RealTime() + seconds) {}
bool RealSeconds::IsOver() {
    return Clock::RealTime() >= end - timeTolerance;
}

Handle Routines::Start(Host& owner, Frame routine) {
    return owner.MayRunRoutines() ? Start(owner, std::move(routine), false) : Handle();
}

Handle Routines::Start(Host& owner, Frame routine, bool isCall) {
    if (owner.IsEnded()) return {};

    Task& task = All().Take();
    task.promise = routine.promise;
    task.promise->task = &task;
    task.whole = task.present = std::exchange(routine.frame, nullptr);
    task.owner = &owner;
    task.previous = nullptr;
    task.next = owner.firstTask;
    if (task.next) task.next->previous = &task;
    owner.firstTask = &task;
    task.isEnded = false;
    task.isCall = isCall;
    All().inOrder.push_back(&task);
    ++All().running;

    Handle handle;
    handle.task = &task;
    handle.generation = task.generation;
    Resume(task);
    return handle ? handle : Handle();
}

Handle Routines::StartFree(Routine routine) {
    static Host& owner = *new FreeRoutines;
    return owner.Start(std::move(routine));
}

void Routines::Resume(Task& task) {
    task.wait = nullptr;
    task.isRunning = true;
    const Pin ownerStays(*task.owner);
    task.present.resume();
    task.isRunning = false;

    const bool isDone = task.whole.done();
    if (isDone && task.promise->error) {
        Errors::Report(task.owner->Path(), std::exchange(task.promise->error, nullptr));
    }
    if (isDone || task.isEnded) End(task);
}

// Ends the task for all who hold its handle. Its frame goes at once, or when its running step is through.
void Routines::End(Task& task) {
    if (!task.isEnded) {
        task.isEnded = true;
        ++task.generation;
        (task.previous ? task.previous->next : task.owner->firstTask) = task.next;
        if (task.next) task.next->previous = task.previous;
        All().hasOneEnded = true;
        --All().running;
    }
    if (task.isRunning || !task.whole) return;
    std::exchange(task.whole, nullptr).destroy();
}

void Routines::Stop(const Handle& routine) {
    if (routine) End(*routine.task);
}

void Routines::StopAll(Host& owner, bool withCalls) {
    for (Task* task = owner.firstTask; task;) {
        Task* next = task->next;
        if (withCalls || !task->isCall) {
            End(*task);
            next = owner.firstTask; // what ended may have ended others
        }
        task = next;
    }
}

// Goes on with the task if what it waits for is over. Asking runs game code too, which may stop the task.
void Routines::Try(Task& task) {
    const Pin ownerStays(*task.owner);
    bool isOver = true;
    task.isRunning = true;
    try {
        isOver = task.wait->IsOver();
    } catch (...) {
        task.wait->error = std::current_exception();
    }
    task.isRunning = false;
    if (task.isEnded) {
        End(task);
    } else if (isOver) {
        Resume(task);
    }
}

void Routines::RunTurn() {
    std::vector<Task*>& tasks = All().inOrder;
    for (std::size_t i = 0; i < tasks.size(); ++i) {
        Task& task = *tasks[i];
        if (!task.IsWaiting() || task.wait->turn == Wait::Turn::EndOfFrame) continue;
        if (task.waitsSince < Clock::Frame()) Try(task);
    }
    for (int round = 0; round < maxRounds && std::exchange(All().hasOneEnded, false); ++round) {
        for (std::size_t i = 0; i < tasks.size(); ++i) {
            if (tasks[i]->IsWaiting() && tasks[i]->wait->turn == Wait::Turn::Routine) Try(*tasks[i]);
        }
    }
    std::erase_if(tasks, [](Task* task) {
        if (task->whole) return false;
        All().unused.push_back(task);
        return true;
    });
}

void Routines::RunEndOfFrame() {
    std::vector<Task*>& tasks = All().inOrder;
    for (std::size_t i = 0, count = tasks.size(); i < count; ++i) {
        if (tasks[i]->IsWaiting() && tasks[i]->wait->turn == Wait::Turn::EndOfFrame) Try(*tasks[i]);
    }
}

int Routines::Count() {
    return All().running;
}

static Routine CallAfter(float seconds, std::function<void()> call) {
    co_await Seconds(seconds);
    call();
}

Handle Routines::CallLater(Host& owner, float seconds, std::function<void()> call) {
    return Start(owner, CallAfter(seconds, std::move(call)), true);
}
