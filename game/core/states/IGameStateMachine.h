#pragma once
#include "game/core/states/IState.h"

#include <concepts>
#include <typeinfo>
#include <utility>

// Leads the application from one state to another:
//
//     MainManager::gStateMachine->Enter<MatchState>({.matchType = MatchType::LocalAllFive});
class IGameStateMachine {
public:
    virtual ~IGameStateMachine() = default;

    // The present state is left first, also when it is entered anew.
    template<class State>
        requires std::derived_from<State, IState>
    void Enter() {
        static_cast<State&>(ChangeState(typeid(State))).Enter();
    }
    template<class State>
    void Enter(typename State::Payload payload) {
        static_cast<State&>(ChangeState(typeid(State))).Enter(std::move(payload));
    }

protected:
    virtual IExitableState& ChangeState(const std::type_info& state) = 0;
};
