/*
 * Checks what the player can do and gets told while requests are pending, by holding the answers
 * back in HeldNetwork. Each test sends requests with Ask, then lets the network answer or fail
 * them and looks at the popups and at the count in sent. That list holds what is still unanswered,
 * and Fail takes the newest request first, so the order of the Ask calls decides which one fails.
 */
#include "client/link/Ask.h"

#include "base/ui/Button.h"
#include "base/ui/Pointers.h"
#include "base/ui/UICamera.h"
#include "client/screens/ScreensFixture.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Operations.h"
#include "support/HeldNetwork.h"

namespace tolvex {
namespace {

struct AskTest : ScreensTest {
    HeldNetwork& network = HeldNetwork::Start();

    // Faster than the loading sign fades in.
    void Click(const SceneObject& object) {
        const Vector3 pixel = ui::UICamera::For(object.GetLayer())->WorldToScreen(object.Position());
        // Press counts from the middle of a 1920 x 1080 screen, so an object at pixel (960, 540)
        // is pressed at (0, 0).
        Press(pixel.XY() - Vector2{960, 540});
        Release();
    }
    void ClickOkay() { Click(*Popups().CurrentOpenPopup()->Object().FindDeepChild("okayButton")); }
};

TEST_F(AskTest, AnErrorNeitherEndsTheWaitForAPurchaseNorAllowsASecondOne) {
    TestScreen& shop = Open(First);
    SceneObject& buy = *shop.Object().FindDeepChild("button");
    buy.GetComponent<ui::Button>()->onClick += {&shop, [] { Ask(Operations::BuyFocusPointOp); }};
    const auto tryToBuyAgain = [&] {
        Click(buy);
        // Enter goes to the selected object without passing the pointer, so stopping clicks alone
        // would still let a second purchase through.
        ui::Pointers::Get().SetSelectedObject(&buy);
        Devices().Press(Key::Enter);
        world.Run(0.1);
        Devices().Release(Key::Enter);
    };
    Click(buy);
    tryToBuyAgain();
    ASSERT_EQ(network.sent.size(), 1U);

    Ask(Operations::GetInboxOp);
    network.Fail(CustomErrorCode::ClientOperationCancelled);
    world.Run(0.5);
    ASSERT_TRUE(Popups().CurrentOpenPopup());
    ClickOkay();
    EXPECT_FALSE(Popups().CurrentOpenPopup()) << "the player can answer while the purchase continues";
    tryToBuyAgain();
    ASSERT_EQ(network.sent.size(), 1U);

    network.Answer();
    // Answer has emptied sent, so the count of 1 below is the new purchase.
    world.Run(0.5); // a later press, not the second one of a double click
    Click(buy);
    EXPECT_EQ(network.sent.size(), 1U) << "the next purchase";
}

TEST_F(AskTest, TellsOfAFailedReadOnlyOnItsPage) {
    const auto isTold = [&] {
        network.Fail(CustomErrorCode::ClientOperationCancelled);
        MessagePopup* const message = Popups().CurrentOpenPopup();
        // Closing the message keeps the next call from finding the old one and taking it for news.
        if (message) message->OnOkayClicked();
        return message != nullptr;
    };
    Open(Screens::Main);
    Screens().OpenNewBundleScreens(OpeningScreenBundleData::MultipleScreenBundles({First, Second}, First));
    Ask(Operations::GetInboxOp);
    Screens().CurrentBundle()->SetCurrentScreen(1);
    EXPECT_TRUE(isTold()) << "the player has only swiped to the neighbour";

    VekScreen* const page = Screens().CurrentScreen();
    Ask(Operations::GetInboxOp, {}, {.failed = {page, [page](std::int16_t) { page->OnBack(); }}});
    EXPECT_TRUE(isTold()) << "the error has closed the page";
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Screens::Main));

    Ask(Operations::BuyFocusPointOp, {}, {.during = InBackground});
    Ask(Operations::GetInboxOp);
    // The newest request, the inbox read, fails first and stays silent. The second failure hits
    // the purchase, which is told on whatever page is open.
    Open(Third);
    EXPECT_FALSE(isTold()) << "the player has gone on";
    EXPECT_TRUE(isTold()) << "but has to know of the purchase";
}

}
}
