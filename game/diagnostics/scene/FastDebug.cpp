/*
 * Listens to the log from creation to destruction, and appends each line that passes the filter to
 * the text.
 */
#include "game/diagnostics/scene/FastDebug.h"

#include "engine/ui/Text.h"

void FastDebug::Created() {
    txt = Object().Get<Text>();
    messages.emplace(
        [this](std::string_view message, std::string_view, LogType type) { Add(message, type); });
}

void FastDebug::Add(std::string_view message, LogType type) {
    if (all || type == LogType::Error || type == LogType::Exception) txt->text.append(message).append("\n");
}
