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

// The main screen's menus at the bottom: that of the gym, or the drawer with the rarer ways, or neither while the city is
// shown. Who left through the drawer finds it open when he comes back.
//   menuDrawer: { use: GUI/Widgets/MenuDrawer, grow: 1, children: { roster: { use: GUI/Kit/TileButton, … }, … } }
class MainScreenMenuDrawer : public Component {
public:
    Event<DrawerState> OnMainScreenDrawerStateChange;
    DrawerState CurrentDrawerState() const { return drawerState; }

    // Each time the main screen opens.
    void Setup(const Delegate<>& onShowDrawer);
    // Before the game is loaded anew.
    static void ResetDrawer();

    void SetDrawerState(DrawerState state);
    void OnOpenCityMap();
    void OnCloseCityMap();

    void OnDrawerButton();
    void OnOpenDrawerMenu() { SetDrawerState(DrawerState::BottomDrawerOpen); }
    void OnCloseDrawerMenu();

    // Each of the drawer's ways to another screen.
    void OnEntry();
    void OnBugReport();

    // Has two rows where the screen is narrow.
    SceneObject& GymMenu() const;

    // A frame around the button, for those whose next way lies in the menu that is hidden.
    void ShowDrawerHighlight();
    void HideDrawerHighlight();

    DESCRIBED(MainScreenMenuDrawer)

private:
    Ref<ui::Tween> gymMenuTweener;            // forwards hides the gym's menu
    Ref<ui::MultiTweener> menuDrawerTweeners; // forwards opens the drawer
    Ref<ui::Widget> drawerButtonUIWidget;
    Ref<TutorialHighlight> tutorialHightlight;
    Delegate<> onShowDrawer;
    DrawerState drawerState = DrawerState::GymMenuOpen;
};

}
