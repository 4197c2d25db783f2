/*
 * Walks through the city map and follows links into the game, each time checking which screen or
 * popup the player ends up with. The fixture enters the map from the gym and touches buildings by
 * their signs. The first test has a new player, who gets an explanation at the first touch of a
 * building and its screen at the next. The second has an experienced player, for whom the
 * buildings are open, and then sends a series of links while popups, other links or a reload are
 * in the way. Its steps depend on their order, since each link starts from the screen the last one
 * left open.
 */
#include "PlayedGame.h"

#include "client/arena/Screens.h"
#include "client/campaign/Screens.h"
#include "client/fighters/Screens.h"
#include "client/gym/EquipmentScreens.h"
#include "client/hub/views/Building.h"
#include "client/hub/views/GoPopup.h"
#include "client/screens/NotificationManager.h"
#include "client/social/friends/Screens.h"
#include "client/social/inbox/Screens.h"
#include "client/startup/CredentialStorage.h"
#include "client/widgets/Screens.h"

namespace tolvex {
namespace {

struct CityTest : PlayedGame {
    // The buildings appear some time after the click, so it waits for the first of them and then
    // lets the view settle before anything is touched.
    void EnterCity() {
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(0.5);
        Click("openCityMap");
        ASSERT_TRUE(StepUntil([&] { return !world->FindComponents<Building>().empty(); }));
        world->Run(1.5);
    }
    // Clicks the sign of the building at this place. If no building matches, nothing is clicked
    // and only time passes, so the tests check the result themselves.
    void Touch(Place place) {
        for (const Building* building : world->FindComponents<Building>())
            if (building->Place() == place) Click(*building->Object().Find("post/sign"));
        world->Run(0.5);
    }
    // The cast gives null both for another kind of popup and for none, so either counts as not
    // explained.
    bool Explains(Place place) const {
        const auto* popup = dynamic_cast<GoPopup*>(PopupSystem::Instance().CurrentShowingPopup());
        return popup && popup->Subject().place == place;
    }
    static bool IsOpen(VekScreen_Type screen) { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
};

TEST_F(CityTest, ExplainsABuildingOnceAndThenOpensIt) {
    StartAgreed();
    EnterCity();
    Photograph("city-locked");
    Touch(Place::FightClub);
    ASSERT_TRUE(Explains(Place::FightClub));
    // A new player is told which chapter opens the building. The experienced player in the other
    // test must not see such a text.
    EXPECT_TRUE(Reads("chapter 4"));
    Photograph("city-house");
    Press(Key::Escape);
    world->Run(0.5);

    Touch(Place::Campaign);
    ASSERT_TRUE(Explains(Place::Campaign));
    Click("goButton");
    world->Run(0.5);
    EXPECT_TRUE(IsOpen(Screens::Fight_Campaign_Index));
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsOpen(Screens::Main); }));
    world->Run(1);
    // The second touch of the same building leads straight to its screen, without the popup and
    // its button.
    Touch(Place::Campaign);
    EXPECT_TRUE(IsOpen(Screens::Fight_Campaign_Index));
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsOpen(Screens::Main); }));
    world->Run(1);
    Touch(Place::Gym);
    world->Run(1);
    // The button to the map belongs to the view of the gym, so seeing it means that the city has
    // been left.
    EXPECT_TRUE(IsShown("openCityMap"));

    // A player in a hurry opens another page before the clouds have gone.
    for (const char* const next : {"openCityMap", "openGymView", "design"}) {
        Click(*Driver::Find(next));
        // EnterCity allows 1.5 for the map to settle. Here the next click follows after 0.45,
        // while the change of view may still be going on.
        world->Run(0.45);
    }
    ASSERT_TRUE(StepUntil([&] { return IsOpen(Screens::Design_Inventory); }));
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsOpen(Screens::Main); }));
    world->Run(1);
    EXPECT_FALSE(IsShown("clouds"));
    Photograph("city-no-clouds");
}

TEST_F(CityTest, IsFullyOpenForAnExperiencedPlayer) {
    OpenWorld();
    CredentialStorage::Write("DeviceId", "veteran");
    StartAgreed();
    EnterCity();
    // This screen comes up by itself on entering the city and has to be closed before a building
    // can be touched.
    ASSERT_TRUE(StepUntil([&] { return IsOpen(Screens::GrandChampionWinnersScreen); }));
    Photograph("city-champions");
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsOpen(Screens::Main); }));
    world->Run(1);
    for (const Building* building : world->FindComponents<Building>())
        EXPECT_TRUE(building->Object().Find("walls")->ActiveSelf()) << Enumeration::Name(building->Place());
    Photograph("city-open");
    Touch(Place::FightClub);
    ASSERT_TRUE(Explains(Place::FightClub));
    EXPECT_FALSE(Reads("the reward of chapter")) << "the building is open";
    Photograph("city-open-house");
    Press(Key::Escape);
    world->Run(0.5);

    // The rule is kept and called twice, before and after the visit to the teams, because its
    // answer changes with that visit.
    const auto callsForTeam = RedDotRule::Find(NotificationTypes::TeamIsUnlocked);
    EXPECT_TRUE(callsForTeam()) << "the player has no team";
    Places::Enter(Place::Teams);
    world->Run(0.5);
    EXPECT_FALSE(callsForTeam()) << "already seen today";

    Application::Get().OnLink("hollowgrip://fighthistory?fightId=0");
    ASSERT_TRUE(StepUntil([&] { return Reads("This fight can't be shown any more."); }));
    EXPECT_TRUE(IsOpen(Screens::AllHistory));
    world->Run(0.5);
    // A blocking popup left over from the failed link would hold up the links that follow.
    EXPECT_FALSE(PopupSystem::Instance().IsBlockingPopupActive());
    Photograph("link");

    Application::Get().OnLink("hollowgrip://fighter?fighterId=999999999");
    ASSERT_TRUE(StepUntil([&] { return Reads("This fighter isn't around any more."); }));
    Press(Key::Enter);
    world->Run(0.5);

    // A link closes the popups that would cover its screen. If one of them needs an answer, the link waits until the
    // player has closed them all.
    PopupSystem::Instance().Show(Popups::CurrencyInfoPopup, CurrencyType::Cash);
    PopupSystem::Instance().ShowMessagePopup("Ready?");
    PopupSystem::Instance().ShowBlockingGamePopup("Set?");
    Application::Get().OnLink("hollowgrip://inbox");
    world->Run(1);
    // The link has changed nothing so far: the screen is still the one the fight link opened.
    EXPECT_TRUE(IsOpen(Screens::AllHistory));
    EXPECT_FALSE(PopupSystem::Instance().IsBlockingPopupActive());
    PopupSystem::Instance().HideBlockingGamePopup();
    world->Run(0.5);
    // Closes whatever is still open, without assuming how many popups the link has already closed.
    while (PopupSystem::Instance().IsShowingPopup())
        Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsOpen(Screens::Social_Inbox); }));

    // Closing a popup may open another, which only a newer link closes.
    PopupSystem::Instance().ShowMessagePopup("First", [] { PopupSystem::Instance().ShowMessagePopup("Second"); });
    Application::Get().OnLink("hollowgrip://allfights");
    world->Run(0.5);
    EXPECT_TRUE(Reads("Second"));
    EXPECT_TRUE(IsOpen(Screens::Social_Inbox));
    Application::Get().OnLink("hollowgrip://allfights");
    EXPECT_TRUE(StepUntil([&] { return IsOpen(Screens::AllHistory); }, 10));

    // The friend of one link doesn't cover the page of the next.
    Application::Get().OnLink("hollowgrip://friend?userId=20");
    ASSERT_TRUE(StepUntil([&] { return IsOpen(Screens::Social_Friends); }));
    // Sent as soon as the friends screen is open. If the friend's popup still came late, it would
    // show during the time that runs below.
    Application::Get().OnLink("hollowgrip://inbox");
    ASSERT_TRUE(StepUntil([&] { return IsOpen(Screens::Social_Inbox); }));
    world->Run(1);
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());

    // A link waits until a reload in the background has ended.
    LoadingManager& loading = LoadingManager::Instance();
    loading.ReloadGame();
    // The state is still doneLoading until the reload has begun. Without this wait the link could
    // open at once and the test would show nothing.
    ASSERT_TRUE(StepUntil([&] { return loading.CurrentLoadingState() != LoadingStep::doneLoading; }));
    Application::Get().OnLink("hollowgrip://career");
    EXPECT_TRUE(StepUntil([&] { return IsOpen(Screens::Fight_Campaign_Index); }));

    // Web players link their account with a code from this gym.
    Application::Get().OnLink("hollowgrip://zaze_account_link?id=7");
    EXPECT_TRUE(StepUntil([&] { return Reads("Your code is"); }));
}

}
}
