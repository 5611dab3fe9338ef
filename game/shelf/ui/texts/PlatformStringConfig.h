/*
 * Holds pairs of a system's name and a text, which are filled through Fields and read through
 * GetValue.
 */
#pragma once
#include "engine/scene/Classes.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A text that differs from system to system.
class PlatformStringConfig : public DataAsset {
public:
    struct PlatformString {
        std::string platform; // "Android"
        std::string value;

        void Fields(FieldList& f);
    };

    using DataAsset::DataAsset;

    // Returns a copy of the text, so the result does not depend on how long the asset lives.
    std::optional<std::string> GetValue(std::string_view platform) const;

    void Fields(FieldList& f) override;

private:
    std::vector<PlatformString> platformStrings;
};
