#pragma once
#include "engine/scene/Event.h"

#include <utility>

// A value of a view-model. Whoever shows it is told of each change (see Bind.h).
//
//     Observable<std::string> header;
//     header = "Welcome back";
template<class T>
class Observable : public Host {
public:
    explicit Observable(T value = {}) : value(std::move(value)) {}

    Event<const T&> OnChanged;

    const T& Get() const { return value; }
    operator const T&() const { return value; }

    void Set(const T& newValue) {
        if (newValue == value) return;
        value = newValue;
        OnChanged.Raise(value);
    }
    Observable& operator=(const T& newValue) {
        Set(newValue);
        return *this;
    }

private:
    T value;
};
