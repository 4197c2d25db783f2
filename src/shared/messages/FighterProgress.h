/*
 * Declares what a fighter has learned, meaning skills, abilities, tactics and talents, and the
 * requests that spend, reset or equip them. The small records hold just an id and its value; the
 * derived ones add FighterId, so that an entry can stand in a list without its owner around it.
 * Several requests share a member name but not its integer type, so check the width before copying
 * a value from one to another.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/TalentType.h"
#include "shared/protocol/As.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"
#include "shared/protocol/WireValue.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// Only declared here; code that reads the refunded items has to include Items.h.
struct CountableItemDTO;

struct FighterSkillDTO {
    std::uint8_t SkillId = 0;
    std::int32_t SkillPoints = 0;

    DESCRIBED(FighterSkillDTO)
};

// Used where the skill has to name its fighter; where the owner is known, the base is enough.
struct FighterSkillFullDTO : FighterSkillDTO {
    std::int64_t FighterId = 0;

    DESCRIBED(FighterSkillFullDTO)
};

struct FighterAbilityDTO {
    std::int32_t AbilityId = 0;
    std::int32_t LevelId = 0;
    std::int64_t FighterId = 0;

    DESCRIBED(FighterAbilityDTO)
};

// The fighter's id appears here and again in each FighterAbilityDTO, so a change of one has to be
// made in the other.
struct FighterAbilitiesDTO {
    std::int64_t FighterId = 0;
    RecordList<FighterAbilityDTO> FighterAbilities;
    bool MentalTrainingResetAvailable = false;
    // An empty optional is distinct from a date of 0, so test it before comparing it with the
    // time.
    std::optional<std::int32_t> MentalTrainingResetExpireDate;
    RecordList<CountableItemDTO> MentalTrainingRefund; // the refund of this reset

    DESCRIBED(FighterAbilitiesDTO)
};

struct TacticDTO {
    std::uint8_t Priority = 0;
    std::uint8_t StorageTacticId = 0;

    DESCRIBED(TacticDTO)
};

struct FighterTacticDTO : TacticDTO {
    std::int64_t FighterId = 0;

    DESCRIBED(FighterTacticDTO)
};

struct TalentDTO {
    std::int16_t TalentId = 0;
    std::uint8_t TalentSlot = 0;

    DESCRIBED(TalentDTO)
};

struct FighterTalentDTO : TalentDTO {
    std::int64_t FighterId = 0;
    std::int32_t FreeChange = 0; // remaining free changes of the slot

    DESCRIBED(FighterTalentDTO)
};

struct DistributeSkillPointsRequest : BaseRequest {
    std::int64_t FighterId = 0;
    // Maps a skill to its points, with keys as wide as FighterSkillDTO::SkillId. A skill can occur
    // only once, so add up its points before sending: 2 and 3 points for skill 4 become one entry
    // of 5.
    OrderedMap<std::uint8_t, std::int32_t> SkillPoints;
    bool AllowBaseSkills = false;

    DESCRIBED(DistributeSkillPointsRequest)
};

struct DistributeSkillPointsResponse : BaseResponse {
    DESCRIBED(DistributeSkillPointsResponse)
};

struct ResetFighterSkillsRequest : BaseRequest {
    std::int64_t FighterId = 0;
    // Optional because 0 is a possible byte value: an empty optional names no single skill, while
    // 0 names skill 0.
    std::optional<std::uint8_t> StorageSkillId;

    DESCRIBED(ResetFighterSkillsRequest)
};

struct ResetFighterSkillsResponse : BaseResponse {
    DESCRIBED(ResetFighterSkillsResponse)
};

struct GetFighterAbilitiesRequest : BaseRequest {
    Nullable<std::vector<std::int64_t>> FightersIds;

    DESCRIBED(GetFighterAbilitiesRequest)
};

struct GetFighterAbilitiesResponse : BaseResponse {
    RecordList<FighterAbilitiesDTO> FightersAbilities;

    DESCRIBED(GetFighterAbilitiesResponse)
};

struct UpgradeFighterAbilityRequest : BaseRequest {
    std::int32_t AbilityID = 0;
    std::int64_t FighterId = 0;

    DESCRIBED(UpgradeFighterAbilityRequest)
};

struct UpgradeFighterAbilityResponse : BaseResponse {
    DESCRIBED(UpgradeFighterAbilityResponse)
};

struct ResetFighterMentalTrainingRequest : BaseRequest {
    std::int64_t FighterId = 0;

    DESCRIBED(ResetFighterMentalTrainingRequest)
};

struct ResetFighterMentalTrainingResponse : BaseResponse {
    RecordList<CountableItemDTO> CountableItems;

    DESCRIBED(ResetFighterMentalTrainingResponse)
};

struct BuyFocusPointRequest : BaseRequest {
    DESCRIBED(BuyFocusPointRequest)
};

struct BuyFocusPointResponse : BaseResponse {
    std::int32_t TodayPurchases = 0;

    DESCRIBED(BuyFocusPointResponse)
};

struct UpdateFighterTacticRequest : BaseRequest {
    std::int64_t FighterId = 0;
    // The values are WireValue objects that remember their type. Store the points as std::uint8_t,
    // because a plain int would be another type on the wire.
    ParameterDictionary Tactics;    // key: tactic, value: its points; both are bytes
    Nullable<std::string> Gameplan; // the key of the chosen set of tactics
    bool ReplaceAll = false;

    DESCRIBED(UpdateFighterTacticRequest)
};

struct UpdateFighterTacticResponse : BaseResponse {
    DESCRIBED(UpdateFighterTacticResponse)
};

struct UnlockTalentRequest : BaseRequest {
    // TalentType is paired with a 16-bit integer here but with a single byte in
    // EquipTalentRequest. Keep the two apart, since the type is part of the format.
    As<TalentType, std::int16_t> Rarity;

    DESCRIBED(UnlockTalentRequest)
};

struct UnlockTalentResponse : BaseResponse {
    // As wide as TalentDTO::TalentId and EquipTalentRequest::TalentId, so an id from this list can
    // be equipped without a conversion.
    std::vector<std::int16_t> TalentIds;

    DESCRIBED(UnlockTalentResponse)
};

struct EquipTalentRequest : BaseRequest {
    std::int64_t FighterId = 0;
    As<TalentType, std::uint8_t> Rarity;
    std::int16_t TalentId = 0;

    DESCRIBED(EquipTalentRequest)
};

struct EquipTalentResponse : BaseResponse {
    DESCRIBED(EquipTalentResponse)
};

}
