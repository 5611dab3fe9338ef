#pragma once
#include "tests/game/fingers/Glance.h"
#include "tests/game/fingers/PhoneNetwork.h"
#include "tests/game/fingers/TriedGame.h"

#include <optional>
#include <string>
#include <vector>

// A phone with the game, whose process runs a frame whenever it is told to, and stands still in between. So
// several phones and their server keep to one clock, and the same happens each time.
class Phone {
public:
    // The game starts with the first frame. The processes have to begin before there is a server in this one.
    explicit Phone(const std::filesystem::path& log);

    PhoneState state;

    void BeginFrame(double seconds);
    // Takes over what is seen now. Phones can run side by side in between.
    void EndFrame();

    void Do(const Deed& deed);
    // It starts again after so long.
    void Kill(double seconds = 0);
    // Without a frame until WakeUp.
    void FallAsleep();
    void WakeUp();
    bool IsRunning() const { return isRunning; }
    bool IsAsleep() const { return asleepSince.has_value(); }

    Glance glance;
    // Until somebody takes them.
    std::vector<std::int64_t> wins;
    std::vector<Glance::Fault> faults;

private:
    // What a game does in one go.
    struct Order {
        enum class Kind : std::uint8_t { Frame, Deed, WakeUp, End } kind;
        double seconds = 0;
        double time = 0; // since the players began, which stands in the phone's log
    };

    void Start();
    void Send(Order order, const std::string& text = {}) const;
    void Hear();

    [[noreturn]] static void StandBy(int line, const std::filesystem::path& log);
    [[noreturn]] static void Serve(int line);

    int line;
    bool isRunning = false;
    int starts = 0;
    double nextStart = 0;
    std::optional<double> asleepSince;
};
