/*
 * Checks how changes of the screen are reported, how the cameras and the simulated notches deal
 * with the safe area, and when its outline is shown. SetScreen plays the part of the device: it
 * takes the size and the safe area, and without the latter the whole screen is safe. The display
 * service notices a change in a later frame, so tests either set the screen before the start or
 * run the world afterwards.
 */
#include "base/engine/Application.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/Template.h"
#include "client/device/display/DisplayService.h"
#include "client/device/display/NotchTester.h"
#include "client/device/display/SafeAreaUICamera.h"
#include "client/device/display/SafeAreaVisualizer.h"
#include "client/foundation/Constant.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/VekServiceRegistar.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

struct DisplayTest : testing::Test, Trackable {
    World world;

    // Left to the tests, because one needs its screen set before the services start and another
    // does without them.
    void Start() { VekServiceRegistar::RegisterAndRunAllServices(); }
    static IDisplayService& Display() { return Service::Get<IDisplayService>(); }
};

TEST_F(DisplayTest, ReportsChangesOnceInTheNextFrame) {
    Start();
    std::vector<std::string> heard;
    Display().onScreenOrientationChanged +=
        {this, [&](ScreenOrientation turned) { heard.push_back(Enumeration::Name(turned)); }};
    Display().onSafeAreaChanged += {this, [&](Rect safe) { heard.push_back(safe.ToText()); }};
    // The screen becomes higher than wide and loses 100 pixels of height to the safe area, so both
    // events are due.
    Application::Get().SetScreen({1080, 2400}, {0, 0, 1080, 2300});
    EXPECT_TRUE(heard.empty());
    world.Run(0.1);
    EXPECT_THAT(heard, testing::ElementsAre("Portrait", (Rect{0, 0, 1080, 2300}).ToText()));
}

TEST_F(DisplayTest, FitsTheLargestRectangleWithTheScreensAspectRatio) {
    struct Case {
        Rect safe;
        Rect fitted;
    };
    // The screen is twice as wide as high. A safe area of 900 by 500 allows 900 by 450, centred by
    // moving it up 25; one of 1000 by 450 allows 900 by 450, moved 50 to the right.
    for (const Case& one : {Case{{0, 0, 1000, 500}, {0, 0, 1000, 500}}, Case{{100, 0, 900, 500}, {100, 25, 900, 450}},
                            Case{{0, 50, 1000, 450}, {50, 50, 900, 450}}})
        EXPECT_EQ(IDisplayService::FitSafeArea(one.safe, 1000, 500), one.fitted) << one.safe.ToText();
}

TEST_F(DisplayTest, CamerasFollowTheSafeAreaEvenWhenAddedLater) {
    Application::Get().SetScreen({1080, 2340}, {0, 0, 1080, 2220});
    Start();
    const auto cameras = Template::Parse("Cameras.yaml", R"(
Cameras:
  tag: UICameraContainer
  children:
    backgroundUICamera: { is: UICamera, also: { ScaledUICamera: {} } }
    safeAreaUICamera: { is: UICamera, also: { SafeAreaUICamera: {} } }
    foregroundUICamera: { is: UICamera, also: { ScaledUICamera: {} } }
)")
                             ->Make();
    const auto camera = [&](const char* name) { return cameras->Find(name)->GetComponent<Camera>(); };
    // The cameras were made after the services had started, so the event is raised by hand to have
    // them found.
    SceneLoader::Get().OnSceneLoaded.RaiseEach(world.ActiveScene(), SceneLoader::Mode::Single);

    const float height = 2220;
    const float half = 1560; // half the height of a portrait window that is 1440 units wide
    // The viewport is a share of the screen, here 2220 / 2340 or about 0.95.
    EXPECT_FLOAT_EQ(camera("safeAreaUICamera")->viewport.height, height / 2340);
    // This camera covers the whole screen, so its size grows until the safe part alone shows 2 *
    // 1560 units: 1560 * 2340 / 2220 is about 1644.
    EXPECT_FLOAT_EQ(camera("backgroundUICamera")->size, half * 2340 / height);
    // The origin of the user interface is the centre of the safe area.
    const Camera& foreground = *camera("foregroundUICamera");
    EXPECT_NEAR(foreground.WorldToScreen({0, 0, 0}).y, height / 2, 0.01);

    Application::Get().SetScreen({1080, 2340});
    world.Run(0.1);
    EXPECT_EQ(camera("safeAreaUICamera")->viewport, (Rect{0, 0, 1, 1}));
    EXPECT_FLOAT_EQ(camera("backgroundUICamera")->size, half);
}

TEST_F(DisplayTest, SimulatesNotches) {
    Application::Get().SetScreen({2560, 1440});
    // Loses 80 on the left and right and 160 at the top and bottom: 2560 - 160 = 2400 and 1440 -
    // 320 = 1120.
    EXPECT_EQ(NotchTester::GetProfileRect(NotchTesterProfileType::FourSidedCutOff), (Rect{80, 160, 2400, 1120}));
    NotchTester tester;
    tester.profileType = NotchTesterProfileType::LeftCutOff;
    tester.ApplyCurrentProfile();
    EXPECT_EQ(tester.SafeArea(), (Rect{160, 0, 2400, 1440}));
    EXPECT_EQ(NotchTester().AbsoluteSafeArea(), tester.AbsoluteSafeArea()) << "the safe area is saved";
    // The rectangle is cut to the screen: -10 becomes 0 and 9999 becomes 2560, while the height of
    // 100 fits.
    tester.SetAbsoluteSafeArea({-10, 0, 9999, 100});
    EXPECT_EQ(tester.SafeArea(), (Rect{0, 0, 2560, 100}));
    tester.overrideScreenDefaults = false;
    EXPECT_EQ(tester.SafeArea(), (Rect{0, 0, 2560, 1440}));
    // A stored text that can't be read as a rectangle gives the whole screen, and the setting is
    // deleted.
    StringPlayerPrefs("NotchSafeArea").SetValue("nonsense");
    EXPECT_EQ(NotchTester().AbsoluteSafeArea(), (Rect{0, 0, 2560, 1440}));
    EXPECT_FALSE(StringPlayerPrefs("NotchSafeArea").Exists());
}

TEST_F(DisplayTest, OnlyTheEditorShowsTheOutlineByDefault) {
    Start();
    EXPECT_FALSE(world.FindComponent<SafeAreaVisualizer>());
    Display().SetDebugMode(true);
    // Repeated on purpose: a second call must not add a second outline.
    Display().SetDebugMode(true);
    EXPECT_EQ(world.FindComponents<SafeAreaVisualizer>().size(), 1U);
    Display().SetDebugMode(false);
    EXPECT_FALSE(world.FindComponent<SafeAreaVisualizer>());
}

}
}
