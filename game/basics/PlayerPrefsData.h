#pragma once
#include "game/basics/PlayerPrefsUtility.h"

#include <string_view>

// A record that the phone keeps under a preference of its own.
class PlayerPrefsData {
public:
    virtual ~PlayerPrefsData() = default;

    virtual std::string_view PlayerPrefsKey() const = 0;
    virtual void Init() {} // what follows from its fields
    virtual void Save() const { PlayerPrefsUtility::SetObjectToJsonString(PlayerPrefsKey(), *this); }
    void Delete() const { Preferences::Remove(PlayerPrefsKey()); }

    virtual void Fields(FieldList& f) = 0;
};
