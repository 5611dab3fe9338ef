#pragma once
#include "engine/draw/Color.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Classes.h"

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// What an object's surface looks like: a shader with its colours, numbers and pictures, which go by names
// that start with "_". It is an asset in assets/config/materials:
//
//     <Material shader="glow" order="10" _Color="#F2C35E" _Blend="0"/>
//
// Objects whose materials have the same shader and pictures are drawn together, whatever colours and numbers
// each has. So a copy for one object costs nothing.
class Material : public DataAsset {
public:
    using DataAsset::DataAsset;

    // "table/Tile" is assets/config/materials/table/Tile.xml.
    static Ref<Material> Load(std::string_view path);
    Own<Material> Copy() const;

    const std::string& Shader() const { return shader; }
    // Of all that were loaded so far.
    static const std::vector<std::string>& UsedShaders() { return usedShaders; }

    // What has a lower number is drawn first; with equal ones what is farther from the camera.
    int Order() const { return order; }
    void SetOrder(int order);

    // Naming what no material has throws.
    Color GetColor(std::string_view name) const;
    void SetColor(std::string_view name, Color color);
    float GetNumber(std::string_view name) const;
    void SetNumber(std::string_view name, float number);
    void SetPicture(std::string_view name, Ref<Picture> picture);

    void Fields(FieldList& f) override;

    // All values, in the places that the table in Material.cpp gives their names.
    struct Values {
        std::array<Color, 4> colors;
        std::array<float, 4> numbers{};
        std::array<Ref<Picture>, 2> pictures;
    };
    const Values& All() const { return values; }

    // Another number after each change, and no two materials have the same.
    std::uint64_t Version() const { return version; }

private:
    template<class T>
    void Set(T& value, const std::type_identity_t<T>& newValue);

    static inline std::vector<std::string> usedShaders;

    std::string shader;
    int order = 0;
    Values values;
    std::uint64_t version = NextVersion();

    static std::uint64_t NextVersion();
};
