#pragma once
#include "engine/scene/Callback.h"
#include "game/ui/DialogBehavior.h"

#include <string>

class Text;

// A message with one button. A text without words is not shown, and a button without a label says "Close".
class UniversalDialog : public DialogBehavior {
public:
    Callback<> OnButtonPress;

    void Initialize(const std::string& headerText, const std::string& text, const std::string& buttonText);
    void HideDialog() override;

    void Fields(FieldList& f) override;

protected:
    void Frame() override;

    Ref<Text> header;
    Ref<Text> mainText;

private:
    Ref<Text> buttonLabel;
};
