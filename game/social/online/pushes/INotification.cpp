/*
 * Writes the title, the body and then the data, sorted by key, into one string.
 */
#include "game/social/online/pushes/INotification.h"

#include <fmt/format.h>

std::string INotification::ToString() const {
    std::string text = fmt::format("{{Notification}} [Title]: {}, [Body]: {}", Title(), Body());
    for (const auto& [key, value] : Data()) text += fmt::format(", [{}]: {}", key, value);
    return text;
}
