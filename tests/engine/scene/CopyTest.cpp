/*
 * Copies objects and checks what the copy takes over, what it points to, and what it costs. The
 * values travel through the fields a component declares, including structs and lists nested in
 * them. References to something inside the copied family are turned to its counterpart in the
 * copy, while others keep their target. Copies are also made from within the steps of the
 * original, and in great number while memory is watched.
 */
#include "tests/Allocations.h"
#include "tests/engine/scene/Probe.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// No component itself, just a value with fields. It holds references one and two levels below the
// component's own fields, so copying has to follow them down there.
struct Prize {
    std::string name;
    Ref<SceneObject> icon;
    std::vector<Ref<Probe>> winners;
    void Fields(FieldList& f) {
        f("name", name);
        f("icon", icon);
        f("winners", winners);
    }
};

struct Wheel : Component {
    std::vector<Prize> prizes;
    Prize best;
    Ref<SceneObject> outside;
    int unnamed = 0; // not among its fields

    void Fields(FieldList& f) override {
        f("prizes", prizes);
        f("best", best);
        f("outside", outside);
        f.Action("Stop", &Wheel::Stop);
    }
    void Stop() {}
};

}

TEST(Copy, has_the_present_values_and_refers_to_itself_within) {
    // Makes the class known under this name, so that the markup below can use it as a tag.
    Classes::AddForPanels<Wheel>("Wheel");
    SceneObject& original = Build(R"xml(<object name="wheel" tag="w" layer="3" size="10 20">
        <Wheel>
            <prizes><Prize name="car" icon="#icon" winners="#wheel #b"/><Prize name="hat"/></prizes>
            <best name="boat" icon="#wheel"/>
        </Wheel>
        <Probe note="a" other="#b" others="#b #wheel" press="#b.Write(now) #icon.SetActive(false)"/>
        <object name="icon"/>
        <object name="b" left="2"><Probe note="b" on="false"/></object>
    </object>)xml");
    Wheel& wheel = *original.Get<Wheel>();
    // These changes come after the object was built, so a copy made from the markup instead of the
    // present state would miss them.
    wheel.prizes[1].name = "cap";
    wheel.outside = &SceneObject::New("outside");
    wheel.unnamed = 5;
    original.Get<Probe>()->note = "a2";
    original.SetAngles({0, 0, 30});

    // The copy is put under its own original, so what is being copied gains a child in the
    // process.
    SceneObject& copy = original.Copy(&original);
    const Wheel& copied = *copy.Get<Wheel>();
    const Ref<SceneObject> icon = copy.Find("icon");
    const Ref<Probe> a = copy.Get<Probe>(), b = copy.Find("b")->Get<Probe>();
    EXPECT_EQ(copied.prizes[0].icon, icon);
    EXPECT_THAT(copied.prizes[0].winners, ElementsAre(a, b));
    EXPECT_EQ(copied.prizes[1].name, "cap");
    EXPECT_EQ(copied.best.icon, &copy);
    EXPECT_EQ(copied.outside, wheel.outside);
    // Not declared as a field, so it isn't carried over and has its initial value instead of 5.
    EXPECT_EQ(copied.unnamed, 0);
    EXPECT_EQ(a->note, "a2");
    EXPECT_EQ(a->other, b);
    EXPECT_THAT(a->others, ElementsAre(b, a));
    EXPECT_FALSE(b->IsOn());
    EXPECT_EQ(std::tuple(copy.name, copy.tag, copy.layer), std::tuple("wheel", "w", 3));
    EXPECT_EQ(copy.Size(), glm::vec2(10, 20));
    EXPECT_EQ(copy.Find("b")->Place(), original.Find("b")->Place());
    EXPECT_NEAR(copy.Angles().z, 30, 1e-4);

    TakeDiary();
    // Both probes called b would write the same words. It is the icon that tells whose objects
    // were reached: the copy's is switched off and the original's stays on.
    a->press.Run();
    EXPECT_EQ(TakeDiary(), "b.now");
    EXPECT_FALSE(icon->IsActive());
    EXPECT_TRUE(original.Find("icon")->IsActive());
}

TEST(Copy, can_be_made_in_any_step_of_its_original) {
    for (const std::string step : {"Created", "Enabled", "Started", "Frame", "Disabled", "Destroyed"}) {
        SCOPED_TRACE(step);
        Ref<SceneObject> copy;
        Probe::deeds = {{"a." + step, [&](Probe& it) {
                             // Renamed before copying, so that the copy has the new note too.
                             // Under the old one it would find this same deed in its own steps and
                             // copy itself again.
                             it.note = "copy of a";
                             copy = &it.Object().Copy();
                         }}};
        SceneObject& original = Build(R"(<object><Probe note="a"/></object>)");
        RunFrames();
        original.DestroyNow();
        EXPECT_THAT(TakeDiary(), HasSubstr("copy of a.Created copy of a.Enabled"));
        RunFrames();
        EXPECT_TRUE(copy);
        copy->DestroyNow();
    }
}

TEST(Copy, needs_no_more_memory_the_more_of_them_there_were) {
    SceneObject& original = SceneObject::New("wheel");
    original.Add<Wheel>();
    const auto copy = [&] {
        const Allocations allocations;
        original.Copy().DestroyNow();
        // Lets a frame pass within the measurement, so that what waits for the end of a frame is
        // counted with the copy that caused it.
        RunFrames();
        return allocations.SinceThen();
    };
    // The first rounds may still fill stores that are kept for later. After them the figure has to
    // stay exactly the same, and even a small growth per copy would show within 2000 rounds.
    for (int i = 0; i < 10; ++i) copy();
    const std::size_t usual = copy();
    for (int i = 0; i < 2000; ++i) ASSERT_EQ(copy(), usual) << i;
}
