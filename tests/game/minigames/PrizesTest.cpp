#include "engine/text/Json.h"
#include "game/core/AllClasses.h"
#include "game/data/RemoteConfigData.h"
#include "game/data/ScriptableConfig.h"
#include "game/data/ViewConfigs.h"
#include "game/net/NetworkService.h"
#include "game/store/StoreBuyableItemUtility.h"
#include "server/Claims.h"

#include <gtest/gtest.h>

namespace {

// Whoever wins it has it to the last chip.
void ExpectPaid(StoreBuyableItem type, int amount, CurrencyFlowPlace reason) {
    const std::string_view what = StoreBuyableItemUtility::ToString(type);
    const std::string_view why = NetworkService::GetWinningReasonString(reason);
    PlayerAccount account;
    const std::int64_t* purse = account.Purse(what);
    ASSERT_TRUE(purse) << what;
    const std::int64_t before = *purse;
    Claims::Take(account, what, amount, why, "");
    EXPECT_EQ(*purse - before, amount) << what << " of " << why;
}

}

TEST(Prizes, that_the_team_has_set_are_paid_in_full) {
    AddAllClasses();
    RemoteConfigData data;
    data.Update(*ScriptableConfig::Load("RemoteConfig"));

    std::vector<BeforeMatchmakingSpinwheelViewConfig> wheels;
    ASSERT_TRUE(Json::Read(data.BeforeMatchConfig, wheels));
    for (const auto& wheel : wheels) {
        for (const auto& prize : wheel.items)
            ExpectPaid(prize.type, prize.amount, CurrencyFlowPlace::BeforeMatchmakingSpinwheel);
    }
    RouletteFreeChipsConfig lights;
    ASSERT_TRUE(Json::Read(data.RouletteFreeChipsConfig, lights));
    for (const auto& prize : lights.items)
        ExpectPaid(StoreBuyableItem::DominoChips, prize.amount, CurrencyFlowPlace::FreeChipsRouletteView);
    for (const auto& prize : data.ScratcherItems)
        ExpectPaid(StoreBuyableItem::DominoChips, prize.amount, CurrencyFlowPlace::Scratcher);
}
