#pragma once
#include <chrono>
#include <functional>

// A share of what happens on the network in a frame: in its first step all that has arrived is heard and
// answered, again and again until nothing moves any more. Then what takes too long is ended.
//
// So a game and a server in one process talk within one frame, however often it goes back and forth. A
// stepped clock would run far ahead of anybody outside this process: its frames wait a little for those. On a
// clock that runs by itself a crowd does not hold up the frame: what is left is for the next one.
class Traffic {
public:
    Traffic();
    Traffic(const Traffic&) = delete;
    Traffic& operator=(const Traffic&) = delete;

    // Connects at the next frame's beginning. So a game that tries again at once after each error does so
    // once a frame.
    void ConnectNextFrame(std::function<void()> connect);

    // Whether the last frame had no time for all that had arrived.
    static bool IsBehind();

    // For tests: those outside have their turn between two frames.
    static void WaitForNobody();

protected:
    ~Traffic() = default;

private:
    using Time = std::chrono::steady_clock;

    static void RunFrame();
    static void Settle(int& patience, Time::time_point end);

    // Sends and hears what can be now. Whether anything moved.
    virtual bool Move() { return false; }
    // Does what is due by the clock. Whether there was any.
    virtual bool KeepTime() { return false; }
    // Whether somebody outside this process may owe an answer.
    virtual bool WaitsForOthers() const { return false; }
};
