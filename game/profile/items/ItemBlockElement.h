#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/SceneObject.h"

#include <vector>

class Graphic;

// Something that the player owns or not, in a window that shows all there is.
class ItemBlockElement : public Component {
public:
    virtual void Press() {}

    void Fields(FieldList& f) override;

protected:
    void SetColor(bool isAvaliable) const;

    std::vector<Ref<Graphic>> changeColorImages;
    Color AVALIABLECOLOR{1, 1, 1, 1};
    Color UNAVALIABLECOLOR{0.5f, 0.5f, 0.5f, 1};
};
