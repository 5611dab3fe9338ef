#pragma once
#include "engine/ui/Image.h"
#include "game/ui/theme/ShaderParams.h"

// Paints a picture by settings of its own.
class ShaderTuner : public Component {
public:
    Ref<Image> graphic; // the one beside it if none is set
    Ref<ShaderParams> shaderParams;

    void Fields(FieldList& f) override {
        f("graphic", graphic);
        f("shaderParams", shaderParams);
    }

protected:
    void Created() override {
        if (!graphic) graphic = Object().Get<Image>();
        if (graphic && shaderParams) shaderParams->SetModifiedInstance(*graphic);
    }
};
