/*
 * Sends Singular the revenue from purchases and advertisements, custom events and the player's id,
 * each as one message through Tell. It keeps no state of its own, so enabling goes straight to
 * Open and the failure delegate is unused.
 */
#include "client/partners/analytics/AnalyticsProviderBase.h"

namespace tolvex {

namespace {

// A second source about where players come from.
class SingularAnalyticsProvider : public AnalyticsProviderBase {
public:
    SingularAnalyticsProvider() : AnalyticsProviderBase("Singular") {}

    void EnableDataSending(const Delegate<>& onSuccess, const Delegate<>&) override { Open(onSuccess); }

    void SendPurchaseEvent(const PurchaseReport& purchase) override {
        Tell("Revenue", {{"currency", purchase.currencyCode}, {"amount", purchase.price.ToDouble()}});
    }
    void SendAdImpressionEvent(const std::string&, const AdImpressionRevenueEventData& impression) override {
        // Only an impression with a known revenue is sent; a known 0 counts.
        if (impression.Revenue)
            Tell("AdRevenue", {{"network", impression.AdNetwork},
                               {"currency", impression.CurrencyCode},
                               {"revenue", *impression.Revenue}});
    }
    void SendCustomEvent(const std::string& name, const AnalyticsParameters& parameters) override {
        // Technical events stop here, by the same list that AppsFlyer uses.
        if (!IsAttributeAnalyticsEvent(name)) return;
        Json::Object values;
        // A parameter without a value is sent as an empty text, not left out.
        for (const auto& [key, value] : parameters)
            values.push_back({key, value.ToString()});
        Tell("Event", {{"name", name}, {"values", std::move(values)}});
    }
    // The id goes as text, so 42 is sent as the text 42.
    void SetUserId(std::int64_t id) override { Tell("SetCustomUserId", {{"id", std::to_string(id)}}); }
};

}

AnalyticsProviderPointer MakeSingularAnalyticsProvider() {
    return std::make_unique<SingularAnalyticsProvider>();
}

}
