/*
 * Tests how a single screen behaves from its opening to its end: late server answers, errors, hub
 * messages, the loading cover and click reports. Most tests open one or two screens, keep a
 * reference or pointer to one, and then close, hide or cover it. The callbacks write into local
 * variables, which are compared with the expected calls afterwards. A kept reference may be used
 * only as long as its screen is still on the stack.
 */
#include "base/ui/Button.h"
#include "client/partners/AnalyticsDisabledService.h"
#include "client/screens/ScreensFixture.h"
#include "client/screens/views/LoadingPopup.h"
#include "client/screens/views/UIInteractionElement.h"
#include "shared/enums/CustomErrorCode.h"

namespace tolvex {
namespace {

struct VekScreenTest : ScreensTest {};

struct News : HubMessage {
    using HubMessage::HubMessage;
};

TEST_F(VekScreenTest, IgnoresAnAnswerAfterItsEnd) {
    // Server answers reach a screen through a delegate that belongs to it.
    TestScreen& screen = Open(First);
    const Delegate<> answer(&screen, &TestScreen::Pressed);
    const auto cover = screen.CoverScreen();
    // A Ref does not keep the screen alive. It turns false once the screen is destroyed, which
    // shows that the next call really comes too late.
    const Ref<TestScreen> gone = &screen;
    Screens().OpenPreviousBundleScreen();
    EXPECT_FALSE(gone);
    // The delegate names the screen as its owner, so this call must do nothing instead of reaching
    // a destroyed object. The cover is also released only after the screen has gone.
    answer();
}

TEST_F(VekScreenTest, AFailedRequestClosesOnlyItsOwnScreen) {
    const auto fail = [](TestScreen& screen) {
        screen.CloseAfterError(static_cast<std::int16_t>(CustomErrorCode::TooManyTries));
    };
    // Confirms messages until none is open. The loop ends only because a confirmed message stops
    // being the current one.
    const auto agree = [] {
        while (MessagePopup* const message = Popups().CurrentOpenPopup())
            message->OnOkayClicked();
    };
    Open(Screens::Main);
    TestScreen* screen = &Open(First);
    fail(*screen);
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First)) << "the player reads why";
    agree();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Screens::Main));

    screen = &Open(First);
    // First now lies below Second, so its failure must neither show a message nor close anything.
    Open(Second);
    fail(*screen);
    EXPECT_FALSE(Popups().CurrentOpenPopup()) << "the player has gone on";
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    Screens().OpenPreviousBundleScreen();
    fail(*screen);
    // The message about First is still open while Second comes on top. Confirming it must not
    // close Second in place of First.
    Open(Second); // a link
    agree();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "the player has gone on";
    EXPECT_EQ(screen->backs, 0) << "some screens close all above them";

    Screens().CloseAllScreens();
    Open(Screens::Main);
    EXPECT_FALSE(Screens().OpenPreviousBundleScreen()) << "nothing is below the hub";
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Screens::Main));
}

TEST_F(VekScreenTest, ReceivesMessagesOnlyWhileShown) {
    TestScreen& screen = Open(First);
    int heard = 0;
    screen.Subscribe<News>({&screen, [&heard](const News&) { ++heard; }});
    MessageHub::Instance().Publish(News(nullptr));
    screen.Object().SetActive(false);
    // Showing the screen again does not bring the subscription back, so the second message goes
    // unheard and the count stays at 1.
    screen.Object().SetActive(true);
    MessageHub::Instance().Publish(News(nullptr));
    EXPECT_EQ(heard, 1);
}

TEST_F(VekScreenTest, ReportsItsOwnLoading) {
    TestScreen& screen = Open(First);
    std::string told;
    screen.OnShowLoading += {&screen, [&](VekScreen&) { told += "show "; }};
    screen.OnHideLoading += {&screen, [&](VekScreen&) { told += "hide "; }};
    auto cover = screen.CoverScreen();
    EXPECT_TRUE(screen.IsShowingLoading());
    cover.reset();
    EXPECT_FALSE(screen.IsShowingLoading());
    cover = screen.CoverScreen();
    // The cover is still held here, so the last "hide" comes from the closing itself and not from
    // a release.
    Screens().OpenPreviousBundleScreen();
    EXPECT_EQ(told, "show hide show hide ") << "closing the screen also ends its loading";
}

struct Listener : AnalyticsDisabledService {
    std::vector<std::string> clicks;
    void RegisterUIEvent(const std::string& screen, UIEvent eventType, const std::string& button) override {
        if (eventType == UIEvent::ButtonClicked) clicks.push_back(screen + " " + button);
    }
};

TEST_F(VekScreenTest, ReportsItselfAndItsButtonsToAnalytics) {
    Service::RegisterService<IAnalyticsService>().ServiceClass<Listener>().Register();
    Open(First);
    TestScreen& screen = Open(Second);
    auto* const button = screen.Object().FindDeepChild("button")->GetComponent<ui::Button>();
    // The name is built before the click, because the click closes the screen and the button can't
    // be asked afterwards.
    const std::string name = "Social_Friends " + button->Object().Parent()->Name() + "_button";
    int heard = 0;
    // Both handlers belong to the screen controller and not to the closing screen, so they don't
    // end with it.
    button->GetComponent<UIInteractionElement>()->OnClicked += {&Screens(), [&](UIInteractionElement&) { ++heard; }};
    button->onClick.Clear();
    button->onClick += {&Screens(), [] { Screens().OpenPreviousBundleScreen(); }};
    button->OnKey(Key::Enter);
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First));
    const auto& clicks = dynamic_cast<Listener&>(Service::Get<IAnalyticsService>()).clicks;
    EXPECT_EQ(clicks, std::vector{name}) << "the click counts anyway";
    EXPECT_EQ(heard, 1);
}

}
}
