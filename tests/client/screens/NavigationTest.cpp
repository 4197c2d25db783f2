#include "base/ui/Button.h"
#include "base/ui/Widget.h"
#include "client/foundation/FirstSteps.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensFixture.h"

namespace tolvex {
namespace {

bool questOpen = false;
STAND_IN_FOR(IsOnboardingQuestOpen, [](std::int16_t quest) { return questOpen && quest == 6; });

struct NavigationTest : ScreensTest {
    TestScreen* screen = nullptr;
    ui::Widget* friends = nullptr;
    ui::Widget* inbox = nullptr;

    NavigationTest() {
        questOpen = true;
        // The layout has to be registered under the screen's path before Open looks for it there.
        Add(VekBundleScreens::GetResourcePath(Screens::Help_HelpScreen), "Guided");
        screen = &Open(Screens::Help_HelpScreen);
        friends = screen->Object().FindDeepChild("friends")->GetComponent<ui::Widget>();
        inbox = screen->Object().FindDeepChild("inbox")->GetComponent<ui::Widget>();
        world.Run(0.1);
    }
    static bool IsHighlighted(ui::Widget* widget) {
        return widget->Object().GetComponentInChildren<TutorialHighlight>() != nullptr;
    }
};

TEST_F(NavigationTest, HighlightsTheTargetWithoutMovingIt) {
    const Vector3 place = friends->Object().Position();
    screen->SetupNavigation({.nextScreen = Second, .questAction = QuestAction::AddFriend});
    screen->UpdateNavigationsShowing();
    // The second call must find the frame that the first has made: the test expects exactly one
    // below.
    screen->UpdateNavigationsShowing();
    world.Run(0.1);
    ASSERT_TRUE(IsHighlighted(friends));
    EXPECT_FALSE(IsHighlighted(inbox));
    const auto frames = friends->Object().GetComponentsInChildren<TutorialHighlight>();
    ASSERT_EQ(frames.size(), 1U);
    EXPECT_EQ(frames[0]->GetComponent<ui::Widget>()->Size(), friends->Size());
    EXPECT_EQ(friends->Object().Position(), place);
    friends->SetWidth(400);
    world.Run(0.1);
    EXPECT_EQ(frames[0]->GetComponent<ui::Widget>()->Width(), 400) << "the frame follows its button";

    screen->HideNavigations(true);
    EXPECT_FALSE(IsHighlighted(friends));
    // The next screen is the same as before, so the quest action alone must keep the highlight
    // away.
    screen->ShowNavigation({.nextScreen = Second, .questAction = QuestAction::BuyGym});
    EXPECT_FALSE(IsHighlighted(friends)) << "this is another quest";
}

TEST_F(NavigationTest, DisablesButtonsThatWaitForAQuest) {
    auto* button = inbox->GetComponent<ui::Button>();
    screen->DisableGatingElements();
    EXPECT_FALSE(button->Interactable());
    EXPECT_TRUE(friends->GetComponent<ui::Button>()->Interactable());
    screen->ShowNavigation({.nextScreen = Third});
    EXPECT_TRUE(button->Interactable()) << "the highlighted button works";
    screen->DisableGatingElements();
    // The method has to be called again after a change of the quest, since it reads the state when
    // it runs. Despite its name it must then leave the button usable.
    questOpen = false;
    screen->DisableGatingElements();
    EXPECT_TRUE(button->Interactable());
}

}
}
