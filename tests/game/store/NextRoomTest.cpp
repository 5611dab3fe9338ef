/*
 * Checks which pack and room are offered to a player with a given number of chips, how long the
 * offer after a match lasts, and how often the banner appears. The fixture sets up rooms with
 * rising wagers and a mixed list of packs. The choice is read from the controller's static view
 * data, and the tests move the clock by hand.
 */
#include "engine/scene/Scenes.h"
#include "engine/store/Preferences.h"
#include "engine/ui/Text.h"
#include "game/data/PromotionData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/store/offers/NextRoomDialog.h"
#include "game/store/offers/NextRoomDialogShowController.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "tests/game/net/OnlinePlayer.h"

namespace {

using Offer = NextRoomDialogShowController;
using namespace std::chrono;

// For who has played for long and bought nothing.
constexpr const char* bonusPack = "5f609d590dd069e4fa8bfead";

struct NextRoomTest : OnlinePlayer {
    NextRoomTest() {
        ShowDialogs();
        for (const auto& [name, wager] :
             {std::pair("Garden", 0), std::pair("Cellar", 500), std::pair("Harbour", 5000),
              std::pair("Tower", 20000), std::pair("Palace", 100000)}) {
            data.RoomsCollection().RoomFromServerDataTwoPlayers.push_back({.name = name, .wager = wager});
        }
        UpsellScreenManager& upsells = SceneObject::New("upsells").Add<UpsellScreenManager>();
        const auto add = [&](UpsellType type, const char* id, int chips) {
            upsells.upsells.push_back(
                {.upsellType = type, .dominoChipsAmount = chips, .ProductId = id, .discount = 2});
        };
        // The packs are in no order of size, and one has no chips and another a different type, so
        // the right one has to be searched for.
        add(UpsellType::NextRoom, "large", 200000);
        add(UpsellType::NextRoom, "unknown", 0);
        add(UpsellType::DominoChips, "other", 15000);
        add(UpsellType::NextRoom, "small", 10000);
        add(UpsellType::NextRoom, bonusPack, 9000);
    }

    // Opened after a match, it says how long it lasts; empty if there is none.
    std::string OfferAfterMatch(sys_seconds time) {
        Clock::SetUtc(time);
        if (!Offer::TryShowUpsell(6000, {})) return "";
        const Ref<NextRoomDialog> dialog = Scenes::Find<NextRoomDialog>();
        const std::string left = dialog->Object().Find("card/body/clock/time")->Get<Text>()->text;
        // Closed again, so that the next call starts without a dialog on the screen.
        dialog->Close();
        Wait(1);
        return left;
    }
};

}

TEST_F(NextRoomTest, the_smallest_pack_that_opens_a_better_room_is_offered) {
    struct Case {
        std::uint64_t chips;
        bool hasBought; // anything, ever
        std::string pack;
        const char* room;
    };
    Clock::SetUtc(Clock::UtcNow() + days(40));
    // A pack counts if chips and pack together reach a better room than the chips alone. With
    // 6000, the small pack gives 16000, still below the Tower's 20000, so the large one is taken.
    // With 10000 it gives exactly 20000, which is enough. With 11000 the bonus pack of 9000 would
    // do too, but it goes only to the one who has bought nothing.
    for (const Case& c : {
             Case{6000, true, "large", "Palace"}, // the small one opens nothing better than the Harbour
             Case{10000, true, "small", "Tower"}, Case{11000, true, "small", "Tower"},
             Case{11000, false, bonusPack, "Tower"}, Case{0, true, "small", "Harbour"},
             Case{100000, true, "", ""}, // he can enter them all
         }) {
        SCOPED_TRACE(c.chips);
        // The banner skips some looks, so without a new count a case could fail for that reason
        // alone.
        Preferences::Remove("bannerShowCounterTwoPlayers");
        data.Promotions().DidPurchase = c.hasBought;
        const NextRoomView last = Offer::currentViewData; // which a banner may still show
        EXPECT_EQ(Offer::ShouldShowBannerTwoPlayers(c.chips), !c.pack.empty());
        // Without a fitting pack the view data must stay as they were before the call.
        EXPECT_EQ(Offer::currentViewData.productView.id, c.pack.empty() ? last.productView.id : c.pack);
        EXPECT_EQ(Offer::currentViewData.room, c.pack.empty() ? last.room : c.room);
    }
}

TEST_F(NextRoomTest, the_offer_lasts_half_an_hour_of_a_day_and_rests_after_a_purchase) {
    data.Promotions().DidPurchase = true;
    const sys_seconds noon = sys_days(year(2026) / 3 / 14) + hours(12);
    // The half hour begins with the first offer at noon: a minute is left at 12:29 and nothing at
    // 12:30. The next day brings a new one.
    EXPECT_EQ(OfferAfterMatch(noon), "00:30:00");
    EXPECT_EQ(OfferAfterMatch(noon + minutes(29)), "00:01:00");
    EXPECT_EQ(OfferAfterMatch(noon + minutes(30)), "");
    EXPECT_EQ(OfferAfterMatch(noon + days(1)), "00:30:00");
    // The clock stands at day 1 here, so day 7 is six days after the purchase and still too early,
    // while day 8 is seven days after it.
    Offer::SetLastPurchaseDate();
    EXPECT_EQ(OfferAfterMatch(noon + days(7)), "");
    EXPECT_EQ(OfferAfterMatch(noon + days(8)), "00:30:00");
}

TEST_F(NextRoomTest, the_banner_shows_at_every_third_look) {
    std::string looks;
    // The chips stay the same, so only the count of looks decides: the first, fourth and seventh
    // show the banner.
    for (int i = 0; i < 7; ++i) looks += Offer::ShouldShowBannerFourPlayers(6000) ? 'x' : '-';
    EXPECT_EQ(looks, "x--x--x");
}
