#include "client/screens/ScreensFixture.h"

namespace tolvex {
namespace {

struct PopupSystemTest : ScreensTest {
    int opened = 0;
    int closed = 0;

    PopupSystemTest() {
        Popups().OnPopupOpened += {&Popups(), [this](PopupPanel&) { ++opened; }};
        Popups().OnPopupClosed += {&Popups(), [this](PopupPanel&) { ++closed; }};
    }
};

TEST_F(PopupSystemTest, TellsWhenTheLastPopupClosed) {
    TestPopup* feature = Popups().ShowPopup<TestPopup>();
    ASSERT_TRUE(feature);
    Popups().ShowMessagePopup("Ready?");
    EXPECT_EQ(opened, 2);
    EXPECT_EQ(Popups().currentPopupsCount(), 2);
    EXPECT_EQ(Popups().CurrentShowingPopup(), Popups().CurrentOpenPopup());

    Popups().CurrentShowingPopup()->CloseOnBackButton();
    EXPECT_EQ(closed, 0);
    EXPECT_EQ(Popups().CurrentShowingPopup(), feature);
    feature->CloseOnBackButton();
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(Popups().IsShowingPopup());
}

}
}
