/*
 * Holds flags by country code as a data asset: Load reads it from a path, and GetFlag searches its
 * entries.
 */
#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Classes.h"

#include <string>
#include <string_view>
#include <vector>

struct CodeFlag {
    std::string code; // two letters
    std::string fullName;
    Ref<Picture> flag;

    void Fields(FieldList& f);
};

// The flags of the players' countries.
class CountryCodes : public DataAsset {
public:
    using DataAsset::DataAsset;
    static Ref<CountryCodes> Load(std::string_view path) { return LoadData<CountryCodes>(path); }

    // What GetFlag gives for an empty code or one that no entry has.
    Ref<Picture> undefinedCountry;
    std::vector<CodeFlag> flags;

    Ref<Picture> GetFlag(std::string_view code) const;

    void Fields(FieldList& f) override;
};
