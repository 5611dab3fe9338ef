#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Observable.h"
#include "game/services/IEnvironmentService.h"

#include <string>

class Text;

class EnvironmentViewModel : public Host {
public:
    Observable<std::string> Current;
};

// A label with the name of the servers that the game plays with, for the team.
class EnvironmentView : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Started() override;

private:
    void Show(AppEnvironment environment);

    Ref<Text> txt;
    EnvironmentViewModel viewModel;
};
