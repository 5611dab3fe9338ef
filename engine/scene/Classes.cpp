/*
 * Keeps class descriptions in one table by name and points at the same entries from a second table
 * by type. Both tables are made at first use and never freed, so a pointer from Find stays good
 * until the program ends.
 */
#include "engine/scene/Classes.h"

#include <string>
#include <typeindex>
#include <unordered_map>

namespace {

std::unordered_map<std::string, ClassInfo>& ByName() {
    static auto& classes = *new std::unordered_map<std::string, ClassInfo>;
    return classes;
}

std::unordered_map<std::type_index, const ClassInfo*>& ByType() {
    static auto& classes = *new std::unordered_map<std::type_index, const ClassInfo*>;
    return classes;
}

}

void Classes::Add(const ClassInfo& info, const std::type_info& type) {
    const auto [added, isNew] = ByName().try_emplace(std::string(info.name), info);
    // The address can be kept, as this kind of map does not move its entries when it grows.
    ByType()[type] = &added->second;
}

const ClassInfo* Classes::Find(std::string_view name) {
    const auto found = ByName().find(std::string(name));
    return found == ByName().end() ? nullptr : &found->second;
}

const ClassInfo* Classes::Find(const std::type_info& type) {
    const auto found = ByType().find(type);
    return found == ByType().end() ? nullptr : found->second;
}
