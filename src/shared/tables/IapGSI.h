#pragma once

#include "base/core/DateTime.h"
#include "base/core/Decimal.h"
#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/IapCountResetTime.h"
#include "shared/enums/IapDiscountType.h"
#include "shared/enums/IapDisplayLocation.h"
#include "shared/enums/IapType.h"

namespace tolvex {

// Something that the shop sells for money or credits, and when. A repeating sale is open for a while, then hidden.
struct IapGRSI : GridRowStorageItem {
    DESCRIBED(IapGRSI)

    std::string LocKey;    // also decides how the contents scale
    std::string ProductId; // the store's own name for it
    IapType Type{};
    IapCountResetTime CountResetTime{}; // when purchases are counted anew
    std::int32_t AllowedPurchaseCount = 0;
    Decimal ReferencePriceUSD; // 0 for what is free
    DateTime StartTime;
    DateTime EndTime;           // of the whole run
    TimeSpan AvailableDuration; // of one sale
    TimeSpan HiddenDuration;    // the pause after it
    bool IsRepeating = false;
    std::vector<std::string> BackgroundImage; // the first is the main one
    ItemIdCounts ItemContents;
    std::vector<std::int32_t> AssetContents;
    std::vector<std::int32_t> GymItemContents;
    IapDiscountType DiscountType{};
    double DiscountValue = 0;
    bool IsDisabled = false;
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
};

class IapGSI : public DynamicGSI<StorageKeyType::Iap, std::int32_t, IapGRSI> {};

}
