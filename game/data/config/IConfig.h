#pragma once
#include "game/data/config/Value.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// Values by key.
class IConfig {
public:
    using Data = std::map<std::string, Value, std::less<>>;

    virtual ~IConfig() = default;

    virtual bool HasKey(std::string_view key) const = 0;
    virtual const Value* GetValue(std::string_view key) const = 0; // none if there is no such key
    virtual std::vector<std::string> GetKeys() const = 0;
    virtual Data GetData() const = 0;

    virtual void AddValue(std::string_view key, const Value& value) = 0; // unless the key is there
    virtual void RemoveValue(std::string_view key) = 0;
    virtual void SetValue(std::string_view key, const Value& value) = 0; // if the key is there
};
