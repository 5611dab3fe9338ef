#pragma once
#include "engine/scene/Component.h"

#include <string_view>

class Button;

// Begins a match of Draw or Block against bots whom the server chooses, in the room that was played in last.
class MatchRunner {
public:
    // Who asked for it is written to the log.
    static void RunDrawOrBlock(std::string_view from);
};

// A button that does so.
class MatchRunnerButton : public Component {
public:
    void RunMatchDraw() { MatchRunner::RunDrawOrBlock("RunMatchDraw"); }

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    Ref<Button> button;
};
