#include "shared/messages/Shop.h"

#include "base/core/CustomDate.h"
#include "base/core/Errors.h"
#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(PurchaseHistoryDTO) {
    d.Member(1, "IapId", &PurchaseHistoryDTO::IapId).Member(2, "PurchaseDate", &PurchaseHistoryDTO::PurchaseDate);
}

DateTime PurchaseHistoryDTO::PurchaseDateTime() const {
    return CustomDate::ToDateTime(PurchaseDate);
}

DESCRIBE(TempDealsChangedDTO) {
    d.Member(1, "TempDeals", &TempDealsChangedDTO::TempDeals, Optional);
}

DESCRIBE(PurchaseRequest) {
    d.Base<BaseRequest>()
        .Member(1, "StorageId", &PurchaseRequest::StorageId)
        .Member(2, "Receipt", &PurchaseRequest::Receipt)
        .Member(3, "TransactionID", &PurchaseRequest::TransactionID)
        .Member(4, "SpecialDealId", &PurchaseRequest::SpecialDealId)
        .Member(5, "SpecialDealProductId", &PurchaseRequest::SpecialDealProductId)
        .Member(6, "IapId", &PurchaseRequest::IapId)
        .Member(7, "PurchaseSystem", &PurchaseRequest::PurchaseSystem, Optional);
}

DESCRIBE(PurchaseResponse) {
    d.Base<BaseResponse>()
        .Member(3, "TransactionID", &PurchaseResponse::TransactionID)
        .Member(6, "OTPBonusFighterClaimable", &PurchaseResponse::OTPBonusFighterClaimable)
        .Member(7, "PurchaseHistory", &PurchaseResponse::PurchaseHistory);
}

DESCRIBE(BuyBankItemRequest) {
    d.Base<BaseRequest>().Member(1, "StorageBankItemId", &BuyBankItemRequest::StorageBankItemId);
}

DESCRIBE(BuyBankItemResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(CheckIndividualPackagesRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(CheckIndividualPackagesResponse) {
    d.Base<BaseResponse>().Member(1, "TempDeals", &CheckIndividualPackagesResponse::TempDeals);
}

DESCRIBE(NotifyTempIapOfferSeenRequest) {
    d.Base<BaseRequest>().Member(1, "TempDealId", &NotifyTempIapOfferSeenRequest::TempDealId);
}

DESCRIBE(NotifyTempIapOfferSeenResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ExchangeSpecialDealChestRequest) {
    d.Base<BaseRequest>().Member(1, "ChestType", &ExchangeSpecialDealChestRequest::ChestType, Optional);
}

DESCRIBE(ExchangeSpecialDealChestResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetPurchasePathStatusRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetPurchasePathStatusResponse) {
    d.Base<BaseResponse>().Member(1, "ClaimedNodes", &GetPurchasePathStatusResponse::ClaimedNodes, Optional);
}

DESCRIBE(ClaimPurchasePathNodeRequest) {
    d.Base<BaseRequest>()
        .Member(1, "PathId", &ClaimPurchasePathNodeRequest::PathId)
        .Member(2, "NodeId", &ClaimPurchasePathNodeRequest::NodeId);
}

DESCRIBE(ClaimPurchasePathNodeResponse) {
    d.Base<BaseResponse>().Member(1, "CountableItems", &ClaimPurchasePathNodeResponse::CountableItems, Optional);
}

DESCRIBE(ClaimGrowthFundRewardRequest) {
    d.Base<BaseRequest>().Member(1, "StorageId", &ClaimGrowthFundRewardRequest::StorageId);
}

DESCRIBE(ClaimGrowthFundRewardResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ClaimCareerFundRewardRequest) {
    d.Base<BaseRequest>()
        .Member(1, "StorageId", &ClaimCareerFundRewardRequest::StorageId, Optional)
        .Member(2, "IsPremium", &ClaimCareerFundRewardRequest::IsPremium, Optional);
}

DESCRIBE(ClaimCareerFundRewardResponse) {
    d.Base<BaseResponse>().Member(1, "AssetContents", &ClaimCareerFundRewardResponse::AssetContents, Optional);
}

DESCRIBE(BuyFightPassPointsRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(BuyFightPassPointsResponse) {
    d.Base<BaseResponse>();
}

PurchaseSystemType GetPurchaseSystem(DevicePlatformType platform) {
    switch (platform) {
    case DevicePlatformType::Ios:
        return PurchaseSystemType::Apple;
    case DevicePlatformType::Android:
        return PurchaseSystemType::Google;
    case DevicePlatformType::Zaze:
        return PurchaseSystemType::Zaze;
    case DevicePlatformType::Engine:
    case DevicePlatformType::None:
        return PurchaseSystemType::EngineEditor;
    default:
        throw OutOfRangeError("platform", "No store sells on " + Enumeration::Name(platform) + ".");
    }
}

}
