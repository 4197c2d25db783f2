#include "client/screens/ScreensFixture.h"
#include "client/screens/views/LoadingPopup.h"

namespace tolvex {
namespace {

struct VekScreenTest : ScreensTest {};

struct News : HubMessage {
    using HubMessage::HubMessage;
};

TEST_F(VekScreenTest, DropsAnAnswerThatComesAfterItsEnd) {
    // What a screen asks the server for comes back through a delegate that belongs to it.
    TestScreen& screen = Open(First);
    const Delegate<> answer(&screen, &TestScreen::Pressed);
    screen.ShowScreenLoading("Asking");
    screen.HideScreenLoading(5);
    const Ref<TestScreen> gone = &screen;
    Screens().OpenPreviousBundleScreen(true);
    EXPECT_FALSE(gone);
    answer();
    world.Run(6);
}

TEST_F(VekScreenTest, HearsMessagesOnlyWhileItIsShown) {
    TestScreen& screen = Open(First);
    int heard = 0;
    screen.Subscribe<News>({&screen, [&heard](const News&) { ++heard; }});
    MessageHub::Instance().Publish(News(nullptr));
    screen.Object().SetActive(false);
    screen.Object().SetActive(true);
    MessageHub::Instance().Publish(News(nullptr));
    EXPECT_EQ(heard, 1);
}

TEST_F(VekScreenTest, TellsOfItsOwnLoading) {
    TestScreen& screen = Open(First);
    std::string told;
    screen.OnShowLoading += {&screen, [&](VekScreen&) { told += "show "; }};
    screen.OnHideLoading += {&screen, [&](VekScreen&) { told += "hide "; }};
    screen.ShowScreenLoading("Asking");
    EXPECT_TRUE(screen.IsShowingLoading());
    screen.HideScreenLoading(0.5F);
    world.Run(0.4);
    EXPECT_TRUE(screen.IsShowingLoading());
    world.Run(0.2);
    EXPECT_FALSE(screen.IsShowingLoading());
    screen.ShowScreenLoading();
    Screens().OpenPreviousBundleScreen(true);
    EXPECT_EQ(told, "show hide show hide ") << "whoever waits for the end is told, however it comes";
}

}
}
