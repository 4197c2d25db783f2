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

// A purchase as partners are told of it.
struct PurchaseReport {
    std::string productId; // the store's; tells repeated reports apart
    std::string transactionId;
    Decimal price;
    std::string currencyCode;
    Decimal priceUSD;
    std::string category;
    std::string productStoreId; // what the game calls it
    std::string purchaseLocation;
    std::string purchasePlacement;
    bool isSubscription = false;
};
HOOK(DescribePurchase, shop, PurchaseReport(const Purchase&));

// One partner who hears how the game is played. Each says what his own service is told.
class IAnalyticsProvider {
public:
    using Resources = std::map<std::string, std::int32_t>;

    virtual ~IAnalyticsProvider() = default;

    // Answers at once or later, in one of the two ways.
    virtual void EnableDataSending(const Delegate<>& onSuccess, const Delegate<>& onFailed) = 0;
    virtual void DisableDataSending() = 0;

    virtual void SendUIEvent(const std::string& screen, UIEvent uiEventType, const std::string& buttonName) = 0;
    virtual void SendPurchaseEvent(const PurchaseReport& purchase) = 0;
    virtual void SendGameResourceEvent(ResourceFlow resourceFlow, const std::string& category, const Resources& values,
                                       bool isInAppPurchased) = 0;
    virtual void SendProgressionEvent(ProgressionEventType eventType, const std::string& eventName,
                                      const std::string& sourceName, std::int32_t difficulty) = 0;
    virtual void SendAdImpressionEvent(const std::string& placementName, const AdImpressionRevenueEventData& impression) = 0;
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

// Those who only want to know what brings players hear nothing of the game's own troubles.
bool IsAttributeAnalyticsEvent(const std::string& name);

}
