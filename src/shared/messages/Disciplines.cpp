#include "shared/messages/Disciplines.h"

#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(DisciplineStatDTO) {
    d.Member(1, "Id", &DisciplineStatDTO::Id)
        .Member(2, "UserDisciplineId", &DisciplineStatDTO::UserDisciplineId)
        .Member(3, "DisciplineStatId", &DisciplineStatDTO::DisciplineStatId)
        .Member(4, "Value", &DisciplineStatDTO::Value);
}

DESCRIBE(DisciplineDTO) {
    d.Member(1, "Id", &DisciplineDTO::Id)
        .Member(2, "DisciplineId", &DisciplineDTO::DisciplineId)
        .Member(3, "Rarity", &DisciplineDTO::Rarity)
        .Member(4, "Level", &DisciplineDTO::Level)
        .Member(5, "Stats", &DisciplineDTO::Stats, Optional)
        .Member(6, "Temporary", &DisciplineDTO::Temporary, Optional)
        .Member(7, "DeleteId", &DisciplineDTO::DeleteId, Optional)
        .Member(8, "Store", &DisciplineDTO::Store, Optional)
        .Member(9, "Locked", &DisciplineDTO::Locked, Optional)
        .Member(10, "DormantUntil", &DisciplineDTO::DormantUntil, Optional)
        .Member(11, "TotalDormant", &DisciplineDTO::TotalDormant, Optional);
}

DESCRIBE(FighterDisciplineDTO) {
    d.Member(1, "FighterId", &FighterDisciplineDTO::FighterId)
        .Member(2, "SlotId", &FighterDisciplineDTO::SlotId)
        .Member(3, "DisciplineId", &FighterDisciplineDTO::DisciplineId)
        .Member(4, "DisciplineStorageId", &FighterDisciplineDTO::DisciplineStorageId)
        .Member(5, "Rarity", &FighterDisciplineDTO::Rarity);
}

DESCRIBE(GetDisciplinesRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetDisciplinesResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Disciplines", &GetDisciplinesResponse::Disciplines)
        .Member(2, "RefreshDisciplineStoreCount", &GetDisciplinesResponse::RefreshDisciplineStoreCount)
        .Member(3, "PurchasedRerollTokens", &GetDisciplinesResponse::PurchasedRerollTokens);
}

DESCRIBE(GetDisciplinesInfoRequest) {
    d.Base<BaseRequest>().Member(1, "DisciplinesIds", &GetDisciplinesInfoRequest::DisciplinesIds);
}

DESCRIBE(GetDisciplinesInfoResponse) {
    d.Base<BaseResponse>().Member(1, "Disciplines", &GetDisciplinesInfoResponse::Disciplines);
}

DESCRIBE(DisciplinePullRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Rarity", &DisciplinePullRequest::Rarity)
        .Member(2, "Pull10", &DisciplinePullRequest::Pull10)
        .Member(3, "PullWithCredit", &DisciplinePullRequest::PullWithCredit);
}

DESCRIBE(DisciplinePullResponse) {
    d.Base<BaseResponse>()
        .Member(1, "NewDisciplinesDto", &DisciplinePullResponse::NewDisciplinesDto)
        .Member(2, "LegendaryPullsCount", &DisciplinePullResponse::LegendaryPullsCount, Optional);
}

DESCRIBE(DisciplineAssignRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &DisciplineAssignRequest::FighterId)
        .Member(2, "Slot", &DisciplineAssignRequest::Slot)
        .Member(3, "DisciplineId", &DisciplineAssignRequest::DisciplineId);
}

DESCRIBE(DisciplineAssignResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(DisciplineUpgradeRequest) {
    d.Base<BaseRequest>().Member(1, "DisciplineId", &DisciplineUpgradeRequest::DisciplineId);
}

DESCRIBE(DisciplineUpgradeResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(DisciplineStatBoostRequest) {
    d.Base<BaseRequest>()
        .Member(1, "DisciplineId", &DisciplineStatBoostRequest::DisciplineId)
        .Member(2, "StatId", &DisciplineStatBoostRequest::StatId);
}

DESCRIBE(DisciplineStatBoostResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(DisciplineRerollRequest) {
    d.Base<BaseRequest>()
        .Member(1, "DisciplineId", &DisciplineRerollRequest::DisciplineId)
        .Member(2, "StatId", &DisciplineRerollRequest::StatId);
}

DESCRIBE(DisciplineRerollResponse) {
    d.Base<BaseResponse>()
        .Member(1, "OldDisciplineDto", &DisciplineRerollResponse::OldDisciplineDto)
        .Member(3, "NewDisciplines", &DisciplineRerollResponse::NewDisciplines, Optional);
}

DESCRIBE(DisciplineKeepRequest) {
    d.Base<BaseRequest>()
        .Member(1, "KeepDisciplineId", &DisciplineKeepRequest::KeepDisciplineId)
        .Member(2, "DiscardDisciplineId", &DisciplineKeepRequest::DiscardDisciplineId);
}

DESCRIBE(DisciplineKeepResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(DisciplineRecycleRequest) {
    d.Base<BaseRequest>()
        .Member(1, "DisciplineId", &DisciplineRecycleRequest::DisciplineId, Optional)
        .Member(2, "DisciplineIds", &DisciplineRecycleRequest::DisciplineIds, Optional);
}

DESCRIBE(DisciplineRecycleResponse) {
    d.Base<BaseResponse>().Member(1, "DismantlingValue", &DisciplineRecycleResponse::DismantlingValue);
}

DESCRIBE(LockUnlockDisciplineRequest) {
    d.Base<BaseRequest>()
        .Member(1, "DisciplineId", &LockUnlockDisciplineRequest::DisciplineId)
        .Member(2, "Locked", &LockUnlockDisciplineRequest::Locked, Optional);
}

DESCRIBE(LockUnlockDisciplineResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(RefreshDisciplineStoreRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(RefreshDisciplineStoreResponse) {
    d.Base<BaseResponse>()
        .Member(1, "RefreshDisciplineStoreCount", &RefreshDisciplineStoreResponse::RefreshDisciplineStoreCount)
        .Member(2, "Disciplines", &RefreshDisciplineStoreResponse::Disciplines);
}

DESCRIBE(BuyDisciplineFromStoreRequest) {
    d.Base<BaseRequest>()
        .Member(1, "DisciplineId", &BuyDisciplineFromStoreRequest::DisciplineId)
        .Member(2, "SecondPrice", &BuyDisciplineFromStoreRequest::SecondPrice);
}

DESCRIBE(BuyDisciplineFromStoreResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(BuyRerollTokensRequest) {
    d.Base<BaseRequest>().Member(1, "SecondPrice", &BuyRerollTokensRequest::SecondPrice);
}

DESCRIBE(BuyRerollTokensResponse) {
    d.Base<BaseResponse>().Member(1, "PurchasedRerollTokens", &BuyRerollTokensResponse::PurchasedRerollTokens);
}

DESCRIBE(BuyDisciplineCommonKnowledgeScrollsRequest) {
    d.Base<BaseRequest>()
        .Member(1, "CommonKnowledgeScrollsCount",
                &BuyDisciplineCommonKnowledgeScrollsRequest::CommonKnowledgeScrollsCount)
        .Member(2, "Pull10", &BuyDisciplineCommonKnowledgeScrollsRequest::Pull10, Optional);
}

DESCRIBE(BuyDisciplineCommonKnowledgeScrollsResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ReadDisciplineScrollRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(ReadDisciplineScrollResponse) {
    d.Base<BaseResponse>();
}

}
