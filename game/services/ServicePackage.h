#pragma once
#include "engine/scene/Host.h"

#include <utility>
#include <vector>

// The services that are components of the first scene.
class ServicePackage {
public:
    explicit ServicePackage(std::vector<Ref<Host>> services) : package(std::move(services)) {}

    // The first one of this class or interface, if there is any.
    template<class T>
    Ref<T> TryGetService() const {
        for (const Ref<Host>& service : package) {
            if (T* found = dynamic_cast<T*>(service.Get())) return found;
        }
        return nullptr;
    }
    const std::vector<Ref<Host>>& TryGetAllServices() const { return package; }

private:
    std::vector<Ref<Host>> package;
};
