/*
 * Checks what a Ref is worth over the life of its target. Destroy works with a delay, so a Ref
 * stays true until a frame has run, while DestroyNow ends the target at once. From then on the Ref
 * is false for good, equals nullptr and throws MissingObject when it is followed.
 */
#include "engine/text/Log.h"
#include "tests/LogLines.h"
#include "tests/engine/scene/Probe.h"

#include <gtest/gtest.h>

namespace {

struct ICounts {
    virtual ~ICounts() = default;
    virtual int Count() const = 0;
};
struct Counter : Component, ICounts {
    int Count() const override { return 7; }
};

// The one of its kind. The first stays.
struct Manager : Component {
    static inline Ref<Manager> I;
    void Created() override {
        if (I) return Object().Destroy();
        I = this;
    }
};

}

TEST(Ref, is_false_and_throws_once_its_target_is_gone) {
    SceneObject& object = SceneObject::New("box");
    const Ref<Counter> counter = &object.Add<Counter>();
    const Ref<ICounts> counts = counter;
    // Besides the object, twice, the list holds two empty entries: nullptr and a search that finds
    // nothing. In the end all four must behave alike.
    const std::vector<Ref<SceneObject>> list = {&object, nullptr, SceneObject::New("other").Find("none"),
                                                &object};
    EXPECT_EQ(counts->Count(), 7);
    EXPECT_EQ(object.Get<ICounts>(), counts);

    object.Destroy();
    EXPECT_TRUE(counter && counts && list[0]);
    RunFrames();
    EXPECT_FALSE(counter || counts);
    EXPECT_THROW(counter->Count(), MissingObject);
    EXPECT_THROW(*counts, MissingObject);
    for (const Ref<SceneObject>& entry : list) {
        EXPECT_FALSE(entry);
        EXPECT_EQ(entry, nullptr);
        EXPECT_THROW(entry->Path(), MissingObject);
    }

    // Neither does it mean whoever came after.
    for (int i = 0; i < 100; ++i) SceneObject::New("next").Add<Counter>();
    EXPECT_FALSE(counter || counts || list[0]);
}

TEST(Ref, cannot_be_made_to_what_has_ended) {
    SceneObject& object = SceneObject::New("box");
    Counter& counter = object.Add<Counter>();
    object.DestroyNow();
    const Ref<Counter> late = &counter;
    EXPECT_FALSE(late);
    EXPECT_THROW(counter.Object(), MissingObject);
    SceneObject::New("next").Add<Counter>();
    EXPECT_FALSE(late);
}

TEST(Ref, to_a_parent_that_is_gone_is_an_error_and_not_the_top_of_the_scene) {
    const Ref<SceneObject> shelf = &SceneObject::New("shelf");
    SceneObject& box = SceneObject::New("box");
    shelf->DestroyNow();
    // The number of roots shows that none of the failed calls left an object at the top of the
    // scene.
    const std::size_t roots = Scenes::Roots().size();
    EXPECT_THROW(SceneObject::New("lost", shelf), MissingObject);
    EXPECT_THROW(box.Copy(shelf), MissingObject);
    EXPECT_THROW(box.SetParent(shelf), MissingObject);
    EXPECT_EQ(Scenes::Roots().size(), roots);
}

TEST(Ref, of_a_singleton_never_holds_a_destroyed_copy) {
    const Ref<Manager> first = &SceneObject::New("first").Add<Manager>();
    const Ref<Manager> second = &SceneObject::New("second").Add<Manager>();
    RunFrames();
    EXPECT_EQ(Manager::I, first);
    EXPECT_FALSE(second);

    ExpectError("There is no scenes/Next.xml");
    // Even a scene without a file clears away the present one, and with it the first Manager.
    Scenes::Load("Next");
    RunFrames();
    EXPECT_FALSE(Manager::I);
    EXPECT_THROW(Manager::I->Path(), MissingObject);
    const Ref<Manager> third = &SceneObject::New("third").Add<Manager>();
    EXPECT_EQ(Manager::I, third);
}
