#pragma once
#include "engine/ui/Observable.h"

#include <functional>
#include <utility>

// Something a view-model does at the press of a button. While it is not enabled, its button does not react.
//
//     Command update{[this] { model->GoToMarket(); }};
class Command : public Host {
public:
    explicit Command(std::function<void()> action) : action(std::move(action)) {}

    Observable<bool> isEnabled{true};

    void Run() {
        if (isEnabled) action();
    }

private:
    std::function<void()> action;
};
