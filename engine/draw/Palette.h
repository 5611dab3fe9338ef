#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Classes.h"

#include <string>
#include <vector>

// The game's colours by name: assets/config/Palette.xml.
class Palette : public DataAsset {
public:
    // Null if there is none of this name.
    static const Color* Find(std::string_view name);

    using DataAsset::DataAsset;
    void Fields(FieldList& f) override;

private:
    struct Entry {
        std::string name;
        Color color;
        void Fields(FieldList& f);
    };
    std::vector<Entry> colors;
};
