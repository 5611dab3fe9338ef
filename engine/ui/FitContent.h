#pragma once
#include "engine/scene/Component.h"

#include <glm/vec2.hpp>

// Makes its object as large as what it shows: its text, its picture, or the children its layout arranges.
class FitContent : public Component {
public:
    bool fitsWidth = true;
    bool fitsHeight = true;
    glm::vec2 padding{0}; // room on each side, in and upright
    glm::vec2 minimum{0};
    glm::vec2 maximum{10000}; // a text that would be wider takes more lines

    void Fields(FieldList& f) override;
};
