/*
 * Switches between the gym menu, the drawer and neither, and keeps the red dot of the drawer
 * button up to date. The handlers choose a state, and SetDrawerState alone applies it: it raises
 * the event, plays the tweens and refreshes the dot. Departure belongs to the process, not to the
 * component, and so carries the exit through the drawer from OnEntry to the Setup of the next main
 * screen.
 */
#include "client/widgets/MainScreenMenuDrawer.h"

#include "base/core/Process.h"
#include "base/ui/Clicks.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Widget.h"
#include "client/foundation/Constant.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/partners/ICRMService.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/RedDotComponent.h"
#include "client/widgets/WidgetHooks.h"

#include <algorithm>
#include <iterator>

namespace tolvex {

namespace {

// Survives the main screen, which is created again each time the player returns.
struct Departure {
    bool throughDrawer = false;
};

constexpr float HelpDelay = 0.3F;

void OpenHelp() {
    Service::Get<ICRMService>().OpenHelpCenter(
        UserReportType::Bug,
        {.PlacementID = Constant::ZendeskTag::MainScreenPlacement, .PreselectIssueTag = ZendeskIssueTags::GameIssue});
}

}

DESCRIBE(MainScreenMenuDrawer, Component) {
    FIELDS(gymMenuTweener, menuDrawerTweeners, drawerButtonUIWidget);
    HANDLERS(OnDrawerButton, OnOpenDrawerMenu, OnCloseDrawerMenu, OnEntry, OnBugReport);
}

void MainScreenMenuDrawer::Setup(const Delegate<>& showAction) {
    onShowDrawer = showAction;
    // Reading also clears the flag, so one departure reopens the drawer only once.
    if (std::exchange(Process::Get<Departure>().throughDrawer, false))
        OnOpenDrawerMenu();
    else
        OnCloseDrawerMenu();
    // Needed because SetDrawerState returns early if the state stays the same: a new component
    // already starts with GymMenuOpen, and its dot would otherwise not be set.
    ShowNewsOfHiddenMenu();
}

void MainScreenMenuDrawer::ResetDrawer() {
    Process::Get<Departure>().throughDrawer = false;
}

void MainScreenMenuDrawer::SetDrawerState(DrawerState state) {
    if (state == drawerState) return;
    // Must be read before the state is overwritten. Changes between GymMenuOpen and AllClosed then
    // leave the drawer's tweens alone.
    const bool wasOpen = drawerState == DrawerState::BottomDrawerOpen;
    drawerState = state;
    // Listeners run before the tweens start, but CurrentDrawerState already returns the new state.
    OnMainScreenDrawerStateChange.RaiseEach(state);

    // Both other states hide the gym menu, so going from the open drawer to AllClosed does not
    // bring it back.
    gymMenuTweener->Play(state != DrawerState::GymMenuOpen);
    if (state == DrawerState::BottomDrawerOpen) {
        menuDrawerTweeners->TweenAllForward(ui::Tweeners::Listed);
        onShowDrawer();
    } else if (wasOpen) {
        menuDrawerTweeners->TweenAllReverse(ui::Tweeners::Listed);
    }
    ShowNewsOfHiddenMenu();
}

// The red dot of the button stands for those in the menu that the button brings back.
void MainScreenMenuDrawer::ShowNewsOfHiddenMenu() {
    const bool isOpen = drawerState == DrawerState::BottomDrawerOpen;
    // While the city is shown, closing the drawer leads to AllClosed and not to the gym menu. The
    // button then has no news to announce, and the list stays empty.
    const bool leadsToCity = isOpen && IsCityMapOpen();
    const SceneObject& hidden = isOpen ? GymMenu() : menuDrawerTweeners->Object();
    std::vector<NotificationTypes> news;
    // The hidden menu may be inactive as a whole, so inactive objects are searched too. ActiveSelf
    // then leaves out only the dots that are switched off themselves.
    for (const RedDotComponent* const dot : hidden.GetComponentsInChildren<RedDotComponent>(Inactive::Include))
        if (dot->Object().ActiveSelf() && !leadsToCity) std::ranges::copy(dot->Types(), std::back_inserter(news));
    auto& dot = *drawerButtonUIWidget->GetComponent<RedDotComponent>();
    // Resets the dot before it gets its new list, which can be empty.
    dot.RefreshNotificationShowState(false);
    dot.Listen(std::move(news));
}

SceneObject& MainScreenMenuDrawer::GymMenu() const {
    return gymMenuTweener->Object();
}

void MainScreenMenuDrawer::ShowDrawerHighlight() {
    // The highlight is created on first use and then shown again.
    if (tutorialHightlight)
        tutorialHightlight->Show();
    else
        tutorialHightlight = ScreenElementsHelper::GetWidgetHighlight(*drawerButtonUIWidget, {.zoomEffect = false});
}

void MainScreenMenuDrawer::HideDrawerHighlight() {
    if (tutorialHightlight) tutorialHightlight->Hide();
}

void MainScreenMenuDrawer::OnOpenCityMap() {
    // An open drawer stays open, but the button now leads elsewhere, so its dot has to be worked
    // out again. The same holds when the city closes.
    if (drawerState == DrawerState::BottomDrawerOpen) return ShowNewsOfHiddenMenu();
    SetDrawerState(DrawerState::AllClosed);
}

void MainScreenMenuDrawer::OnCloseCityMap() {
    if (drawerState == DrawerState::BottomDrawerOpen) return ShowNewsOfHiddenMenu();
    SetDrawerState(DrawerState::GymMenuOpen);
}

void MainScreenMenuDrawer::OnDrawerButton() {
    Process::Get<ui::Clicks>().countsOnce = true;
    if (drawerState == DrawerState::BottomDrawerOpen)
        OnCloseDrawerMenu();
    else
        OnOpenDrawerMenu();
}

void MainScreenMenuDrawer::OnCloseDrawerMenu() {
    SetDrawerState(IsCityMapOpen() ? DrawerState::AllClosed : DrawerState::GymMenuOpen);
}

void MainScreenMenuDrawer::OnEntry() {
    const VekScreen* const hub = ScreensManager::Instance().CurrentScreen();
    // A screen that may not be left now clears the flag, so a refused link does not reopen the
    // drawer on the next visit. Having no current screen counts as leaving.
    Process::Get<Departure>().throughDrawer = !hub || hub->MayLeave();
}

void MainScreenMenuDrawer::OnBugReport() {
    PopupSystem& popups = PopupSystem::Instance();
    const auto* const desk = Service::TryGet<ICRMService>();
    if (!desk || !desk->isActivated()) return popups.ShowNotOpenYet();
    // The callback does not use the cover but owns it, which keeps it in place through the delay
    // until the help center has been opened.
    Service::Get<IFrameHookService>().DelayInvoke(HelpDelay,
                                                  {&popups, [cover = popups.CoverWithLoading()] { OpenHelp(); }});
}

}
