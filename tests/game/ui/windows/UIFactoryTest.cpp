/*
 * Checks which view the factory picks for an offer and for the daily missions, and which view
 * model it hands over. The fixture writes a small view file for each name a test wants, and the
 * one component in it keeps the bundle it was created with, so a test can read the view model back
 * out of the window. The members build on each other in the order of declaration: folder, classes,
 * services, assets, factory.
 */
#include "game/core/UIFactory.h"
#include "engine/scene/Frames.h"
#include "game/core/AllClasses.h"
#include "game/daily/DailyMissionsViewModel.h"
#include "game/data/DataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/MissionsData.h"
#include "game/data/player/UserData.h"
#include "game/services/AssetProvider.h"
#include "game/services/Services.h"
#include "game/store/upsells/NoAdsUpsellView.h"
#include "game/ui/texts/LocalizationService.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"

#include <gtest/gtest.h>

namespace {

// Any of the views that are still to come.
struct PlainView : Window {
    Bundle given;
    void OnCreate(const Bundle& bundle) override { given = bundle; }
};

struct UIFactoryTest : testing::Test {
    DataFolder folder;
    const bool hasClasses = (AddAllClasses(), true);
    IDataService& data = Services::Add<IDataService>(Make<DataService>());
    LocalizationService& texts = Services::Add<LocalizationService>(
        Make<LocalizationService>(Services::Get<IDataService>(), Ref<NetworkService>()));
    ViewLocator& locator = Services::Add<ViewLocator>(Make<ViewLocator>());
    Own<AssetProvider> assets = Make<AssetProvider>();
    // It is given the bare pointer of assets, so it has to be declared after them: it is then made
    // later and destroyed earlier.
    Own<UIFactory> factory = Make<UIFactory>(assets.get());

    ~UIFactoryTest() override { Services::Clear(); }

    // The templates are forgotten last, so that the next load reads the file just written. The
    // object carries the name of the view, which is what tells the views apart.
    static void AddView(const std::string& name) {
        Classes::Add<PlainView>("PlainView");
        WriteAsset("views/UI/" + name + ".xml", "<object name=\"" + name + "\"><PlainView/></object>");
        Template::ForgetAll();
    }
};

}

TEST_F(UIFactoryTest, who_is_new_is_offered_something_else_than_who_has_played_for_long) {
    ExpectError("There are no texts"); // beside the views of this test
    for (const char* view :
         {"NoAdsUpsellTwoLifetime", "NoAdsUpsellLifetime", "NoAdsUpsell_android", "NoAdsUpsellTrial_android"})
        AddView(view);
    struct Case {
        const char* flow;
        bool isNew;
        const char* name;
        const char* view;
        const char* firstProduct;
    };
    for (const Case& c : {
             Case{"b", true, "NoAdsMainMenu", "NoAdsUpsellTwoLifetime", "pw_no_ads_bundle_new_4.99"},
             Case{"b", false, "NoAdsMainMenuTrial", "NoAdsUpsellLifetime", "pw_no_ads_bundle_new_9.99"},
             Case{"a", true, "NoAdsMainMenu", "NoAdsUpsell_android", "com.velmora.pipwright.iap.23"},
             Case{"a", false, "NoAdsMainMenuTrial", "NoAdsUpsellTrial_android",
                  "com.velmora.pipwright.iap.23"},
         }) {
        data.RemoteConfig().NoAdsUpsellFlow = c.flow;
        // The two versions sit right at the boundary: 1.36.0 counts as new and 1.35.9 does not.
        data.User().version = c.isNew ? "1.36.0" : "1.35.9";
        const Ref<Window> upsell = factory->CreateUpsell(c.name, WindowContainer::Default(), {});
        ASSERT_TRUE(upsell) << c.view;
        EXPECT_EQ(upsell->Object().name, c.view);
        const auto viewModel =
            upsell->Object().Get<PlainView>()->given.Get<NoAdsUpsellViewModel>("viewModel");
        EXPECT_EQ(viewModel->Buttons().at(0).productId, c.firstProduct);
    }
    EXPECT_FALSE(factory->CreateUpsell("Anything", WindowContainer::Default(), {}));
}

TEST_F(UIFactoryTest, the_progress_of_a_mission_is_new_until_it_has_been_shown) {
    data.Missions().SetValues({{.type = MissionType::WinMatch, .progress = 1, .goal = 3}});
    // Progress goes from 1 to 3, so the next view has a difference of 2 to show, and the claim is
    // new as well.
    data.Missions().SetValues({{.type = MissionType::WinMatch, .progress = 3, .goal = 3, .isClaimed = true}});
    WriteAsset("views/Other.xml", "<object/>");
    // No view of that name is there yet, so nothing is shown, and this failed try must not use up
    // the difference.
    EXPECT_FALSE(factory->CreateDailyMissionsView());
    AddView("DailyMissionsView");
    const auto show = [&] {
        const Ref<Window> window = factory->CreateDailyMissionsView();
        return window->Object()
            .Get<PlainView>()
            ->given.Get<DailyMissionsViewModel>("viewModel")
            ->Missions()
            .at(0);
    };
    // The initializers run from left to right, and the first call marks the progress as shown, so
    // the second has 3 - 3 = 0 left.
    const MissionDisplayConfig first = show(), second = show();
    EXPECT_EQ(first.ProgressDifference, 2);
    EXPECT_TRUE(first.EarnClaim());
    EXPECT_EQ(second.ProgressDifference, 0);
    EXPECT_FALSE(second.EarnClaim());
}
