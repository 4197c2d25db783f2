/*
 * Registers the members of the shop messages under fixed numbers and holds the two pieces of logic
 * that belong to them: the conversion of a purchase date and the choice of the store for a
 * platform. Items.h supplies CountableItemDTO, which the header only declares.
 */
#include "shared/messages/Shop.h"

#include "base/core/CustomDate.h"
#include "base/core/Errors.h"
#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(PurchaseHistoryDTO) {
    MEMBER(1, IapId);
    MEMBER(2, PurchaseDate);
}

// PurchaseDate is an int32 in the form of CustomDate. Convert it here rather than by hand, so that
// the form is known in one place.
DateTime PurchaseHistoryDTO::PurchaseDateTime() const {
    return CustomDate::ToDateTime(PurchaseDate);
}

DESCRIBE(TempDealsChangedDTO) {
    MEMBER(1, TempDeals, Optional);
}

DESCRIBE(PurchaseRequest, BaseRequest) {
    MEMBER(1, StorageId);
    MEMBER(2, Receipt);
    MEMBER(3, TransactionID);
    MEMBER(4, SpecialDealId);
    MEMBER(5, SpecialDealProductId);
    MEMBER(6, IapId);
    MEMBER(7, PurchaseSystem, Optional);
}

// The numbers 3, 6 and 7 leave gaps, while the other messages here count up from 1. Keep them as
// they are: closing the gaps would change the number of each member.
DESCRIBE(PurchaseResponse, BaseResponse) {
    MEMBER(3, TransactionID);
    MEMBER(6, OTPBonusFighterClaimable);
    MEMBER(7, PurchaseHistory);
}

DESCRIBE(BuyBankItemRequest, BaseRequest) {
    MEMBER(1, StorageBankItemId);
}

DESCRIBE(BuyBankItemResponse, BaseResponse) {}

DESCRIBE(CheckIndividualPackagesRequest, BaseRequest) {}

DESCRIBE(CheckIndividualPackagesResponse, BaseResponse) {
    MEMBER(1, TempDeals);
}

DESCRIBE(NotifyTempIapOfferSeenRequest, BaseRequest) {
    MEMBER(1, TempDealId);
}

DESCRIBE(NotifyTempIapOfferSeenResponse, BaseResponse) {}

DESCRIBE(ExchangeSpecialDealChestRequest, BaseRequest) {
    MEMBER(1, ChestType, Optional);
}

DESCRIBE(ExchangeSpecialDealChestResponse, BaseResponse) {}

DESCRIBE(GetPurchasePathStatusRequest, BaseRequest) {}

DESCRIBE(GetPurchasePathStatusResponse, BaseResponse) {
    MEMBER(1, ClaimedNodes, Optional);
}

DESCRIBE(ClaimPurchasePathNodeRequest, BaseRequest) {
    MEMBER(1, PathId);
    MEMBER(2, NodeId);
}

DESCRIBE(ClaimPurchasePathNodeResponse, BaseResponse) {
    MEMBER(1, CountableItems, Optional);
}

DESCRIBE(ClaimGrowthFundRewardRequest, BaseRequest) {
    MEMBER(1, StorageId);
}

DESCRIBE(ClaimGrowthFundRewardResponse, BaseResponse) {}

// Both members are Optional but plain values in the struct, so a missing StorageId looks like 0
// and a missing IsPremium like false.
DESCRIBE(ClaimCareerFundRewardRequest, BaseRequest) {
    MEMBER(1, StorageId, Optional);
    MEMBER(2, IsPremium, Optional);
}

DESCRIBE(ClaimCareerFundRewardResponse, BaseResponse) {
    MEMBER(1, AssetContents, Optional);
}

DESCRIBE(BuyFightPassPointsRequest, BaseRequest) {}

DESCRIBE(BuyFightPassPointsResponse, BaseResponse) {}

// Maps each supported platform to one store. A new platform needs its own case; the default branch
// also keeps compilers from warning that an enum value is not handled.
PurchaseSystemType GetPurchaseSystem(DevicePlatformType platform) {
    switch (platform) {
    case DevicePlatformType::Ios:
        return PurchaseSystemType::Apple;
    case DevicePlatformType::Android:
        return PurchaseSystemType::Google;
    case DevicePlatformType::Zaze:
        return PurchaseSystemType::Zaze;
    // None does not throw: it shares the editor's purchase system, so a device without a known
    // platform gets a result too.
    case DevicePlatformType::Engine:
    case DevicePlatformType::None:
        return PurchaseSystemType::EngineEditor;
    // Failing loudly keeps a purchase from being booked with the wrong store. The message names
    // the platform.
    default:
        throw OutOfRangeError("platform", "No store sells on " + Enumeration::Name(platform) + ".");
    }
}

}
