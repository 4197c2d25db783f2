/*
 * Declares the messages for viewing, buying and changing a gym, for its items and for its
 * trainers. Two kinds of ids run through them: small Storage ids name what can be bought or hired,
 * while the 64-bit GymItemId names one item that is already owned. BuyGymItemRequest takes the
 * first kind, and placing, removing, selling, upgrading and collecting take the second. The
 * replies to those actions mostly add nothing to BaseResponse, so a new item's Id is found in a
 * GymItems list.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace tolvex {

struct FighterSimpleDTO;
struct RestingFighterDTO;
struct TrainingDTO;

struct GymItemDTO {
    std::int32_t Changed = 0;
    std::int32_t Generated = 0;
    std::int32_t Frozen = 0;
    std::int32_t Current = 0;
    std::int64_t Id = 0;
    // The position and Rotation are optional because 0 is a usable coordinate. An item without a
    // position must not be treated as one that stands at 0, 0.
    std::optional<std::uint8_t> PositionX;
    std::optional<std::uint8_t> PositionY;
    std::optional<std::uint8_t> Rotation;
    std::int16_t StorageItemId = 0;
    bool HasEntranceConnection = false;
    std::optional<std::int32_t> ReadyDate;
    std::int32_t UnCollectedPrestige = 0;

    DESCRIBED(GymItemDTO)
};

// Placement of one item. Unlike in GymItemDTO, the position and Rotation are plain values and not
// Optional, so a field that is left untouched places the item at 0 with rotation 0.
struct PutGymItemDTO {
    std::int64_t GymItemId = 0;
    std::uint8_t PositionX = 0;
    std::uint8_t PositionY = 0;
    std::uint8_t Rotation = 0;
    bool HasEntranceConnection = false;

    DESCRIBED(PutGymItemDTO)
};

// Has no id for the single trainer. Hiring and removing both go by StorageTrainerId, so two
// trainers with the same value couldn't be told apart in a request.
struct GymTrainerDTO {
    std::int32_t Created = 0;
    std::int16_t StorageTrainerId = 0;

    DESCRIBED(GymTrainerDTO)
};

struct GetGymsRequest : BaseRequest {
    DESCRIBED(GetGymsRequest)
};

struct GetGymsResponse : BaseResponse {
    std::vector<std::uint8_t> GymTypes;

    DESCRIBED(GetGymsResponse)
};

struct GetUserGymInfoRequest : BaseRequest {
    DESCRIBED(GetUserGymInfoRequest)
};

struct GetUserGymInfoResponse : BaseResponse {
    std::optional<std::uint8_t> StorageGymTypeId;

    DESCRIBED(GetUserGymInfoResponse)
};

struct GymInfoRequest : BaseRequest {
    std::int64_t UserId = 0;

    DESCRIBED(GymInfoRequest)
};

// Gathers a user's gym in one reply. The fighter, training and resting records are merely
// forward-declared above, so code that reads them needs their headers as well.
struct GymInfoResponse : BaseResponse {
    std::uint8_t StorageGymTypeId = 0;
    RecordList<FighterSimpleDTO> Fighters;
    RecordList<GymItemDTO> GymItems;
    RecordList<GymTrainerDTO> GymTrainers;
    RecordList<TrainingDTO> Trainings;
    RecordList<RestingFighterDTO> RestingFighters;
    OrderedMap<std::uint8_t, std::int32_t> TotalBeltsByTournamentTier;

    DESCRIBED(GymInfoResponse)
};

struct BuyGymRequest : BaseRequest {
    std::uint8_t StorageGymTypeId = 0;

    DESCRIBED(BuyGymRequest)
};

struct BuyGymResponse : BaseResponse {
    DESCRIBED(BuyGymResponse)
};

struct ChangeGymRequest : BaseRequest {
    std::uint8_t StorageGymTypeId = 0;

    DESCRIBED(ChangeGymRequest)
};

struct ChangeGymResponse : BaseResponse {
    DESCRIBED(ChangeGymResponse)
};

struct GetGymItemsRequest : BaseRequest {
    DESCRIBED(GetGymItemsRequest)
};

struct GetGymItemsResponse : BaseResponse {
    RecordList<GymItemDTO> GymItems;

    DESCRIBED(GetGymItemsResponse)
};

struct BuyGymItemRequest : BaseRequest {
    // Names the item to buy by a 16-bit Storage id. A 64-bit GymItemId doesn't belong here and
    // could be cut off by the conversion.
    std::int16_t StorageGymItemId = 0;

    DESCRIBED(BuyGymItemRequest)
};

struct BuyGymItemResponse : BaseResponse {
    DESCRIBED(BuyGymItemResponse)
};

struct PutGymItemRequest : BaseRequest {
    RecordArray<PutGymItemDTO> Items;

    DESCRIBED(PutGymItemRequest)
};

struct PutGymItemResponse : BaseResponse {
    DESCRIBED(PutGymItemResponse)
};

struct UnPutGymItemRequest : BaseRequest {
    std::vector<std::int64_t> GymItemIds;
    // Starts as false, so a caller who wants running trainings cancelled has to ask for it. The
    // flag applies to the whole request, not to single entries of GymItemIds.
    bool CancelOngoingTrainings = false;

    DESCRIBED(UnPutGymItemRequest)
};

struct UnPutGymItemResponse : BaseResponse {
    DESCRIBED(UnPutGymItemResponse)
};

struct SellGymItemRequest : BaseRequest {
    std::int64_t GymItemId = 0;

    DESCRIBED(SellGymItemRequest)
};

struct SellGymItemResponse : BaseResponse {
    DESCRIBED(SellGymItemResponse)
};

struct UpgradeGymItemRequest : BaseRequest {
    std::int64_t GymItemId = 0;

    DESCRIBED(UpgradeGymItemRequest)
};

struct UpgradeGymItemResponse : BaseResponse {
    DESCRIBED(UpgradeGymItemResponse)
};

struct FinishUpgradeGymItemRequest : BaseRequest {
    std::int64_t GymItemId = 0;

    DESCRIBED(FinishUpgradeGymItemRequest)
};

struct FinishUpgradeGymItemResponse : BaseResponse {
    DESCRIBED(FinishUpgradeGymItemResponse)
};

struct GymItemGenerateRequest : BaseRequest {
    std::int64_t GymItemId = -1; // -1 when GymItemsCollected contains several items
    // For one item, GymItemId is set and this may stay null. For the items 5 and 9, GymItemId
    // stays -1 and this holds {5, 9}.
    Nullable<std::vector<std::int64_t>> GymItemsCollected;

    DESCRIBED(GymItemGenerateRequest)
};

// The two lists allow a partial result: of the requested items 5 and 9, the first can be reported
// as collected and the second as failed.
struct GymItemGenerateResponse : BaseResponse {
    Nullable<std::vector<std::int64_t>> GymItemsCollected;
    Nullable<std::vector<std::int64_t>> GymItemsFailedCollection;

    DESCRIBED(GymItemGenerateResponse)
};

struct HireGymTrainerRequest : BaseRequest {
    std::int16_t StorageTrainerId = 0;

    DESCRIBED(HireGymTrainerRequest)
};

struct HireGymTrainerResponse : BaseResponse {
    DESCRIBED(HireGymTrainerResponse)
};

struct RemoveGymTrainerRequest : BaseRequest {
    std::int16_t StorageTrainerId = 0;

    DESCRIBED(RemoveGymTrainerRequest)
};

struct RemoveGymTrainerResponse : BaseResponse {
    DESCRIBED(RemoveGymTrainerResponse)
};

}
