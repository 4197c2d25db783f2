#include "client/widgets/GenericRewardPopup.h"

#include "base/engine/Application.h"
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
    world.Run(1.5);
    give(200);
    world.Run(2);
    EXPECT_TRUE(popup->IsActive()) << "the second reward stays longer";
    world.Run(1);
    EXPECT_FALSE(popup->IsActive());
}

}
}
