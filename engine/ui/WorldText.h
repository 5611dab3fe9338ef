#pragma once
#include "engine/draw/IWorldPart.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/TextContent.h"
#include "engine/ui/TextLayout.h"

#include <memory>

class GraphicBatch;

// A text that stands in the world, around its object's place: the count on a drop target, points that fly up.
// On the table of a match it looks as large as the same text in the interface.
class WorldText : public Graphic, public TextContent, public IWorldPart {
public:
    glm::vec2 room{0}; // in units of the interface; 0: as much as it wants
    bool hasShadow = false;
    int order = 30; // among all in the world: over the tiles, unless it is less than theirs

    WorldText();
    ~WorldText() override;

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Disabled() override;
    bool IsOutdated() override;
    void Paint(Brush& brush) override;

private:
    const SceneObject& Place() const override { return Object(); }
    int Order() const override { return order; }
    std::uint64_t Version() override;
    void Draw(const glm::mat4& toScreen) override;

    TextLayout layout;
    int paintedVersion = 0;
    bool paintedShadow = false;
    std::unique_ptr<GraphicBatch> batch;
};
