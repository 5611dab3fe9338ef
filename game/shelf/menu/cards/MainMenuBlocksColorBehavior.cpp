/*
 * Paints menu blocks from a palette and can put back the colours noted before. Both ways go
 * through Colorize, which pairs colours and blocks by index, so the order of the two lists
 * matters.
 */
#include "game/shelf/menu/cards/MainMenuBlocksColorBehavior.h"

#include "engine/ui/Image.h"

#include <algorithm>

void MainMenuBlock::Fields(FieldList& f) {
    f("images", images);
}

void MainMenuBlocksColorBehavior::Fields(FieldList& f) {
    f("colorPalette", colorPalette);
    f("mainMenuBlocks", mainMenuBlocks);
    f.Action("ColorizeBlocks", &MainMenuBlocksColorBehavior::ColorizeBlocks);
    f.Action("ColorizeBlocksWithPreviousColor",
             &MainMenuBlocksColorBehavior::ColorizeBlocksWithPreviousColor);
}

void MainMenuBlocksColorBehavior::SaveOldColors() {
    previousColors.clear();
    // One colour stands for the whole block, that of its first image. A block without images makes
    // at() throw.
    for (const MainMenuBlock& block : mainMenuBlocks) previousColors.push_back(block.images.at(0)->color);
}

void MainMenuBlocksColorBehavior::ColorizeBlocks() {
    // Has to come before Colorize, which overwrites the colours that are noted here.
    SaveOldColors();
    Colorize(colorPalette);
}

void MainMenuBlocksColorBehavior::ColorizeBlocksWithPreviousColor() {
    Colorize(previousColors);
}

void MainMenuBlocksColorBehavior::Colorize(const std::vector<Color>& colors) const {
    // With three colours and five blocks, the first three blocks are painted and the other two
    // stay as they are. Before anything was saved, the list of previous colours is empty and
    // nothing is painted.
    for (std::size_t i = 0; i < std::min(colors.size(), mainMenuBlocks.size()); ++i) {
        for (const Ref<Image>& image : mainMenuBlocks[i].images)
            image->color = colors[i].WithAlpha(image->color.a);
    }
}
