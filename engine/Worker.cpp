/*
 * Sleeps until work is waiting, then runs it in the order it came, for ever.
 */
#include "engine/Worker.h"

void Worker::Run() {
    for (;;) {
        std::unique_lock lock(mutex);
        hasWork.wait(lock, [this] { return !waiting.empty(); });
        std::packaged_task<void()> next = std::move(waiting.front());
        waiting.pop_front();
        // Do can add more meanwhile.
        lock.unlock();
        next();
    }
}
