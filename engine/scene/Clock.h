#pragma once
#include <chrono>
#include <cstdint>
#include <string_view>

// The one source of time. Game time is scaled and may stand still; real time goes on. Both are fixed while a
// frame runs. Tests step the clock by hand (UseSteps), and everything that waits goes by it.
class Clock {
public:
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;
    using Utc = std::chrono::sys_time<Ticks>;
    using Local = std::chrono::local_time<Ticks>;

    static float Delta() { return delta; }         // the length of this frame in game time
    static float RealDelta() { return realDelta; } // and in real time
    static double Time() { return time; }          // seconds of game time since the start
    static double RealTime() { return realTime; }
    static std::int64_t Frame() { return frame; }

    static float Scale() { return scale; }
    static void SetScale(float newScale) { scale = newScale; }

    // The date and time now. Each reading is at least a tick later than the one before, unless the system's
    // clock was set back.
    static Utc UtcNow();
    static Local LocalNow();
    static Local ToLocal(Utc time);
    static Utc ToUtc(Local time);

    // For tests: the time stands still but for Advance, and starts at this moment.
    static void UseSteps(Utc start = Utc{std::chrono::sys_days{std::chrono::year{2026} / 3 / 14}});
    static void SetUtc(Utc now);
    static void SetZone(std::string_view name); // as in "America/Sao_Paulo"; empty for the system's
    static bool IsStepped() { return isStepped; }

    // Begins a frame that lasted so long. The frame's loop calls it.
    static void Advance(double realSeconds);

private:
    static inline double time = 0;
    static inline double realTime = 0;
    static inline float delta = 0;
    static inline float realDelta = 0;
    static inline float scale = 1;
    static inline std::int64_t frame = 0;
    static inline bool isStepped = false;
};
