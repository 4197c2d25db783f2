/*
 * Runs a sequence of time scales in small steps and checks the world's scale and the order of
 * callbacks, which write letters into a string.
 */
#include "client/fights/TimeStretcher.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct TimeStretcherTest : testing::Test {
    World world;
    TimeStretcher* stretcher = SceneObject::Make("film")->AddComponent<TimeStretcher>();
    std::string told;

    // The flag tells whether the cue comes when the change to its stretch begins or only when the
    // change is over.
    TimeStretcher::Cue Tells(char what, bool callOnTransition) {
        return {{stretcher, [this, what] { told += what; }}, callOnTransition};
    }
    void Start() {
        stretcher->StartSequence({stretcher, [this] { told += '.'; }},
                                 {Tells('a', true), Tells('b', true), Tells('c', false)});
    }
    float Scale() { return world.GetTime().Scale(); }
};

TEST_F(TimeStretcherTest, PlaysTheStepsInRealTime) {
    stretcher->stretches = {{0.2F, 1, 0.5F}, {1, 1, 0.5F}, {3, 1, 0}};
    Start();
    Start(); // has no effect
    // Stretch one lasts until 1, then the scale moves for 0.5 from 0.2 to 1, so at 1.25 it is
    // halfway at 0.6. The next change runs from 2.5 to 3. There 'b' is told at the start of its
    // change, but 'c' waits until 3. The dot comes at the end, at 4.
    const struct {
        double until;
        float scale;
        const char* told;
    } moments[]{{0.9, 0.2F, "a"}, {1.25, 0.6F, "ab"}, {1.75, 1, "ab"},
                {2.75, 2, "ab"},  {3.25, 3, "abc"},   {4.2, 1, "abc."}};
    double now = 0;
    for (const auto& moment : moments) {
        for (; now < moment.until; now += 0.01)
            world.Step(0.01);
        EXPECT_NEAR(Scale(), moment.scale, 0.05) << moment.until;
        EXPECT_EQ(told, moment.told) << moment.until;
    }
    Start();
    EXPECT_EQ(told, "abc.a") << "it can start again";
}

TEST_F(TimeStretcherTest, SkippingRunsToTheEndAtHighSpeed) {
    stretcher->stretches = {{0.2F, 10, 0}};
    stretcher->SkipToLastSetting();
    EXPECT_EQ(Scale(), 1) << "the sequence isn't running";
    Start();
    stretcher->SkipToLastSetting();
    EXPECT_EQ(Scale(), 20);
    world.Run(0.4);
    EXPECT_EQ(Scale(), 1);
    // A skipped sequence doesn't call the end callback, so there is no dot.
    EXPECT_EQ(told, "a");
    Start();
    EXPECT_EQ(Scale(), 0.2F);
}

}
}
