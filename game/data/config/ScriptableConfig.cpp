/*
 * Keeps a configuration as a plain list of pairs and looks a key up from the front, so the first
 * of two equal keys is the one found. AddValue leaves a key that exists alone, and SetValue
 * ignores one that does not.
 */
#include "game/data/config/ScriptableConfig.h"

#include <algorithm>

const Value* ScriptableConfig::GetValue(std::string_view key) const {
    const auto found = std::ranges::find(properties, key, &Property::key);
    // This points into the list, so it is good only until AddValue or RemoveValue moves the
    // entries.
    return found == properties.end() ? nullptr : &found->value;
}

std::vector<std::string> ScriptableConfig::GetKeys() const {
    std::vector<std::string> keys;
    for (const Property& property : properties) keys.push_back(property.key);
    return keys;
}

IConfig::Data ScriptableConfig::GetData() const {
    Data data;
    for (const Property& property : properties) data.emplace(property.key, property.value);
    return data;
}

void ScriptableConfig::AddValue(std::string_view key, const Value& value) {
    if (!HasKey(key)) properties.push_back({std::string(key), value});
}

void ScriptableConfig::RemoveValue(std::string_view key) {
    const auto found = std::ranges::find(properties, key, &Property::key);
    if (found != properties.end()) properties.erase(found);
}

void ScriptableConfig::SetValue(std::string_view key, const Value& value) {
    const auto found = std::ranges::find(properties, key, &Property::key);
    // Replaces the type together with the text.
    if (found != properties.end()) found->value = value;
}
