/*
 * Plays the hub as a player would, by clicking named objects and pressing keys, and checks a new
 * player's event rewards, the menu with its quit question, and what the back key closes. The tests
 * enter the gym first and then step the world until an awaited state appears, since screens change
 * over time rather than within the click.
 */
#include "PlayedGame.h"

#include "client/events/GameEventController.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Gym.h"
#include "client/gym/GymHooks.h"
#include "client/social/teams/Screens.h"
#include "client/training/Screens.h"
#include "client/training/TrainingController.h"

namespace tolvex {
namespace {

using HubTest = PlayedGame;

TEST_F(HubTest, ANewPlayerHasNoEventRewardToClaim) {
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    const GameEventController& events = GameEventController::Instance();
    // Without this wait the count below could be zero merely because no events have been loaded
    // yet.
    ASSERT_TRUE(StepUntil([&] { return !events.Available().empty(); }));
    EXPECT_EQ(events.GetAmountOfUnClaimedMileStones(), 0);
}

TEST_F(HubTest, OpensItsMenuAndAsksBeforeQuitting) {
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    world->Run(0.5);

    Click("drawerButton");
    Click(*Driver::Find("drawerButton")); // a double click doesn't close it again
    Photograph("menu");
    EXPECT_TRUE(IsShown("settings"));
    Press(Key::Escape); // the first press closes the menu
    world->Run(0.5);
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
    Press(Key::Escape);
    Photograph("leave");
    ASSERT_TRUE(PopupSystem::Instance().IsShowingPopup());
    // The second press may only ask; the game starts to quit with the click on the confirm button.
    EXPECT_FALSE(Application::Get().IsQuitting());
    Click("confirmButton");
    EXPECT_TRUE(Application::Get().IsQuitting());
}

// The back key closes an open menu, panel or list first, and the page only when it is pressed again.
TEST_F(HubTest, TheBackKeyClosesPanelsMenusAndListsFirst) {
    EnterGymAs("captain");
    // Waits for the object, presses Escape once, and expects three things: the object is gone, no
    // popup has come up, and the given page is still open. A failed ASSERT leaves only this
    // lambda, so the callers wrap it in ASSERT_NO_FATAL_FAILURE to end the test too.
    const auto expectClosed = [&](const std::string& what, VekScreen_Type page) {
        ASSERT_TRUE(StepUntil([&] { return IsShown(what); })) << what;
        Press(Key::Escape);
        world->Run(0.5);
        EXPECT_FALSE(IsShown(what)) << what;
        EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup()) << what;
        EXPECT_TRUE(ScreensManager::Instance().CurrentScreenTypeIs(page)) << what;
    };
    ShowGymItemPanel(2);
    ASSERT_NO_FATAL_FAILURE(expectClosed("EquipmentInterface", Screens::Main));

    ScreensManager::Instance().Open(Screens::Teams_TeamInfoScreen);
    ASSERT_TRUE(StepUntil([&] { return IsShown("memberButtonsSection"); }));
    Click("more");
    ASSERT_NO_FATAL_FAILURE(expectClosed("moreMenu", Screens::Teams_TeamInfoScreen));

    TrainingController::OpenTrainingScreen(Gym::Current()->OwnedFighters().front()->ID());
    ASSERT_TRUE(StepUntil([&] { return IsShown("machine"); }));
    Click("machine");
    ASSERT_NO_FATAL_FAILURE(expectClosed("modules", Screens::Training_SimpleTrainingScreen));

    ScreensManager::Instance().Open(Screens::Design_Inventory);
    ASSERT_TRUE(StepUntil([&] { return IsShown("filterDropDown"); }));
    Click("filterDropDown");
    ASSERT_TRUE(StepUntil([&] { return IsShown("options"); }));
    // The player has touched the list, for example to scroll it.
    ui::Pointers::Get().SetSelectedObject(Driver::Find("options"));
    ASSERT_NO_FATAL_FAILURE(expectClosed("options", Screens::Design_Inventory));
}

}
}
