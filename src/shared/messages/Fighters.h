/*
 * Declares the messages for looking up fighters, removing them, hiding them, switching their
 * weight class, changing their looks and buying stamina. Lookups by a list of ids exist at three
 * levels of detail, simple, additional and full, each with its own record type in the answer. The
 * DESCRIBED line in a struct goes with the DESCRIBE block of the same name in the source file, so
 * a new field needs a change in both places.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/FighterSwitchWeightClassStatus.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

// Forward declarations are enough here, since these types appear only as arguments of Record,
// RecordList and RecordArray.
struct FighterAdditionalDTO;
struct FighterFullDTO;
struct FighterInfoDTO;
struct FighterSimpleDTO;
struct FighterStatisticsSimpleDTO;

// One entry of GetSwitchWeightClassStatusResponse. The id is needed in each entry because the
// request names no fighter.
struct FighterWeightclassSwitchStatusDTO {
    std::int64_t Id = 0;
    // The braces value-initialize the status, so a fresh record never holds an indeterminate
    // value.
    FighterSwitchWeightClassStatus Status{};

    DESCRIBED(FighterWeightclassSwitchStatusDTO)
};

struct FighterSimpleRequest : BaseRequest {
    std::vector<std::int64_t> FighterIds;

    DESCRIBED(FighterSimpleRequest)
};

struct FighterSimpleResponse : BaseResponse {
    RecordList<FighterSimpleDTO> Fighters;

    DESCRIBED(FighterSimpleResponse)
};

struct FighterAdditionalRequest : BaseRequest {
    std::vector<std::int64_t> FighterIds;

    DESCRIBED(FighterAdditionalRequest)
};

struct FighterAdditionalResponse : BaseResponse {
    // A RecordArray, where the simple and the full response use a RecordList.
    RecordArray<FighterAdditionalDTO> Fighters;

    DESCRIBED(FighterAdditionalResponse)
};

struct FighterFullRequest : BaseRequest {
    std::vector<std::int64_t> FighterIds;

    DESCRIBED(FighterFullRequest)
};

struct FighterFullResponse : BaseResponse {
    RecordList<FighterFullDTO> Fighters;

    DESCRIBED(FighterFullResponse)
};

struct FighterProfileInfoRequest : BaseRequest {
    std::int64_t FighterId = 0;

    DESCRIBED(FighterProfileInfoRequest)
};

struct FighterProfileInfoResponse : BaseResponse {
    std::int64_t UserId = 0;
    std::string ManagerName;
    std::string GymName;
    // 16 bits wide, but only 8 bits in UpdateFighterCustomizationRequest: an id copied from here
    // to there has to lie between 0 and 255.
    std::int16_t NationalityId = 0;
    std::int32_t SkillPoints = 0;
    std::int32_t WeightRanking = 0;
    std::int32_t WeightRating = 0;
    Record<FighterInfoDTO> FighterInfo;
    RecordList<FighterStatisticsSimpleDTO> Records;
    // A plain number that stays 0 when nothing is assigned, whereas TeamTag can be null. Each
    // needs its own test.
    std::int64_t TeamId = 0;
    Nullable<std::string> TeamTag;

    DESCRIBED(FighterProfileInfoResponse)
};

struct FighterRemoveRequest : BaseRequest {
    std::int32_t FighterId = 0; // only the last 32 bits, unlike all other fighter ids

    // Takes the full 64-bit id that the other messages use, so callers don't narrow it themselves.
    static FighterRemoveRequest For(std::int64_t fighterId);

    DESCRIBED(FighterRemoveRequest)
};

struct FighterRemoveResponse : BaseResponse {
    DESCRIBED(FighterRemoveResponse)
};

// Carries one flag and no fighter id, so it can't single out a fighter.
struct SetFightersToPrivateRequest : BaseRequest {
    bool IsPrivate = false;

    DESCRIBED(SetFightersToPrivateRequest)
};

struct SetFightersToPrivateResponse : BaseResponse {
    DESCRIBED(SetFightersToPrivateResponse)
};

struct GetSwitchWeightClassStatusRequest : BaseRequest {
    DESCRIBED(GetSwitchWeightClassStatusRequest)
};

struct GetSwitchWeightClassStatusResponse : BaseResponse {
    RecordList<FighterWeightclassSwitchStatusDTO> Fighters;

    DESCRIBED(GetSwitchWeightClassStatusResponse)
};

struct SwitchWeightClassRequest : BaseRequest {
    std::int64_t FighterId = 0;
    std::uint8_t Weightclass = 0; // key of the weight class

    DESCRIBED(SwitchWeightClassRequest)
};

struct SwitchWeightClassResponse : BaseResponse {
    DESCRIBED(SwitchWeightClassResponse)
};

struct UnlockCustomizationItemsRequest : BaseRequest {
    std::vector<std::int32_t> AssetIds;

    DESCRIBED(UnlockCustomizationItemsRequest)
};

struct UnlockCustomizationItemsResponse : BaseResponse {
    DESCRIBED(UnlockCustomizationItemsResponse)
};

// No field is marked Optional in the description. Fill in all of them, not just those that
// changed: one left alone holds its default, such as a Weight of 0 or an empty name.
struct UpdateFighterCustomizationRequest : BaseRequest {
    std::int64_t FighterId = 0;
    std::uint8_t SkinType = 0;
    std::uint8_t Gender = 0;
    std::string FirstName;
    std::string LastName;
    float Weight = 0;
    std::vector<std::int32_t> AssetIds;
    OrderedMap<std::uint8_t, std::int32_t> Colors;
    std::uint8_t NationalityId = 0;
    std::int16_t CityId = 0;

    DESCRIBED(UpdateFighterCustomizationRequest)
};

struct UpdateFighterCustomizationResponse : BaseResponse {
    DESCRIBED(UpdateFighterCustomizationResponse)
};

struct BuyStaminaRequest : BaseRequest {
    std::int64_t FighterId = 0;

    DESCRIBED(BuyStaminaRequest)
};

struct BuyStaminaResponse : BaseResponse {
    std::int32_t PurchaseCount = 0;

    DESCRIBED(BuyStaminaResponse)
};

}
