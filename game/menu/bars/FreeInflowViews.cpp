/*
 * Picks texts and pictures by the FreeInflow value of the remote configuration, read anew whenever
 * a component is enabled. With "a" the labels say 500 and 75, with "b" 15000 and 600, otherwise
 * 15000 and 75.
 */
#include "game/menu/bars/FreeInflowViews.h"

#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/services/Services.h"

namespace {

bool IsInflow(std::string_view value) {
    return Services::Get<IDataService>()->RemoteConfig().FreeInflow == value;
}

}

void FacebookChipsAbText::Enabled() {
    text->text = IsInflow("a") ? "500" : "15000";
}

void FreeChipsAbTestText::Enabled() {
    text->text = IsInflow("b") ? "600" : "75";
}

void ScratcherAbTest::Enabled() {
    // The two conditions are opposites, so one card shows at a time; scratcherA also serves values
    // other than "b".
    scratcherA->SetActive(!IsInflow("b"));
    scratcherB->SetActive(IsInflow("b"));
}

void ScratcherAbTest::Fields(FieldList& f) {
    f("scratcherA", scratcherA);
    f("scratcherB", scratcherB);
}
