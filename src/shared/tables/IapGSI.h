#pragma once

#include "base/core/DateTime.h"
#include "base/core/Decimal.h"
#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/IapCountResetTime.h"
#include "shared/enums/IapDiscountType.h"
#include "shared/enums/IapDisplayLocation.h"
#include "shared/enums/IapType.h"
#include "shared/tables/ScheduledGRSI.h"

#include <algorithm>
#include <optional>
#include <span>

namespace tolvex {

struct PurchaseHistoryDTO;

// A product that is sold for money or credits, and its schedule. A repeating sale alternates between open and hidden.
struct IapGRSI : ScheduledGRSI {
    DESCRIBED(IapGRSI)

    std::string LocKey;    // also determines how the contents are scaled
    std::string ProductId; // id in the platform's store
    IapType Type{};
    IapCountResetTime CountResetTime{}; // when the purchase limit is reset
    std::int32_t AllowedPurchaseCount = 0;
    Decimal ReferencePriceUSD;                // 0 for free products
    TimeSpan AvailableDuration;               // duration of one sale
    std::vector<std::string> BackgroundImage; // the first is the main one
    ItemIdCounts ItemContents;
    std::vector<std::int32_t> AssetContents;
    std::vector<std::int32_t> GymItemContents;
    IapDiscountType DiscountType{};
    double DiscountValue = 0;
    std::int32_t SortOrder = 0;
    std::vector<std::int32_t> UnlocksContents;
    bool ScaleResources = false; // whether cash and prestige grow with the player's progress
    IapDisplayLocation DisplayLocation{};
    std::int16_t EventId = 0; // for holiday and season products
    std::string ColorCode;
    std::int32_t DealPopupOrder = 0;
    bool IsPopular = false;
    std::int32_t PriceCredits = 0; // if above 0, the product is sold for credits

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string NameEn() const { return LocaliseEN(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    void Override(const CohortOverrideGRSI& change);

    // Nobody is offered clothes that they already own. `owns` takes the id of a piece.
    template<class F>
    bool IsNewTo(const F& owns) const {
        return std::ranges::none_of(AssetContents, owns);
    }
    // Products with a price in credits are not sold for money.
    bool CostsMoney() const { return PriceCredits <= 0 && ReferencePriceUSD > Decimal(); }
    bool IsFree() const { return PriceCredits <= 0 && ReferencePriceUSD == Decimal(); }
    // Free products are locked for this long after the tutorial.
    std::optional<TimeSpan> InitiallyLockedDuration() const;

    // Whether the product is on sale. Holiday products also require their event to be running.
    bool IsOngoing(DateTime now = CustomDate::ServerNow()) const;
    // The contents; cash and prestige are scaled by the player's progress if the product allows it.
    ItemIdCounts GetScaledResources(int campaignTokens, int maxGymTier) const;

protected:
    TimeSpan OpenDuration() const override { return AvailableDuration; }
};

// The remaining purchases of a product that is on sale.
struct IapStatus {
    std::int32_t Id = 0;
    RowPointer<IapGRSI> Iap;
    std::int32_t CountRemaining = 0; // 0 or negative when the limit is reached
    DateTime NextReset;              // when the purchase limit is reset
};

class IapGSI : public DynamicGSI<StorageKeyType::Iap, std::int32_t, IapGRSI> {
public:
    // All products on sale, for a player with this purchase history.
    std::vector<IapStatus> GetIaps(DateTime now, std::span<const PurchaseHistoryDTO> purchases) const;
    std::vector<IapStatus> GetIaps(std::span<const PurchaseHistoryDTO> purchases) const;
    IapStatus GetIapStatus(std::int32_t id, RowPointer<IapGRSI> row, DateTime now,
                           std::span<const PurchaseHistoryDTO> purchases) const;
};

}
