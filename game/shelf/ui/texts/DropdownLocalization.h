#pragma once
#include "engine/scene/Component.h"

class DropDown;

// Its choices are written as keys in the template, and shown in the language that the player has when he
// first sees them.
class DropdownLocalization : public Component {
public:
    Ref<DropDown> dropdown;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
};
