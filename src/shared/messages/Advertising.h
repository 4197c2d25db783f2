/*
 * Declares the messages that report watched advertisements, follow the perks earned by watching
 * them, and claim rewards from partners. Each request has a response of the matching name, some of
 * which add nothing to BaseResponse. The two records at the top derive from no base, as they are
 * parts of other messages and not messages themselves.
 */
#pragma once

#include "base/core/DateTime.h"
#include "base/core/OrderedMap.h"
#include "shared/enums/IronSourceOfferwallPlacement.h"
#include "shared/enums/VideoAd.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>

namespace tolvex {

struct CountableItemDTO;

struct AdImpressionDTO {
    // The member has the same name as its type, so the type needs its namespace to stay distinct
    // within the struct.
    tolvex::VideoAd VideoAd{};
    // Without a value, no total is given; that differs from 0, which means that no views are left.
    std::optional<std::int16_t> TotalViewsLeft;
    std::optional<std::int16_t> ViewingsLeftPerDay;
    bool IsOwed = false; // watched completely, but the reward was not claimed

    DESCRIBED(AdImpressionDTO)
};

struct IronSourceOfferwallCommissionDTO {
    std::string Id;
    IronSourceOfferwallPlacement OfferwallPlacement{};
    RecordList<CountableItemDTO> RewardedCountableItems;

    DESCRIBED(IronSourceOfferwallCommissionDTO)
};

struct RegisterAdImpressionRequest : BaseRequest {
    std::int16_t StorageAdId = 0;
    // Has a value only when the advertisement concerns a certain fighter.
    std::optional<std::int64_t> FighterId;

    DESCRIBED(RegisterAdImpressionRequest)
};

struct RegisterAdImpressionResponse : BaseResponse {
    RecordList<CountableItemDTO> CountableItems;

    DESCRIBED(RegisterAdImpressionResponse)
};

struct GetAdPerkStatusRequest : BaseRequest {
    DESCRIBED(GetAdPerkStatusRequest)
};

struct GetAdPerkStatusResponse : BaseResponse {
    OrderedMap<std::int32_t, std::int32_t> AdPerkWatchCounts;
    DateTime ActivationDate;

    DESCRIBED(GetAdPerkStatusResponse)
};

struct WatchPerkAdRequest : BaseRequest {
    std::int32_t PerkId = 0;

    DESCRIBED(WatchPerkAdRequest)
};

struct WatchPerkAdResponse : BaseResponse {
    DESCRIBED(WatchPerkAdResponse)
};

struct TrackUserEcpmRequest : BaseRequest {
    float Ecpm = 0;

    DESCRIBED(TrackUserEcpmRequest)
};

struct TrackUserEcpmResponse : BaseResponse {
    DESCRIBED(TrackUserEcpmResponse)
};

struct ClaimMorviskRewardRequest : BaseRequest {
    // Both members are Optional but hold plain numbers, so a missing one can't be told from 0.
    std::int32_t MorviskReward = 0;
    double CompletionPercentage = 0;

    DESCRIBED(ClaimMorviskRewardRequest)
};

struct ClaimMorviskRewardResponse : BaseResponse {
    // Nullable, so a missing map stays distinct from an empty one.
    Nullable<OrderedMap<std::string, std::int32_t>> ChannelMessageCounts;

    DESCRIBED(ClaimMorviskRewardResponse)
};

struct BrightSDKJoinRequest : BaseRequest {
    DESCRIBED(BrightSDKJoinRequest)
};

struct BrightSDKJoinResponse : BaseResponse {
    DESCRIBED(BrightSDKJoinResponse)
};

}
