/*
 * Drives MainScreenMenuDrawer through its button and its open and close methods, and checks which
 * menu is visible, what it reports and when its button has a red dot. Both callbacks set in
 * MakeMenus() append to the same string, so the tests can compare their order. Seen() lets half a
 * second pass before it reads the alphas, while AlphaOf() reads one at once. The hook for
 * IsCityMapOpen returns a global flag, which a test sets before it calls OnOpenCityMap() or
 * OnCloseCityMap().
 */
#include "client/screens/NotificationManager.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/MainScreenMenuDrawer.h"
#include "client/widgets/WidgetHooks.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

bool cityIsOpen = false;
STAND_IN_FOR(IsCityMapOpen, [] { return cityIsOpen; });

struct DrawersTest : WidgetsTest {
    std::string told;

    // The flag outlives a test, so an open city would otherwise leak into the next one.
    DrawersTest() { cityIsOpen = false; }

    MainScreenMenuDrawer& MakeMenus() {
        auto& drawer = Make<MainScreenMenuDrawer>("GUI/Widgets/MenuDrawer");
        drawer.Setup({&drawer, [this] { told += "shown "; }});
        drawer.OnMainScreenDrawerStateChange +=
            {&drawer, [this](DrawerState state) { told += Enumeration::Name(state) + " "; }};
        return drawer;
    }
    static float AlphaOf(const MainScreenMenuDrawer& drawer, const std::string& part) {
        return drawer.Object().Find("menus/" + part)->GetComponent<ui::Area>()->Alpha();
    }
    // Names of the visible menus.
    std::string Seen(const MainScreenMenuDrawer& drawer) {
        world.Run(0.5);
        std::string seen;
        for (const std::string part : {"gymMenu", "drawerMenu"})
            if (AlphaOf(drawer, part) > 0) seen += part + " ";
        return seen;
    }
};

TEST_F(DrawersTest, TheMainScreenShowsOneMenuAtATime) {
    auto& drawer = MakeMenus();
    EXPECT_EQ(Seen(drawer), "gymMenu ");
    drawer.OnDrawerButton();
    drawer.OnOpenDrawerMenu();
    EXPECT_EQ(Seen(drawer), "drawerMenu ");
    drawer.OnDrawerButton();
    EXPECT_EQ(Seen(drawer), "gymMenu ");
    // OnOpenDrawerMenu() came when the button had already opened the menu, so one opening is
    // reported. The state change is told before the callback from Setup().
    EXPECT_EQ(told, "BottomDrawerOpen shown GymMenuOpen ");
}

TEST_F(DrawersTest, TheCityHidesTheMenus) {
    auto& drawer = MakeMenus();
    cityIsOpen = true;
    drawer.OnOpenCityMap();
    // A single frame, because this menu must be at zero at once and not only after a fade.
    world.Step(Frame);
    EXPECT_EQ(AlphaOf(drawer, "drawerMenu"), 0);
    EXPECT_EQ(Seen(drawer), "");
    drawer.OnDrawerButton();
    EXPECT_EQ(Seen(drawer), "drawerMenu ");
    cityIsOpen = false;
    drawer.OnCloseCityMap();
    EXPECT_EQ(Seen(drawer), "drawerMenu ");
    drawer.OnCloseDrawerMenu();
    EXPECT_EQ(Seen(drawer), "gymMenu ");
    EXPECT_EQ(told, "AllClosed BottomDrawerOpen shown GymMenuOpen ");
}

TEST_F(DrawersTest, TheButtonHasTheRedDotOfTheMenuThatItBringsBack) {
    using enum NotificationTypes;
    auto& drawer = Parse<MainScreenMenuDrawer>(R"(Menus: { use: GUI/Widgets/MenuDrawer, children: { roster: {
        is: Widget, also: { RedDotComponent: { notificationsToListenFor: [Roster] } } } } })");
    drawer.Setup({});
    const auto shown = [&] {
        std::string types;
        for (const NotificationTypes type : {Roster, UnclaimedAchievement}) {
            NotificationManager::Instance().TriggerNotification(type, true);
            // The dot may not exist at all, which counts as hidden. Each type is cleared again
            // before the next is raised, so that two types can't share a dot.
            const auto* const dot = drawer.Object().Find("drawerButton/RedDot");
            if (dot && dot->ActiveSelf()) types += Enumeration::Name(type) + " ";
            NotificationManager::Instance().TriggerNotification(type, false);
        }
        return types;
    };
    EXPECT_EQ(shown(), "UnclaimedAchievement ");
    drawer.OnDrawerButton();
    EXPECT_EQ(shown(), "Roster ");
    cityIsOpen = true;
    drawer.OnOpenCityMap();
    EXPECT_EQ(shown(), "") << "the button leads back to the city";
    cityIsOpen = false;
    drawer.OnCloseCityMap();
    EXPECT_EQ(shown(), "Roster ");
}

}
}
