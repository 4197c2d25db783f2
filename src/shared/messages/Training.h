/*
 * Declares the record of a fighter's training and the request and response pairs that start,
 * finish, complete or cancel it. Those requests address a training by FighterId and not by an id
 * of its own, and the record likewise has no separate training id.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>

namespace tolvex {

struct FighterAdditionalDTO;

struct TrainingDTO {
    std::int32_t Created = 0;
    std::int64_t FighterId = 0;
    std::int64_t GymItemId = 0;
    std::int16_t StorageTrainerId = 0;
    std::uint8_t StorageTrainingId = 0;
    std::int32_t FinishesAt = 0;
    std::int32_t TrainingFlag = 0;
    std::int32_t Multiplier = 0;
    // Spelled and sized differently from SkillId in StartTrainingRequest, which is a single byte;
    // the DESCRIBE table must use this exact spelling.
    std::int32_t SKillId = 0;
    std::int32_t InitialSkillPoints = 0;
    std::int32_t InitialSumSkillPoints = 0;

    DESCRIBED(TrainingDTO)
};

struct StartTrainingRequest : BaseRequest {
    std::int64_t FighterId = 0;
    std::int64_t GymItemId = 0;
    std::int32_t TrainingFlag = 0; // 1 for a long training
    std::int16_t StorageTrainerId = 0;
    std::uint8_t SkillId = 0;
    std::int32_t Multiplier = 0;

    DESCRIBED(StartTrainingRequest)
};

struct StartTrainingResponse : BaseResponse {
    DESCRIBED(StartTrainingResponse)
};

struct FinishTrainingRequest : BaseRequest {
    std::int64_t FighterId = 0;

    DESCRIBED(FinishTrainingRequest)
};

struct FinishTrainingResponse : BaseResponse {
    // Finishing returns the fighter's record, whereas CompleteTrainingResponse carries deals only.
    Record<FighterAdditionalDTO> Fighter;
    Nullable<OrderedMap<std::int32_t, std::int32_t>> TempDeals; // key: deal, value: its end time

    DESCRIBED(FinishTrainingResponse)
};

struct CompleteTrainingRequest : BaseRequest {
    std::int64_t FighterId = 0;
    bool UseTrainingAd = false;

    DESCRIBED(CompleteTrainingRequest)
};

struct CompleteTrainingResponse : BaseResponse {
    Nullable<OrderedMap<std::int32_t, std::int32_t>> TempDeals; // key: deal, value: its end time

    DESCRIBED(CompleteTrainingResponse)
};

struct CancelTrainingRequest : BaseRequest {
    std::int64_t FighterId = 0;

    DESCRIBED(CancelTrainingRequest)
};

struct CancelTrainingResponse : BaseResponse {
    DESCRIBED(CancelTrainingResponse)
};

}
