/*
 * Whenever it is enabled, shows the ribbon of Draw or Block as long as that game's tutorial is not
 * passed; for AllFive the image is left as it is.
 */
#include "game/menu/RibbonHidder.h"

#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/TutorialData.h"

void RibbonHidder::Fields(FieldList& f) {
    f("image", image);
    f("dominoMatchType", dominoMatchType);
}

void RibbonHidder::Enabled() {
    const TutorialData& tutorial = Services::Get<IDataService>()->Tutorial();
    if (dominoMatchType == DominoMatchType::Draw) image->SetActive(!tutorial.IsDrawTutorialPassed);
    if (dominoMatchType == DominoMatchType::Block) image->SetActive(!tutorial.IsBlockTutorialPassed);
}
