#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Component.h"

#include <vector>

class Image;

// The pictures of a block that have one colour together.
struct MainMenuBlock {
    std::vector<Ref<Image>> images;

    void Fields(FieldList& f);
};

// Gives the blocks of a menu the colours of a palette, and their own ones back. How far one can see through
// them stays as it is.
class MainMenuBlocksColorBehavior : public Component {
public:
    void ColorizeBlocks();
    void ColorizeBlocksWithPreviousColor();
    void SaveOldColors();

    void Fields(FieldList& f) override;

private:
    void Colorize(const std::vector<Color>& colors) const;

    std::vector<Color> colorPalette; // one a block
    std::vector<MainMenuBlock> mainMenuBlocks;
    std::vector<Color> previousColors;
};
