#pragma once
#include "engine/draw/Material.h"

class Image;

// Settings by which a picture is painted in other colours, without a drawing of its own.
class ShaderParams : public DataAsset {
public:
    using DataAsset::DataAsset;

    static Ref<ShaderParams> Load(std::string_view path) { return LoadData<ShaderParams>(path); }

    // Gives back the same material.
    virtual Material& GetModified(Material& material) const = 0;
    // Changes this picture alone. One without a material stays as it is.
    void SetModifiedInstance(Image& graphic) const;
};

// Gives a grey picture two colours: one where it is white, one where it is black, and mixed ones between. For
// an Image with the material "TwoColors".
class TwoColorsLerpParams : public ShaderParams {
public:
    using ShaderParams::ShaderParams;

    Color whiteColor;
    Color blackColor{0, 0, 0};
    Color tintColor;

    Material& GetModified(Material& material) const override;

    void Fields(FieldList& f) override;
};
