/*
 * Holds values by key in memory, with adding and changing kept apart as two separate calls.
 */
#pragma once
#include "game/data/config/IConfig.h"

// One that is put together while the game runs.
class Config : public IConfig {
public:
    bool HasKey(std::string_view key) const override { return data.contains(key); }
    const Value* GetValue(std::string_view key) const override;
    std::vector<std::string> GetKeys() const override;
    // Hands out a copy, so changes to it don't reach this config.
    Data GetData() const override { return data; }

    // A key that is already there keeps its old value.
    void AddValue(std::string_view key, const Value& value) override { data.emplace(key, value); }
    void RemoveValue(std::string_view key) override;
    void SetValue(std::string_view key, const Value& value) override;

private:
    Data data;
};
