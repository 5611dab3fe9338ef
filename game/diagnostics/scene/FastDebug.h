#pragma once
#include "engine/scene/Component.h"
#include "game/diagnostics/logs/LogMessages.h"

#include <optional>

class Text;

// Collects the log's errors in the text beside it, or all lines.
class FastDebug : public Component {
public:
    bool all = false;

    void Fields(FieldList& f) override { f("all", all); }

protected:
    void Created() override;
    void Destroyed() override { messages.reset(); }

private:
    void Add(std::string_view message, LogType type);

    Ref<Text> txt;
    std::optional<LogMessages> messages;
};
