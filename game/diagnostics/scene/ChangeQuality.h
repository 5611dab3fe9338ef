#pragma once
#include "engine/scene/Component.h"

// For two buttons that have the game drawn more or less finely, a step at a time: what is made from then on.
class ChangeQuality : public Component {
public:
    void Increase();
    void Decrease();

    void Fields(FieldList& f) override;
};
