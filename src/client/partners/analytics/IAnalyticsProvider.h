#pragma once

#include "base/core/Decimal.h"
#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "client/partners/IAdvertisingService.h"
#include "client/partners/IAnalyticsService.h"

#include <memory>
#include <vector>

namespace tolvex {

struct Purchase;

// A purchase as it is reported to partners.
struct PurchaseReport {
    std::string productId; // the store's id; identifies repeated reports
    std::string transactionId;
    Decimal price;
    std::string currencyCode;
    Decimal priceUSD;
    std::string category;
    std::string productStoreId; // the game's name for it
    std::string purchaseLocation;
    std::string purchasePlacement;
    bool isSubscription = false;
};
HOOK(DescribePurchase, shop, PurchaseReport(const Purchase&));

// A partner that receives analytics. Each class decides what its partner is told.
class IAnalyticsProvider {
public:
    using Resources = std::map<std::string, std::int32_t>;

    virtual ~IAnalyticsProvider() = default;

    // Calls one of the two, at once or later.
    virtual void EnableDataSending(const Delegate<>& onSuccess, const Delegate<>& onFailed) = 0;
    virtual void DisableDataSending() = 0;

    virtual void SendUIEvent(const std::string& screen, UIEvent uiEventType, const std::string& buttonName) = 0;
    virtual void SendPurchaseEvent(const PurchaseReport& purchase) = 0;
    virtual void SendGameResourceEvent(ResourceFlow resourceFlow, const std::string& category, const Resources& values,
                                       bool isInAppPurchased) = 0;
    virtual void SendProgressionEvent(ProgressionEventType eventType, const std::string& eventName,
                                      const std::string& sourceName, std::int32_t difficulty) = 0;
    virtual void SendAdImpressionEvent(const std::string& placementName,
                                       const AdImpressionRevenueEventData& impression) = 0;
    virtual void SendTutorialEvent(const std::string& name, std::int32_t stepNumber) = 0;
    virtual void SendCustomEvent(const std::string& name, const AnalyticsParameters& parameters) = 0;
    virtual void SetUserId(std::int64_t id) = 0;
    virtual void SetUserData(const std::string& key, const AnalyticsValue& value) = 0;
};

using AnalyticsProviderPointer = std::unique_ptr<IAnalyticsProvider>;
AnalyticsProviderPointer MakeAppsFlyerAnalyticsProvider();
AnalyticsProviderPointer MakeDevtodevAnalyticsProvider();
AnalyticsProviderPointer MakeFirebaseAnalyticsProvider();
AnalyticsProviderPointer MakeSingularAnalyticsProvider();

// False for the game's technical problems: partners that only track where players come from don't get these.
bool IsAttributeAnalyticsEvent(const std::string& name);

}
