#pragma once
#include "engine/ui/Window.h"

class Button;
class Text;

// How strong a match's bots are meant to be, and who at the table is one. Whoever opens it gives it the match
// as "MatchData".
class DebugMatchInfoView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    Ref<Text> text;
    Ref<Button> bttnClose;
};
