#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

// Opens what the links in the text beside it name: <link=terms> or <link=privacy>.
class DocumentLinks : public Component, public IPointerClick {
public:
    void PointerClick(const PointerEvent& event) override;
};
