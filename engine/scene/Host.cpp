/*
 * Tracks which hosts are still there and delays the freeing of their memory. Each takes a slot,
 * whose generation grows when the host ends, so that old Refs can be told from those to the slot's
 * next host. Release ends a host and queues it, and FreeReleased later deletes it unless it is
 * pinned.
 */
#include "engine/scene/Host.h"

#include "engine/scene/Errors.h"

#include <vector>

namespace {

// Slots are never given back to the system, so that an old Ref can always be asked.
struct Slots {
    std::vector<std::uint32_t> generations{0}; // the first is for hosts that have ended
    std::vector<std::uint32_t> unused;

    std::uint32_t Take() {
        if (unused.empty()) {
            generations.push_back(1);
            // Growing may move the vector, so the shared pointer has to be set anew.
            detail::slotGenerations = generations.data();
            return static_cast<std::uint32_t>(generations.size() - 1);
        }
        const std::uint32_t slot = unused.back();
        unused.pop_back();
        return slot;
    }
    void GiveBack(std::uint32_t slot) {
        // If a host in slot 5 with generation 1 ends, the next one to take slot 5 has generation
        // 2.
        ++generations[slot];
        unused.push_back(slot);
    }
};

Slots& AllSlots() {
    static Slots& slots = *new Slots; // never destroyed: statics of the game may hold Refs
    return slots;
}

std::vector<Host*>& Released() {
    static auto& released = *new std::vector<Host*>;
    return released;
}

}

MissingObject::MissingObject(const std::type_info& type)
    : std::runtime_error("Missing object: " + Errors::TypeName(type)) {}

std::uint32_t detail::SlotOf(const Host& host) {
    return host.slot;
}

void detail::ThrowMissing(const std::type_info& type) {
    throw MissingObject(type);
}

Host::Host() : slot(AllSlots().Take()) {}

Host::~Host() {
    // Covers hosts deleted without Release. After Release this does nothing.
    End();
}

void Host::End() {
    if (isEnded) return;
    isEnded = true;
    // The slot goes back before the routines are stopped, so whatever runs as they end already
    // finds this host ended. The member becomes 0, the slot of ended hosts.
    AllSlots().GiveBack(std::exchange(slot, 0));
    Routines::StopAll(*this, true);
}

void Host::Release() {
    End();
    Released().push_back(this);
}

void Host::FreeReleased() {
    for (std::size_t i = 0; i < Released().size(); ++i) { // one may have owned others
        // Copied out first, since deleting a host may release others and so move the list.
        Host* host = Released()[i];
        host->isFreeable = true;
        // A pinned host survives this but leaves the list, so this loop does not come to it again.
        // isFreeable stays set on it.
        if (host->pins == 0) delete host;
    }
    Released().clear();
}

Handle Host::Start(Routine routine) {
    return StartFrame(std::move(routine));
}

Handle Host::StartFrame(routines::Frame routine) {
    return Routines::Start(*this, std::move(routine));
}

void Host::Stop(const Handle& routine) {
    Routines::Stop(routine);
}

void Host::StopAllRoutines() {
    Routines::StopAll(*this, false);
}

Handle Host::CallLater(float seconds, std::function<void()> call) {
    return Routines::CallLater(*this, seconds, std::move(call));
}

std::string Host::Path() const {
    return Errors::TypeName(typeid(*this));
}
