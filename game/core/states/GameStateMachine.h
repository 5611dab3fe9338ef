#pragma once
#include "game/core/states/IGameStateMachine.h"

#include <map>
#include <typeindex>

// Has one object for each state of the application, and one of them is the present one.
class GameStateMachine : public Host, public IGameStateMachine {
public:
    template<class State, class... Args>
    void AddState(Args&&... args) {
        states[typeid(State)] = Make<State>(std::forward<Args>(args)...);
    }

    // Ends a state's work with the game. It stays the present one if it is.
    template<class State>
    void Dispose() {
        Dispose(typeid(State));
    }

private:
    IExitableState& ChangeState(const std::type_info& state) override;
    void Dispose(const std::type_info& state);

    Ref<IExitableState> currentState;
    std::map<std::type_index, Own<IExitableState>> states;
};
