#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex {

class TutorialHighlight;
namespace ui {
class MultiTweener;
class Tween;
class Widget;
}

ENUMERATION(DrawerState, std::int32_t, BottomDrawerOpen = 0, GymMenuOpen = 1, AllClosed = 2);

// The menus at the bottom of the main screen: the gym menu, or the drawer with less common links, or none while the
// city is shown. If the player left through the drawer, it is open when they return.
//   menuDrawer: { use: GUI/Widgets/MenuDrawer, grow: 1, children: { roster: { use: GUI/Kit/TileButton, … }, … } }
class MainScreenMenuDrawer : public Component {
public:
    Event<DrawerState> OnMainScreenDrawerStateChange;
    DrawerState CurrentDrawerState() const { return drawerState; }

    // Called each time the main screen opens.
    void Setup(const Delegate<>& onShowDrawer);
    // Called before the game reloads.
    static void ResetDrawer();

    void SetDrawerState(DrawerState state);
    void OnOpenCityMap();
    void OnCloseCityMap();

    void OnDrawerButton();
    void OnOpenDrawerMenu() { SetDrawerState(DrawerState::BottomDrawerOpen); }
    void OnCloseDrawerMenu();

    // Called for each link to another screen in the drawer.
    void OnEntry();
    void OnBugReport();

    // Has two rows on narrow screens.
    SceneObject& GymMenu() const;

    // Frames the button that opens the hidden menu, when the next tutorial step is inside it.
    void ShowDrawerHighlight();
    void HideDrawerHighlight();

    DESCRIBED(MainScreenMenuDrawer)

private:
    void ShowNewsOfHiddenMenu();

    Ref<ui::Tween> gymMenuTweener;            // playing forwards hides the gym menu
    Ref<ui::MultiTweener> menuDrawerTweeners; // playing forwards opens the drawer
    Ref<ui::Widget> drawerButtonUIWidget;
    Ref<TutorialHighlight> tutorialHightlight;
    Delegate<> onShowDrawer;
    DrawerState drawerState = DrawerState::GymMenuOpen;
};

}
