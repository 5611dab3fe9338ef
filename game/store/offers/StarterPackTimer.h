#pragma once
#include "engine/scene/Component.h"

#include <optional>

class Text;

// Shows for how long the starter pack is still offered: "09:42", and "00:00" from its end on.
class StarterPackTimer : public Component {
public:
    void Fields(FieldList& f) override { f("timerText", timerText); }

protected:
    void Frame() override;

private:
    Ref<Text> timerText;
    std::optional<long> shownSeconds;
};
