/*
 * Plays visits to other managers' gyms and the ways out of them: back through several visits, by a
 * link from outside the game, past a purchase, and across a lost connection. The visited gym takes
 * the place of the player's own as the current one, so the tests keep checking whose gym is loaded
 * as well as which screen is shown. Where a design is saved, the layout is read from the server to
 * see that home stayed as it was.
 */
#include "PlayedGame.h"

#include "base/core/Format.h"
#include "base/ui/ListView.h"
#include "client/arena/Screens.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/GymHooks.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/gym/views/GymType.h"
#include "client/gym/visit/Screens.h"
#include "client/link/Ask.h"
#include "client/screens/Screens.h"
#include "client/social/highscores/Screens.h"
#include "client/social/inbox/Screens.h"
#include "shared/messages/Operations.h"

#include <algorithm>

namespace tolvex {
namespace {

struct VisitTest : PlayedGame {
    static constexpr std::int64_t first = 20, second = 21; // managers created by the server
    static constexpr const char* link = "hollowgrip://gym?userId=20";

    // 0 in the player's own gym.
    static std::int64_t Host() {
        const GymType* const gym = GymType::Current();
        // It is also 0 while no gym is loaded, so this value alone doesn't prove that the player
        // is home.
        return gym && gym->Visit() ? gym->Visit()->ManagerID : 0;
    }
    // The places of the player's machines on the server.
    std::string Layout() {
        // An answer without machines still sets the optional, so the wait ends with the answer and
        // not with its content. One machine reads like "7 at 3,4 ", and a missing coordinate
        // counts as 0.
        std::optional<std::string> layout;
        const auto received = [&](const GetGymItemsResponse& response) {
            layout.emplace();
            for (const auto& item : response.GymItems)
                *layout +=
                    Format("{0} at {1},{2} ", item->Id, item->PositionX.value_or(0), item->PositionY.value_or(0));
        };
        Ask(Operations::GetGymItemsOp, {}, {.answered = {this, received}});
        EXPECT_TRUE(StepUntil([&] { return layout.has_value(); }));
        return layout.value_or("");
    }
    bool IsVisiting(std::int64_t manager) {
        return Host() == manager && ScreensManager::Instance().CurrentScreenTypeIs(Screens::Social_GymVisit);
    }
    void Visit(std::int64_t manager) {
        VisitGym(manager);
        ASSERT_TRUE(StepUntil([&] { return IsVisiting(manager); }));
        world->Run(1);
    }
};

TEST_F(VisitTest, AVisitLeadsToAnotherAndBackHome) {
    EnterGymAs("veteran");
    const std::size_t things = GymType::Current()->ItemsInGym().size();
    // Gives the visits a page to return to: leaving the first one must lead here and not to the
    // gym.
    ScreensManager::Instance().Open(Screens::Manager_HighScore_TopManager);
    Visit(first);
    Photograph("visit");
    const auto theirs = GymType::Current()->ItemsInGym();
    EXPECT_FALSE(theirs.empty());
    EXPECT_TRUE(std::ranges::any_of(theirs, [](const GymItem* item) { return item->IsAnimated(); }));
    EXPECT_GT(GymType::Current()->Members().MembersCount(), 0U);

    Click("rosterButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("fighters"); }));
    EXPECT_FALSE(IsShown("crossButton"));
    Photograph("visit-roster");
    // Escape closes only the roster; the visit beneath it goes on.
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsVisiting(first); }));

    // A visit that starts within another is put on top of it, so going back leads from the second
    // manager to the first.
    Visit(second);
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsVisiting(first); }));
    Press(Key::Escape); // leaves like the button
    ASSERT_TRUE(StepUntil(
        [&] { return ScreensManager::Instance().CurrentScreenTypeIs(Screens::Manager_HighScore_TopManager); }));
    Press(Key::Escape);
    // Checked without waiting: the player's own gym has to be loaded again, so the loading screen
    // is there at once.
    EXPECT_TRUE(ScreensManager::Instance().CurrentScreenTypeIs(Screens::LoadingScene));
    Application::Get().OnLink("hollowgrip://inbox"); // waits for the gym
    ASSERT_TRUE(StepUntil([] { return ScreensManager::Instance().CurrentScreenTypeIs(Screens::Social_Inbox); }));
    world->Run(0.5);
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(Host(), 0);
    EXPECT_TRUE(StepUntil([&] { return GymType::Current()->ItemsInGym().size() == things; })) << "the player's own gym";
}

// A link may arrive on any page. Afterwards the player is in their own gym, where each machine has its old place.
TEST_F(VisitTest, ALinkToAGymChangesNothingAtHome) {
    EnterGymAs("veteran");
    const std::string before = Layout();
    // Expects a visit that has already been requested. Its assertions leave only the lambda, which
    // is why the calls are wrapped.
    const auto goHome = [&] {
        ASSERT_TRUE(StepUntil([&] { return IsVisiting(first); }));
        Click("backButton");
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        EXPECT_EQ(Host(), 0);
    };
    // Makes sure before the click that the current gym is the player's own, since saving with a
    // host's gym loaded would concern the wrong machines.
    const auto saveDesign = [&] {
        ASSERT_TRUE(StepUntil([&] { return IsShown("save"); }));
        EXPECT_EQ(Host(), 0);
        world->Run(0.5);
        Click("save");
        ASSERT_TRUE(StepUntil([&] { return !IsShown("save"); }));
    };
    Application::Get().OnLink(link);
    ASSERT_NO_FATAL_FAILURE(goHome());
    Photograph("visit-home");
    Click("design");
    Photograph("visit-design");
    ASSERT_NO_FATAL_FAILURE(saveDesign());
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));

    Click("design");
    ASSERT_TRUE(StepUntil([&] { return IsShown("save"); }));
    // This time the link interrupts a design that hasn't been saved.
    Application::Get().OnLink(link);
    ASSERT_NO_FATAL_FAILURE(goHome());

    // During a visit, the player buys a machine and wants to place it.
    Application::Get().OnLink(link);
    ASSERT_TRUE(StepUntil([&] { return IsVisiting(first); }));
    constexpr std::int16_t bought = 1;
    // Shows the message of a purchase without buying anything, so the layout at the end can still
    // equal the one from the beginning.
    PopupSystem::Instance().Show(Popups::SuccessPopupWithRenderTexture, bought);
    ASSERT_TRUE(StepUntil([&] { return IsShown("putUp"); }));
    world->Run(0.5);
    Click("putUp");
    ASSERT_NO_FATAL_FAILURE(saveDesign());
    // Placing the machine led out of the visit into the player's own gym. After saving, the visit
    // comes back, and it is left from there.
    ASSERT_NO_FATAL_FAILURE(goHome());
    EXPECT_EQ(Layout(), before);
}

TEST_F(VisitTest, ALinkOnTheWayToTheCityDoesntMoveTheGymsCamera) {
    EnterGymAs("veteran");
    world->Run(4); // the camera moves in
    // Reads from whichever gym is current, since the first one may have been replaced by the time
    // of the last check.
    const auto zoom = [] { return GymType::Current()->CameraManager().CurrentZoomCoef(); };
    const float usual = zoom();
    Click("openCityMap");
    // Short enough that the link arrives while the change to the city is still under way.
    world->Run(0.2);
    Application::Get().OnLink("hollowgrip://inbox");
    ASSERT_TRUE(StepUntil([] { return ScreensManager::Instance().CurrentScreenTypeIs(Screens::Social_Inbox); }));
    world->Run(1);
    EXPECT_FALSE(IsShown("CityMap"));
    Press(Key::Escape);
    // Closing the inbox continues the interrupted trip, so the city's news comes up before the gym
    // can be reached.
    ASSERT_TRUE(StepUntil([] {
        return ScreensManager::Instance().CurrentScreenTypeIs(Screens::GrandChampionWinnersScreen);
    })) << "the city's news";
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    Click("openGymView");
    world->Run(3);
    EXPECT_NEAR(zoom(), usual, 0.01F);
}

TEST_F(VisitTest, AVisitContinuesAfterALostConnection) {
    EnterGymAs("veteran");
    Visit(first);
    server.Kill();
    Click("rosterButton");
    ASSERT_TRUE(StepUntil([] { return PopupSystem::Instance().ConnectionLostShown(); }));
    server.Start();
    ASSERT_TRUE(StepUntil([] { return !PopupSystem::Instance().ConnectionLostShown(); }));
    // Without this wait, the next check could pass on the loading that was finished before the
    // connection broke.
    world->Run(6); // the game reloads after this time
    ASSERT_TRUE(StepUntil([] { return LoadingManager::Instance().DoneFullLoading(); }));
    EXPECT_EQ(Host(), first);
    // The requested roster may have opened after all.
    if (!IsVisiting(first)) Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsVisiting(first); }));
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(Host(), 0);
}

}
}
