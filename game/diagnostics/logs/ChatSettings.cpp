#include "game/diagnostics/logs/ChatSettings.h"

#include "game/data/StringExtensions.h"

#include <cstdlib>
#include <utility>

namespace {

std::string Variable(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

}

ChatSettings ChatSettings::Read() {
    return {Variable("PIPWRIGHT_CHAT_TOKEN"), Variable("PIPWRIGHT_CHAT_CHANNEL"),
            Variable("PIPWRIGHT_CHAT_ADDRESS"), Variable("PIPWRIGHT_CHAT_WEBHOOK")};
}

std::string ChatSettings::Hide(std::string text, std::string_view secret) {
    if (!secret.empty()) StringExtensions::ReplaceAll(text, secret, "***");
    return text;
}

std::string ChatSettings::HideAddress(std::string text, std::string_view address) {
    const std::size_t host = address.find("://");
    const std::size_t way = host == address.npos ? host : address.find('/', host + 3);
    return way < address.size() - 1 ? Hide(std::move(text), address.substr(way)) : text;
}
