#include "server/Operations.h"

#include <gmock/gmock.h>

namespace tolvex::server {

// Fails if a new operation has no handler, or an old one has lost it. docs/add-an-operation.md explains the exceptions.
TEST(OperationsTest, OnlyOperationsThatTheGameNeverRequestsHaveNoHandler) {
    std::vector<std::string> unanswered;
    for (const BaseOperation* operation : BaseOperation::All())
        if (!OperationTable::Find(operation->Code())) unanswered.push_back(operation->CodeName());
    EXPECT_THAT(unanswered,
                testing::UnorderedElementsAre(
                    "SyncStorage", "GetFromStash", "CollectCampaignStageReward", "ReadDisciplineScroll",
                    "ClaimCareerFundReward", "CollectArenaEloMilestoneRewards", "StartAscensionRun",
                    "AbandonAscensionRun", "ClaimAscensionRunReward", "GetAscensionRun", "ClaimAscensionFighterPackage",
                    "RegisterPromotion", "CheckIndividualPackages", "BrightSDKJoin", "DeletePrivateChat"));
}

}
