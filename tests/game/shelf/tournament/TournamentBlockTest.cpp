/*
 * Moves a block across the screen and checks when it counts as disabled or centered and which
 * state its card shows. The fixture writes a small view, loads it and keeps the block; each test
 * gets a new one. The block finds its place through the camera, so a test sets the position and
 * then runs frames before it looks. Showing and hiding go before the place: meanwhile the block
 * does not light up, even in the middle.
 */
#include "engine/draw/Screen.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "game/core/AllClasses.h"
#include "game/shelf/tournament/TournamentBlockBehavior.h"
#include "tests/engine/scene/Probe.h"

#include <gtest/gtest.h>

namespace {

// A block in front of a camera that sees a pixel as a unit.
struct TournamentBlockTest : testing::Test {
    Ref<TournamentBlockBehavior> block;

    TournamentBlockTest() {
        Clock::UseSteps();
        // The view below names its components, so their classes have to be known before it is
        // loaded.
        AddAllClasses();
        Screen::SetSize({1000, 500});
        WriteAsset("views/Carousel.xml", R"(
            <object name="Carousel">
                <object name="camera"><Camera flatHeight="500"/></object>
                <object name="block" position="0 0 10">
                    <TournamentBlockBehavior UICamera="#camera"/>
                    <object name="card">
                        <Animator>
                            <state name="Normal"/><state name="Highlighted"/><state name="ShowBigBlock"/><state name="HideBigBlock"/>
                        </Animator>
                    </object>
                </object>
            </object>)");
        block = Template::Load("Carousel")->Create().GetDown<TournamentBlockBehavior>();
        Frames::Run(0.1);
    }
    const std::string& Look() const { return block->Object().GetDown<Animator>()->State(); }
};

}

TEST_F(TournamentBlockTest, lights_up_near_the_middle_of_the_screen) {
    struct Case {
        float place; // in pixels
        bool isDisabled, isCentered;
    };
    // 200 pixels from the middle the block is disabled and at 150 it is not; it is centered at 15
    // but not at 25.
    for (const Case& at : {Case{350, false, false}, Case{300, true, false}, Case{485, false, true},
                           Case{515, false, true}, Case{525, false, false}, Case{700, true, false}}) {
        // The camera looks at 0, which is pixel 500, so pixel 350 is at -150.
        block->Object().SetPosition({at.place - 500, 0, 10});
        Frames::Run(0.1);
        Frames::Run(0.1);
        EXPECT_EQ(block->IsDisabled(), at.isDisabled) << at.place;
        EXPECT_EQ(block->IsCentered(), at.isCentered) << at.place;
        EXPECT_EQ(Look(), at.isDisabled ? "Normal" : "Highlighted") << at.place;
    }
}

TEST_F(TournamentBlockTest, rests_while_it_comes_and_goes) {
    block->Object().SetPosition({-400, 0, 10});
    Frames::Run(0.1);
    block->PrepareForShowRotation();
    EXPECT_EQ(block->Object().Scale().x, 0);
    // The middle would enable the block within a frame, had it not been prepared for showing.
    block->Object().SetPosition({0, 0, 10});
    Frames::Run(0.1);
    EXPECT_TRUE(block->IsDisabled());
    block->ShowBlock(true, nullptr);
    EXPECT_EQ(block->Object().Scale().x, 1);
    // After 0.6 seconds the showing is over and the place counts again.
    for (int i = 0; i < 6; ++i) Frames::Run(0.1);
    EXPECT_FALSE(block->IsDisabled());

    block->HideBlock(true, nullptr);
    Frames::Run(0.1);
    Frames::Run(0.1);
    EXPECT_EQ(Look(), "HideBigBlock");
}
