/*
 * Tests a bundle of screens that lie side by side, of which one is current. The fixture opens a
 * bundle, keeps a pointer to it and reads back which screens are active and where they stand. The
 * tests then send swipes, tab clicks, a popup or a resize and compare the current screen with
 * these readings. After an opening or a direct change of the screen, the world has to run for a
 * while before positions are read.
 */
#include "base/ui/ScrollView.h"
#include "base/ui/UICamera.h"
#include "base/ui/Widget.h"
#include "client/screens/ScreensFixture.h"
#include "client/widgets/TabsPanel.h"

namespace tolvex {
namespace {

struct VekBundleScreensTest : ScreensTest {
    // Set by OpenThree or by the test itself. At, Awake and PlaceOnScreen dereference it, so a
    // bundle must be open before they are called.
    VekBundleScreens* bundle = nullptr;

    void OpenThree(VekScreen_Type startAt = First) {
        Screens().OpenNewBundleScreens(OpeningScreenBundleData::MultipleScreenBundles({First, Second, Third}, startAt));
        bundle = Screens().CurrentBundle();
        world.Run(0.1);
    }
    // The cast to a reference throws std::bad_cast for a screen that is no TestScreen, so a wrong
    // index or type can't pass as a null pointer.
    TestScreen& At(std::size_t index) { return dynamic_cast<TestScreen&>(*bundle->AllScreens()[index]); }
    // Gives one character per screen in bundle order: "-x-" means that only the second of three is
    // active.
    std::string Awake() {
        std::string awake;
        for (const Ref<VekScreen>& screen : bundle->AllScreens())
            awake += screen->Object().ActiveInHierarchy() ? 'x' : '-';
        return awake;
    }
    float PlaceOnScreen(std::size_t index) { return At(index).Object().Position().x; }
};

TEST_F(VekBundleScreensTest, SwipesFromScreenToScreen) {
    OpenThree();
    EXPECT_EQ(Awake(), "x--");

    Swipe({-400, 0});
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    EXPECT_EQ(Awake(), "-x-");
    EXPECT_NEAR(PlaceOnScreen(1), 0, 1);

    Swipe({-40, 0});
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "the swipe is too short";
    EXPECT_NEAR(PlaceOnScreen(1), 0, 1);
    Swipe({5, -400});
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "this is a scroll";
    Swipe({300, 0});
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First));
    // This is twice the distance that has just turned a page, but First has no neighbour on this
    // side and must come back to x = 0.
    Swipe({600, 0});
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First)) << "no screen on that side";
    EXPECT_NEAR(PlaceOnScreen(0), 0, 1);
}

TEST_F(VekBundleScreensTest, ASwipeDoesNotPressAButton) {
    OpenThree();
    Click({});
    EXPECT_EQ(At(0).presses, 1);
    // Even a drag too short to turn the page must cancel the click, so the count stays at 1.
    Swipe({-30, 0});
    EXPECT_EQ(At(0).presses, 1);
    EXPECT_TRUE(At(0).Object().GetComponentInChildren<ui::ScrollView>()->Enabled()) << "locked only while swiping";
}

// The pages hear of a movement before the list has taken it.
TEST_F(VekBundleScreensTest, AFlickMovesTheListUnderThePointer) {
    OpenThree();
    auto& list = *At(0).Object().GetComponentInChildren<ui::ScrollView>();
    list.movement = ui::ScrollMovement::Horizontal;
    SceneObject::Make("cards", &list.Object())->AddComponent<ui::Widget>()->SetRect({-800, -400, 4000, 800});
    world.Run(0.1);
    const float before = list.Object().LocalPosition().x;
    Press({300, 200});
    // The pointer travels 600 to the left, more than the 400 that turns a page in other tests. The
    // list must move and the bundle must stay.
    for (const float x : {0.F, -300.F})
        MoveMouse({x, 200});
    Release();
    world.Run(1.5);
    EXPECT_LT(list.Object().LocalPosition().x, before - 200);
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First));
}

TEST_F(VekBundleScreensTest, TabsAndSwipesLeadToTheSameScreens) {
    Add("GUI/Screens/Tabbed", "TabbedBundle");
    Screens().OpenNewBundleScreens(OpeningScreenBundleData::MultipleScreenBundles({First, Second, Third}, First),
                                   "GUI/Screens/Tabbed");
    bundle = Screens().CurrentBundle();
    bundle->ActivateTabs(std::vector<std::string>{"One", "Two", "Three"});
    world.Run(0.3);
    const auto& tabs = *bundle->Object().GetComponentInChildren<TabsPanel>();
    // Tab IDs count from 0 like the screens, so 2 leads to Third.
    tabs.GetTabByID(2)->OnClicked();
    world.Run(1);
    EXPECT_EQ(bundle->CurrentScreen()->ScreenType(), Third);
    Swipe({400, 0});
    EXPECT_EQ(bundle->CurrentScreen()->ScreenType(), Second);
    EXPECT_EQ(tabs.CurrentSelectedTab(), tabs.GetTabByID(1));
}

TEST_F(VekBundleScreensTest, DoesNotMoveBehindAPopup) {
    OpenThree();
    Popups().ShowMessagePopup("Look here first.");
    Swipe({-400, 0});
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First));
}

TEST_F(VekBundleScreensTest, StartsAtTheGivenScreenAndStaysThereAfterAResize) {
    OpenThree(Third);
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Third));
    EXPECT_NEAR(PlaceOnScreen(2), 0, 1);
    Application::Get().SetScreen({1024, 768});
    world.Run(0.1);
    EXPECT_NEAR(PlaceOnScreen(2), 0, 1);
    bundle->SetCurrentScreen(1);
    world.Run(1.5);
    EXPECT_NEAR(PlaceOnScreen(1), 0, 1);
    EXPECT_EQ(Awake(), "-x-");
}

TEST_F(VekBundleScreensTest, SkipsMissingNeighbours) {
    // Second stands at index 2 here but at index 1 once Missing is dropped, so the start must be
    // found by type.
    Screens().OpenNewBundleScreens(OpeningScreenBundleData::MultipleScreenBundles({First, Missing, Second}, Second));
    EXPECT_EQ(Screens().CurrentBundle()->AllScreens().size(), 2U);
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    EXPECT_FALSE(Popups().IsShowingPopup());
}

TEST_F(VekBundleScreensTest, ReturnsToTheScreenThatThePlayerLeft) {
    OpenThree(Second);
    Open(Screens::Main);
    // The bundle is only hidden, so the pointer from OpenThree still serves after the return.
    EXPECT_FALSE(bundle->Object().ActiveInHierarchy());
    Screens().OpenPreviousBundleScreen();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    EXPECT_TRUE(At(1).Object().ActiveInHierarchy());
}

}
}
