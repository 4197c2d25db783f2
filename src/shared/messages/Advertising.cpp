#include "shared/messages/Advertising.h"

#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(AdImpressionDTO) {
    d.Member(1, "VideoAd", &AdImpressionDTO::VideoAd)
        .Member(2, "TotalViewsLeft", &AdImpressionDTO::TotalViewsLeft, Optional)
        .Member(3, "ViewingsLeftPerDay", &AdImpressionDTO::ViewingsLeftPerDay, Optional)
        .Member(4, "IsOwed", &AdImpressionDTO::IsOwed, Optional);
}

DESCRIBE(IronSourceOfferwallCommissionDTO) {
    d.Member(1, "Id", &IronSourceOfferwallCommissionDTO::Id)
        .Member(2, "OfferwallPlacement", &IronSourceOfferwallCommissionDTO::OfferwallPlacement)
        .Member(3, "RewardedCountableItems", &IronSourceOfferwallCommissionDTO::RewardedCountableItems, Optional);
}

DESCRIBE(RegisterAdImpressionRequest) {
    d.Base<BaseRequest>()
        .Member(1, "StorageAdId", &RegisterAdImpressionRequest::StorageAdId)
        .Member(2, "FighterId", &RegisterAdImpressionRequest::FighterId, Optional);
}

DESCRIBE(RegisterAdImpressionResponse) {
    d.Base<BaseResponse>().Member(0, "CountableItems", &RegisterAdImpressionResponse::CountableItems, Optional);
}

DESCRIBE(GetAdPerkStatusRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetAdPerkStatusResponse) {
    d.Base<BaseResponse>()
        .Member(1, "AdPerkWatchCounts", &GetAdPerkStatusResponse::AdPerkWatchCounts)
        .Member(2, "ActivationDate", &GetAdPerkStatusResponse::ActivationDate);
}

DESCRIBE(WatchPerkAdRequest) {
    d.Base<BaseRequest>().Member(1, "PerkId", &WatchPerkAdRequest::PerkId);
}

DESCRIBE(WatchPerkAdResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(TrackUserEcpmRequest) {
    d.Base<BaseRequest>().Member(1, "Ecpm", &TrackUserEcpmRequest::Ecpm);
}

DESCRIBE(TrackUserEcpmResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ClaimMorviskRewardRequest) {
    d.Base<BaseRequest>()
        .Member(1, "MorviskReward", &ClaimMorviskRewardRequest::MorviskReward, Optional)
        .Member(2, "CompletionPercentage", &ClaimMorviskRewardRequest::CompletionPercentage, Optional);
}

DESCRIBE(ClaimMorviskRewardResponse) {
    d.Base<BaseResponse>().Member(1, "ChannelMessageCounts", &ClaimMorviskRewardResponse::ChannelMessageCounts,
                                  Optional);
}

DESCRIBE(BrightSDKJoinRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(BrightSDKJoinResponse) {
    d.Base<BaseResponse>();
}

}
