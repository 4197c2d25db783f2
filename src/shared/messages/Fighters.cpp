#include "shared/messages/Fighters.h"

#include "base/core/Errors.h"
#include "shared/messages/FighterRecords.h"

namespace tolvex {

DESCRIBE(FighterWeightclassSwitchStatusDTO) {
    d.Member(1, "Id", &FighterWeightclassSwitchStatusDTO::Id)
        .Member(2, "Status", &FighterWeightclassSwitchStatusDTO::Status, Optional);
}

DESCRIBE(FighterSimpleRequest) {
    d.Base<BaseRequest>().Member(1, "FighterIds", &FighterSimpleRequest::FighterIds);
}

DESCRIBE(FighterSimpleResponse) {
    d.Base<BaseResponse>().Member(1, "Fighters", &FighterSimpleResponse::Fighters);
}

DESCRIBE(FighterAdditionalRequest) {
    d.Base<BaseRequest>().Member(1, "FighterIds", &FighterAdditionalRequest::FighterIds);
}

DESCRIBE(FighterAdditionalResponse) {
    d.Base<BaseResponse>().Member(1, "Fighters", &FighterAdditionalResponse::Fighters);
}

DESCRIBE(FighterFullRequest) {
    d.Base<BaseRequest>().Member(1, "FighterIds", &FighterFullRequest::FighterIds);
}

DESCRIBE(FighterFullResponse) {
    d.Base<BaseResponse>().Member(1, "Fighters", &FighterFullResponse::Fighters);
}

DESCRIBE(FighterProfileInfoRequest) {
    d.Base<BaseRequest>().Member(1, "FighterId", &FighterProfileInfoRequest::FighterId);
}

DESCRIBE(FighterProfileInfoResponse) {
    d.Base<BaseResponse>()
        .Member(1, "UserId", &FighterProfileInfoResponse::UserId)
        .Member(2, "ManagerName", &FighterProfileInfoResponse::ManagerName)
        .Member(3, "GymName", &FighterProfileInfoResponse::GymName)
        .Member(4, "NationalityId", &FighterProfileInfoResponse::NationalityId)
        .Member(5, "SkillPoints", &FighterProfileInfoResponse::SkillPoints)
        .Member(8, "WeightRanking", &FighterProfileInfoResponse::WeightRanking)
        .Member(9, "WeightRating", &FighterProfileInfoResponse::WeightRating)
        .Member(12, "FighterInfo", &FighterProfileInfoResponse::FighterInfo)
        .Member(13, "Records", &FighterProfileInfoResponse::Records)
        .Member(14, "TeamId", &FighterProfileInfoResponse::TeamId, Optional)
        .Member(15, "TeamTag", &FighterProfileInfoResponse::TeamTag, Optional);
}

DESCRIBE(FighterRemoveRequest) {
    d.Base<BaseRequest>().Member(1, "FighterId", &FighterRemoveRequest::FighterId);
}

FighterRemoveRequest FighterRemoveRequest::For(std::int64_t fighterId) {
    if (!std::in_range<std::int32_t>(fighterId))
        throw OutOfRangeError(
            "fighterId", "The request does not support such a large fighter id: " + std::to_string(fighterId) + ".");
    return {.FighterId = static_cast<std::int32_t>(fighterId)};
}

DESCRIBE(FighterRemoveResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(SetFightersToPrivateRequest) {
    d.Base<BaseRequest>().Member(1, "IsPrivate", &SetFightersToPrivateRequest::IsPrivate);
}

DESCRIBE(SetFightersToPrivateResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetSwitchWeightClassStatusRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetSwitchWeightClassStatusResponse) {
    d.Base<BaseResponse>().Member(1, "Fighters", &GetSwitchWeightClassStatusResponse::Fighters);
}

DESCRIBE(SwitchWeightClassRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &SwitchWeightClassRequest::FighterId)
        .Member(2, "Weightclass", &SwitchWeightClassRequest::Weightclass);
}

DESCRIBE(SwitchWeightClassResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(UnlockCustomizationItemsRequest) {
    d.Base<BaseRequest>().Member(1, "AssetIds", &UnlockCustomizationItemsRequest::AssetIds);
}

DESCRIBE(UnlockCustomizationItemsResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(UpdateFighterCustomizationRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &UpdateFighterCustomizationRequest::FighterId)
        .Member(2, "SkinType", &UpdateFighterCustomizationRequest::SkinType)
        .Member(3, "Gender", &UpdateFighterCustomizationRequest::Gender)
        .Member(4, "FirstName", &UpdateFighterCustomizationRequest::FirstName)
        .Member(5, "LastName", &UpdateFighterCustomizationRequest::LastName)
        .Member(6, "Weight", &UpdateFighterCustomizationRequest::Weight)
        .Member(7, "AssetIds", &UpdateFighterCustomizationRequest::AssetIds)
        .Member(8, "Colors", &UpdateFighterCustomizationRequest::Colors)
        .Member(9, "NationalityId", &UpdateFighterCustomizationRequest::NationalityId)
        .Member(10, "CityId", &UpdateFighterCustomizationRequest::CityId);
}

DESCRIBE(UpdateFighterCustomizationResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(BuyStaminaRequest) {
    d.Base<BaseRequest>().Member(1, "FighterId", &BuyStaminaRequest::FighterId);
}

DESCRIBE(BuyStaminaResponse) {
    d.Base<BaseResponse>().Member(1, "PurchaseCount", &BuyStaminaResponse::PurchaseCount);
}

}
