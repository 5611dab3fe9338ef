/*
 * Runs the example of the engine's README as a real component: its view is loaded as a template,
 * two copies are created, one is taken by a click and the other runs out of time. The C++ example
 * on the page must occur word for word in this source, so an edit inside the quoted text, even a
 * new comment, has to be made on both sides.
 */
#include "engine/scene/Classes.h"
#include "engine/scene/Event.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/AllClasses.h"
#include "tests/ReadmePage.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

// An offer that can be taken for a minute.
class LuckyMinute : public Component {
public:
    Event<> OnTaken;

    void Take() {
        OnTaken.Raise();
        Object().Destroy();
    }

    void Fields(FieldList& f) override {
        f("seconds", seconds);
        f("time", time);
        f.Action("Take", &LuckyMinute::Take);
    }

protected:
    void Enabled() override { Start(CountDown()); }

private:
    Routine CountDown() {
        for (int left = seconds; left > 0; --left) {
            time->Print("0:{:02}", left);
            co_await Seconds(1);
        }
        Object().Destroy();
    }

    int seconds = 60;
    Ref<Text> time;
};

struct Buyer : Host {
    int taken = 0;
    void Take() { ++taken; }
};

}

TEST(Readme, has_examples_that_work) {
    const ReadmePage page("engine/README.md");
    const std::vector<std::string> code = page.Examples("cpp"), views = page.Examples("xml");
    ASSERT_EQ(code.size(), 1);
    ASSERT_EQ(views.size(), 1);
    EXPECT_THAT(ReadmePage::FileOfRepository("tests/engine/ReadmeTest.cpp"), testing::HasSubstr(code[0]));

    AddAllClasses();
    Classes::Add<LuckyMinute>("LuckyMinute");
    const OwnView ownView("LuckyMinute", views[0]);
    const Ref<Template> view = Template::Load("LuckyMinute");
    EXPECT_THAT(view->Errors(), testing::IsEmpty());

    // Both count down from the same moment; just one gets a listener and a click.
    const Ref<SceneObject> missed = &view->Create(), taken = &view->Create();
    Buyer buyer;
    taken->Get<LuckyMinute>()->OnTaken.Add(&buyer, &Buyer::Take);
    for (int i = 0; i < 10; ++i) Frames::Run(1);
    EXPECT_EQ(taken->GetDown<Button>()->Object().GetDown<Text>()->text, "Take it");
    taken->GetDown<Button>()->Click();
    Frames::Run(1);
    EXPECT_EQ(buyer.taken, 1);
    // Taking the offer destroys its object, which empties the reference.
    EXPECT_FALSE(taken);

    // Eleven frames of one second have run, ten before the click and one after it: 60 - 11 = 49.
    EXPECT_EQ(missed->Find("Card/time")->Get<Text>()->text, "0:49");
    // With these 50 the total is 61 seconds, past the 60 after which the countdown destroys its
    // object.
    for (int i = 0; i < 50; ++i) Frames::Run(1);
    EXPECT_FALSE(missed);
}
