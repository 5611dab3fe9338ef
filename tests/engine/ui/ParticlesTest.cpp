/*
 * Follows particles from their start to their target by counting those in flight and the coins
 * that reach a purse through OnArrived. Frames of chosen lengths stand for the time that passes,
 * so the counts can be worked out beforehand.
 */
#include "engine/ui/Particles.h"
#include "engine/scene/Frames.h"

#include <gtest/gtest.h>

namespace {

struct Purse : Component {
    int coins = 0;
    void Add() { ++coins; }
};

}

TEST(Particles, fly_in_bursts_and_tell_when_each_has_arrived) {
    Purse& purse = SceneObject::New("purse").Add<Purse>();
    Particles& coins = SceneObject::New("coins").Add<Particles>();
    coins.burst = 5;
    coins.rate = 10;
    coins.life = {0.5f, 0.9f};
    coins.target = &purse.Object();
    coins.OnArrived.Add(&purse, &Purse::Add);
    Frames::Run(0.01);
    EXPECT_EQ(coins.Count(), 0);

    coins.Play();
    EXPECT_EQ(coins.Count(), 5);
    Frames::Run(0.4);
    // The burst of 5 and 10 * 0.4 = 4 more.
    EXPECT_EQ(coins.Count(), 9);
    coins.Stop();
    // Now 0.49 seconds old at most, just short of the shortest life of 0.5.
    Frames::Run(0.09);
    EXPECT_EQ(purse.coins, 0);
    for (int i = 0; i < 10; ++i) Frames::Run(0.1);
    EXPECT_EQ(purse.coins, 9);
    EXPECT_EQ(coins.Count(), 0);

    // Another burst joins those that still fly, unless they are cleared.
    coins.Play();
    coins.Play();
    EXPECT_EQ(coins.Count(), 10);
    coins.Clear();
    for (int i = 0; i < 4; ++i) Frames::Run(0.1);
    // The last bursts were cleared, and what came after them is at most 0.4 seconds old.
    EXPECT_EQ(purse.coins, 9);
    EXPECT_TRUE(coins.IsPlaying());
    coins.seconds = 0.1f; // it has played longer already
    Frames::Run(0.1);
    EXPECT_FALSE(coins.IsPlaying());
}
