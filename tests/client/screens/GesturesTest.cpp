/*
 * Plays touches, mouse moves and wheel steps, and checks what GestureListener and ZoomListener
 * report. Input is set on the fake devices first and takes effect in the next world.Step, so each
 * move needs its own step. The listeners' events add to local counters, which the tests compare
 * with the distances and steps they played.
 */
#include "client/screens/ScreensFixture.h"
#include "client/screens/gestures/GestureListener.h"
#include "client/screens/gestures/ZoomListener.h"

#include <cmath>

namespace tolvex {
namespace {

struct GesturesTest : ScreensTest {
    void MoveTouches(std::vector<Vector2> places) {
        // The index serves as the touch's id, so touches must have begun with ids 0, 1 and so on.
        // All of them move before the one step, as fingers do in a pinch.
        for (std::size_t i = 0; i < places.size(); ++i)
            Devices().MoveTouch(static_cast<std::int64_t>(i), places[i]);
        world.Step(Frame);
    }
};

TEST_F(GesturesTest, DistinguishesPinchesFromDrags) {
    auto* listener = SceneObject::Make("gestures")->AddComponent<GestureListener>();
    float pinched = 0;
    Vector2 dragged;
    int dragsEnded = 0;
    listener->OnPitchGesture += {listener, [&](float by) { pinched += by; }};
    listener->OnMoveGesture += {listener, [&](Vector2 by) { dragged += by; }};
    listener->OnMoveGestureEnded += {listener, [&] { ++dragsEnded; }};

    Devices().BeginTouch(0, {100, 100});
    world.Step(Frame);
    MoveTouches({{110, 100}});
    MoveTouches({{110.1F, 100}});
    MoveTouches({{110.2F, 100}});
    EXPECT_NEAR(dragged.x, 10.2F, 0.01F) << "small moves add up";

    Devices().BeginTouch(1, {210, 100});
    world.Step(Frame);
    // The distance between the fingers grows from 99.8 to 150 pixels, and ten pixels count as one
    // wheel step, which gives about 5. The first finger slips back by 0.2 on the way, hence the
    // wider tolerance for the drag below.
    MoveTouches({{110, 100}, {260, 100}});
    EXPECT_NEAR(pinched, 5, 0.1F) << "the same as five wheel steps";
    EXPECT_EQ(dragsEnded, 1);
    EXPECT_NEAR(dragged.x, 10.2F, 0.3F) << "a pinch is not a drag";
}

// In a popup, the same movements scroll a list.
TEST_F(GesturesTest, LeavesWhatIsBehindAPopupAlone) {
    auto* const listener = SceneObject::Make("gestures")->AddComponent<GestureListener>();
    auto* const zoom = SceneObject::Make("zoom")->AddComponent<ZoomListener>();
    int moves = 0;
    // A move by nothing doesn't count, so that the total of 3 depends on real movement.
    listener->OnMoveGesture += {listener, [&](Vector2 by) { moves += by != Vector2() ? 1 : 0; }};
    listener->OnPitchGesture += {listener, [&](float) { ++moves; }};
    zoom->OnZoomValueChanged += {zoom, [&](float, Vector2) { ++moves; }};
    const auto play = [&] {
        moves = 0;
        Press({});
        MoveMouse({50, 0});
        Release();
        Devices().TurnWheel({0, 1});
        world.Step(Frame);
        return moves;
    };
    EXPECT_EQ(play(), 3) << "a drag, and a step of the wheel for both";
    PopupPanel* const popup = Popups().Show("TestPopup");
    EXPECT_EQ(play(), 0);
    popup->Hide();
    world.Run(1);
    EXPECT_EQ(play(), 3);
}

TEST_F(GesturesTest, ZoomsAroundThePointer) {
    auto* zoom = SceneObject::Make("zoom")->AddComponent<ZoomListener>();
    std::vector<std::pair<float, Vector2>> heard;
    zoom->OnZoomValueChanged += {zoom, [&](float value, Vector2 center) { heard.emplace_back(value, center); }};
    zoom->Init(0.5F);
    MoveMouse({960, -540});
    // Each step adds 0.1, so two steps lead from 0.5 to 0.7. The centre is reported in halves of
    // the screen, which makes the lower right corner (1, -1).
    Devices().TurnWheel({0, 2});
    world.Step(Frame);
    ASSERT_EQ(heard.size(), 1U);
    EXPECT_NEAR(heard[0].first, 0.7F, 0.001F);
    EXPECT_EQ(heard[0].second, Vector2(1, -1));
    // Fifteen more steps would lead to 2.2, but the value must stop at 1.
    for (int i = 0; i < 5; ++i) {
        Devices().TurnWheel({0, 3});
        world.Step(Frame);
    }
    EXPECT_EQ(heard.back().first, 1);
}

TEST_F(GesturesTest, ZoomsWithEachStepOfTheWheel) {
    auto* const zoom = SceneObject::Make("zoom")->AddComponent<ZoomListener>();
    std::vector<int> percents;
    zoom->OnZoomValueChanged +=
        {zoom, [&](float value, Vector2) { percents.push_back(static_cast<int>(std::lround(value * 100))); }};
    zoom->Init(0.8F);
    for (const float steps : {1.F, 1.F, -1.F}) {
        Devices().TurnWheel({0, steps});
        world.Step(Frame);
        // The second frame has no wheel movement. If a step were counted again in it, there would
        // be more than three values.
        world.Step(Frame);
    }
    EXPECT_EQ(percents, (std::vector{90, 100, 90}));
}

}
}
