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

#include <optional>
#include <span>

namespace tolvex {

struct PurchaseHistoryDTO;

// Something that the shop sells for money or credits, and when. A repeating sale is open for a while, then hidden.
struct IapGRSI : ScheduledGRSI {
    DESCRIBED(IapGRSI)

    std::string LocKey;    // also decides how the contents scale
    std::string ProductId; // the store's own name for it
    IapType Type{};
    IapCountResetTime CountResetTime{}; // when purchases are counted anew
    std::int32_t AllowedPurchaseCount = 0;
    Decimal ReferencePriceUSD;                // 0 for what is free
    TimeSpan AvailableDuration;               // of one sale
    std::vector<std::string> BackgroundImage; // the first is the main one
    ItemIdCounts ItemContents;
    std::vector<std::int32_t> AssetContents;
    std::vector<std::int32_t> GymItemContents;
    IapDiscountType DiscountType{};
    double DiscountValue = 0;
    std::int32_t SortOrder = 0;
    std::vector<std::int32_t> UnlocksContents;
    bool ScaleResources = false; // cash and prestige grow with the player
    IapDisplayLocation DisplayLocation{};
    std::int16_t EventId = 0; // of holiday and season products
    std::string ColorCode;
    std::int32_t DealPopupOrder = 0;
    bool IsPopular = false;
    std::int32_t PriceCredits = 0; // above 0 it can be bought with credits

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string NameEn() const { return LocaliseEN(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    void Override(const CohortOverrideGRSI& change);

    // What has a price in credits is not sold for money.
    bool CostsMoney() const { return PriceCredits <= 0 && ReferencePriceUSD > Decimal(); }
    bool IsFree() const { return PriceCredits <= 0 && ReferencePriceUSD == Decimal(); }
    // Gifts wait for so long after a player's first steps.
    std::optional<TimeSpan> InitiallyLockedDuration() const;

    // On sale. What belongs to a holiday is so only while its event runs.
    bool IsOngoing(DateTime now = CustomDate::ServerNow()) const;
    // The contents, with cash and prestige grown by the player's progress if they scale.
    ItemIdCounts GetScaledResources(int campaignTokens, int maxGymTier) const;

protected:
    TimeSpan OpenDuration() const override { return AvailableDuration; }
};

// What a player may still buy of a product that is on sale.
struct IapStatus {
    std::int32_t Id = 0;
    RowPointer<IapGRSI> Iap;
    std::int32_t CountRemaining = 0; // none when 0 or negative
    DateTime NextReset;              // when purchases are counted anew
};

class IapGSI : public DynamicGSI<StorageKeyType::Iap, std::int32_t, IapGRSI> {
public:
    // All products on sale, for a player with these purchases.
    std::vector<IapStatus> GetIaps(DateTime now, std::span<const PurchaseHistoryDTO> purchases) const;
    std::vector<IapStatus> GetIaps(std::span<const PurchaseHistoryDTO> purchases) const;
    IapStatus GetIapStatus(std::int32_t id, RowPointer<IapGRSI> row, DateTime now,
                           std::span<const PurchaseHistoryDTO> purchases) const;
};

}
