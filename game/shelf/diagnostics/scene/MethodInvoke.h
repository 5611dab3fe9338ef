/*
 * Lets a template fire an action list or a typed event through one Invoke, at once or after a
 * delay. The parameter pack decides at compile time which of the two ev is and how Raise fires it.
 * Fields follows the same split, so both places must agree.
 */
#pragma once
#include "engine/scene/Event.h"
#include "game/shelf/diagnostics/scene/MethodInvokeBase.h"

#include <array>
#include <tuple>
#include <type_traits>
#include <utility>

// The actions of a template, or with parameters an event that is told them.
//
//     <MethodInvoke delay="0.5" ev="#shop.Close"/>
template<class... Parameters>
class MethodInvoke : public MethodInvokeBase {
public:
    static constexpr bool isPlain = sizeof...(Parameters) == 0;

    std::tuple<Parameters...> parameters; // "param", or "param1" and so on
    std::conditional_t<isPlain, Actions, Event<Parameters...>> ev;

    void Invoke() override {
        // A delay of zero or less raises within this call, before Invoke returns.
        if (delay > 0) {
            CallLater(delay, &MethodInvoke::Raise);
        } else {
            Raise();
        }
    }

    void Fields(FieldList& f) override {
        MethodInvokeBase::Fields(f);
        if constexpr (isPlain) {
            f("ev", ev);
        } else {
            // Here the template sets the values alone. The event isn't listed, so listeners are
            // added in code.
            ListParameters(f, std::index_sequence_for<Parameters...>());
        }
    }

private:
    void Raise() {
        if constexpr (isPlain) {
            ev.Run();
        } else {
            // The values are read from the tuple when the event is raised, so a change made during
            // the delay still counts.
            std::apply([this](const Parameters&... values) { ev.Raise(values...); }, parameters);
        }
    }
    template<std::size_t... indexes>
    void ListParameters(FieldList& f, std::index_sequence<indexes...>) {
        // There are names for three parameters, so a fourth needs one here first. A single
        // parameter is called "param" without a number.
        constexpr std::array names = {"param1", "param2", "param3"};
        (f(sizeof...(Parameters) == 1 ? "param" : names[indexes], std::get<indexes>(parameters)), ...);
    }
};
