/*
 * Carries purchases and the claims that follow from them. PurchaseRequest hands over a receipt and
 * gets back the transaction and the purchase history. Other pairs handle bank items, timed deals,
 * chests, purchase paths, funds and pass points. Timed deals arrive either as an answer to
 * CheckIndividualPackagesRequest or with TempDealsChangedDTO, both as a map from deal to end time.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/PurchaseSystemType.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include "base/core/DateTime.h"
#include "shared/enums/DevicePlatformType.h"
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// Enough for the list below; code that uses its elements must include the full type.
struct CountableItemDTO;

struct PurchaseHistoryDTO {
    std::int64_t IapId = 0;
    std::int32_t PurchaseDate = 0;

    DateTime PurchaseDateTime() const;

    DESCRIBED(PurchaseHistoryDTO)
};

struct TempDealsChangedDTO {
    // May be missing as a whole, which is not the same as an empty map. The map in
    // CheckIndividualPackagesResponse has no such state, so check before copying from here to
    // there.
    Nullable<OrderedMap<std::int32_t, std::int32_t>> TempDeals; // key: deal, value: its end time

    DESCRIBED(TempDealsChangedDTO)
};

struct PurchaseRequest : BaseRequest {
    // A byte, up to 255, whereas StorageId in the two fund requests below is an int32.
    std::uint8_t StorageId = 0;
    std::string Receipt;
    std::string TransactionID;
    std::int32_t SpecialDealId = 0;
    std::string SpecialDealProductId;
    // Narrower than IapId in PurchaseHistoryDTO, an int64: comparing the two is fine, but storing
    // an id from the history here needs a value within the int32 range.
    std::int32_t IapId = 0;
    // Has the type that GetPurchaseSystem returns, so its result can be stored directly. Until
    // then it holds the enum value 0.
    PurchaseSystemType PurchaseSystem{};

    DESCRIBED(PurchaseRequest)
};

struct PurchaseResponse : BaseResponse {
    std::string TransactionID;
    bool OTPBonusFighterClaimable = false;
    RecordList<PurchaseHistoryDTO> PurchaseHistory;

    DESCRIBED(PurchaseResponse)
};

struct BuyBankItemRequest : BaseRequest {
    std::uint8_t StorageBankItemId = 0;

    DESCRIBED(BuyBankItemRequest)
};

struct BuyBankItemResponse : BaseResponse {
    DESCRIBED(BuyBankItemResponse)
};

struct CheckIndividualPackagesRequest : BaseRequest {
    DESCRIBED(CheckIndividualPackagesRequest)
};

struct CheckIndividualPackagesResponse : BaseResponse {
    OrderedMap<std::int32_t, std::int32_t> TempDeals; // key: deal, value: its end time

    DESCRIBED(CheckIndividualPackagesResponse)
};

struct NotifyTempIapOfferSeenRequest : BaseRequest {
    std::int32_t TempDealId = 0;

    DESCRIBED(NotifyTempIapOfferSeenRequest)
};

struct NotifyTempIapOfferSeenResponse : BaseResponse {
    DESCRIBED(NotifyTempIapOfferSeenResponse)
};

struct ExchangeSpecialDealChestRequest : BaseRequest {
    // No value means that no chest type was named; 0 would be a type of its own.
    std::optional<std::int32_t> ChestType;

    DESCRIBED(ExchangeSpecialDealChestRequest)
};

struct ExchangeSpecialDealChestResponse : BaseResponse {
    DESCRIBED(ExchangeSpecialDealChestResponse)
};

struct GetPurchasePathStatusRequest : BaseRequest {
    DESCRIBED(GetPurchasePathStatusRequest)
};

struct GetPurchasePathStatusResponse : BaseResponse {
    // With the entry 3: [1, 2], nodes 1 and 2 of path 3 are claimed. Claiming node 4 of that path
    // then takes a ClaimPurchasePathNodeRequest with PathId 3 and NodeId 4. Check that the map is
    // there before looking up a path.
    Nullable<OrderedMap<std::int32_t, std::vector<std::int32_t>>> ClaimedNodes; // by path

    DESCRIBED(GetPurchasePathStatusResponse)
};

struct ClaimPurchasePathNodeRequest : BaseRequest {
    std::int32_t PathId = 0;
    std::int32_t NodeId = 0;

    DESCRIBED(ClaimPurchasePathNodeRequest)
};

struct ClaimPurchasePathNodeResponse : BaseResponse {
    RecordList<CountableItemDTO> CountableItems;

    DESCRIBED(ClaimPurchasePathNodeResponse)
};

struct ClaimGrowthFundRewardRequest : BaseRequest {
    std::int32_t StorageId = 0;

    DESCRIBED(ClaimGrowthFundRewardRequest)
};

struct ClaimGrowthFundRewardResponse : BaseResponse {
    DESCRIBED(ClaimGrowthFundRewardResponse)
};

struct ClaimCareerFundRewardRequest : BaseRequest {
    std::int32_t StorageId = 0;
    bool IsPremium = false;

    DESCRIBED(ClaimCareerFundRewardRequest)
};

struct ClaimCareerFundRewardResponse : BaseResponse {
    // The list can be missing, so test for that before going through it.
    Nullable<std::vector<std::int32_t>> AssetContents;

    DESCRIBED(ClaimCareerFundRewardResponse)
};

struct BuyFightPassPointsRequest : BaseRequest {
    DESCRIBED(BuyFightPassPointsRequest)
};

struct BuyFightPassPointsResponse : BaseResponse {
    DESCRIBED(BuyFightPassPointsResponse)
};

// The store of a platform; throws if it has none.
PurchaseSystemType GetPurchaseSystem(DevicePlatformType platform);

}
