#include "PlayedGame.h"

#include "client/foundation/DevTools.h"

#include <algorithm>

namespace tolvex {
namespace {

using DeveloperTest = PlayedGame;

TEST_F(DeveloperTest, ADoubleTapHidesTheWidgets) {
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));

    const auto cameras = [&] {
        return std::ranges::count_if(world->FindComponents<ui::UICamera>(), &ui::UICamera::ActiveAndEnabled);
    };
    const auto usual = cameras();
    DevTools::CurrentSettings().hideUIGesture = true;
    Input& input = Process::Get<Input>();
    for (const bool isHidden : {true, false}) {
        input.BeginTouch(1, {600, 400}, 2);
        world->Step(1.0 / 60);
        input.EndTouch(1);
        EXPECT_EQ(cameras() < usual, isHidden);
        world->Run(1);
    }
}

}
}
