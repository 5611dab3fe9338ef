#pragma once
#include "engine/scene/Host.h"

#include <any>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>

// What a window is created with, by name: its view-model under "viewModel", a result to complete. The
// view-model lives as long as a copy of the bundle; the window keeps one.
class Bundle {
public:
    template<class T>
    void Put(const std::string& name, Own<T> host) {
        values[name] = std::shared_ptr<Host>(host.release(), HostRelease());
    }
    template<class T>
    void Put(const std::string& name, T value) {
        values[name] = std::move(value);
    }

    // A Ref to a view-model, a copy of anything else; empty if there is none of this name and class.
    template<class T>
    auto Get(const std::string& name) const {
        const auto found = values.find(name);
        const std::any nothing;
        const std::any& value = found == values.end() ? nothing : found->second;
        if constexpr (std::is_base_of_v<Host, T>) {
            const auto* host = std::any_cast<std::shared_ptr<Host>>(&value);
            return Ref<T>(host ? dynamic_cast<T*>(host->get()) : nullptr);
        } else {
            const T* copied = std::any_cast<T>(&value);
            return copied ? *copied : T();
        }
    }

private:
    std::unordered_map<std::string, std::any> values;
};
