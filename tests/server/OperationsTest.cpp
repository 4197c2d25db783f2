#include "server/Operations.h"

#include <gmock/gmock.h>

namespace tolvex::server {

// An operation that is new or has lost its handler fails here. docs/add-an-operation.md says why these have none.
TEST(OperationsTest, OnlyOperationsThatTheGameNeverRequestsHaveNoHandler) {
    std::vector<std::string> unanswered;
    for (const BaseOperation* operation : BaseOperation::All())
        if (!OperationTable::Find(operation->Code())) unanswered.push_back(operation->CodeName());
    EXPECT_THAT(unanswered, testing::UnorderedElementsAre("SyncStorage", "GetFromStash", "CollectCampaignStageReward",
                                                          "ReadDisciplineScroll", "ClaimCareerFundReward",
                                                          "CollectArenaEloMilestoneRewards", "StartAscensionRun",
                                                          "AbandonAscensionRun", "ClaimAscensionRunReward",
                                                          "GetAscensionRun", "ClaimAscensionFighterPackage",
                                                          "RegisterPromotion", "BrightSDKJoin", "DeletePrivateChat"));
}

}
