/*
 * Checks that the news about finished quests waits for other popups and isn't lost to them. One
 * test earns a reward through purchases from the server, the other publishes the quest changes
 * itself. Both put a message popup in the way and watch whether the progress popup runs before and
 * after it closes.
 */
#include "base/ui/Label.h"
#include "client/hub/EnteredGame.h"
#include "client/hub/Screens.h"
#include "client/quests/views/QuestProgressPopup.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/messages/Shop.h"

#include <set>

namespace tolvex {
namespace {

using QuestNewsTest = EnteredGame;

TEST_F(QuestNewsTest, AnnouncesAReceivedRewardWhenThePopupAboveItCloses) {
    Enter("veteran");
    OverlayHandler::Setup();
    ScreensManager::Instance().Open(Screens::Main);
    world->Run(1);
    Ask(Operations::BuyBankItemOp, {.StorageBankItemId = 1}); // begins a task that gives its reward by itself
    world->Run(1);
    PopupSystem& popups = PopupSystem::Instance();
    popups.HideAll();
    // Open before the task is completed, so the news has to wait from the start.
    popups.ShowMessagePopup("A bag of cash");
    Ask(Operations::BuyBankItemOp, {.StorageBankItemId = 2}); // completes it
    world->Run(2);
    EXPECT_FALSE(QuestProgressPopup::IsRunning());
    popups.HideMessagePopup();
    world->Run(0.5);
    EXPECT_TRUE(QuestProgressPopup::IsRunning());
}

// A pack with cash and credits completes both tasks that count them. Then the shop says thank you.
TEST_F(QuestNewsTest, AnnouncesAllRewardsThatArriveTogetherAlsoAfterAnInterruption) {
    Enter("veteran");
    OverlayHandler::Setup();
    ScreensManager::Instance().Open(Screens::Main);
    world->Run(1);
    // Reports both tasks in one message with the same progress and status, as when one purchase
    // completes them together.
    const auto change = [this](std::int32_t progress, QuestStatus status) {
        std::vector<UserQuestDTO> tasks;
        for (const std::int16_t id : {10001, 10003})
            tasks.push_back({.Progress = progress, .QuestStatus = status, .StorageQuestId = id});
        MessageHub::Instance().Publish(QuestsUpdatedGM(this, tasks));
    };
    // The tasks are first reported as running, so that the next message is a change to rewarded.
    change(0, QuestStatus::InProgress);
    change(25000, QuestStatus::Rewarded);
    world->Run(2.5);
    EXPECT_TRUE(QuestProgressPopup::IsRunning());
    // Interrupts the news while it is running. Afterwards both rewards still have to be told.
    PopupSystem::Instance().ShowMessagePopup("Thank you!");
    world->Run(1);
    EXPECT_FALSE(QuestProgressPopup::IsRunning());
    PopupSystem::Instance().HideMessagePopup();
    std::set<std::string> told;
    // Looks once a second for nine seconds and interrupts again after the third, sixth and ninth.
    for (int second = 1; second < 10; ++second) {
        world->Run(1);
        if (const auto* popup = world->FindComponent<QuestProgressPopup>())
            told.insert(popup->Object().FindDeepChild("questName")->GetComponent<ui::Label>()->Text());
        if (second % 3 != 0) continue;
        PopupSystem::Instance().ShowMessagePopup("The player is busy and has seen the first one.");
        PopupSystem::Instance().HideMessagePopup();
    }
    // The set merges repeats, so a quest announced again after an interruption counts once. Two
    // names mean that neither was dropped.
    EXPECT_EQ(told.size(), 2U);
}

}
}
