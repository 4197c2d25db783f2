/*
 * Loads the campaign's opponents from a server for a veteran player and checks them in each weight
 * class. Loading is asynchronous, so the tests step the client until the callback has run before
 * they read anything from the controller.
 */
#include "client/campaign/CampaignController.h"
#include "client/gym/Gym.h"
#include "client/player/GameMoments.h"
#include "shared/messages/Campaign.h"
#include "shared/tables/WeightClassGSI.h"
#include "support/GameClient.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace tolvex {
namespace {

using CampaignControllerTest = GameClient;

// The veteran has beaten more opponents in the heavier weight classes.
TEST_F(CampaignControllerTest, LoadsTheOpponentsOfTheActiveStageInAllWeightClasses) {
    VekServiceRegistar::RegisterAndRunAllServices();
    Login("veteran");
    auto& campaign = CampaignController::Instance();
    // Empty until the callback runs, so an answer that reports failure can be told from no answer
    // at all.
    std::optional<bool> loaded;
    campaign.LoadAllCampaignFighters({this, [&](bool succeeded) { loaded = succeeded; }}, true);
    ASSERT_TRUE(StepUntil([&] { return loaded.has_value(); }));
    EXPECT_EQ(loaded, true);
    const std::int32_t active = campaign.GetCurrentActiveStage();
    EXPECT_GT(active, 1);
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys()) {
        const auto fighters = campaign.GetFightersForWeightClass(weightClass);
        EXPECT_TRUE(std::ranges::count(fighters, active, &CampaignFighterWrapper::Stage)) << int(weightClass);
        // The lowest unbeaten opponent may stand beyond the active stage, as the veteran is
        // further ahead in some classes, but never before it.
        EXPECT_GE(campaign.GetLowestUnbeatenFighterForWeightClass(weightClass)->Stage(), active);
    }
}

TEST_F(CampaignControllerTest, KnowsTheVictoriesOfOtherDevices) {
    VekServiceRegistar::RegisterAndRunAllServices();
    Login("veteran");
    LoginBatchReceived(Ask(Operations::LoginBatchOp));
    auto& campaign = CampaignController::Instance();
    const FighterPointer fighter = Gym::Current()->OwnedFighters().front();
    // Each call loads the opponents again and returns a copy, so the first result can be compared
    // with the later one.
    const auto next = [&] {
        bool isLoaded = false;
        campaign.LoadAllCampaignFighters({this, [&](bool) { isLoaded = true; }}, false);
        EXPECT_TRUE(StepUntil([&] { return isLoaded; }));
        return *campaign.GetLowestUnbeatenFighterForWeightClass(fighter->WeightclassID());
    };
    const CampaignFighterWrapper opponent = next();
    // The fight is set up to be won, so the outcome doesn't depend on chance and the next opponent
    // must be exactly one stage further.
    Pull(R"({"fight": {"fighter": )" + std::to_string(fighter->ID()) + R"(, "wins": true}})");
    // The controller doesn't know of this fight.
    Ask(Operations::CampaignFightOp, {.FighterId = fighter->ID()});
    EXPECT_EQ(next().Stage(), opponent.Stage() + 1);
}

}
}
