/*
 * Checks how long a reward popup stays open, by itself and against input. The rewards are shown
 * through the same panel, so one pointer is enough to watch them all.
 */
#include "client/widgets/GenericRewardPopup.h"

#include "base/engine/Application.h"
#include "base/engine/Input.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

using GenericRewardPopupTest = WidgetsTest;

TEST_F(GenericRewardPopupTest, EachRewardStaysLongEnoughToRead) {
    Application::Get().SetScreen({1920, 1080});
    const auto give = [](std::int32_t cash) {
        return PopupSystem::Instance().Show(
            Popups::GenericRewardPopup, ReceivedReward{.items = {{CurrencyType::Cash, cash}}, .closesByItself = true});
    };
    const PopupPanel* const popup = give(100);
    // The second reward comes at 1.5 s. At 3.5 s it has been shown for only 2 s and must still be
    // there; at 3 s it may be gone.
    world.Run(1.5);
    give(200);
    world.Run(2);
    EXPECT_TRUE(popup->IsActive()) << "the second reward stays longer";
    world.Run(1);
    EXPECT_FALSE(popup->IsActive());

    const auto press = [&](auto key) {
        Process::Get<Input>().Press(key);
        world.Step(Frame);
        Process::Get<Input>().Release(key);
        world.Run(0.1);
    };
    for (const bool isClick : {true, false}) {
        SCOPED_TRACE(isClick ? "a click anywhere" : "a key");
        const auto close = [&] { isClick ? press(MouseButton::Left) : press(Key::Space); };
        give(300);
        // The first press comes after 0.4 s and is ignored, the second about 1.3 s after the
        // reward appeared and closes it.
        world.Run(0.4);
        close();
        EXPECT_TRUE(popup->IsActive()) << "the player was still pressing the button that brought the reward";
        world.Run(0.8);
        close();
        EXPECT_FALSE(popup->IsActive());
    }
}

}
}
