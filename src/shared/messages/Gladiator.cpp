#include "shared/messages/Gladiator.h"

#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterRecords.h"

namespace tolvex {

DESCRIBE(GladiatorDTO) {
    d.Member(1, "Fighter", &GladiatorDTO::Fighter)
        .Member(2, "Fights", &GladiatorDTO::Fights)
        .Member(3, "Wins", &GladiatorDTO::Wins)
        .Member(4, "Rank", &GladiatorDTO::Rank)
        .Member(5, "Score", &GladiatorDTO::Score);
}

DESCRIBE(GladiatorHistoryDTO) {
    d.Member(1, "Name", &GladiatorHistoryDTO::Name)
        .Member(2, "Rank", &GladiatorHistoryDTO::Rank, Optional)
        .Member(3, "Wins", &GladiatorHistoryDTO::Wins)
        .Member(4, "Loss", &GladiatorHistoryDTO::Loss)
        .Member(5, "Draw", &GladiatorHistoryDTO::Draw)
        .Member(6, "Season", &GladiatorHistoryDTO::Season, Optional)
        .Member(7, "CreatedAt", &GladiatorHistoryDTO::CreatedAt, Optional);
}

DESCRIBE(GetGladiatorStatusRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetGladiatorStatusResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Gladiators", &GetGladiatorStatusResponse::Gladiators, Optional)
        .Member(2, "IsRegistered", &GetGladiatorStatusResponse::IsRegistered, Optional)
        .Member(3, "GladiatorStoreItems", &GetGladiatorStatusResponse::GladiatorStoreItems, Optional)
        .Member(4, "StoreCycleEnd", &GetGladiatorStatusResponse::StoreCycleEnd, Optional);
}

DESCRIBE(RegisterForGladiatorEventRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(RegisterForGladiatorEventResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(UnregisterForGladiatorEventRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(UnregisterForGladiatorEventResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(RecruitGladiatorRequest) {
    d.Base<BaseRequest>()
        .Member(2, "CityId", &RecruitGladiatorRequest::CityId)
        .Member(3, "FirstName", &RecruitGladiatorRequest::FirstName)
        .Member(4, "LastName", &RecruitGladiatorRequest::LastName)
        .Member(5, "CustomisationAssetIds", &RecruitGladiatorRequest::CustomisationAssetIds)
        .Member(6, "CustomAssetColors", &RecruitGladiatorRequest::CustomAssetColors)
        .Member(7, "Skills", &RecruitGladiatorRequest::Skills)
        .Member(9, "Age", &RecruitGladiatorRequest::Age)
        .Member(10, "EthnicityId", &RecruitGladiatorRequest::EthnicityId)
        .Member(11, "Gender", &RecruitGladiatorRequest::Gender)
        .Member(12, "Height", &RecruitGladiatorRequest::Height)
        .Member(13, "NationalityId", &RecruitGladiatorRequest::NationalityId)
        .Member(14, "SkinType", &RecruitGladiatorRequest::SkinType)
        .Member(15, "Weight", &RecruitGladiatorRequest::Weight)
        .Member(16, "FightStyle", &RecruitGladiatorRequest::FightStyle, Optional);
}

DESCRIBE(RecruitGladiatorResponse) {
    d.Base<BaseResponse>().Member(1, "FighterId", &RecruitGladiatorResponse::FighterId);
}

DESCRIBE(TrainGladiatorRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &TrainGladiatorRequest::FighterId)
        .Member(2, "Points", &TrainGladiatorRequest::Points)
        .Member(3, "Skill", &TrainGladiatorRequest::Skill);
}

DESCRIBE(TrainGladiatorResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(AssignGladiatorTalentRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &AssignGladiatorTalentRequest::FighterId)
        .Member(2, "Rarity", &AssignGladiatorTalentRequest::Rarity)
        .Member(3, "TalentId", &AssignGladiatorTalentRequest::TalentId);
}

DESCRIBE(AssignGladiatorTalentResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(AssignGladiatorDisciplineRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &AssignGladiatorDisciplineRequest::FighterId)
        .Member(2, "Slot", &AssignGladiatorDisciplineRequest::Slot)
        .Member(3, "DisciplineId", &AssignGladiatorDisciplineRequest::DisciplineId)
        .Member(4, "Rarity", &AssignGladiatorDisciplineRequest::Rarity);
}

DESCRIBE(AssignGladiatorDisciplineResponse) {
    d.Base<BaseResponse>().Member(1, "Discipline", &AssignGladiatorDisciplineResponse::Discipline);
}

DESCRIBE(GetGladiatorDisciplineRequest) {
    d.Base<BaseRequest>().Member(1, "DisciplineId", &GetGladiatorDisciplineRequest::DisciplineId);
}

DESCRIBE(GetGladiatorDisciplineResponse) {
    d.Base<BaseResponse>().Member(1, "Discipline", &GetGladiatorDisciplineResponse::Discipline);
}

DESCRIBE(BoostGladiatorDisciplineRequest) {
    d.Base<BaseRequest>().Member(1, "DisciplineStatId", &BoostGladiatorDisciplineRequest::DisciplineStatId);
}

DESCRIBE(BoostGladiatorDisciplineResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(RerollGladiatorDisciplineRequest) {
    d.Base<BaseRequest>().Member(1, "DisciplineStatId", &RerollGladiatorDisciplineRequest::DisciplineStatId);
}

DESCRIBE(RerollGladiatorDisciplineResponse) {
    d.Base<BaseResponse>().Member(1, "Stats", &RerollGladiatorDisciplineResponse::Stats, Optional);
}

DESCRIBE(ConfirmGladiatorDisciplineRerollRequest) {
    d.Base<BaseRequest>().Member(1, "DisciplineStatId", &ConfirmGladiatorDisciplineRerollRequest::DisciplineStatId);
}

DESCRIBE(ConfirmGladiatorDisciplineRerollResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(BuyGladiatorStoreItemRequest) {
    d.Base<BaseRequest>().Member(1, "ItemId", &BuyGladiatorStoreItemRequest::ItemId);
}

DESCRIBE(BuyGladiatorStoreItemResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ClaimGladiatorRewardRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(ClaimGladiatorRewardResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetGladiatorHistoryRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetGladiatorHistoryResponse) {
    d.Base<BaseResponse>().Member(1, "GladiatorHistory", &GetGladiatorHistoryResponse::GladiatorHistory, Optional);
}

}
