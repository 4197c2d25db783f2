/*
 * Assigns the protocol codes for skills, abilities, tactics and talents and for the messages that
 * change them. Some records extend a smaller one with the fighter's id, and their codes continue
 * after those of the base, with or without a gap. Base and derived members share one set of codes,
 * so a new code must be free in both. Items.h supplies CountableItemDTO, which the header only
 * forward-declares.
 */
#include "shared/messages/FighterProgress.h"

#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(FighterSkillDTO) {
    MEMBER(1, SkillId);
    MEMBER(2, SkillPoints);
}

DESCRIBE(FighterSkillFullDTO, FighterSkillDTO) {
    MEMBER(3, FighterId);
}

DESCRIBE(FighterAbilityDTO) {
    MEMBER(1, AbilityId, Optional);
    MEMBER(2, LevelId, Optional);
    MEMBER(3, FighterId);
}

DESCRIBE(FighterAbilitiesDTO) {
    MEMBER(1, FighterId, Optional);
    MEMBER(2, FighterAbilities, Optional);
    MEMBER(3, MentalTrainingResetAvailable, Optional);
    MEMBER(4, MentalTrainingResetExpireDate, Optional);
    MEMBER(5, MentalTrainingRefund, Optional);
}

DESCRIBE(TacticDTO) {
    MEMBER(1, Priority);
    MEMBER(2, StorageTacticId);
}

DESCRIBE(FighterTacticDTO, TacticDTO) {
    // The base uses 1 and 2; the codes 3 to 9 stay unused between the two classes.
    MEMBER(10, FighterId);
}

DESCRIBE(TalentDTO) {
    MEMBER(1, TalentId);
    MEMBER(2, TalentSlot);
}

DESCRIBE(FighterTalentDTO, TalentDTO) {
    MEMBER(15, FighterId);
    MEMBER(16, FreeChange);
}

DESCRIBE(DistributeSkillPointsRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, SkillPoints);
    MEMBER(3, AllowBaseSkills);
}

DESCRIBE(DistributeSkillPointsResponse, BaseResponse) {}

DESCRIBE(ResetFighterSkillsRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, StorageSkillId, Optional);
}

DESCRIBE(ResetFighterSkillsResponse, BaseResponse) {}

DESCRIBE(GetFighterAbilitiesRequest, BaseRequest) {
    // The only member, yet it has code 2. The response likewise starts at 4, so neither follows
    // from the position.
    MEMBER(2, FightersIds, Optional);
}

DESCRIBE(GetFighterAbilitiesResponse, BaseResponse) {
    MEMBER(4, FightersAbilities, Optional);
}

DESCRIBE(UpgradeFighterAbilityRequest, BaseRequest) {
    // The ability comes first and the fighter second, while most requests here that name a fighter
    // give it code 1.
    MEMBER(1, AbilityID);
    MEMBER(2, FighterId);
}

DESCRIBE(UpgradeFighterAbilityResponse, BaseResponse) {}

DESCRIBE(ResetFighterMentalTrainingRequest, BaseRequest) {
    MEMBER(1, FighterId);
}

DESCRIBE(ResetFighterMentalTrainingResponse, BaseResponse) {
    MEMBER(1, CountableItems, Optional);
}

DESCRIBE(BuyFocusPointRequest, BaseRequest) {}

DESCRIBE(BuyFocusPointResponse, BaseResponse) {
    // Code 2 although no member of this message has code 1.
    MEMBER(2, TodayPurchases, Optional);
}

DESCRIBE(UpdateFighterTacticRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, Tactics);
    MEMBER(3, Gameplan, Optional);
    MEMBER(4, ReplaceAll, Optional);
}

DESCRIBE(UpdateFighterTacticResponse, BaseResponse) {}

DESCRIBE(UnlockTalentRequest, BaseRequest) {
    MEMBER(1, Rarity);
}

DESCRIBE(UnlockTalentResponse, BaseResponse) {
    MEMBER(1, TalentIds);
}

DESCRIBE(EquipTalentRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, Rarity);
    MEMBER(3, TalentId);
}

DESCRIBE(EquipTalentResponse, BaseResponse) {}

}
