#include "client/widgets/ZazeLinkPopup.h"
#include "base/engine/Application.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/WidgetHooks.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

Delegate<const std::string&> give;
Delegate<CustomErrorCode> refuse;
STAND_IN_FOR(GetZazeLinkCode,
             [](const Delegate<const std::string&>& onSuccess, const Delegate<CustomErrorCode>& onError) {
                 give = onSuccess;
                 refuse = onError;
             });

using ZazeLinkPopupTest = WidgetsTest;

TEST_F(ZazeLinkPopupTest, AsksForANewCodeEachTime) {
    Application::Get().SetScreen({1920, 1080});
    auto* popup = PopupSystem::Instance().ShowPopup<ZazeLinkPopup>();
    // Looks the label up anew at each call. The pointer is used again after Hide, so the test
    // relies on the second ShowPopup showing the same object.
    const auto shown = [&] { return popup->Object().GetComponentsInChildren<ui::Label>().back()->Text(); };
    give("K7Q-4XZ");
    EXPECT_EQ(shown(), "K7Q-4XZ");
    popup->Hide();
    PopupSystem::Instance().ShowPopup<ZazeLinkPopup>();
    EXPECT_EQ(shown(), "");
    refuse(CustomErrorCode::GetZazeLinkCodeFailed);
    EXPECT_EQ(PopupSystem::Instance().CurrentOpenPopup()->Configuration().Text, "No code came. Try again.");
    // The delegates are globals and would otherwise keep the popup's callbacks beyond this test.
    give = {};
    refuse = {};
}

}
}
