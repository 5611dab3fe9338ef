#include "game/services/Services.h"

#include "engine/scene/Scenes.h"

#include <algorithm>
#include <vector>

namespace {

struct Entry {
    std::type_index type;
    std::string name;
    void* service;
    Own<Host> owned;
};

std::vector<Entry>& Entries() {
    static auto& entries = *new std::vector<Entry>;
    return entries;
}

}

void Services::Set(std::type_index type, std::string_view name, void* service, Own<Host> owned) {
    Entries().push_back({type, std::string(name), service, std::move(owned)});
}

void* Services::Find(std::type_index type, std::string_view name) {
    const auto found = std::find_if(Entries().begin(), Entries().end(), [&](const Entry& entry) {
        return entry.type == type && entry.name == name;
    });
    return found == Entries().end() ? nullptr : found->service;
}

// What the scenes hold uses the services, so it goes first. Of those the last one does: a service may use
// what was added before it.
void Services::Clear() {
    Scenes::EndAll();
    Host::FreeReleased(); // what ends may own others, and they look for services to their end
    while (!Entries().empty()) {
        Entries().pop_back();
        Host::FreeReleased();
    }
}
