#include "shared/messages/FighterProgress.h"

#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(FighterSkillDTO) {
    d.Member(1, "SkillId", &FighterSkillDTO::SkillId).Member(2, "SkillPoints", &FighterSkillDTO::SkillPoints);
}

DESCRIBE(FighterSkillFullDTO) {
    d.Base<FighterSkillDTO>().Member(3, "FighterId", &FighterSkillFullDTO::FighterId);
}

DESCRIBE(FighterAbilityDTO) {
    d.Member(1, "AbilityId", &FighterAbilityDTO::AbilityId, Optional)
        .Member(2, "LevelId", &FighterAbilityDTO::LevelId, Optional)
        .Member(3, "FighterId", &FighterAbilityDTO::FighterId);
}

DESCRIBE(FighterAbilitiesDTO) {
    d.Member(1, "FighterId", &FighterAbilitiesDTO::FighterId, Optional)
        .Member(2, "FighterAbilities", &FighterAbilitiesDTO::FighterAbilities, Optional)
        .Member(3, "MentalTrainingResetAvailable", &FighterAbilitiesDTO::MentalTrainingResetAvailable, Optional)
        .Member(4, "MentalTrainingResetExpireDate", &FighterAbilitiesDTO::MentalTrainingResetExpireDate, Optional)
        .Member(5, "MentalTrainingRefund", &FighterAbilitiesDTO::MentalTrainingRefund, Optional);
}

DESCRIBE(TacticDTO) {
    d.Member(1, "Priority", &TacticDTO::Priority).Member(2, "StorageTacticId", &TacticDTO::StorageTacticId);
}

DESCRIBE(FighterTacticDTO) {
    d.Base<TacticDTO>().Member(10, "FighterId", &FighterTacticDTO::FighterId);
}

DESCRIBE(TalentDTO) {
    d.Member(1, "TalentId", &TalentDTO::TalentId).Member(2, "TalentSlot", &TalentDTO::TalentSlot);
}

DESCRIBE(FighterTalentDTO) {
    d.Base<TalentDTO>()
        .Member(15, "FighterId", &FighterTalentDTO::FighterId)
        .Member(16, "FreeChange", &FighterTalentDTO::FreeChange);
}

DESCRIBE(DistributeSkillPointsRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &DistributeSkillPointsRequest::FighterId)
        .Member(2, "SkillPoints", &DistributeSkillPointsRequest::SkillPoints)
        .Member(3, "AllowBaseSkills", &DistributeSkillPointsRequest::AllowBaseSkills);
}

DESCRIBE(DistributeSkillPointsResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ResetFighterSkillsRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &ResetFighterSkillsRequest::FighterId)
        .Member(2, "StorageSkillId", &ResetFighterSkillsRequest::StorageSkillId, Optional);
}

DESCRIBE(ResetFighterSkillsResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetFighterAbilitiesRequest) {
    d.Base<BaseRequest>().Member(2, "FightersIds", &GetFighterAbilitiesRequest::FightersIds, Optional);
}

DESCRIBE(GetFighterAbilitiesResponse) {
    d.Base<BaseResponse>().Member(4, "FightersAbilities", &GetFighterAbilitiesResponse::FightersAbilities, Optional);
}

DESCRIBE(UpgradeFighterAbilityRequest) {
    d.Base<BaseRequest>()
        .Member(1, "AbilityID", &UpgradeFighterAbilityRequest::AbilityID)
        .Member(2, "FighterId", &UpgradeFighterAbilityRequest::FighterId);
}

DESCRIBE(UpgradeFighterAbilityResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ResetFighterMentalTrainingRequest) {
    d.Base<BaseRequest>().Member(1, "FighterId", &ResetFighterMentalTrainingRequest::FighterId);
}

DESCRIBE(ResetFighterMentalTrainingResponse) {
    d.Base<BaseResponse>().Member(1, "CountableItems", &ResetFighterMentalTrainingResponse::CountableItems, Optional);
}

DESCRIBE(BuyFocusPointRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(BuyFocusPointResponse) {
    d.Base<BaseResponse>().Member(2, "TodayPurchases", &BuyFocusPointResponse::TodayPurchases, Optional);
}

DESCRIBE(UpdateFighterTacticRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &UpdateFighterTacticRequest::FighterId)
        .Member(2, "Tactics", &UpdateFighterTacticRequest::Tactics)
        .Member(3, "Gameplan", &UpdateFighterTacticRequest::Gameplan, Optional)
        .Member(4, "ReplaceAll", &UpdateFighterTacticRequest::ReplaceAll, Optional);
}

DESCRIBE(UpdateFighterTacticResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(UnlockTalentRequest) {
    d.Base<BaseRequest>().Member(1, "Rarity", &UnlockTalentRequest::Rarity);
}

DESCRIBE(UnlockTalentResponse) {
    d.Base<BaseResponse>().Member(1, "TalentIds", &UnlockTalentResponse::TalentIds);
}

DESCRIBE(EquipTalentRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &EquipTalentRequest::FighterId)
        .Member(2, "Rarity", &EquipTalentRequest::Rarity)
        .Member(3, "TalentId", &EquipTalentRequest::TalentId);
}

DESCRIBE(EquipTalentResponse) {
    d.Base<BaseResponse>();
}

}
