#pragma once
#include "game/core/states/IGameStateMachine.h"

#include <map>
#include <typeindex>

class ServicePackage;

class GameStateMachine : public Host, public IGameStateMachine {
public:
    explicit GameStateMachine(const ServicePackage& servicePackage);

    // Ends a state's work with the game. It stays the present one if it is.
    template<class State>
    void Dispose() {
        Dispose(typeid(State));
    }

private:
    template<class State, class... Args>
    void AddState(Args&&... args) {
        states[typeid(State)] = Make<State>(std::forward<Args>(args)...);
    }

    IExitableState& ChangeState(const std::type_info& state) override;
    void Dispose(const std::type_info& state);

    Ref<IExitableState> currentState;
    std::map<std::type_index, Own<IExitableState>> states;
};
