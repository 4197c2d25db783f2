#include "client/hub/EnteredGame.h"
#include "client/hub/Screens.h"
#include "client/quests/views/QuestProgressPopup.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/messages/Shop.h"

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
    popups.ShowMessagePopup("A bag of cash");
    Ask(Operations::BuyBankItemOp, {.StorageBankItemId = 2}); // completes it
    world->Run(2);
    EXPECT_FALSE(QuestProgressPopup::IsRunning());
    popups.HideMessagePopup();
    world->Run(0.5);
    EXPECT_TRUE(QuestProgressPopup::IsRunning());
}

}
}
