#pragma once
#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <type_traits>
#include <typeinfo>

class Host;

// Thrown when something that has gone away is used.
class MissingObject : public std::runtime_error {
public:
    explicit MissingObject(const std::type_info& type);
};

namespace detail {

// The generation of every slot that a Host has or had. A Ref is good while its generation is the slot's.
inline std::uint32_t* slotGenerations = nullptr;

// 0 once the host has ended: nothing can refer to it any more.
std::uint32_t SlotOf(const Host& host);
[[noreturn]] void ThrowMissing(const std::type_info& type);

template<class T>
const Host* AsHost(const T* target) {
    if constexpr (std::is_base_of_v<Host, T>) {
        return target;
    } else {
        return dynamic_cast<const Host*>(target);
    }
}

}

// How anything refers to an object, a component or an asset that it does not own. It tests false once its
// target is destroyed, and using it then throws MissingObject. T may also be an interface that Hosts have.
template<class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) {
        const Host* host = target ? detail::AsHost(target) : nullptr;
        slot = host ? detail::SlotOf(*host) : 0;
        if (slot == 0) return;
        pointer = target;
        generation = detail::slotGenerations[slot];
    }
    template<class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Ref(const Ref<U>& other) : pointer(other.pointer),
                               slot(other.slot),
                               generation(other.generation) {}

    explicit operator bool() const { return pointer && detail::slotGenerations[slot] == generation; }

    // The target, or null once it is gone.
    T* Get() const { return *this ? pointer : nullptr; }
    // The target, or null if none was ever set. Throws once it is gone.
    T* GetSet() const { return pointer ? &**this : nullptr; }

    T& operator*() const {
        if (!*this) detail::ThrowMissing(typeid(Ref<T>));
        return *pointer;
    }
    T* operator->() const { return &**this; }

    // Two Refs are equal when both have gone or were never set, or when they mean the same target.
    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    template<class U>
    friend class Ref;

    T* pointer = nullptr;
    std::uint32_t slot = 0;
    std::uint32_t generation = 0;
};
