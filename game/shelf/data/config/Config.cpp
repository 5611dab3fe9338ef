/*
 * Looks up, lists, changes and drops the entries of a map; a missing key gives null or is passed
 * over.
 */
#include "game/shelf/data/config/Config.h"

const Value* Config::GetValue(std::string_view key) const {
    const auto found = data.find(key);
    return found == data.end() ? nullptr : &found->second;
}

std::vector<std::string> Config::GetKeys() const {
    std::vector<std::string> keys;
    for (const auto& [key, value] : data) keys.push_back(key);
    return keys;
}

void Config::RemoveValue(std::string_view key) {
    const auto found = data.find(key);
    if (found != data.end()) data.erase(found);
}

// Changes only a key that is there; a new one has to come in through AddValue.
void Config::SetValue(std::string_view key, const Value& value) {
    const auto found = data.find(key);
    if (found != data.end()) found->second = value;
}
