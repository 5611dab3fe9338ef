/*
 * Builds one small tree and looks things up in it, rearranges it and takes parts away. One of its
 * branches is inactive from the beginning, so the searches, moves and delayed endings can be
 * compared between objects that are awake and asleep. Where the order of children matters, their
 * names are strung together and compared as a word.
 */
#include "tests/engine/scene/Probe.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

// Has nothing to do with Component, so finding a coin by it means asking components for an
// interface they also implement.
struct IShiny {
    virtual ~IShiny() = default;
};
struct Coin : Component, IShiny {};

std::string Order(const SceneObject& parent) {
    std::string names;
    for (const SceneObject* child : parent.Children()) names += child->name;
    return names;
}

SceneObject& Tree() {
    Classes::AddForPanels<Coin>("Coin");
    return Build(R"(<object name="top"><Probe note="top"/>
        <object name="a"><object name="x"><Probe note="ax"/></object></object>
        <object name="b" active="false"><Coin/><object name="x"><Probe note="bx"/></object></object>
        <object name="c"><Probe note="c"/><Coin/><object name="x"/></object></object>)");
}

}

TEST(Object, finds_others_by_name_class_and_interface) {
    SceneObject& top = Tree();
    const Ref<SceneObject> ax = top.Find("a/x"), cx = top.Find("c/x");
    EXPECT_EQ(ax->Path(), "top/a/x");
    // A path starts at the direct children, so an x deeper down isn't found by its bare name. A
    // missing step or an empty path gives an empty result.
    EXPECT_FALSE(top.Find("x") || top.Find("a/y") || top.Find(""));

    EXPECT_EQ(cx->GetUp<Probe>()->note, "c");
    EXPECT_EQ(ax->Parent()->GetUp<Probe>()->note, "top");
    EXPECT_EQ(cx->GetUp<IShiny>(), top.Find("c")->Get<Coin>());
    // The way up from a/x leads over a and top, and the coins in b and c lie beside it.
    EXPECT_FALSE(ax->GetUp<IShiny>());

    const auto notes = [&](bool withInactive) {
        std::string notes;
        for (const Ref<Probe>& probe : top.GetAllDown<Probe>(withInactive)) notes += probe->note + " ";
        return notes;
    };
    EXPECT_EQ(notes(false), "top ax c ");
    EXPECT_EQ(notes(true), "top ax bx c ");
    // The coin in b comes first in the tree, but b is inactive and is passed over unless inactive
    // objects are asked for as well.
    EXPECT_EQ(top.GetDown<Coin>(), top.Find("c")->Get<Coin>());
    EXPECT_EQ(top.GetDown<IShiny>(true), top.Find("b")->Get<Coin>());
}

TEST(Object, keeps_its_children_in_the_order_given) {
    SceneObject& top = Tree();
    const Ref<SceneObject> a = top.Find("a"), c = top.Find("c");
    c->SetIndex(0);
    EXPECT_EQ(Order(top), "cab");
    a->SetLast();
    EXPECT_EQ(Order(top), "cba");
    // The index is the place after the move: c is taken out of "cba", and at index 1 of the
    // remaining "ba" that gives "bca".
    c->SetIndex(1);
    EXPECT_EQ(Order(top), "bca");
    EXPECT_EQ(c->Index(), 1);
    // Coming back from another parent puts it at the end, whatever its place was before.
    a->SetParent(c);
    a->SetParent(&top);
    EXPECT_EQ(Order(top), "bca");
    // The x lies below top, so this would close a circle. It is refused before anything has
    // changed.
    EXPECT_THROW(top.SetParent(a->Find("x")), std::invalid_argument);
    EXPECT_EQ(Order(top), "bca");
}

TEST(Object, that_moves_to_a_sleeping_parent_sleeps_too) {
    SceneObject& top = Tree();
    TakeDiary();
    // The move alone makes c inactive, through its new parent, and it is told so as if it had been
    // switched off. Without a parent it wakes again.
    top.Find("c")->SetParent(top.Find("b"));
    EXPECT_EQ(TakeDiary(), "c.Disabled");
    top.Find("b/c")->SetParent(nullptr);
    EXPECT_EQ(TakeDiary(), "c.Enabled");
}

TEST(Object, can_be_destroyed_after_some_time_even_asleep) {
    // The tree is built by the first of the two initialisers, so b can be looked up in the second.
    // It is inactive, and its time must run nevertheless.
    const Ref<SceneObject> a = Tree().Find("a"), b = Scenes::FindObject("top/b");
    a->Destroy(0.3f);
    b->Destroy(0.3f);
    RunFrames(2);
    EXPECT_TRUE(a && b);
    RunFrames(1);
    EXPECT_FALSE(a || b);
}
