#pragma once
#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

#include <functional>
#include <memory>
#include <string>
#include <utility>

// What components, view-models and services have in common: others can hold a Ref to it, it can listen to
// events, and it can own routines. All three end with it. Its memory stays until the frame is over and its
// last routine has gone, so whatever of it is running can go on to its end.
class Host {
public:
    Host();
    virtual ~Host();
    Host(const Host&) = delete;
    Host& operator=(const Host&) = delete;

    // Runs the routine at once up to its first wait. The handle is empty if it ended there, or if this
    // host may not run routines now.
    Handle Start(Routine routine);
    template<class T>
    HandleOf<T> Start(RoutineOf<T> routine);

    void Stop(const Handle& routine);
    void StopAllRoutines();

    // Ends all that was added with Event::AddForNow. A component that is switched off does so by itself.
    void StopListening() { ++listeningTurn; }

    // Calls the operation after some seconds of game time, in the routines' turn, unless this host has
    // ended by then. Survives a deactivation. The returned call can be cancelled with Stop.
    template<class T, class... Args>
    Handle CallLater(float seconds, void (T::*operation)(Args...), std::type_identity_t<Args>... args) {
        T* self = static_cast<T*>(this);
        return CallLater(seconds, [=] { (self->*operation)(args...); });
    }
    Handle CallLater(float seconds, std::function<void()> call);

    bool IsEnded() const { return isEnded; }

    // What the log calls this host: an object's path, or a service's class.
    virtual std::string Path() const;

    // Frees those that were released. The frame's loop calls it last.
    static void FreeReleased();

protected:
    // Whether routines started by this host run. A component says no while its object is inactive.
    virtual bool MayRunRoutines() const { return !isEnded; }

    // Refs turn false, routines and event handlers end. The memory stays until it is released.
    void End();

private:
    template<class... Args>
    friend class Event;
    friend struct HostRelease;
    friend class Routines;
    friend class SceneObject;
    friend class routines::Pin;
    friend std::uint32_t detail::SlotOf(const Host& host);

    Handle StartFrame(routines::Frame routine);

    // Ends the host, and leaves it to be freed.
    void Release();

    std::uint32_t slot;
    std::uint32_t pins = 0;
    routines::Task* firstTask = nullptr;
    std::uint32_t listeningTurn = 1; // grows whenever it stops listening
    bool isEnded = false;
    bool isFreeable = false;
};

struct HostRelease {
    void operator()(Host* host) const { host->Release(); }
};

// Owns a service or a view-model, which ends when this lets go of it.
template<class T>
using Own = std::unique_ptr<T, HostRelease>;

template<class T, class... Args>
Own<T> Make(Args&&... args) {
    return Own<T>(new T(std::forward<Args>(args)...));
}

template<class T>
HandleOf<T> Host::Start(RoutineOf<T> routine) {
    auto result = routine.ShareResult();
    return HandleOf<T>(StartFrame(std::move(routine)), std::move(result));
}
