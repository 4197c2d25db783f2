/*
 * Sends Firebase events and user properties once the shared Firebase application reports that it
 * is usable. Events built here go through LogEvent, which drops them while isEnabled is false;
 * SetUserData makes the same check itself. The flag is set only in the answer to Activate, so
 * events sent between enabling and that answer are lost, not queued. Purchases and impressions
 * keep their numbers as numbers, while custom and resource events have their values turned into
 * texts.
 */
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "client/foundation/BlockedFeatures.h"
#include "client/partners/FirebaseApplication.h"
#include "client/partners/analytics/AnalyticsProviderBase.h"

namespace tolvex {

namespace {

// Accepts events with texts, and groups players by their properties.
class FirebaseAnalyticsProvider : public AnalyticsProviderBase {
public:
    FirebaseAnalyticsProvider() : AnalyticsProviderBase("Firebase") {}

    void EnableDataSending(const Delegate<>& onSuccess, const Delegate<>& onFailed) override {
        // Already enabled, so it answers at once without activating the application or opening the
        // partner again.
        if (isEnabled) return onSuccess();
        if (IsDeviceFeatureBlocked(DeviceFeature::FirebaseAnalytics)) {
            Log::i("FirebaseAnalytics feature disabled");
            return onFailed();
        }
        // Both delegates are captured by copy, because the answer may come after this method has
        // returned and its reference parameters are gone. Exactly one path follows: onFailed when
        // the application isn't usable, otherwise Open with onSuccess.
        FirebaseApplication::Activate({this, [this, onSuccess, onFailed](bool isUsable) {
                                           isEnabled = isUsable;
                                           if (!isUsable) return onFailed();
                                           Open(onSuccess);
                                       }});
    }
    void DisableDataSending() override {
        // Only an enabled provider passes the call on, so disabling twice, or after a failed
        // enabling, does nothing.
        if (std::exchange(isEnabled, false)) AnalyticsProviderBase::DisableDataSending();
    }

    void SendPurchaseEvent(const PurchaseReport& purchase) override {
        // One purchase makes two events with different parameter names. Here the price paid goes
        // under both value and price, in the purchase's currency, while referencePrice holds the
        // price in dollars.
        Json::Object values{{"productStoreId", purchase.productStoreId},
                            {"category", purchase.category},
                            {"referencePrice", purchase.priceUSD.ToDouble()},
                            {"currency", purchase.currencyCode},
                            {"value", purchase.price.ToDouble()},
                            {"price", purchase.price.ToDouble()},
                            {"item_id", purchase.productStoreId}};
        // Left out when empty, so the event never carries a blank transaction id.
        if (!purchase.transactionId.empty()) values.push_back({"transaction_id", purchase.transactionId});
        LogEvent("purchase", std::move(values));
        LogEvent("in_app_purchase_custom", {{"product_id", purchase.productStoreId},
                                            {"category", purchase.category},
                                            {"pos_location", purchase.purchaseLocation},
                                            {"price_usd", purchase.priceUSD.ToDouble()},
                                            {"referrer_placement", purchase.purchasePlacement}});
    }
    void SendGameResourceEvent(ResourceFlow resourceFlow, const std::string& category, const Resources& values,
                               bool isInAppPurchased) override {
        // The category goes under two names, and each currency adds a parameter of its own.
        // SendCustomEvent then makes texts of them all: 50 gold arrives as gold with the text 50,
        // and a true isInAppPurchased as True.
        AnalyticsParameters parameters{
            {"operationID", category}, {"category", category}, {"amount", 1}, {"isInAppPurchased", isInAppPurchased}};
        for (const auto& [currency, amount] : values)
            parameters.emplace(currency, amount);
        SendCustomEvent("Resource" + Enumeration::Name(resourceFlow), parameters);
    }
    void SendAdImpressionEvent(const std::string& placementName,
                               const AdImpressionRevenueEventData& impression) override {
        // An unknown revenue is sent as 0, both as a number and as text.
        const double revenue = impression.Revenue.value_or(0);
        LogEvent("ad_impression", {{"ad_platform", impression.MediationName},
                                   {"ad_source", impression.AdNetwork},
                                   {"ad_unit_name", impression.AdUnit},
                                   {"ad_format", impression.AdFormat},
                                   {"placement", placementName},
                                   {"currency", impression.CurrencyCode},
                                   {"value", revenue},
                                   {"value_string", WriteText(revenue)}});
    }
    void SendCustomEvent(const std::string& name, const AnalyticsParameters& parameters) override {
        // A name that is empty or only spaces is logged as an error, and nothing is sent.
        if (Text::IsBlank(name)) return void(Log::e("Can't send firebase event, wrong name"));
        Json::Object values;
        // A parameter without a value keeps its key and is sent as null, so it can be told from an
        // empty text.
        for (const auto& [key, value] : parameters)
            values.push_back({key, value.IsNothing() ? Json() : Json(value.ToString())});
        LogEvent(name, std::move(values));
    }
    void SetUserData(const std::string& key, const AnalyticsValue& value) override {
        const std::string text = value.ToString();
        // An absent value also gives an empty text and is skipped, so a property that was set
        // before can't be cleared through this call.
        if (isEnabled && !key.empty() && !text.empty()) Tell("SetUserProperty", {{"key", key}, {"value", text}});
    }

private:
    // Events must be sent through here and not by Tell directly, or they would skip the check that
    // the application is usable.
    void LogEvent(const std::string& name, Json::Object values) {
        if (isEnabled) Tell("LogEvent", {{"name", name}, {"parameters", std::move(values)}});
    }

    bool isEnabled = false;
};

}

AnalyticsProviderPointer MakeFirebaseAnalyticsProvider() {
    return std::make_unique<FirebaseAnalyticsProvider>();
}

}
