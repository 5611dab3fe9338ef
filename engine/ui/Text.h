#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/IContent.h"
#include "engine/ui/TextContent.h"
#include "engine/ui/TextLayout.h"

// A text in its object's rectangle. In a direction without a size it has all the room it wants.
//
//     <Text style="dialog" text="Challenge" color="ink"/>
class Text : public Graphic, public IContent, public TextContent {
public:
    bool hasShadow = false; // for text that lies on bare cloth or on a picture

    Text();

    // The size that it wants, now.
    float ContentWidth() override;
    float ContentHeight(float width) override;
    void SetFreeSides(glm::vec2 free) override { freeSides = free; }

    // Where its characters stand in the object's own space, now.
    Rect CharacterPlace(std::size_t index);
    Rect CaretPlace(std::size_t index);
    std::size_t CharacterAt(glm::vec2 ownPoint);
    std::string_view LinkAt(glm::vec2 ownPoint);

    void Fields(FieldList& f) override;

protected:
    bool IsOutdated() override;
    void Paint(Brush& brush) override;

private:
    const TextLayout& Arranged();

    // The lower left of the room that it has in its object's rectangle.
    glm::vec2 Corner() const { return Object().Rectangle().min + freeSides; }

    glm::vec2 freeSides{0};
    TextLayout layout;
    int paintedVersion = 0;
    bool paintedShadow = false;
    TextLayout wide, narrow; // as it would be without a limit, and in another width
};
