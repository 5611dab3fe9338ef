/*
 * Checks which tier of chips or bones the store offers a player who cannot pay a price. The tests
 * fill the store's list by hand, set what the user owns, and compare the id of the tier that comes
 * back. The data service has to exist before the store is added, and the fixture holds a reference
 * to that service's user, so a change to it shows in the next question to the store.
 */
#include "game/store/upsells/UpsellScreenManager.h"
#include "engine/scene/SceneObject.h"
#include "game/data/DataService.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

using Dialog = UniversalDialogType;

struct UpsellScreenManagerTest : testing::Test {
    DataFolder folder;
    UserData& user = Services::Add<IDataService>(Make<DataService>()).User();
    UpsellScreenManager& store = SceneObject::New("store").Add<UpsellScreenManager>();

    // A destructor's body runs before the members go, so the services are cleared while their
    // folder still exists.
    ~UpsellScreenManagerTest() override { Services::Clear(); }
};

}

TEST_F(UpsellScreenManagerTest, offers_the_smallest_tier_with_what_is_missing) {
    ExpectError("There is no tier of DominoChips");
    EXPECT_EQ(store.GetClosestUpsellToPurchase(1, StoreBuyableItem::DominoChips), nullptr);
    store.upsells = {
        {.id = "bones",
         .upsellType = UpsellType::GoldBones,
         .upsellDialogType = Dialog::UpsellGoldBonesTier1},
        {.id = "new rooms", .upsellDialogType = Dialog::NewRoomsOffer, .dominoChipsAmount = 2000},
        {.id = "large", .upsellDialogType = Dialog::UpsellRoomTier3, .dominoChipsAmount = 20000},
        {.id = "small", .upsellDialogType = Dialog::UpsellRoomTier1, .dominoChipsAmount = 1000},
        {.id = "middle", .upsellDialogType = Dialog::UpsellRoomTier2, .dominoChipsAmount = 5000},
        {.id = "middle too", .upsellDialogType = Dialog::UpsellRoomTier5, .dominoChipsAmount = 5000},
        {.id = "large too", .upsellDialogType = Dialog::UpsellRoomTier10, .dominoChipsAmount = 20000}};
    struct Case {
        std::uint64_t owned;
        int price;
        const char* tier;
    };
    // With 1400 owned of 2500, the missing 1100 is more than the tier of 1000, so the first of the
    // two 5000 tiers is due. The room offer of 2000 would cover 1500 and is still passed over. If
    // no tier is enough, the last of the largest is given. With 5,000,000,000 owned nothing is
    // missing, but an unsigned 2500 - owned would wrap to a huge want.
    for (const Case& c : {
             Case{0, 1500, "middle"}, Case{0, 1000, "small"}, Case{1400, 2500, "middle"},
             Case{1500, 2500, "small"}, Case{0, 5001, "large"}, Case{0, 2147483647, "large too"},
             Case{5'000'000'000, 2500, "small"}, // asked for no reason
         }) {
        user.dominoChipsAmount = c.owned;
        EXPECT_EQ(store.GetClosestUpsellToPurchase(c.price, StoreBuyableItem::DominoChips)->id, c.tier)
            << c.price << " with " << c.owned;
    }
    EXPECT_EQ(store.GetClosestUpsellToPurchase(90, StoreBuyableItem::GoldBones)->id, "bones");
    EXPECT_EQ(store.GetUpsell(UpsellType::NoAds, Dialog::NoAdsDialog).upsellDialogType, Dialog::Error);
}
