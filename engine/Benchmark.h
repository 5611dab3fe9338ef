#pragma once
#include <chrono>

// How fast the game starts and draws on this device.
class Benchmark {
public:
    // A part of the start whose length is told, from here to the end of the block. Parts of one name add up.
    class Part {
    public:
        explicit Part(const char* name);
        ~Part();
        Part(const Part&) = delete;
        Part& operator=(const Part&) = delete;

    private:
        const char* name;
        std::chrono::steady_clock::time_point begin = std::chrono::steady_clock::now();
        double workedBefore = MillisecondsWorked();
    };

    // What this thread has worked itself so far, without waiting. Other programs do not count.
    static double MillisecondsWorked();
    // The same for what the parts of the start have taken.
    static double MillisecondsWorkedInParts();

    // Draws frames for so many seconds, as fast as they come, and prints how long all took. The first frame
    // is still to come when it is called.
    static void Run(double seconds);
};
