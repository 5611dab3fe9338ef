#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Event.h"
#include "engine/scene/Host.h"

#include <cstddef>
#include <type_traits>
#include <utility>
#include <vector>

// What the desktop forms of the outside services share: they answer in a later frame, never inside the call,
// as the real ones do.
class DesktopService : public Host {
protected:
    static constexpr std::size_t mostKept = 100;

    // Of what it was told, the last ones can be looked at.
    template<class T>
    static void Keep(std::vector<T>& told, std::type_identity_t<T> news) {
        if (told.size() >= mostKept) told.erase(told.begin());
        told.push_back(std::move(news));
    }

    // The answer is found when its time has come.
    template<class Find>
    auto AnswerLater(Find find) {
        const AsyncResult<decltype(find())> result;
        CallLater(0, [result, find] { result.Complete(find()); });
        return result;
    }
    template<class... Args>
    void RaiseLater(const Event<Args...>& event, std::type_identity_t<std::decay_t<Args>>... args) {
        CallLater(0, [&event, args...] { event.Raise(args...); });
    }
};
