/*
 * Opens a window on a view model and checks that values, commands and rows pass between them, and
 * that its results and events end properly however it goes. The fixture hands the view model over
 * in a Bundle, and OnCreate takes it out and binds it to the widgets. The enter and exit
 * animations are one SlowAnimation, which a test completes by hand to decide when showing or
 * dismissing is over. The last test loads such a window from an XML file instead.
 */
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Bind.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ViewLocator.h"
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"

#include <gtest/gtest.h>

namespace {

struct OfferViewModel : Host {
    Observable<std::string> price{"500"};
    Observable<bool> isWanted;
    Observable<std::vector<std::string>> goods{{"avatar", "tiles"}};
    int bought = 0;
    // The command keeps a pointer to this object, so the view model has to stay where it was made.
    // The fixture moves its owning pointer, not the object.
    Command buy{[this] { ++bought; }};
};

struct OfferView : Window {
    Ref<OfferViewModel> viewModel;
    Ref<Text> price;
    Ref<Toggle> wanted;
    Ref<Button> buy;
    Ref<SceneObject> row;
    bool isCleanedUp = false;

    void OnCreate(const Bundle& bundle) override {
        viewModel = bundle.Get<OfferViewModel>("viewModel");
        price = &Object().Add<Text>();
        wanted = &Object().Add<Toggle>();
        buy = &Object().Add<Button>();
        SceneObject& list = SceneObject::New("list", &Object());
        row = &SceneObject::New("row", &list);
        // The row is the pattern for the others and stays switched off among them.
        row->SetActive(false);

        Bind(viewModel->price, price, &Text::text);
        // Here the player's change goes back to the view model too, unlike with the price.
        BindBothWays(viewModel->isWanted, wanted);
        Bind(viewModel->buy, buy);
        Bind(viewModel->goods, Ref(this), &OfferView::ShowGoods);
    }
    void ShowGoods(const std::vector<std::string>& goods) {
        ShowRows(goods, *row, [](SceneObject& shown, const std::string& good) { shown.name = good; });
    }
    // The names of all children in order, with the pattern row first, which is why the expected
    // texts begin with "row".
    std::string Goods() const {
        std::string names;
        for (const SceneObject* child : row->Parent()->Children()) names += child->name + " ";
        return names;
    }
};

// Ends when the test says so.
struct SlowAnimation : Component, IWindowAnimation {
    AsyncResult<> result;
    // Each start gets a fresh result and stores it, so a test completes the animation that began
    // last.
    AsyncResult<> Play() override { return result = {}; }
};

struct WindowTest : testing::Test {
    OfferView& window = SceneObject::New("window").Add<OfferView>();
    SlowAnimation& animation = window.Object().Add<SlowAnimation>();
    Ref<OfferViewModel> viewModel;

    WindowTest() {
        Own<OfferViewModel> made = Make<OfferViewModel>();
        // Taken before the move, which leaves the owning pointer empty. This reference does not
        // keep the view model alive.
        viewModel = made.get();
        Bundle bundle;
        bundle.Put("viewModel", std::move(made));
        bundle.Put("places", 3);
        EXPECT_EQ(bundle.Get<int>("places"), 3);
        // A value asked for as another type comes out as that type's empty value, not as a
        // conversion.
        EXPECT_EQ(bundle.Get<std::string>("places"), "");
        window.Create(bundle);
        window.enterAnimation = window.exitAnimation = &animation;
    }
};

struct Caller : Host {
    int dismissals = 0;
    void Hear() { ++dismissals; }
};

}

TEST_F(WindowTest, shows_its_view_model_now_and_after_each_change) {
    EXPECT_EQ(window.price->text, "500");
    viewModel->price = "450";
    EXPECT_EQ(window.price->text, "450");

    EXPECT_EQ(window.Goods(), "row avatar tiles ");
    viewModel->goods = std::vector<std::string>{"chips", "ring", "tiles"};
    EXPECT_EQ(window.Goods(), "row chips ring tiles ");
    // From three goods to one: the rows left over have to be gone right after the assignment,
    // without a frame.
    viewModel->goods = std::vector<std::string>{"token"};
    EXPECT_EQ(window.Goods(), "row token ");
}

TEST_F(WindowTest, tells_its_view_model_what_the_player_does) {
    window.wanted->SetValue(true);
    EXPECT_TRUE(viewModel->isWanted);
    viewModel->isWanted = false;
    EXPECT_FALSE(window.wanted->Value());

    // Nothing completes an animation in this test, and the click below has to count at once.
    window.Show(false);
    window.buy->Click();
    EXPECT_EQ(viewModel->bought, 1);
    viewModel->buy.isEnabled = false;
    window.buy->Click();
    EXPECT_EQ(viewModel->bought, 1);
}

TEST_F(WindowTest, reports_when_it_is_there_and_when_it_has_gone) {
    const AsyncResult<> shown = window.Show();
    EXPECT_TRUE(shown.IsPending());
    // The window's result waits for the animation and is done as soon as that is, without a frame.
    animation.result.Complete();
    EXPECT_TRUE(shown.IsDone());

    Caller caller;
    window.OnDismissed.Add(&caller, &Caller::Hear);
    const AsyncResult<> gone = window.Dismiss();
    window.buy->Click(); // too late
    EXPECT_EQ(viewModel->bought, 0);
    animation.result.Complete();
    EXPECT_TRUE(gone.IsDone());
    EXPECT_EQ(caller.dismissals, 1);
    // The window goes in the frames after its dismissal and takes the view model with it, which
    // empties the reference.
    Frames::Run(0.1);
    EXPECT_FALSE(viewModel);
}

TEST_F(WindowTest, ends_every_result_whatever_way_it_goes) {
    Caller caller;
    window.OnDismissed.Add(&caller, &Caller::Hear);
    const AsyncResult<> shown = window.Show();
    // Hiding while the window is still being shown cancels the first result instead of leaving it
    // pending.
    const AsyncResult<> hidden = window.Hide();
    EXPECT_TRUE(shown.IsCancelled());
    // The animation is not completed here, so destruction alone has to cancel the result and tell
    // the listener, once.
    window.Object().Destroy();
    Frames::Run(0.1);
    EXPECT_TRUE(hidden.IsCancelled());
    EXPECT_EQ(caller.dismissals, 1);
}

TEST_F(WindowTest, goes_with_its_scene_while_its_container_stays) {
    const Ref<WindowContainer> container = WindowContainer::Named("Upsells");
    const Ref<SceneObject> root = &container->Root();
    EXPECT_EQ(container, WindowContainer::Named("Upsells"));
    window.Object().SetParent(root);
    Caller caller;
    window.OnDismissed.Add(&caller, &Caller::Hear);
    // The scene has no file, which is logged as an error. The old scene goes all the same, and
    // that is what counts here.
    ExpectError("There is no scenes/Elsewhere.xml");
    Scenes::Load("Elsewhere");
    Frames::Run(0.1);
    EXPECT_FALSE(root);
    EXPECT_EQ(caller.dismissals, 1);
    // The container outlives its old root and has another one in the new scene.
    EXPECT_TRUE(container->Root().IsActiveInHierarchy());
}

TEST(ViewLocator, loads_a_view_by_its_path_into_a_container) {
    // The element in the XML below is looked up by this name, so the class has to be known before
    // the view is loaded.
    Classes::Add<OfferView>("OfferView");
    WriteAsset("views/UI/OfferView.xml",
               R"(<object name="OfferView" anchors="stretch"><OfferView/></object>)");
    ViewLocator locator;
    const Ref<WindowContainer> offers = WindowContainer::Named("Offers");
    const Ref<OfferView> offer = locator.LoadWindow<OfferView>("UI/OfferView", offers);
    ASSERT_TRUE(offer);
    EXPECT_EQ(offer->Object().Parent(), &offers->Root());

    ExpectError("UI/OfferView is no ");
    EXPECT_FALSE(locator.LoadWindow<SlowAnimation>("UI/OfferView", offers));
    ExpectError("There is no views/UI/Missing.xml");
    // A missing file gives two errors: one for the file and one because there is no view of the
    // wanted type.
    ExpectError("UI/Missing is no ");
    EXPECT_FALSE(locator.LoadWindow<OfferView>("UI/Missing"));
    // Only the first load succeeded; the one that asked for the wrong type must leave nothing in
    // the container.
    EXPECT_EQ(offers->Root().Children().size(), 1);
}
