/*
 * Checks how often the offer of no ads follows a closed subscription offer, by the frequency and
 * the count in the remote configuration. The fixture gathers what happens in one string, and each
 * case compares it with what four closings should give.
 */
#include "engine/scene/Scenes.h"
#include "engine/store/Preferences.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/store/offers/NoAdsDialog.h"
#include "game/store/offers/NoAdsDownsellShowController.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "tests/game/net/OnlinePlayer.h"

namespace {

struct NoAdsDownsellTest : OnlinePlayer {
    std::string heard;

    // The player closes the offer of a subscription. What he hears of the other: "shown closed ".
    void CloseSubscriptionOffer() {
        const Callback<> closed(this, [this] { heard += "closed "; });
        // The right side runs first, so a callback raised inside TryShow would put "closed "
        // before "shown ". The controller lives for this line only, so what it counts has to be
        // kept outside of it.
        heard += NoAdsDownsellShowController(&data).TryShow({}, closed) ? "shown " : "no ";
        if (const Ref<NoAdsDialog> dialog = Scenes::Find<NoAdsDialog>()) dialog->OnClosePress();
        Wait(1);
    }
};

}

TEST_F(NoAdsDownsellTest, follows_as_often_as_the_configuration_says) {
    ShowDialogs();
    CloseSubscriptionOffer();
    EXPECT_EQ(heard, "no ") << "there is none";
    SceneObject::New("upsells").Add<UpsellScreenManager>().upsells = {
        {.upsellType = UpsellType::NoAds, .upsellDialogType = UniversalDialogType::NoAdsDialog}};
    struct Case {
        int frequency;
        int count;
        std::string heard;
    };
    const std::string shown = "shown closed ";
    // With 2 and 1, the second closing shows the dialog; the fourth would be due again, but the
    // count of 1 is used up. A count of -1 does not run out, while -2 shows nothing.
    for (const Case& c : {
             Case{1, 1, shown + "no no no "},
             Case{3, -1, "no no " + shown + "no "},
             Case{1, 2, shown + shown + "no no "},
             Case{2, 1, "no " + shown + "no no "},
             Case{-1, -1, shown + shown + shown + shown},
             Case{0, -1, "no no no no "},
             Case{1, 0, "no no no no "},
             Case{1, -2, "no no no no "},
         }) {
        heard.clear();
        // Both go before each case, so that none goes on counting where the last one ended.
        Preferences::Remove("noAdsDownsellShowFrequency");
        Preferences::Remove("noAdsDownsellShowCounter");
        data.RemoteConfig().NoAdsDownsellShowFrequency = c.frequency;
        data.RemoteConfig().NoAdsDownsellShowCount = c.count;
        for (int i = 0; i < 4; ++i) CloseSubscriptionOffer();
        EXPECT_EQ(heard, c.heard) << c.frequency << ", " << c.count;
    }
}
