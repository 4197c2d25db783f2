/*
 * Follows the manager's stack of bundles as pages are opened, left, reused, refused or held back
 * until their scene is loaded. The tests compare `life` for the order of a page's events, `heard`
 * for the announced types and StackedBundles for the depth. `life` is never cleared, so each
 * expected string repeats the earlier events and adds the new ones at its end.
 */
#include "client/screens/ScreensFixture.h"

#include "base/engine/Application.h"
#include "client/screens/Screens.h"

namespace tolvex {
namespace {

using Types = std::vector<VekScreen_Type>;

struct ScreensManagerTest : ScreensTest {};

TEST_F(ScreensManagerTest, OpensScreensOnTopOfEachOtherAndReturns) {
    TestScreen& first = Open(First);
    EXPECT_EQ(first.life, "init refresh open ");
    EXPECT_EQ(heard, Types{First});
    world.Step(Frame);

    // Going back destroys this page, so the test holds a Ref, which then turns false, where a
    // plain reference would dangle.
    const Ref<TestScreen> second = &Open(Second);
    EXPECT_EQ(first.life, "init refresh open close ");
    EXPECT_FALSE(first.Object().ActiveInHierarchy());
    EXPECT_EQ(Screens().PreviousScreen(), &first);

    heard.clear();
    second->OnBack();
    EXPECT_FALSE(second);
    // The covered page was kept: there is no second "init", and coming back is logged as "return",
    // not "open".
    EXPECT_EQ(first.life, "init refresh open close refresh return ");
    EXPECT_TRUE(first.Object().ActiveInHierarchy());
    EXPECT_EQ(heard, Types{First});

    // Closing the last bundle still succeeds and announces NotDefined. Only a call with nothing
    // left to close returns false.
    EXPECT_TRUE(Screens().OpenPreviousBundleScreen());
    EXPECT_EQ(heard.back(), Screens::NotDefined);
    EXPECT_FALSE(Screens().OpenPreviousBundleScreen());
}

TEST_F(ScreensManagerTest, DoesNotOpenTheCurrentPageAgain) {
    TestScreen& first = Open(First);
    // The same object is closed and returned to, and the stack keeps its one bundle. With a
    // subject, the next call counts as another page and makes it two.
    EXPECT_EQ(&Open(First), &first);
    EXPECT_TRUE(first.IsOpen());
    EXPECT_EQ(first.life, "init refresh open close refresh return ");
    EXPECT_EQ(Screens().StackedBundles(), 1U);
    Screens().Open(First.type, Subject(5)); // the same page about something else
    EXPECT_EQ(Screens().StackedBundles(), 2U);

    // The two calls differ only in the screen they start at, so together they add one bundle, from
    // two to three, and the second call just switches to Second.
    OpeningScreenBundleData both = OpeningScreenBundleData::MultipleScreenBundles({First, Second}, First);
    Screens().OpenNewBundleScreens(both);
    both.StartAtScreen = Second;
    Screens().OpenNewBundleScreens(both);
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    EXPECT_EQ(Screens().StackedBundles(), 3U);
}

TEST_F(ScreensManagerTest, StaysOnTheScreenIfTheNextOneIsMissing) {
    const TestScreen& first = Open(First);
    EXPECT_EQ(Screens().Open(Missing), nullptr);
    EXPECT_EQ(Screens().CurrentScreen(), &first);
    EXPECT_TRUE(first.IsOpen());
    ASSERT_TRUE(Popups().CurrentOpenPopup());
    EXPECT_EQ(Popups().CurrentOpenPopup()->Configuration().Text, Texts::Get("Screens/Popup/files_missing"));
    // First is still open, so confirming the message doesn't restart the application. With no
    // screen open the same callback does.
    Popups().CurrentOpenPopup()->Configuration().OnOkayCallback();
    EXPECT_FALSE(Application::Get().IsRestarting());
}

TEST_F(ScreensManagerTest, APageThatLeavesWhileItOpensClosesNoOther) {
    Open(Screens::Main);
    // First goes back during its own Init, when Main is the page below. That must take away First
    // alone, and the caller gets null instead of a page that is gone.
    TestScreen::leavesAtOnce = true;
    EXPECT_EQ(Screens().Open(First), nullptr);
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Screens::Main));
    EXPECT_TRUE(Screens().CurrentScreen()->IsOpen());
}

TEST_F(ScreensManagerTest, RestartsIfNoScreenCanBeOpened) {
    EXPECT_EQ(Screens().Open(Missing), nullptr);
    ASSERT_TRUE(Popups().CurrentOpenPopup());
    Popups().CurrentOpenPopup()->Configuration().OnOkayCallback();
    EXPECT_TRUE(Application::Get().IsRestarting());
}

TEST_F(ScreensManagerTest, ReturnsToAScreenOrOpensTheFallback) {
    Open(First);
    Open(Second);
    Open(Third);
    // Drops Third and Second, from three bundles to one. Third is then no longer on the stack, so
    // the next call opens its fallback, Second, in place of First, and the depth stays at one.
    Screens().ReturnToScreentype(First, Screens::Main);
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First));
    EXPECT_EQ(Screens().StackedBundles(), 1U);

    Screens().ReturnToScreentype(Third, Second);
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    EXPECT_EQ(Screens().StackedBundles(), 1U);
}

TEST_F(ScreensManagerTest, LoadsThe3DSceneOfAPageBeforeThePlayerSeesIt) {
    TestScreen::isSceneLoaded = false;
    const TestScreen& page = Open(First);
    // Ends the loading: the scene counts as loaded before the callback runs. The ASSERT leaves
    // only this lambda, not the test.
    const auto load = [&] {
        ASSERT_TRUE(Screens().CurrentScreenTypeIs(Screens::LoadingScene));
        TestScreen::isSceneLoaded = true;
        page.sceneLoaded();
    };
    // The page was made but never opened, since the loading screen took its place first.
    EXPECT_EQ(page.life, "init close ");
    load();
    EXPECT_EQ(page.life, "init close refresh open ");
    EXPECT_EQ(Screens().CurrentScreen(), &page);

    Open(Second);
    TestScreen::isSceneLoaded = false;
    // Going back to a page whose scene is gone takes the same way through the loading screen.
    Screens().OpenPreviousBundleScreen();
    EXPECT_FALSE(page.IsOpen());
    load();
    EXPECT_TRUE(page.IsOpen());

    // Another screen covers the loading screen before the scene is there.
    TestScreen::isSceneLoaded = false;
    Screens().LoadMissingScene();
    // A copy, so that this load's callback survives if a later LoadScene replaces the field.
    const Delegate<> loaded = page.sceneLoaded;
    TestScreen::isSceneLoaded = true;
    const TestScreen& notice = Open(Third);
    // The late callback must not pull the player away from Third. The page appears once Third is
    // closed.
    loaded();
    EXPECT_EQ(Screens().CurrentScreen(), &notice);
    Screens().OpenPreviousBundleScreen();
    EXPECT_EQ(Screens().CurrentScreen(), &page);
    EXPECT_TRUE(page.IsOpen());
}

}
}
