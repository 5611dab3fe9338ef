/*
 * Takes the prizes that the game can show and claims them from the server's own code, to see that
 * the purse grows by the whole amount. The first test reads them from the remote config, the
 * second from the XML of the views. Both end in ExpectPaid, which uses the names and reasons that
 * the game's own functions give, so the two sides have to agree on these words too.
 */
#include "engine/scene/EnumNames.h"
#include "engine/store/Files.h"
#include "engine/text/Json.h"
#include "game/core/AllClasses.h"
#include "game/data/MiniGamesWinData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/config/ScriptableConfig.h"
#include "game/data/config/ViewConfigs.h"
#include "game/data/goods/StoreBuyableItemUtility.h"
#include "game/net/NetworkService.h"
#include "server/Claims.h"

#include <gtest/gtest.h>
#include <pugixml.hpp>

namespace {

// Whoever wins it has it to the last chip.
void ExpectPaid(StoreBuyableItem type, int amount, CurrencyFlowPlace reason) {
    const std::string_view what = StoreBuyableItemUtility::ToString(type);
    const std::string_view why = NetworkService::GetWinningReasonString(reason);
    // A new account for each prize, so that earlier winnings have no influence on this one.
    PlayerAccount account;
    const std::int64_t* purse = account.Purse(what);
    // Without a purse of that name there is nothing to read below. The assertion leaves this
    // helper alone, and the caller goes on to the next prize.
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
    // A config that can't be read stops the test here; otherwise the loop would have nothing to
    // check and pass.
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

// They stand in their views.
TEST(Prizes, of_the_games_for_a_token_are_paid_in_full) {
    struct Game {
        std::string view;
        MiniGameType type;
    };
    for (const Game& game : {Game{"SpinwheelWindow", MiniGameType::Spinwheel},
                             Game{"Scratcher", MiniGameType::Scratcher}, Game{"HiLo", MiniGameType::HiLo}}) {
        pugi::xml_document view;
        // A file that fails to load leaves an empty document, which the count of prizes below then
        // reports.
        view.load_file((Files::ResourceFolder() / "views/minigames" / (game.view + ".xml")).c_str());
        int prizes = 0;
        for (const pugi::xpath_node& found : view.select_nodes("//*[@amount > 0]")) {
            // A node without a type counts as chips.
            const auto type =
                EnumNames<MiniGamePrizeType>::Find(found.node().attribute("type").as_string("Chips"));
            ASSERT_TRUE(type);
            const MiniGamesWinData won{game.type, TokenType::Free, *type,
                                       found.node().attribute("amount").as_int()};
            ExpectPaid(won.WinType(), won.WinAmount, won.GameToCurrencyFlowPlace());
            ++prizes;
        }
        EXPECT_GE(prizes, 5) << game.view;
    }
}
