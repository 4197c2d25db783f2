/*
 * Plays the entered game across the start and end of events by moving the time forward, and checks
 * what the player then sees. The tests wait for the event data to arrive and then inspect the open
 * screen, the popup or a chest. They depend on the fixed date below, since the distances they
 * advance are counted from it.
 */
#include "client/events/GameEventController.h"
#include "client/events/Screens.h"
#include "client/hub/EnteredGame.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/shop/Screens.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/social/teams/TeamsController.h"
#include "client/widgets/MilestoneChest.h"

#include <cstdlib>

namespace tolvex {
namespace {

// Ten minutes before a holiday ends and other events begin. All tests of a program share one date.
const int date = setenv("HOLLOWGRIP_TIME", "2026-07-08T23:50:00Z", 0);

using EventTurnTest = EnteredGame;

TEST_F(EventTurnTest, TheHolidayShopClosesAndNewEventsComeDespiteAFailure) {
    Enter("captain");
    ShopBundlesHelper::OpenShopBundleScreens(ShopTabsType::HolidayPackages);
    world->Run(1);
    const auto& screens = ScreensManager::Instance();
    ASSERT_TRUE(screens.CurrentScreenTypeIs(Screens::IAPStore_HolidayPackages));
    // The open popup holds back the change of screens, which is why the shop is still there after
    // the holiday has ended.
    PopupSystem::Instance().ShowMessagePopup("Sweet");
    const auto isPayday = [] {
        const auto event = GameEventController::Instance().GetGameEventData(GameEventType::GymCashBoost);
        // A missing event and one that the server hasn't filled in yet both count as not begun.
        return event && event->HasBackendData();
    };
    // The 600 seconds lead exactly to midnight. The first status request after that fails once, so
    // no event is there two seconds later, and only a repeated request brings it.
    Advance(600, R"(, "path": "GetGameEventStatus", "times": 1, "code": 32625)");
    world->Run(2);
    EXPECT_FALSE(isPayday());
    EXPECT_TRUE(StepUntil(isPayday, 15));

    EXPECT_TRUE(screens.CurrentScreenTypeIs(Screens::IAPStore_HolidayPackages)) << "the player is still reading";
    PopupSystem::Instance().HideMessagePopup();
    // With the popup gone, the shop may close. The holiday page leaves the bundle, the special
    // deals stay, and a new popup appears.
    world->Run(2);
    EXPECT_FALSE(screens.CurrentBundle()->HoldsScreen(Screens::IAPStore_HolidayPackages));
    EXPECT_TRUE(screens.CurrentBundle()->HoldsScreen(Screens::IAPStore_SpecialDeals));
    EXPECT_TRUE(PopupSystem::Instance().IsShowingPopup()) << "the player is told";
}

// It needs no points, but the server gives out rewards only once the fights have begun.
TEST_F(EventTurnTest, TheFirstChestOfATeamSeasonGlowsFromTheFirstFights) {
    Enter("captain");
    const auto season = [] {
        return GameEventController::Instance().GetOngoingGameEventData(GameEventType::TeamVsTeam);
    };
    TeamsController::Instance().LoadUserTeamData();
    // After five days the season counts as active but the chest is still locked, even though it
    // needs 0 points. Three days later it opens, so the points alone don't decide.
    Advance(5 * 86400, R"(, "managers": 0)");
    ASSERT_TRUE(StepUntil([&] { return season() && season()->GetGameEventTiming() == GameEventTiming::Active; }));
    ScreensManager::Instance().Open(Screens::GameEvents_GameEventDetails, season());
    world->Run(2);
    MilestoneChest& first = *world->FindComponents<MilestoneChest>().front();
    ASSERT_EQ(first.Data().RequiredTreshold, 0);
    EXPECT_NE(first.CurrentStatus(), MilestoneStatus::UNLOCKED);
    Advance(3 * 86400, R"(, "managers": 0)");
    // The chest is told to work out its status again after each change, before the status is read.
    first.RefreshStatus();
    EXPECT_EQ(first.CurrentStatus(), MilestoneStatus::UNLOCKED);

    const auto own = UserController::UserTeam().UserTeamData()->GetTeamMember(UserController::User()->Id);
    // Joining now means joining after the fights began. The same chest, open a moment ago, must
    // then be closed to this member.
    own->WrappedDTO()->Joined = CustomDate::ToCustomDate(CustomDate::ServerNow());
    first.RefreshStatus();
    EXPECT_NE(first.CurrentStatus(), MilestoneStatus::UNLOCKED);
    // Raised by hand, without any new data, so that the open page takes in the changed membership
    // and shows its note.
    GameEventController::Instance().OnGameEventsUpdated({});
    const SceneObject& page = ScreensManager::Instance().CurrentScreen()->Object();
    EXPECT_TRUE(page.FindDeepChild("noteModule")->ActiveInHierarchy()) << "it says who gets the chests";
}

TEST_F(EventTurnTest, AnEventRefusesTheDataOfAnUnknownOne) {
    Enter("captain");
    const auto& events = GameEventController::Instance();
    ASSERT_TRUE(StepUntil([&] { return !events.Available().empty(); }));
    const auto event = events.Available().front();
    // Taken before the update, to show that the refused data leaves the event's name as it was.
    const std::string name = event->NameWithSuffix();
    GameEventInstanceDTO unknown;
    unknown.GameEventId = 255;
    EXPECT_ANY_THROW(event->Update(std::make_shared<GameEventInstanceDTO>(unknown)));
    EXPECT_EQ(event->NameWithSuffix(), name);
}

}
}
