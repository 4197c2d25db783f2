/*
 * Declares the data exchanged for gladiators: the event status and registration, recruiting and
 * improving a fighter, the store, the reward and the history. Recruiting answers with a FighterId,
 * which the training, talent and discipline requests then take to name their target. Disciplines
 * are addressed in two ways: as a whole by DisciplineId, or by a single stat through
 * DisciplineStatId for boosting and rerolling. The types hold plain data, and DESCRIBED in each of
 * them pairs with a DESCRIBE block of the same name.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

/* Forward declarations are enough for the Record and RecordList members below. Code that looks
   inside a fighter, a discipline or its stats has to include the header that defines the type. */
struct DisciplineDTO;
struct DisciplineStatDTO;
struct FighterSimpleDTO;

struct GladiatorDTO {
    Record<FighterSimpleDTO> Fighter;
    std::int32_t Fights = 0;
    std::int32_t Wins = 0;
    /* Rank is 64 bits wide here but 32 bits in GladiatorHistoryDTO, so copying it there narrows
       the value. */
    std::int64_t Rank = 0;
    std::int32_t Score = 0;

    DESCRIBED(GladiatorDTO)
};

struct GladiatorHistoryDTO {
    std::string Name;
    std::int32_t Rank = 0;
    std::int32_t Wins = 0;
    std::int32_t Loss = 0;
    std::int32_t Draw = 0;
    std::int32_t Season = 0;
    std::int32_t CreatedAt = 0;

    DESCRIBED(GladiatorHistoryDTO)
};

struct GetGladiatorStatusRequest : BaseRequest {
    DESCRIBED(GetGladiatorStatusRequest)
};

struct GetGladiatorStatusResponse : BaseResponse {
    RecordList<GladiatorDTO> Gladiators;
    bool IsRegistered = false;
    /* Nullable keeps a store that was not sent apart from a store that was sent with no entries. */
    Nullable<OrderedMap<std::int32_t, std::int32_t>> GladiatorStoreItems;
    std::int32_t StoreCycleEnd = 0;

    DESCRIBED(GetGladiatorStatusResponse)
};

struct RegisterForGladiatorEventRequest : BaseRequest {
    DESCRIBED(RegisterForGladiatorEventRequest)
};

struct RegisterForGladiatorEventResponse : BaseResponse {
    DESCRIBED(RegisterForGladiatorEventResponse)
};

struct UnregisterForGladiatorEventRequest : BaseRequest {
    DESCRIBED(UnregisterForGladiatorEventRequest)
};

struct UnregisterForGladiatorEventResponse : BaseResponse {
    DESCRIBED(UnregisterForGladiatorEventResponse)
};

struct RecruitGladiatorRequest : BaseRequest {
    std::int16_t CityId = 0;
    std::string FirstName;
    std::string LastName;
    std::vector<std::int32_t> CustomisationAssetIds;
    OrderedMap<std::uint8_t, std::int32_t> CustomAssetColors;
    /* The uint8_t key limits the map to 256 different skills, 0 to 255. TrainGladiatorRequest
       carries its Skill as an int32_t, so a value such as 300 fits there but can't be a key here. */
    OrderedMap<std::uint8_t, std::int32_t> Skills;
    std::int16_t Age = 0;
    std::int16_t EthnicityId = 0;
    std::int16_t Gender = 0;
    std::int16_t Height = 0;
    std::int16_t NationalityId = 0;
    std::int16_t SkinType = 0;
    float Weight = 0;
    /* An empty optional means that no style was given, which stays distinct from a style with the
       value 0. */
    std::optional<std::int16_t> FightStyle;

    DESCRIBED(RecruitGladiatorRequest)
};

struct RecruitGladiatorResponse : BaseResponse {
    std::int64_t FighterId = 0;

    DESCRIBED(RecruitGladiatorResponse)
};

struct TrainGladiatorRequest : BaseRequest {
    std::int64_t FighterId = 0;
    std::int32_t Points = 0;
    std::int32_t Skill = 0;

    DESCRIBED(TrainGladiatorRequest)
};

struct TrainGladiatorResponse : BaseResponse {
    DESCRIBED(TrainGladiatorResponse)
};

struct AssignGladiatorTalentRequest : BaseRequest {
    std::int64_t FighterId = 0;
    std::uint8_t Rarity = 0;
    std::int16_t TalentId = 0;

    DESCRIBED(AssignGladiatorTalentRequest)
};

struct AssignGladiatorTalentResponse : BaseResponse {
    DESCRIBED(AssignGladiatorTalentResponse)
};

struct AssignGladiatorDisciplineRequest : BaseRequest {
    std::int64_t FighterId = 0;
    std::uint8_t Slot = 0;
    /* This id has 32 bits, while GetGladiatorDisciplineRequest uses 64 for its DisciplineId. An id
       above 2147483647 fits the latter but not this field. */
    std::int32_t DisciplineId = 0;
    std::int32_t Rarity = 0;

    DESCRIBED(AssignGladiatorDisciplineRequest)
};

struct AssignGladiatorDisciplineResponse : BaseResponse {
    Record<DisciplineDTO> Discipline;

    DESCRIBED(AssignGladiatorDisciplineResponse)
};

struct GetGladiatorDisciplineRequest : BaseRequest {
    std::int64_t DisciplineId = 0;

    DESCRIBED(GetGladiatorDisciplineRequest)
};

struct GetGladiatorDisciplineResponse : BaseResponse {
    Record<DisciplineDTO> Discipline;

    DESCRIBED(GetGladiatorDisciplineResponse)
};

struct BoostGladiatorDisciplineRequest : BaseRequest {
    /* Names one stat, not the whole discipline. Both ids are int64_t, so the compiler won't notice
       if a DisciplineId is assigned here by mistake. */
    std::int64_t DisciplineStatId = 0;

    DESCRIBED(BoostGladiatorDisciplineRequest)
};

struct BoostGladiatorDisciplineResponse : BaseResponse {
    DESCRIBED(BoostGladiatorDisciplineResponse)
};

struct RerollGladiatorDisciplineRequest : BaseRequest {
    std::int64_t DisciplineStatId = 0;

    DESCRIBED(RerollGladiatorDisciplineRequest)
};

struct RerollGladiatorDisciplineResponse : BaseResponse {
    RecordList<DisciplineStatDTO> Stats;

    DESCRIBED(RerollGladiatorDisciplineResponse)
};

/* Second step of a reroll: RerollGladiatorDisciplineResponse delivers the Stats, then this request
   names the stat to confirm. It adds no rolled values of its own, just the id, so the receiver
   can't learn from it which values the player saw. */
struct ConfirmGladiatorDisciplineRerollRequest : BaseRequest {
    std::int64_t DisciplineStatId = 0;

    DESCRIBED(ConfirmGladiatorDisciplineRerollRequest)
};

struct ConfirmGladiatorDisciplineRerollResponse : BaseResponse {
    DESCRIBED(ConfirmGladiatorDisciplineRerollResponse)
};

struct BuyGladiatorStoreItemRequest : BaseRequest {
    std::int32_t ItemId = 0;

    DESCRIBED(BuyGladiatorStoreItemRequest)
};

struct BuyGladiatorStoreItemResponse : BaseResponse {
    DESCRIBED(BuyGladiatorStoreItemResponse)
};

struct ClaimGladiatorRewardRequest : BaseRequest {
    DESCRIBED(ClaimGladiatorRewardRequest)
};

struct ClaimGladiatorRewardResponse : BaseResponse {
    DESCRIBED(ClaimGladiatorRewardResponse)
};

struct GetGladiatorHistoryRequest : BaseRequest {
    DESCRIBED(GetGladiatorHistoryRequest)
};

struct GetGladiatorHistoryResponse : BaseResponse {
    RecordList<GladiatorHistoryDTO> GladiatorHistory;

    DESCRIBED(GetGladiatorHistoryResponse)
};

}
