#pragma once
#include "engine/ui/Alignment.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/IContent.h"
#include "engine/ui/Sides.h"

#include <vector>

class FitContent;
class LayoutPart;

// Arranges the children of its object: the base of Row, Column and Grid. Inactive children take no room.
//
// A child keeps the size that it has, unless a FitContent or a LayoutPart on it says otherwise, or the layout
// stretches it. Stretched children share the room evenly.
class Layout : public Arranger, public IContent {
public:
    Sides padding;
    Across across = Across::Left; // where the children lie in the room that is left
    Upright upright = Upright::Top;
    bool isReversed = false; // the last child comes first

    void Fields(FieldList& f) override;

protected:
    // A child as the layout sees it.
    struct Item {
        SceneObject* object;
        LayoutPart* part; // null if it has none
        FitContent* fit;

        // 0: how wide it wants to be, 1: how high with this width. Who grows into free room may begin with
        // nothing.
        float Wanted(int direction, float width, bool grows = false) const;
    };
    // Those that it arranges, in their order.
    const std::vector<Item>& Items();
    // Where something begins in the object's rectangle when so much room is left: 0: from the left, 1: from
    // the top.
    float Start(int direction, float free) const;
    static void Put(Place& place, int direction, float start, float size);

private:
    std::vector<Item> items;
};
