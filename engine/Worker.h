#pragma once
#include <condition_variable>
#include <deque>
#include <future>
#include <mutex>
#include <thread>
#include <type_traits>
#include <utility>

// A thread beside the game's own, for what takes longer than a frame may. It does one piece of work after the
// other, so nobody has to start a thread in the middle of a frame. Whoever needs one keeps it for ever:
//
//     static Worker& reader = *new Worker;
//     pixels = reader.Do([file] { return Read(file); }); // a future
class Worker {
public:
    Worker() : thread([this] { Run(); }) {}
    ~Worker() = delete;

    template<class Work>
    auto Do(Work work) {
        std::packaged_task<std::invoke_result_t<Work>()> task(std::move(work));
        auto result = task.get_future();
        {
            const std::lock_guard lock(mutex);
            waiting.emplace_back([task = std::move(task)]() mutable { task(); });
        }
        hasWork.notify_one();
        return result;
    }

private:
    void Run();

    std::mutex mutex;
    std::condition_variable hasWork;
    std::deque<std::packaged_task<void()>> waiting;
    std::thread thread; // begins once all else is there
};
