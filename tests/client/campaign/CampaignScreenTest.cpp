/*
 * Checks that the campaign list can draw an opponent whose weight class number is 200, by putting
 * a hand-made entry into the screen that the game has already opened and filled.
 */
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/campaign/CampaignFighterWrapper.h"
#include "client/campaign/Screens.h"
#include "client/hub/EnteredGame.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekScreen.h"
#include "shared/messages/Campaign.h"

namespace tolvex {
namespace {

using CampaignScreenTest = EnteredGame;

TEST_F(CampaignScreenTest, ShowsAnOpponentOfAnUnknownWeightClass) {
    Enter("veteran");
    ScreensManager::Instance().Open(Screens::Fight_Campaign_Index);
    auto* const list = ScreensManager::Instance().CurrentScreen()->Object().GetComponentInChildren<ui::ListView>();
    // Waiting until the screen has filled the list itself keeps that first fill from replacing the
    // entry shown below.
    ASSERT_TRUE(StepUntil([&] { return list->Count() > 0; }));
    CampaignFighter2SimpleDTO opponent;
    opponent.Weightclass = 200;
    opponent.Stage = 7;
    list->Show(std::vector{CampaignFighterWrapper(std::make_shared<CampaignFighter2SimpleDTO>(opponent))});
    world->Run(0.1);
    EXPECT_EQ(list->Object().FindDeepChild("stageLabel")->GetComponent<ui::Label>()->Text(), "Stage 7");
}

}
}
