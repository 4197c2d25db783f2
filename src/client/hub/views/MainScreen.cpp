/*
 * Runs the main screen, which shows either the gym or the city and leads to the other screens.
 * Init and Open prepare the gym, then the steps for a returning player follow in a fixed order:
 * name, menu, view, journey, notifications, interstitial. What must outlast the screen, such as
 * the chosen view, lies in HubMemory; the hooks change it from outside, and the next opening reads
 * it. A change of view goes through SetupUIBasedOnCityMapState, which locks the screen until the
 * clouds have closed. The click handlers ask IsLocked or take the lock before they lead away.
 */
#include "client/hub/views/MainScreen.h"

#include "base/core/CustomDate.h"
#include "base/core/Process.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "client/device/audio/AudioManager.h"
#include "client/device/quality/IAdaptiveQualityService.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/foundation/Constant.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/PopupHooks.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/GymHooks.h"
#include "client/hub/RewardedInterstitial.h"
#include "client/hub/Screens.h"
#include "client/hub/TutorialManager.h"
#include "client/hub/views/CityMap.h"
#include "client/hub/views/CityMapCloudTransition.h"
#include "client/hub/views/MainScreenCurrency.h"
#include "client/hub/views/ManagerJourneyMainButton.h"
#include "client/hub/views/OnboardingStepsContainer.h"
#include "client/hub/views/WorldUICamera.h"
#include "client/link/INetworkService.h"
#include "client/partners/IAdvertisingService.h"
#include "client/partners/ICRMService.h"
#include "client/partners/IDeviceNotificationService.h"
#include "client/partners/VekAnalytics.h"
#include "client/partners/ads/AdPerkController.h"
#include "client/partners/zaze/IZazeConnectService.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/quests/DayQuestsChain.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/QuestHooks.h"
#include "client/quests/Screens.h"
#include "client/screens/GameReviewRequest.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/settings/Screens.h"
#include "client/shop/KeyPackBreakdownController.h"
#include "client/shop/ShopHooks.h"
#include "client/shop/offers/SpecialOffersController.h"
#include "client/social/SocialBundlesHelper.h"
#include "client/social/UnreadMessages.h"
#include "client/startup/DeepLinkRouter.h"
#include "client/startup/GameManager.h"
#include "client/startup/LoadingManager.h"
#include "client/vip/VIPController.h"
#include "client/vip/widgets/VIPLevelBadge.h"
#include "client/widgets/WidgetHooks.h"
#include "texts/Common.h"
#include "texts/Settings.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr std::array FollowedCurrencies{CurrencyType::Cash, CurrencyType::Credits, CurrencyType::Prestige,
                                        CurrencyType::Trophies, CurrencyType::VipPoints};
constexpr float FadedAlpha = 0.5F;
constexpr const char* WinnersSeenKey = "LastTimeUserSawGCWinnersScreen";

// Outlives the main screen, which is created again on each return.
struct HubMemory {
    // Counts each Open, so returns from other screens and openings during the tutorial count too.
    int openings = 0;
    bool isCityMapOpened = false;
    // A request for the next opening, which clears it when it is carried out.
    bool showsManagerJourney = false;
    bool isFirstVisit = false; // since the game was loaded
};
HubMemory& Memory() {
    return Process::Get<HubMemory>();
}

// A missing user and one with the Id 0 don't count as nameless, so the name screen doesn't open
// for them.
bool HasNoName() {
    const UserInfo* const user = UserController::User();
    return user && user->Id != 0 && user->ManagerName.empty();
}

// Only players with access to the league see the champions.
bool HasNewChampions() {
    // A config value of 0 turns the champions off for everyone.
    if (IsOnboardingRunning() || !UserController::UserUnlocks().IsUnlocked(Unlocks::ProfessionalLeague) ||
        ClientStorageConfig::GetConfigValue<std::int32_t>(ClientConfigType::ShowGCWinnersPopup) == 0)
        return false;
    const auto champions = GrandChampionsSince();
    // EnterCity stores the server's time when it shows the champions, so the same ones aren't new
    // again, while a later date from GrandChampionsSince is.
    return champions && UserPlayerPrefs::GetDateTime(WinnersSeenKey, {}, true) < *champions;
}

// Explains the graphics quality once per device, to players who did the onboarding on it, after the onboarding.
void TellPictureQuality() {
    const BoolPlayerPrefs told(Constant::PlayerPref::BobSaidGraphicsLevel);
    auto* const dialogue = Service::TryGet<IDialogueService>();
    if (!dialogue || told.GetValue() || IsOnboardingRunning() || !ManagerJourneyMainButton::HasExplained() ||
        dialogue->IsActiveDialog())
        return;
    const QualitySettingLevels level = Service::Get<IAdaptiveQualityService>().CurrentSettings().QualityLevel();
    const std::string name = level == QualitySettingLevels::LOW      ? Screens_Settings::Fast
                             : level == QualitySettingLevels::MEDIUM ? Screens_Settings::Good
                                                                     : Screens_Settings::Best;
    dialogue->Show({.text = Game_Common::DeviceGrading(name),
                    .position = DialogueData::GetPosition(DialoguePosition::Bottom),
                    .avatar = DialogueAvatar::Player,
                    .duration = 5,
                    .blockOtherActions = true});
    // Stored only after the dialogue was handed over. If a check above returned early, the next
    // opening tries again.
    told.SetValue(true);
}

void PreloadVideos() {
    auto* const advertising = Service::TryGet<IAdvertisingService>();
    if (!advertising) return;
    advertising->PreloadVideoAds();
    advertising->PreloadSurvey();
}

}

DESCRIBE(MainScreen, VekScreen) {
    FIELDS(cash, credits, popularity, trophies, managerName, gymName, vipLevelBadge, menuDrawer, latency,
           gymMoveCameraZone, openCityMap, openGymView, offers, cityMapTransition, panelTweens, journeyFades,
           journeyButton, stepsItems, avatarButton);
    HANDLERS(OnBackgroundPressed, OnBackgroundReleased, ToggleCityMapView, ToggleMemberInfo, OnTrain, OnSocial,
             OnDesign, OnBank, OnManagerJourney, OnManagerScoreClicked, OnTrialEvent, OnTapPrestigeInfo);
}

FILL_HOOK(IsCityMapOpen, &MainScreen::IsCityMapOpened);
FILL_HOOK(ReturnToJourney, &MainScreen::ShowManagerJourneyOnOpen);
FILL_HOOK(ShowGymView, [] {
    // With the main screen in front, the view changes in place. Otherwise the memory is changed
    // first, so that the screen opens in the gym and not in the city.
    if (auto* const hub = dynamic_cast<MainScreen*>(ScreensManager::Instance().CurrentScreen()))
        return hub->OpenGymView();
    Memory().isCityMapOpened = false;
    ScreensManager::Instance().OpenMainScreen();
});
// The game was loaded or reloaded: it begins in the gym.
FILL_HOOK(ResetGym, [](bool full) {
    // Only a full reset abandons the tutorial; the lines below apply to each reset. They change
    // just the memory, which takes effect at the next Init and Open.
    if (full) TutorialManager::Instance().Abandon();
    Memory().isFirstVisit = true;
    Memory().isCityMapOpened = false;
    MainScreenMenuDrawer::ResetDrawer();
});

// Opening and closing

void MainScreen::Init() {
    VekScreen::Init();
    EnableQuestNavigation(!IsTutorialRunning());
    // Read and cleared in one step, so that only the first main screen after a load resets the
    // offer times and checks the quests. Later ones pass false to the gym.
    const bool isFirstVisit = std::exchange(Memory().isFirstVisit, false);
    if (isFirstVisit) {
        if (!IsOnboardingRunning()) ResetOfferTimes();
        CheckNavigationQuests();
    }
    SetUpSpawnedGym(ItemActions(), isFirstVisit);
    menuDrawer->OnMainScreenDrawerStateChange += {this, &MainScreen::OnMenuDrawerChangedForTutorial};
    // The store and the vault's steps can be ready in either order, so both events try the offer.
    // If one is still missing, TryToShowOfferPopup sets offerWaits again and the other event
    // finishes the job.
    const auto offer = [this] {
        if (offerWaits) TryToShowOfferPopup();
    };
    MessageHub::Instance().Subscribe<StoreReadyGM>({this, [offer](const StoreReadyGM&) { offer(); }});
    KeyPackBreakdownController::Get().OnStatusUpdated += {this, offer};
}

void MainScreen::Open() {
    PreloadVideos();
    // Asked once and kept, because a pending link also holds back the review request and the
    // interstitial below.
    const bool linkIsPending = !IsTutorialRunning() && DeepLinkRouter::TryShowLoadingForPendingLink();
    ++Memory().openings;
    VekScreen::Open();

    // Reset on each opening, so that the next Close hides the gym again unless the design screen
    // takes over.
    isDesignClosed = false;
    ShowGymWorld(true, ItemActions());
    RefreshGymIndicators();
    TweenMainScreenUI(true);
    // The tutorial needs only the gym and the panels. The name, the menus, the rewards and the
    // prompts below wait for an opening after it.
    if (IsTutorialRunning()) return;

    // A nameless player gets only the name screen, and not in the middle of this opening. When the
    // player returns, ReturnTo runs Open again and comes to the steps below once there is a name.
    if (HasNoName()) return CallLater({this, &MainScreen::AskForName}, 0);

    if (!linkIsPending) GameReviewRequest::QueueIfNeeded();
    AdPerkController::Get().RefreshStatus();
    menuDrawer->Setup([] { CloseGymItemPanel(); });
    // False, because this method asks for the interstitial itself further down, and a second
    // request from EnterGym would double it.
    SetupUIBasedOnCityMapState(false);
    TellPictureQuality(); // first, or else it would replace the explanation of the journey, which may begin now
    // The request is used up here, so the journey opens by itself once and the arrow is checked on
    // later openings.
    if (std::exchange(Memory().showsManagerJourney, false))
        CallLater({this, &MainScreen::ShowJourney}, 0);
    else
        journeyButton->CheckToShowManagerJourneyButtonArrow(*this);
    avatarButton->SetInteractable(!IsOnboardingRunning());
    ResumeCardChoice();
    NotificationManager::Instance().RefreshNotificationForMain();
    UnreadMessages::Instance().Check();
    if (auto* const link = Service::TryGet<IZazeConnectService>()) link->TryGiveReward();
    const bool sawInterstitial = !linkIsPending && ShowRewardedInterstitial();
    auto* const news = Service::TryGet<IDeviceNotificationService>();
    // At the first opening the counter is 1 and the player isn't asked; from 2 on the prompt may
    // come, but not right after an interstitial.
    if (OpenCounter() > 1 && !sawInterstitial && news) news->TryShowPermissionPrePrompt();
}

// The player may have moved on to another screen, such as the training after a lost fight.
void MainScreen::ShowJourney() {
    if (IsOpen()) ManagerJourneyController::ShowCurrentChapter();
}

void MainScreen::AskForName() {
    ScreensManager::Instance().Open(Screens::Settings_ChooseManagerName);
}

void MainScreen::ReturnTo() {
    Open();
}

void MainScreen::Close() {
    // When the design screen has taken over, the gym must stay visible for it, so the panels and
    // the gym world are left alone.
    if (!isDesignClosed) {
        TweenMainScreenUI(false);
        ShowGymWorld(false, ItemActions());
        CloseGymItemPanel();
    }
    // The map is an object of its own and wouldn't vanish with this screen.
    if (cityMap) cityMap->Hide();
    // Asked before the base class closes the screen. A Close on a screen that isn't open loads no
    // videos.
    if (IsOpen()) PreloadVideos();
    VekScreen::Close();
}

void MainScreen::CloseOnBackButton() {
    // The back key closes one thing at a time: first the open drawer, and only without one does it
    // come to the question whether to leave the game.
    if (menuDrawer->CurrentDrawerState() == DrawerState::BottomDrawerOpen) return menuDrawer->OnCloseDrawerMenu();
    const auto* const desk = Service::TryGet<ICRMService>();
    // An open desk handles the back key itself.
    if (!desk || !desk->IsOpened()) GameManager::Instance().ShowCloseGamePopup();
}

// Guiding the player

void MainScreen::ShowNavigation(const NavigationStep& step) {
    VekScreen::ShowNavigation(step);
    // Runs after the base class, because it searches the gym menu for the highlight that the step
    // may just have added.
    OnMenuDrawerChangedForTutorial(menuDrawer->CurrentDrawerState());
}

void MainScreen::HideNavigations(bool stopShowing) {
    VekScreen::HideNavigations(stopShowing);
    menuDrawer->HideDrawerHighlight();
}

// The open drawer hides the gym menu with its highlight, so the button that closes the drawer is highlighted.
void MainScreen::OnMenuDrawerChangedForTutorial(DrawerState drawerState) {
    if (drawerState == DrawerState::BottomDrawerOpen && !IsCityMapOpened() &&
        menuDrawer->GymMenu().GetComponentInChildren<TutorialHighlight>())
        menuDrawer->ShowDrawerHighlight();
    else
        menuDrawer->HideDrawerHighlight();
}

FILL_HOOK(TimesAtHub, &MainScreen::OpenCounter);

int MainScreen::OpenCounter() {
    return Memory().openings;
}

void MainScreen::ShowManagerJourneyOnOpen() {
    Memory().showsManagerJourney = true;
}

void MainScreen::TweenMainScreenUI(bool active) {
    if (active) {
        // Starts from the beginning on each opening, wherever the last animation stopped.
        panelTweens->ResetAll(ui::Tweeners::Listed);
        panelTweens->TweenAllForward(ui::Tweeners::Listed);
    } else {
        panelTweens->TweenAllReverse(ui::Tweeners::Listed);
    }
}

void MainScreen::FadeMJUnneededAnchors() {
    for (const Ref<ui::Area>& area : journeyFades)
        area->SetAlpha(FadedAlpha);
}

void MainScreen::UnfadeMJUnneededAnchors() {
    for (const Ref<ui::Area>& area : journeyFades)
        area->SetAlpha(1);
}

// The player's profile and currencies

void MainScreen::Shown() {
    VekScreen::Shown();
    UserController::OnUserUpdated() += {this, &MainScreen::HandleUserUpdated};
    FollowPlayer(true);
}

void MainScreen::Hidden() {
    VekScreen::Hidden();
    UserController::OnUserUpdated() -= {this, &MainScreen::HandleUserUpdated};
    FollowPlayer(false);
}

void MainScreen::Destroyed() {
    // FindCityMap made the map for this screen, so the screen also has to remove it.
    if (cityMap) cityMap->Object().Destroy();
    VekScreen::Destroyed();
}

void MainScreen::FollowPlayer(bool follow) {
    if (!UserController::HasUserData()) return;
    UserEconomy& economy = UserController::UserEconomy();
    const Delegate<std::int64_t> changed(this, &MainScreen::UpdateTopNavDataFromEvent);
    for (const CurrencyType currency : FollowedCurrencies) {
        // Unsubscribes even when it is about to subscribe. Shown and each user update call this
        // with true, and without this line one change of currency would run the handler several
        // times.
        economy.UnsubscribeToCurrencyNotifier(currency, changed);
        if (follow) economy.SubscribeToCurrencyNotifier(currency, changed);
    }
}

void MainScreen::HandleUserUpdated(UserData&) {
    // The economy may be another object after an update, so the subscriptions are made again
    // before the numbers are read.
    FollowPlayer(true);
    RefreshScreen();
}

void MainScreen::RefreshScreen() {
    ShowNames();
    UpdateTopNavData(false);
}

void MainScreen::ShowNames() {
    const UserInfo* user = UserController::User();
    if (!user) return;
    // Players choose these names, so signs that the label would read as markup are escaped.
    managerName->SetText(ui::Markup::Escape(user->ManagerName));
    gymName->SetText(ui::Markup::Escape(user->GymName));
}

// The amount in the event isn't used: all counters are read again from the economy, so one handler
// serves each followed currency.
void MainScreen::UpdateTopNavDataFromEvent(std::int64_t) {
    UpdateTopNavData(true);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::ShopFacilities);
}

void MainScreen::UpdateTopNavData(bool shouldAnimate) {
    if (!UserController::HasUserData()) return;
    // A hidden screen sets the numbers at once, as nobody would see them count.
    const bool animates = shouldAnimate && ActiveAndEnabled();
    const UserEconomy& economy = UserController::UserEconomy();
    cash->SetValue(economy.Gold().Count, animates);
    credits->SetValue(economy.Tokens().Count, animates);
    popularity->SetValue(economy.Prestige().Count, animates);
    // Points can fall below zero, but the counter doesn't show it: -30 appears as 0.
    trophies->SetValue(std::max(economy.Points().Count, 0), animates);
    vipLevelBadge->Init(VIPController::GetUserVIPLevel());
}

void MainScreen::Frame() {
    const auto* network = Service::TryGet<INetworkService>();
    // Checked in each frame, so the sign comes and goes with the average. Without a network
    // service it stays hidden.
    latency->SetActive(network && static_cast<float>(network->AverageOperationMilliseconds()) >
                                      INetworkService::LongOperationThresholdMilliseconds);
}

// Navigation

bool MainScreen::IsLocked() const {
    // Two locks count: the screen's own, during a change of view or a step from RunLocked, and
    // that of the map while a building is described.
    return spamlock || (cityMap && cityMap->Spamlock());
}

// The lock holds until the returned completion runs, so whoever receives it has to pass it on or
// call it at the end, or the buttons stop answering.
Completion<> MainScreen::Lock() {
    spamlock = true;
    return Completion<>({this, [this] { spamlock = false; }});
}

// For steps that take time: the step receives the completion and decides when the screen answers
// again. If the screen is locked already, the step is dropped, not queued.
template<class F>
void MainScreen::RunLocked(const F& step) {
    if (!IsLocked()) step(Lock());
}

void MainScreen::OnSocial() {
    if (MayLeave()) SocialBundlesHelper::OpenSocialBundles();
}

void MainScreen::OnTrain() {
    if (!IsLocked()) OpenTrainings();
}

void MainScreen::OnDesign() {
    if (IsLocked()) return;
    // Set before the call, because opening the design screen can close this one within it, and
    // Close reads the flag.
    isDesignClosed = true;
    // If the design screen doesn't open, the gym must close normally with this screen.
    isDesignClosed = ScreensManager::Instance().OpenNewBundleScreenWithoutBackground(Screens::Design_Inventory);
    CloseGymItemPanel();
}

void MainScreen::OnBank() {
    if (IsLocked()) return;
    VekAnalytics::SendUIShopEvent("MainScreenCurrency");
    OpenShopBundleScreens(ShopEntrance::Bank);
}

// The card with the next task opens all tasks: the onboarding, then the manager's journey, and after its end the daily
// tasks.
void MainScreen::OnManagerJourney() {
    if (IsLocked()) return;
    // The guide has done its work with the touch, whichever list opens next.
    journeyButton->HideGuide();
    if (IsOnboardingRunning()) return stepsItems->ToggleStepsContainer();
    if (ManagerJourneyController::CurrentChapter())
        ManagerJourneyController::ShowCurrentChapter();
    else
        ScreensManager::Instance().Open(Screens::Manager_DailyObjectives);
}

void MainScreen::OnTapPrestigeInfo() {
    if (!IsLocked()) PopupSystem::Instance().Show(Popups::PrestigeInfoPopup);
}

void MainScreen::OnManagerScoreClicked() {
    RunLocked(ShowManagerScore);
}

void MainScreen::OnTrialEvent() {
    RunLocked(&DayQuestsChain::VisitTrialEvent);
}

void MainScreen::ToggleMemberInfo() {
    if (!IsLocked()) PopupSystem::Instance().Show(Popups::MemberInfo);
}

// Gym and city

bool MainScreen::IsCityMapOpened() {
    return Memory().isCityMapOpened;
}

void MainScreen::ToggleCityMapView() {
    if (IsLocked()) return;
    // The memory changes first, since the set-up reads the new view from it. The argument is then
    // true only on the way back to the gym, so a trip to the city never asks for an interstitial.
    Memory().isCityMapOpened = !IsCityMapOpened();
    SetupUIBasedOnCityMapState(!IsCityMapOpened());
}

void MainScreen::OpenGymView() {
    // In the gym already, nothing happens. This path doesn't ask IsLocked, since other code calls
    // it through a hook and not a touch.
    if (!std::exchange(Memory().isCityMapOpened, false)) return;
    SetupUIBasedOnCityMapState(false);
}

// Brings the screen in line with the view in the memory. Buttons, menu and sound change at once;
// the gym and the city are exchanged in the change below, behind the clouds if there are any. Open
// calls this too, even when the view stays the same.
void MainScreen::SetupUIBasedOnCityMapState(bool tryShowInterstitial) {
    const bool toCity = IsCityMapOpened();
    // Switched off before the clouds close, but switched on again only in the change below.
    if (toCity) gymMoveCameraZone->SetActive(false);
    openCityMap->SetActive(!toCity);
    openGymView->SetActive(toCity);
    offers->SetActive(!toCity);
    if (toCity) {
        menuDrawer->OnOpenCityMap();
        CloseGymItemPanel();
    } else {
        menuDrawer->OnCloseCityMap();
    }

    // Locked before the transition starts, because without clouds the change runs inside
    // StartTransitioning and unlocks at once. Set afterwards, the lock would stay. With clouds and
    // the default cover time of 0.4 seconds, the screen is locked for those 0.4 seconds and
    // answers again while they open.
    spamlock = true;
    const Completion<> change({this, [this, toCity, tryShowInterstitial] {
                                   spamlock = false;
                                   // Sooner, the gym's signs would cover the city.
                                   gymMoveCameraZone->SetActive(!IsCityMapOpened());
                                   if (!ActiveAndEnabled()) return; // a link has opened another screen
                                   if (toCity)
                                       EnterCity();
                                   else
                                       EnterGym(tryShowInterstitial);
                                   RunFeatureTutorials(*this); // their next step may be in the other view
                               }});
    if (!toCity && cityMap) cityMap->Camera().ZoomIn(); // while the clouds close
    cityMapTransition->StartTransitioning(toCity, change);
    UpdateNavigationsShowing();
    AudioManager::Instance().SetSituation(toCity ? AudioSituation::CityMap : AudioSituation::Gym);
}

// The map is made at the first visit to the city. After that it is only hidden and shown, until
// this screen is destroyed.
CityMap& MainScreen::FindCityMap() {
    if (cityMap) return *cityMap;
    cityMap = TemplateOf<CityMap>("GUI/Screens/CityMap").Make();
    return *cityMap;
}

void MainScreen::EnterCity() {
    // Kept in a variable, because storing the date below would turn the answer to false.
    const bool showsChampions = HasNewChampions();
    FindCityMap().Show(showsChampions);
    if (showsChampions) {
        UserPlayerPrefs::SetDateTime(WinnersSeenKey, CustomDate::ServerNow());
        // The map was opened with the other buildings dimmed; SetUpBuildings lights them again
        // when the champions are done.
        ShowGrandChampions({cityMap, &CityMap::SetUpBuildings});
    }
    ShowGymWorld(false, ItemActions());
}

void MainScreen::EnterGym(bool tryShowInterstitial) {
    if (cityMap) cityMap->Hide();
    ShowGymWorld(true, ItemActions());
    // At most one of the two appears: the offer is tried when no interstitial was wanted or none
    // was shown.
    if (!tryShowInterstitial || !ShowRewardedInterstitial()) TryToShowOfferPopup();
}

// The offer waits until the shop has loaded its prices and the steps of the vault. It never covers a screen that a link
// opens.
void MainScreen::TryToShowOfferPopup() {
    if (IsCityMapOpened() || !IsOpen() || DeepLinkRouter::TryShowLoadingForPendingLink()) return;
    // With prices but no answer about the vault's steps, or the other way round, the offer waits,
    // and the events from Init call this method again.
    offerWaits = !IsStoreReady() || !KeyPackBreakdownController::Get().HasAnswer();
    if (!offerWaits) SpecialOffersController::TryToShowOffer();
}

// Touches in the gym

GymItemActions MainScreen::ItemActions() {
    // Callbacks for the gym, which gets them anew with each call that sets it up, shows it or
    // hides it.
    return {[] { CheckNavigationQuests(); }, {this, &MainScreen::OpenItemInterface}};
}

void MainScreen::OnBackgroundPressed() {
    // Remembers that a press is under way in the gym; OpenItemInterface opens a panel only during
    // one.
    backgroundPressed = true;
    LookAroundGym(true);
}

void MainScreen::OnBackgroundReleased() {
    // The press ends in a routine, not here, so that the flag is still true for the rest of this
    // frame.
    StartRoutine(ReleaseBackground());
}

// An item that is released in the same frame still belongs to this press.
Routine MainScreen::ReleaseBackground() {
    co_await EndOfFrame();
    LookAroundGym(false);
    backgroundPressed = false;
}

void MainScreen::OpenItemInterface(const GymBoughtItem& gymItem) {
    // The drawer closes for any item, but its panel opens only for a press that began on the gym's
    // background, and not while the city is shown.
    menuDrawer->OnCloseDrawerMenu();
    if (backgroundPressed && !IsCityMapOpened()) ShowGymItemPanel(gymItem.BoughtID());
}

}
