#pragma once
#include "engine/ui/Arranger.h"
#include "engine/ui/IContent.h"

#include <glm/vec2.hpp>
#include <tuple>

// Makes its object as large as what it shows: its text, its picture, or the children its layout arranges.
class FitContent : public Arranger {
public:
    bool fitsWidth = true;
    bool fitsHeight = true;
    glm::vec2 padding{0}; // stays free on each side, across and upright
    glm::vec2 minimum{0};
    glm::vec2 maximum{10000}; // a text that would be wider takes more lines

    // What the object should measure now.
    float Width() const;
    float Height(float width) const;
    bool Fits(int direction) const { return direction == 0 ? fitsWidth : fitsHeight; }

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    bool IsOutdated() override;
    void Arrange() override;

private:
    glm::vec2 Wanted() const;

    Ref<IContent> content;
    bool isWatched = false; // a layout's children and rule are watched already
    std::tuple<bool, bool, glm::vec2, glm::vec2, glm::vec2, glm::vec2> arranged;
};
