#include "game/store/UpsellScreenManager.h"
#include "engine/scene/SceneObject.h"

#include <gtest/gtest.h>

TEST(UpsellScreenManager, offers_the_smallest_pack_that_is_enough) {
    UpsellScreenManager& store = SceneObject::New("store").Add<UpsellScreenManager>();
    EXPECT_EQ(store.GetClosestUpsellToPurchase(1, StoreBuyableItem::DominoChips), nullptr);
    store.upsells = {{.id = "tokens", .tokensAmount = 3000},
                     {.id = "large", .dominoChipsAmount = 20000},
                     {.id = "small", .dominoChipsAmount = 1000},
                     {.id = "middle", .dominoChipsAmount = 5000}};
    struct Case {
        int missing;
        const char* offer;
    };
    for (const Case& test : {Case{0, "small"}, Case{1000, "small"}, Case{1500, "middle"}, Case{5001, "large"},
                             Case{90000, "large"}}) {
        EXPECT_EQ(store.GetClosestUpsellToPurchase(test.missing, StoreBuyableItem::DominoChips)->id,
                  test.offer)
            << test.missing;
    }
}
