/*
 * Defines the messages for reading campaign progress, fighting a campaign opponent and collecting
 * rewards. The progress response lists the milestones and stage rewards that are available, and
 * the two collect requests then name one of them. Their responses have no members of their own, so
 * they do not say what was collected.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/messages/FighterRecords.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"
#include "shared/protocol/WireValue.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace tolvex {

struct CountableItemDTO;
struct FightDTO;

// Derives from FighterSimpleDTO, so the header defining that type has to be included here: a
// forward declaration is not enough for a base class.
struct CampaignFighter2SimpleDTO : FighterSimpleDTO {
    bool Defeated = false;
    std::int32_t Stage = 0;
    std::uint8_t Weightclass = 0;

    DESCRIBED(CampaignFighter2SimpleDTO)
};

struct CampaignProgressRequest : BaseRequest {
    DESCRIBED(CampaignProgressRequest)
};

struct CampaignProgressResponse : BaseResponse {
    RecordList<CampaignFighter2SimpleDTO> Fighters;
    std::vector<std::uint8_t> AvilableMilestones;
    std::vector<std::int16_t> AvilableStageRewards;
    // Maps a byte key to a list of milestones, and the whole map can be missing. Check for that
    // before looking up a key.
    Nullable<OrderedMap<std::uint8_t, std::vector<std::uint8_t>>> AvailableWeightClassMilestones;

    DESCRIBED(CampaignProgressResponse)
};

struct CampaignStageProgressRequest : BaseRequest {
    DESCRIBED(CampaignStageProgressRequest)
};

struct CampaignStageProgressResponse : BaseResponse {
    RecordList<CampaignFighter2SimpleDTO> Fighters;

    DESCRIBED(CampaignStageProgressResponse)
};

struct CampaignFightRequest : BaseRequest {
    std::int64_t FighterId = 0;
    // Can be left empty, whereas FighterId is a plain number and always has a value.
    std::optional<std::int64_t> OpponentId;
    ParameterDictionary Tactics; // key: tactic, value: its points; both are bytes

    DESCRIBED(CampaignFightRequest)
};

struct CampaignFightResponse : BaseResponse {
    RecordList<CountableItemDTO> CountableItems;
    Record<FightDTO> Fight;

    DESCRIBED(CampaignFightResponse)
};

struct CollectCampaignMilestoneRewardRequest : BaseRequest {
    // Wider than the bytes in AvilableMilestones, so each value from 0 to 255 fits.
    std::int16_t MilestoneId = 0;
    std::uint8_t Weightclass = 0;

    DESCRIBED(CollectCampaignMilestoneRewardRequest)
};

struct CollectCampaignMilestoneRewardResponse : BaseResponse {
    DESCRIBED(CollectCampaignMilestoneRewardResponse)
};

struct CollectCampaignStageRewardRequest : BaseRequest {
    // Has 16 bits, like AvilableStageRewards, while the Stage of a fighter has 32. Copying from a
    // fighter narrows the value: 40000 would become -25536.
    std::int16_t Stage = 0;

    DESCRIBED(CollectCampaignStageRewardRequest)
};

struct CollectCampaignStageRewardResponse : BaseResponse {
    DESCRIBED(CollectCampaignStageRewardResponse)
};

}
