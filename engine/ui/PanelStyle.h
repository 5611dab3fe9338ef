#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Corners.h"

#include <string>
#include <string_view>

// How a panel looks: a rounded face with a vertical gradient and a border inside its shape, an edge below it,
// and a soft shadow. The styles of the game have names and stand in assets/config/PanelStyles.xml.
struct PanelStyle {
    std::string name;
    Color top{0, 0, 0, 0};
    Color bottom{0, 0, 0, 0};
    Corners radius;
    float border = 0;
    Color borderColor;
    float edge = 0; // how far the edge is seen below the face
    Color edgeColor;
    float shadow = 0; // how far the shadow lies below the edge
    float shadowBlur = 0;
    Color shadowColor{0, 0, 0, 0};

    // An unknown name gives a loud pink and a log line.
    static const PanelStyle& Named(std::string_view name);

    bool operator==(const PanelStyle&) const = default;

    // All but the name.
    void Parts(FieldList& f);
};

// On the way from one look to another. The shape is that of the second.
PanelStyle Lerp(const PanelStyle& from, const PanelStyle& to, float t);

bool ParseValue(std::string_view text, PanelStyle& style);
std::string PrintValue(const PanelStyle& style);
