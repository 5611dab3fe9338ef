/*
 * Paints a text into a batch of its own and draws that batch at the object's place in the world.
 * Version refreshes the batch for the present pixel scale before giving its number, and IsOutdated
 * tells when painting anew is due.
 */
#include "engine/ui/WorldText.h"

#include "engine/draw/WorldPainter.h"
#include "engine/ui/Brush.h"
#include "engine/ui/CanvasPainter.h"
#include "engine/ui/GraphicBatch.h"

// The camera of a match, at its lowest, sees one unit of the table as large as so many of the interface.
constexpr float interfaceUnits = 78;

WorldText::WorldText() : batch(std::make_unique<GraphicBatch>()) {
    stopsPointers = false;
}

WorldText::~WorldText() = default;

void WorldText::Enabled() {
    Graphic::Enabled();
    WorldPainter::Add(*this);
}

void WorldText::Disabled() {
    Graphic::Disabled();
    WorldPainter::Remove(*this);
}

bool WorldText::IsOutdated() {
    layout.Arrange(*this, room);
    return layout.Version() != paintedVersion || hasShadow != paintedShadow;
}

void WorldText::Paint(Brush& brush) {
    layout.Arrange(*this, room);
    // IsOutdated compares with these two; if they were not noted here, the text would count as
    // outdated after every painting.
    paintedVersion = layout.Version();
    paintedShadow = hasShadow;
    // From interface units to those of the world: a text 78 wide covers 1.
    brush.Scale(1 / interfaceUnits);
    // The layout has its lower left at 0, so going back by half the room centres it on the object:
    // a room of 200 by 60 starts at -100, -30.
    brush.PaintText(layout, room * -0.5f, color, hasShadow);
}

std::uint64_t WorldText::Version() {
    batch->Refresh(Object(), {CanvasPainter::PixelsPerUnit(Object())});
    return batch->Version();
}

void WorldText::Draw(const glm::mat4& toScreen) {
    batch->Draw(toScreen * Object().World());
}

void WorldText::Fields(FieldList& f) {
    Graphic::Fields(f);
    TextContent::Fields(f);
    f("room", room);
    f("hasShadow", hasShadow);
    f("order", order);
}
