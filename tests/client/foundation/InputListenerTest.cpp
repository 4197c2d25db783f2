/*
 * Checks that pressing and releasing the left mouse button reports one tap, with the frame hook
 * service registered before the listener is used.
 */
#include "client/foundation/InputListener.h"
#include "base/engine/Input.h"
#include "base/engine/World.h"
#include "client/foundation/FrameHookService.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(InputListenerTest, HearsEveryLiftedFinger) {
    World world;
    Service::RegisterService<IFrameHookService>().ServiceClass<FrameHookService>().Register();
    int taps = 0;
    const auto owner = std::make_shared<int>();
    InputListener::OnTapRelease() += {owner, [&] { ++taps; }};
    auto& input = Process::Get<Input>();
    input.Press(MouseButton::Left);
    world.Step(0.01);
    input.Release(MouseButton::Left);
    world.Step(0.01);
    // An extra frame without input, to show that the release is not reported again.
    world.Step(0.01);
    EXPECT_EQ(taps, 1);
}

}
}
