/*
 * Describes the members of the messages about watched advertisements, perks and rewards from
 * partners. Each entry ties a number to a member of the header's struct, and Optional marks those
 * that may be absent. The numbers belong to the message format, so both sides must use the same
 * ones.
 */
#include "shared/messages/Advertising.h"

#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(AdImpressionDTO) {
    MEMBER(1, VideoAd);
    MEMBER(2, TotalViewsLeft, Optional);
    MEMBER(3, ViewingsLeftPerDay, Optional);
    MEMBER(4, IsOwed, Optional);
}

DESCRIBE(IronSourceOfferwallCommissionDTO) {
    MEMBER(1, Id);
    MEMBER(2, OfferwallPlacement);
    MEMBER(3, RewardedCountableItems, Optional);
}

DESCRIBE(RegisterAdImpressionRequest, BaseRequest) {
    MEMBER(1, StorageAdId);
    MEMBER(2, FighterId, Optional);
}

DESCRIBE(RegisterAdImpressionResponse, BaseResponse) {
    // The number is 0 here, while the other descriptions in these messages start at 1; it must
    // stay so to match the other side.
    MEMBER(0, CountableItems, Optional);
}

DESCRIBE(GetAdPerkStatusRequest, BaseRequest) {}

DESCRIBE(GetAdPerkStatusResponse, BaseResponse) {
    MEMBER(1, AdPerkWatchCounts);
    MEMBER(2, ActivationDate);
}

DESCRIBE(WatchPerkAdRequest, BaseRequest) {
    MEMBER(1, PerkId);
}

DESCRIBE(WatchPerkAdResponse, BaseResponse) {}

DESCRIBE(TrackUserEcpmRequest, BaseRequest) {
    MEMBER(1, Ecpm);
}

DESCRIBE(TrackUserEcpmResponse, BaseResponse) {}

DESCRIBE(ClaimMorviskRewardRequest, BaseRequest) {
    MEMBER(1, MorviskReward, Optional);
    MEMBER(2, CompletionPercentage, Optional);
}

DESCRIBE(ClaimMorviskRewardResponse, BaseResponse) {
    MEMBER(1, ChannelMessageCounts, Optional);
}

DESCRIBE(BrightSDKJoinRequest, BaseRequest) {}

DESCRIBE(BrightSDKJoinResponse, BaseResponse) {}

}
