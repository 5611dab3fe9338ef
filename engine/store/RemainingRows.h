#pragma once
#include "engine/store/StoredValues.h"

#include <filesystem>
#include <string>
#include <vector>

struct RemainingRow {
    std::string key;
    StoredValues::Value value;
    std::string mark; // tells whose it is, and whether it is whole
};

// All rows of StoredValues on those pages of a damaged file that can still be read. SQLite itself finds none
// beyond a lost page that would lead there.
std::vector<RemainingRow> FindRemainingRows(const std::filesystem::path& file);
