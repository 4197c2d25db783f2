#include "PlayedGame.h"

#include "client/events/GameEventController.h"

namespace tolvex {
namespace {

using HubTest = PlayedGame;

TEST_F(HubTest, ANewPlayerHasNoEventRewardToClaim) {
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    const GameEventController& events = GameEventController::Instance();
    ASSERT_TRUE(StepUntil([&] { return !events.Available().empty(); }));
    EXPECT_EQ(events.GetAmountOfUnClaimedMileStones(), 0);
}

TEST_F(HubTest, OpensItsMenuAndAsksBeforeQuitting) {
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    world->Run(0.5);

    Click("drawerButton");
    Photograph("menu");
    EXPECT_TRUE(IsShown("settings"));
    Press(Key::Escape); // the first press closes the menu
    world->Run(0.5);
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
    Press(Key::Escape);
    Photograph("leave");
    ASSERT_TRUE(PopupSystem::Instance().IsShowingPopup());
    EXPECT_FALSE(Application::Get().IsQuitting());
    Click("confirmButton");
    EXPECT_TRUE(Application::Get().IsQuitting());
}

}
}
