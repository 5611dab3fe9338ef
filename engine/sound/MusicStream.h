#pragma once
#include <AL/al.h>
#include <atomic>
#include <condition_variable>
#include <filesystem>
#include <mutex>
#include <thread>

// A piece of music while it plays. A thread of its own decodes it about a second ahead, so it begins at once,
// and costs neither a frame nor the memory for minutes of sound.
class MusicStream {
public:
    // Plays it from so many seconds on through this source, which it has for itself until it ends.
    MusicStream(const std::filesystem::path& file, double start, ALuint source, bool isLooped);
    ~MusicStream();

    void SetLooped(bool isNow) { isLooped = isNow; }
    void SetPaused(bool isNow);
    bool HasEnded() const { return hasEnded; }

private:
    void Run(const std::filesystem::path& file, double start);
    void PlayAWhile();

    const ALuint source;
    std::atomic<bool> isLooped;
    std::atomic<bool> isStopped = false;
    std::atomic<bool> hasEnded = false;

    std::mutex mutex; // whoever plays or pauses the source holds it
    std::condition_variable change;
    bool isPaused = false;

    std::thread thread;
};
