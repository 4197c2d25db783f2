/*
 * Opens the hub's main screen and checks what it shows and where its buttons lead: amounts and
 * names, the menu drawer, the city map, the offers, the gym's camera and the tutorials. The tests
 * feed it as the game would, with published messages, loaded gym states and button clicks, and
 * then let the world run before they look. Some of what they touch, such as the city view, the
 * drawer's state and the opening counter, outlives a single opening of the screen, so the order of
 * closing and opening matters in them.
 */
#include "client/hub/views/MainScreen.h"

#include "base/core/Files.h"
#include "base/engine/Application.h"
#include "base/engine/Camera.h"
#include "base/engine/SceneLoader.h"
#include "base/ui/Button.h"
#include "base/ui/Picture.h"
#include "client/foundation/Constant.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gym/Gym.h"
#include "client/gym/Screens.h"
#include "client/hub/HubHooks.h"
#include "client/hub/Screens.h"
#include "client/hub/views/MainScreenCurrency.h"
#include "client/hub/views/OfferColumn.h"
#include "client/player/UserController.h"
#include "client/player/UserQuests.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/QuestHooks.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/DialoguePopup.h"
#include "client/screens/views/MessagePopup.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/settings/Screens.h"
#include "client/training/Trainings.h"
#include "client/widgets/MainScreenMenuDrawer.h"
#include "client/widgets/WidgetsFixture.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "support/Folders.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

struct MainScreenTest : WidgetsTest {
    MainScreenTest() {
        Application::Get().SetScreen({1920, 1080});
        // One frame passes with the new window size before a test opens anything.
        world.Step(Frame);
    }

    // Enters an empty gym.
    static void BeAtHome() {
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
        // An empty login state: no trainers, no machines and no free item.
        Gym::Load({});
        VekServiceRegistar::RegisterAndRunAllServices();
        VekServiceRegistar::RegisterAndRunNetworkServices(); // some send a request first, which fails here
    }
    // Goes through the screens manager at each call, so a test can call it again to return to the
    // hub. The half second lets what begins at the opening take effect before the test looks.
    MainScreen& Open() {
        auto& screen = *ScreensManager::Instance().Open<MainScreen>(Screens::Main);
        world.Run(0.5);
        return screen;
    }
    static const std::string& Shown(const MainScreen& screen, std::string_view label) {
        return screen.Object().FindDeepChild(label)->GetComponent<ui::Label>()->Text();
    }
    // Amounts sit one level deeper than plain labels: the currency's own object is found first,
    // then the value label of its component.
    static const std::string& Amount(const MainScreen& screen, std::string_view currency) {
        return TextOf(*screen.Object().FindDeepChild(currency)->GetComponent<MainScreenCurrency>(), "valueLabel");
    }
    static void Receive(std::int64_t id, const std::string& manager, const std::string& gym) {
        UserInfoResponse player;
        player.Id = id;
        player.ManagerName = manager;
        player.GymName = gym;
        MessageHub::Instance().Publish(UserInformationReceivedGM(nullptr, player));
    }
    // Calls the click handler directly instead of going through a pointer, so it also works for a
    // button that something covers. What lies above a button is therefore not tested here.
    static void Press(const MainScreen& screen, std::string_view button) {
        screen.Object().FindDeepChild(button)->GetComponent<ui::Button>()->onClick();
    }
};

TEST_F(MainScreenTest, NumbersFollowTheServer) {
    MainScreen& screen = Open();
    EXPECT_EQ(Amount(screen, "cash"), "1,500");
    Own(CurrencyType::Cash, 9000);
    world.Run(0.1);
    // After a tenth of a second the label is somewhere between 1,500 and 9,000, so neither end may
    // be shown.
    EXPECT_NE(Amount(screen, "cash"), "1,500");
    EXPECT_NE(Amount(screen, "cash"), "9,000") << "the number counts up";
    // Arrives while the label is still counting towards 9,000. The count has to turn round and end
    // at 2,000 instead of finishing its old way.
    Own(CurrencyType::Cash, 2000);
    world.Run(2);
    EXPECT_EQ(Amount(screen, "cash"), "2,000");
    // A negative balance is shown as 0, without a minus sign.
    Own(CurrencyType::Trophies, -5);
    world.Run(2);
    EXPECT_EQ(Amount(screen, "trophies"), "0");
}

TEST_F(MainScreenTest, ShowsAnotherPlayerAfterTheirLogin) {
    // The brackets in the name look like a colour tag. The label has to hold them escaped, so that
    // a player's name can't colour the text.
    Receive(7, "Rosa [FF0000]Keller", "Ironside");
    MainScreen& screen = Open();
    EXPECT_EQ(Shown(screen, "managerName"), ui::Markup::Escape("Rosa [FF0000]Keller"));
    Receive(8, "Ivo Lindqvist", "Anchor Gym");
    EXPECT_EQ(Shown(screen, "managerName"), "Ivo Lindqvist");
    // No time has run since the second login, so the other player's cash has to vanish at once
    // rather than count down from the first player's amount.
    EXPECT_EQ(Amount(screen, "cash"), "0");
    Own(CurrencyType::Cash, 70);
    world.Run(2);
    EXPECT_EQ(Amount(screen, "cash"), "70");
}

TEST_F(MainScreenTest, ShowsTheFirstAvatarByDefault) {
    // At the first start, the player's data arrives before the static data.
    ASSERT_FALSE(Storage::IsLoaded());
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    const SceneObject* face = Open().Object().FindDeepChild("managerAvatar");
    EXPECT_TRUE(face->GetComponent<ui::Picture>()->GetTexture());
}

TEST_F(MainScreenTest, EveryButtonOpensAScreenOrSaysThatItIsLocked) {
    BeAtHome();
    // Names are kept rather than buttons, because the presses below leave the screen and it is
    // opened again for each name.
    std::vector<std::string> ways;
    for (const ui::Button* button : Open().Object().GetComponentsInChildren<ui::Button>())
        ways.push_back(button->Object().Name());
    std::vector<std::string> silent;
    for (const std::string& way : ways) {
        const MainScreen& screen = Open();
        Press(screen, way);
        world.Run(0.5);
        const bool leadsAway = !ScreensManager::Instance().CurrentScreenTypeIs(Screens::Main);
        // A button that stays on the hub still counts as answered if a popup, the city map or a
        // blocking popup appears.
        const bool isAnswered = PopupSystem::Instance().IsShowingPopup() || MainScreen::IsCityMapOpened() ||
                                PopupSystem::Instance().IsBlockingPopupActive(); // while a request is running
        // The drawer's button is excused, since it merely opens the menu on this page. Silent
        // buttons are collected, so that one failure names them all.
        if (!leadsAway && !isAnswered && way != "drawerButton") silent.push_back(way);
        // Undoes what the press has left behind. An open city map or popup would otherwise count
        // as the answer to the next button and hide that it does nothing.
        ShowGymView();
        PopupSystem::Instance().HideAll({.loginTypeStays = true, .destroyPanels = true});
    }
    EXPECT_THAT(silent, testing::IsEmpty());
}

TEST_F(MainScreenTest, BackClosesTheMenuAndThenAsksToQuit) {
    MainScreen& screen = Open();
    Press(screen, "drawerButton");
    const auto* drawer = screen.Object().GetComponentInChildren<MainScreenMenuDrawer>();
    EXPECT_EQ(drawer->CurrentDrawerState(), DrawerState::BottomDrawerOpen);
    // Each back undoes one layer: the first closes the drawer, and the next finds nothing left to
    // close and asks whether to quit.
    screen.CloseOnBackButton();
    EXPECT_EQ(drawer->CurrentDrawerState(), DrawerState::GymMenuOpen);
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
    screen.CloseOnBackButton();
    EXPECT_TRUE(PopupSystem::Instance().IsShowingPopup());
    PopupSystem::Instance().CurrentShowingPopup()->CloseOnBackButton();
    world.Run(0.5);
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup()) << "a second back closes the popup";
}

TEST_F(MainScreenTest, TheMenuIsOpenOnlyAfterLeavingThroughIt) {
    BeAtHome();
    MainScreen& screen = Open();
    auto* const drawer = screen.Object().GetComponentInChildren<MainScreenMenuDrawer>();
    // Opens the drawer, leaves through the given button, comes back and returns the drawer's
    // state. With reloads set, the remembered state is dropped while the hub is closed.
    const auto stateAfter = [&](std::string_view way, bool reloads) {
        drawer->OnOpenDrawerMenu();
        Press(screen, way);
        EXPECT_FALSE(screen.IsOpen()) << way;
        if (reloads) MainScreenMenuDrawer::ResetDrawer();
        ScreensManager::Instance().OpenPreviousBundleScreen();
        EXPECT_TRUE(screen.IsOpen()) << way;
        return drawer->CurrentDrawerState();
    };
    // The same way out gives two results: the menu is open again after a plain return, but not
    // once the drawer has been reset. Leaving by the fight button doesn't bring the menu back even
    // without a reset.
    EXPECT_EQ(stateAfter("highScore", false), DrawerState::BottomDrawerOpen);
    EXPECT_EQ(stateAfter("fight", false), DrawerState::GymMenuOpen);
    EXPECT_EQ(stateAfter("highScore", true), DrawerState::GymMenuOpen);
}

TEST_F(MainScreenTest, TheMenusButtonIsHighlightedOnlyWhereItLeadsToTheNextStep) {
    BeAtHome();
    MainScreen& screen = Open();
    const auto* const button = screen.Object().FindDeepChild("drawerButton");
    const auto isLit = [&] { return button->GetComponentInChildren<TutorialHighlight>() != nullptr; };
    // The next step is in the shop. Nothing lights up until the navigation is updated with this
    // goal.
    screen.SetupNavigation({.nextScreen = Screens::Shop_IndexFirst});
    screen.UpdateNavigationsShowing();
    EXPECT_FALSE(isLit()) << "the shop's own button can be seen";
    Press(screen, "drawerButton");
    EXPECT_TRUE(isLit()) << "the drawer covers it";
    // The second press closes the drawer again, so that the city map alone decides the last check.
    Press(screen, "drawerButton");
    screen.ToggleCityMapView();
    world.Run(0.5);
    EXPECT_FALSE(isLit()) << "the shop is a building there";
}

TEST_F(MainScreenTest, TheCityStaysUntilThePlayerReturnsToTheGym) {
    // Lists the active ones among three parts, in a fixed order and with a space after each. In
    // the gym this gives "gymMoveCameraZone openCityMap ", and in the city "openGymView ".
    const auto seen = [](const MainScreen& screen) {
        std::string names;
        for (const std::string name : {"gymMoveCameraZone", "openCityMap", "openGymView"})
            if (screen.Object().FindDeepChild(name)->ActiveSelf()) names += name + " ";
        return names;
    };
    MainScreen& screen = Open();
    EXPECT_EQ(seen(screen), "gymMoveCameraZone openCityMap ");
    screen.ToggleCityMapView();
    EXPECT_EQ(screen.Object().GetComponentInChildren<MainScreenMenuDrawer>()->CurrentDrawerState(),
              DrawerState::AllClosed);

    // The view isn't kept by the page itself: it has to survive the closing of all screens and
    // show in the page opened next.
    ScreensManager::Instance().CloseAllScreens();
    MainScreen& next = Open();
    EXPECT_EQ(seen(next), "openGymView ") << "the next screen keeps the view";
    // The button changes at once, but the zone that moves the gym's camera comes back later,
    // within the second that runs below.
    next.OpenGymView();
    EXPECT_EQ(seen(next), "openCityMap ") << "the gym's signs would cover the city until the clouds have closed";
    world.Run(1);
    EXPECT_EQ(seen(next), "gymMoveCameraZone openCityMap ");
}

TEST_F(MainScreenTest, OffersStayAboveTheMenusInEveryWindow) {
    const MainScreen& screen = Open();
    const auto& column = screen.Object().GetComponentInChildren<OfferColumn>()->Object();
    const auto* const menu =
        screen.Object().GetComponentInChildren<MainScreenMenuDrawer>()->GymMenu().GetComponent<ui::Area>();
    // Shows all offers at once, whether or not there is a deal for them, as the fullest column is
    // the hardest to fit.
    for (SceneObject* offer : column.Children())
        offer->SetActive(true);
    for (const Vector2 window : {Vector2{1024, 768}, Vector2{1920, 1080}}) {
        Application::Get().SetScreen(window);
        world.Run(0.2);
        for (const SceneObject* offer : column.Children()) {
            const auto corners = offer->GetComponent<ui::Area>()->WorldCorners();
            // The offer's lower edge is compared with the menu's upper edge: an offer that begins
            // at 300 passes over a menu that ends at 300, but not over one that ends at 301.
            EXPECT_GE(corners[0].y, menu->WorldCorners()[1].y) << offer->Name() << " at " << window.ToText();
            // An offer squeezed to no width could pass the check above, so it must also have some
            // width.
            EXPECT_GT(corners[2].x, corners[0].x);
        }
    }
}

TEST_F(MainScreenTest, TheGymIsDrawnOnlyWhileVisible) {
    // Added to what is loaded already, so that the gym's camera exists beside the screens.
    SceneLoader::Load("Gym_1", SceneLoader::Mode::Additive);
    const auto* const camera = world.FindWithTag(Constant::Tag::gymCamera)->GetComponent<Camera>();
    Open();
    // Read after the first opening and compared as a difference, because the counter is static and
    // may have counted openings before. Returning from another screen has to count as one more.
    const int openings = MainScreen::OpenCounter();
    ScreensManager::Instance().Open(Screens::LoadingScene);
    EXPECT_FALSE(camera->Enabled());
    ScreensManager::Instance().OpenPreviousBundleScreen();
    EXPECT_TRUE(camera->Enabled());
    EXPECT_EQ(MainScreen::OpenCounter(), openings + 1);
}

TEST_F(MainScreenTest, TheManagerCardClosesWhenItOpensAScreen) {
    BeAtHome();
    Open();
    const PopupPanel* const card = PopupSystem::Instance().Show(Popups::MemberInfo);
    // The card lies over the hub. If it stayed after the press, it would also lie over the
    // settings.
    card->Object().FindDeepChild("settings")->GetComponent<ui::Button>()->onClick();
    EXPECT_TRUE(ScreensManager::Instance().CurrentScreenTypeIs(Screens::Settings_Settings));
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
}

// The hub is blocked until the player has read this explanation, so no other message may replace it.
TEST_F(MainScreenTest, ExplainsTheJourneyToBeginnersWhoClosedTheGameBefore) {
    BeAtHome();
    constexpr std::int16_t firstChapter = 100;
    // The first chapter is in progress when the hub opens, as it is for a player who left in the
    // middle of it.
    UserController::UserQuests().AddNewQuest(std::make_shared<UserQuest>(
        UserQuestDTO{.QuestStatus = QuestStatus::InProgress, .StorageQuestId = firstChapter}));
    Open();
    world.Run(1);
    const auto* const bubble = world.FindComponent<DialoguePopup>();
    // Stops the test here if there is no bubble, since the next check reads its text.
    ASSERT_TRUE(bubble);
    EXPECT_EQ(bubble->Object().FindDeepChild("textLabel")->GetComponent<ui::Label>()->Text(),
              Texts::Get("Tutorial/Onboarding/message_35"));
}

TEST_F(MainScreenTest, SkipsStepsOfTheLessonAboutBaseStatsThatAreDone) {
    BeAtHome();
    const std::vector<Record<UserUnlocksDTO>> open{
        std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{static_cast<std::int32_t>(Unlocks::BaseSkills), true})};
    UserController::UserUnlocks().UpdateUnlocks(open, true);
    // Steps of the lesson as the controller counts them. The test sets the first one itself and
    // expects the hub to move on to one of the others when it opens.
    constexpr int needsTrainer = 2, needsMachine = 7, hasPutItUp = 13;
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::BaseSkills);
    FeaturesTutorialController::ProceedToStepOnFeature(Unlocks::BaseSkills, needsTrainer);
    LoginBatchResponse state;
    // The trainer is hired already and the machine lies unplaced. From step 2 the lesson therefore
    // jumps to step 7.
    state.FreeGymItem = FeaturesTutorialController::GivenMachine;
    state.GymTrainers.push_back(
        std::make_shared<GymTrainerDTO>(GymTrainerDTO{.StorageTrainerId = FeaturesTutorialController::GivenTrainer}));
    Gym::Load(state);
    Open();
    EXPECT_TRUE(FeaturesTutorialController::IsFeatureOnStep(Unlocks::BaseSkills, needsMachine)) << "he is free earlier";

    // The steps are compared with the gym when the hub opens, so each new state needs the screens
    // closed, the gym loaded and the hub opened again.
    ScreensManager::Instance().CloseAllScreens();
    // Now the machine is neither free nor in the gym, while the trainer stays in the state. The
    // lesson can't wait for it to be put up and goes on to step 13.
    state.FreeGymItem = 0;
    Gym::Load(state);
    Open();
    EXPECT_TRUE(FeaturesTutorialController::IsFeatureOnStep(Unlocks::BaseSkills, hasPutItUp)) << "the machine was sold";

    ScreensManager::Instance().CloseAllScreens();
    // Begins the lesson anew, because it already stands at step 13 and the next case would pass
    // without doing anything.
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::BaseSkills);
    FeaturesTutorialController::ProceedToStepOnFeature(Unlocks::BaseSkills, needsTrainer);
    constexpr std::int16_t upgraded = 66;
    // A machine with another id than the given one stands in the gym. It counts as put up, so the
    // lesson goes from step 2 to step 13.
    state.GymItems.push_back(std::make_shared<GymItemDTO>(GymItemDTO{.Id = 1, .StorageItemId = upgraded}));
    Gym::Load(state);
    Open();
    EXPECT_TRUE(FeaturesTutorialController::IsFeatureOnStep(Unlocks::BaseSkills, hasPutItUp))
        << "the design view would only accept the machine as it was given";

    // The training has to be known before the hub opens. The lesson then moves from step 13 to the
    // step where a fighter trains.
    Trainings::Update({.FighterId = 1, .SKillId = static_cast<std::int32_t>(AllSkillsEnum::Strength)});
    ScreensManager::Instance().CloseAllScreens();
    Open();
    EXPECT_TRUE(
        FeaturesTutorialController::IsFeatureOnStep(Unlocks::BaseSkills, FeaturesTutorialController::TrainsBaseStats))
        << "a fighter already trains a base stat";
}
}
}
