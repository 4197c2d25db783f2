/*
 * Feeds mouse, wheel and touch events into an Input by hand and checks what each frame reports.
 * Events wait until BeginFrame, and one call takes only as many as a frame can show without hiding
 * a step, so events recorded in one go may need several frames to come out. The getters describe
 * the frame begun last, which is why the tests call BeginFrame before reading them.
 */
#include "base/engine/Input.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(InputTest, SeesAPressAndReleaseBetweenTwoFrames) {
    Input input;
    input.Press(MouseButton::Left);
    input.Release(MouseButton::Left);
    input.BeginFrame();
    EXPECT_TRUE(input.WasPressed(MouseButton::Left));
    EXPECT_TRUE(input.WasReleased(MouseButton::Left));
    EXPECT_FALSE(input.IsDown(MouseButton::Left));
    input.BeginFrame();
    EXPECT_FALSE(input.WasPressed(MouseButton::Left));
}

TEST(InputTest, AClickInALongFrameActsWhereTheMouseWas) {
    Input input;
    for (const float x : {10.F, 50.F}) {
        input.MoveMouse({x, 10});
        input.Press(MouseButton::Left);
        input.Release(MouseButton::Left);
    }
    // Nothing is pressed after this move, so the third frame stands at 90 and x < 90 expects no
    // press there.
    input.MoveMouse({90, 10});
    for (const float x : {10.F, 50.F, 90.F}) {
        input.BeginFrame();
        EXPECT_EQ(input.MousePosition(), (Vector2{x, 10}));
        EXPECT_EQ(input.WasPressed(MouseButton::Left), x < 90);
        EXPECT_FALSE(input.IsDown(MouseButton::Left));
    }
}

TEST(InputTest, ATouchGoesThroughItsPhases) {
    Input input;
    const auto phases = [&] {
        input.BeginFrame();
        std::vector<TouchPhase> seen;
        for (const Touch& touch : input.Touches())
            seen.push_back(touch.phase);
        return seen;
    };
    using enum TouchPhase;
    input.BeginTouch(1, {10, 10});
    EXPECT_EQ(phases(), std::vector{Began});
    input.MoveTouch(1, {12, 10});
    input.MoveTouch(1, {15, 10});
    // Moves between two frames merge into one: from 10 over 12 to 15 gives a delta of 5, not 3.
    EXPECT_EQ(phases(), std::vector{Moved});
    EXPECT_EQ(input.Touches()[0].delta, (Vector2{5, 0}));
    EXPECT_EQ(phases(), std::vector{Stationary});
    input.EndTouch(1);
    EXPECT_EQ(phases(), std::vector{Ended});
    EXPECT_TRUE(phases().empty());

    input.BeginTouch(2, {});
    input.EndTouch(2);
    // The end waits for a second frame, otherwise a quick tap would never be seen as Began.
    EXPECT_EQ(phases(), std::vector{Began});
    EXPECT_EQ(phases(), std::vector{Ended});
    EXPECT_TRUE(phases().empty());
}

TEST(InputTest, ATouchInALongFrameBeginsWhereTheFingerWas) {
    Input input;
    for (int tap = 0; tap < 2; ++tap) {
        input.BeginTouch(1, {10, 10});
        input.MoveTouch(1, {50, 10});
        input.EndTouch(1);
    }
    // Both taps share id 1, so the second may begin only after the first was shown as Ended. The
    // move to 50 gets no frame of its own; it shows in the position of the end.
    for (const bool ends : {false, true, false, true}) {
        input.BeginFrame();
        ASSERT_EQ(input.Touches().size(), 1U);
        EXPECT_EQ(input.Touches()[0].phase, ends ? TouchPhase::Ended : TouchPhase::Began);
        EXPECT_EQ(input.Touches()[0].position, (Vector2{ends ? 50.F : 10.F, 10}));
    }
    input.BeginFrame();
    EXPECT_TRUE(input.Touches().empty());
}

TEST(InputTest, FingersKeepTheirOrder) {
    Input input;
    input.BeginTouch(1, {10, 10});
    input.BeginTouch(2, {50, 10});
    input.MoveTouch(2, {60, 10});
    for (int frame = 0; frame < 3; ++frame) {
        input.BeginFrame();
        ASSERT_EQ(input.Touches().size(), 2U);
        EXPECT_EQ(input.Touches()[0].id, 1);
    }
}

TEST(InputTest, TheWheelTurnsWhatIsUnderTheMouseAtItsMoment) {
    Input input;
    input.Press(MouseButton::Left);
    input.Release(MouseButton::Left);
    input.MoveMouse({50, 10});
    input.TurnWheel({0, 1});
    // The click happened before the move, so it takes the first frame alone. The second frame has
    // the move and the wheel step, and the third is back to 0.
    for (const float steps : {0.F, 1.F, 0.F}) {
        input.BeginFrame();
        EXPECT_EQ(input.Wheel(), (Vector2{0, steps}));
    }
}

}
}
