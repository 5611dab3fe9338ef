#pragma once
#include "engine/scene/Host.h"

#include <string>
#include <string_view>

// What a component is drawn with: an asset that it shares with others or, once it wants to change something,
// a copy of its own. A copy of the component gets its own copy of that.
template<class T>
class Shared {
public:
    using AssetClass = T; // as a field it is read like an asset

    Shared() = default;
    Shared(Ref<T> asset) : asset(asset) {}
    Shared(const Shared& other) : asset(other.asset), own(other.own ? other.own->Copy() : nullptr) {}
    Shared& operator=(const Shared& other) {
        if (this == &other) return *this;
        asset = other.asset;
        own = other.own ? other.own->Copy() : nullptr;
        return *this;
    }

    // The copy, made now if there is none.
    T& OwnCopy() {
        if (!own) own = asset->Copy();
        return *own;
    }
    bool IsOwn() const { return bool(own); }

    T* Get() const { return own ? own.get() : asset.Get(); }
    explicit operator bool() const { return Get(); }
    T* operator->() const { return own ? own.get() : &*asset; }
    T& operator*() const { return *operator->(); }

private:
    Ref<T> asset;
    Own<T> own;
};

template<class T>
bool ParseValue(std::string_view path, Shared<T>& shared) {
    shared = path.empty() ? Ref<T>() : T::Load(path);
    return path.empty() || shared;
}
template<class T>
std::string PrintValue(const Shared<T>& shared) {
    return shared ? shared->ResourcePath() : std::string();
}
