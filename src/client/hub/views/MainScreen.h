#pragma once

#include "client/gym/GymHooks.h"
#include "client/hub/HubHooks.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/views/ICloseOnBackButton.h"
#include "client/screens/views/PageInScene.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MainScreenMenuDrawer.h"

namespace tolvex {

class CityMap;
class CityMapCloudTransition;
class MainScreenCurrency;
class ManagerJourneyMainButton;
class OnboardingStepsContainer;
class UserData;
class VIPLevelBadge;
namespace ui {
class Area;
class Button;
class Label;
class MultiTweener;
class Widget;
}

// The hub over the gym: the player's profile and currencies, the next task, and buttons for everything else. The same
// screen can show the city instead of the gym; that choice outlives the screen.
class MainScreen : public VekScreen, public ICloseOnBackButton, public PageInGym {
public:
    bool MultiTouchEnabled() const override { return true; }
    void Init() override;
    void Open() override;
    void ReturnTo() override;
    void Close() override;
    void RefreshScreen() override;
    void CloseOnBackButton() override;
    void ShowNavigation(const NavigationStep& step) override;
    void HideNavigations(bool stopShowing) override;

    // The number of times the hub was opened since the program started.
    static int OpenCounter();
    // Shows the manager's journey the next time the hub opens.
    static void ShowManagerJourneyOnOpen();

    void UpdateTopNavData(bool shouldAnimate);
    void TweenMainScreenUI(bool active);

    // Fades out the other buttons while the manager's journey is explained.
    void FadeMJUnneededAnchors();
    void UnfadeMJUnneededAnchors();

    // Gym and city. ToggleCityMapView does nothing while the hub is locked; OpenGymView always works.
    static bool IsCityMapOpened();
    void ToggleCityMapView();
    void OpenGymView();
    void TryToShowOfferPopup();
    void OnBackgroundPressed();
    void OnBackgroundReleased();
    void OpenItemInterface(const GymBoughtItem& gymItem);

    bool MayLeave() const override { return !IsLocked(); }
    void OnTrain();
    void OnSocial();
    void OnDesign();
    void OnBank();
    void OnManagerJourney();
    void OnManagerScoreClicked();
    void OnTrialEvent();
    void OnTapPrestigeInfo();
    void ToggleMemberInfo();

    void Shown() override;
    void Hidden() override;
    void Destroyed() override;
    void Frame() override;

    DESCRIBED(MainScreen)

private:
    // Most buttons are locked while another one waits for a response.
    bool IsLocked() const;
    // Runs a step that ends later, and locks the other buttons until then.
    template<class F>
    void RunLocked(const F& step);
    Completion<> Lock();

    void HandleUserUpdated(UserData&);
    void FollowPlayer(bool follow);
    void UpdateTopNavDataFromEvent(std::int64_t);
    void ShowNames();
    void ShowJourney();
    void AskForName();
    GymItemActions ItemActions();
    void OnMenuDrawerChangedForTutorial(DrawerState drawerState);

    void SetupUIBasedOnCityMapState(bool tryShowInterstitial);
    CityMap& FindCityMap();
    void EnterCity();
    void EnterGym(bool tryShowInterstitial);
    Routine ReleaseBackground();

    Ref<MainScreenCurrency> cash;
    Ref<MainScreenCurrency> credits;
    Ref<MainScreenCurrency> popularity;
    Ref<MainScreenCurrency> trophies;
    Ref<ui::Label> managerName;
    Ref<ui::Label> gymName;
    Ref<VIPLevelBadge> vipLevelBadge;
    Ref<MainScreenMenuDrawer> menuDrawer;
    Ref<SceneObject> latency;
    Ref<SceneObject> gymMoveCameraZone;
    Ref<SceneObject> openCityMap;
    Ref<SceneObject> openGymView;
    Ref<SceneObject> offers;
    Ref<CityMapCloudTransition> cityMapTransition;
    Ref<CityMap> cityMap; // created when the player first opens the city
    Ref<ui::MultiTweener> panelTweens;
    std::vector<Ref<ui::Area>> journeyFades;
    Ref<ManagerJourneyMainButton> journeyButton;
    Ref<OnboardingStepsContainer> stepsItems;
    Ref<ui::Button> avatarButton;

    bool spamlock = false;
    bool isDesignClosed = false; // the gym stays visible while the player furnishes it
    bool backgroundPressed = false;
    bool offerWaits = false; // until the shop knows what it can offer
};

}
