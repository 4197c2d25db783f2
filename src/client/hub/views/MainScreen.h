#pragma once

#include "client/gym/GymHooks.h"
#include "client/hub/HubHooks.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/views/ICloseOnBackButton.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MainScreenMenuDrawer.h"

namespace tolvex {

class CityMap;
class CityMapCloudTransition;
class MainScreenCurrency;
class ManagerJourneyMainButton;
class OnboardingStepsContainer;
class UserData;
namespace ui {
class Area;
class Button;
class Label;
class MultiTweener;
class Widget;
}

// The hub over the gym: who the player is and what he owns, what to do next, and the way to everything. The same screen
// shows the city in place of the gym; which of them outlives it.
class MainScreen : public VekScreen, public ICloseOnBackButton {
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

    // How often the hub was opened since the program began.
    static int OpenCounter();
    // The next time that it opens, the manager's journey comes up.
    static void ShowManagerJourneyOnOpen();

    void UpdateTopNavData(bool shouldAnimate);
    void TweenMainScreenUI(bool active);

    // While the manager's journey explains itself, the rest stands back.
    void FadeMJUnneededAnchors();
    void UnfadeMJUnneededAnchors();

    // Gym and city. The switch waits until the last change is over; those that lead the player do not.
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
    // Most buttons do nothing while another one's answer is on its way.
    bool IsLocked() const;
    // Runs a step that ends later, and keeps the other buttons shut until then.
    template<class H, class... A>
    void RunLocked(const H& step, A&... arguments);
    Completion<> Lock();

    static void SetInteractable(const Ref<ui::Button>& button, bool value);

    void HandleUserUpdated(UserData&);
    void FollowPlayer(bool follow);
    void UpdateTopNavDataFromEvent(std::int64_t);
    void ShowNames();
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
    Ref<ui::Label> vipLevel;
    Ref<MainScreenMenuDrawer> menuDrawer;
    Ref<SceneObject> latency;
    Ref<SceneObject> gymMoveCameraZone;
    Ref<SceneObject> openCityMap;
    Ref<SceneObject> openGymView;
    Ref<SceneObject> offers;
    Ref<CityMapCloudTransition> cityMapTransition;
    Ref<CityMap> cityMap; // made when the player first looks at it
    Ref<ui::MultiTweener> panelTweens;
    std::vector<Ref<ui::Area>> journeyFades;
    Ref<ManagerJourneyMainButton> journeyButton;
    Ref<OnboardingStepsContainer> stepsItems;
    Ref<ui::Button> avatarButton;

    bool spamlock = false;
    bool isDesignClosed = false; // the gym stays in view while it is furnished
    bool backgroundPressed = false;
    bool offerWaits = false; // until the shop is ready
};

}
