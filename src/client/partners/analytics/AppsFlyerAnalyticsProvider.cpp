/*
 * Sends purchases, advertisement revenue and custom events to AppsFlyer, and asks once enabled
 * which advertisement brought the player. Purchases are turned into a custom event, so they pass
 * the same checks as others in SendCustomEvent, while advertisement revenue goes straight to Tell.
 * The isEnabled flag guards custom events and the attribution answer. The list of technical events
 * that attribution partners don't get is also kept here, and Singular uses it too.
 */
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/engine/Preferences.h"
#include "client/foundation/BlockedFeatures.h"
#include "client/partners/PartnerLink.h"
#include "client/partners/SDKSettings.h"
#include "client/partners/analytics/AnalyticsHooks.h"
#include "client/partners/analytics/AnalyticsProviderBase.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

// This partner's number for the network that an advertisement came from.
std::int32_t MediationNetworkOf(const std::string& name) {
    struct Network {
        std::string_view name;
        std::int32_t number;
    };
    // Names here must be in lower case, because the wanted name is lowered before an exact
    // comparison. AdMob becomes admob and gives 1; an empty or unlisted name gives 13.
    constexpr std::array networks =
        std::to_array<Network>({{"applovin", 3}, {"max", 3}, {"ironsource", 2}, {"admob", 1}, {"google admob", 1}});
    constexpr std::int32_t custom = 13;
    const std::string wanted = Text::ToLower(name);
    const auto found = std::ranges::find(networks, wanted, &Network::name);
    return found == networks.end() ? custom : found->number;
}

// Tracks which of our advertisements brought a player, and how much that player is worth.
class AppsFlyerAnalyticsProvider : public AnalyticsProviderBase {
public:
    AppsFlyerAnalyticsProvider() : AnalyticsProviderBase("AppsFlyer") {}

    void EnableDataSending(const Delegate<>& onSuccess, const Delegate<>& onFailed) override {
        // Enabling twice still answers with success, but doesn't open the partner or start its SDK
        // again.
        if (isEnabled) return onSuccess();
        if (IsDeviceFeatureBlocked(DeviceFeature::Appsflyer)) {
            Log::i("Appsflyer feature disabled");
            return onFailed();
        }
        // Must be set before AskForAdvertisement, whose answer is dropped while the flag is false.
        isEnabled = true;
        Open(onSuccess, SDKSettings::CurrentSettings().appsFlyerDevKey);
        Tell("startSDK", {{"appId", SDKSettings::AppsFlyerAppID()}});
        AskForAdvertisement();
    }
    void DisableDataSending() override {
        // The exchange clears the flag and tells what it was, so the base class is called once for
        // each enabling, and not at all if the feature was blocked.
        if (std::exchange(isEnabled, false)) AnalyticsProviderBase::DisableDataSending();
    }

    void SendPurchaseEvent(const PurchaseReport& purchase) override {
        // The price goes as the decimal's own text and doesn't pass through a double.
        AnalyticsParameters parameters{
            {"af_currency", purchase.currencyCode}, {"af_revenue", purchase.price.ToText()}, {"af_quantity", 1}};
        // Empty ids are left out here, because SendCustomEvent skips only parameters without a
        // value and would send an empty text.
        if (!purchase.transactionId.empty()) parameters.emplace("af_order_id", purchase.transactionId);
        if (!purchase.productStoreId.empty()) parameters.emplace("af_content_id", purchase.productStoreId);
        SendCustomEvent("af_purchase", parameters);
    }
    void SendAdImpressionEvent(const std::string& placementName,
                               const AdImpressionRevenueEventData& impression) override {
        // An impression of unknown revenue isn't reported, but a known revenue of 0 is.
        if (!impression.Revenue) return;
        Json::Object details{{"network", impression.AdNetwork},
                             {"mediation", MediationNetworkOf(impression.MediationName)},
                             {"currency", impression.CurrencyCode.empty() ? "USD" : impression.CurrencyCode},
                             {"revenue", *impression.Revenue}};
        if (!placementName.empty()) details.push_back({"placement", placementName});
        if (!impression.AdUnit.empty()) details.push_back({"ad_unit", impression.AdUnit});
        if (!impression.AdFormat.empty()) details.push_back({"ad_type", impression.AdFormat});
        Tell("logAdRevenue", std::move(details));
    }
    void SendCustomEvent(const std::string& name, const AnalyticsParameters& parameters) override {
        if (!isEnabled || !IsAttributeAnalyticsEvent(name)) return;
        Json::Object values;
        for (const auto& [key, value] : parameters)
            if (value.IsNothing())
                Log::w("The event " + name + " is sent without its " + key + ", which has no value.");
            else
                values.push_back({key, value.ToString()});
        Tell("sendEvent", {{"name", name}, {"values", std::move(values)}});
    }

private:
    // Repeated in each run until the advertisement is known; it never changes.
    void AskForAdvertisement() {
        static constexpr auto knownKey = "AdvertisementKnown";
        if (Preferences::Get().GetInt(knownKey) > 0) return;
        PartnerLink::Ask("Attribution/Advertisement",
                         Json(Json::Object{{"Key", SDKSettings::CurrentSettings().appsFlyerDevKey}}),
                         {this, [this](const Json* parameters) {
                              // With no answer, or one that comes after disabling, nothing is
                              // stored, so a later enabling asks again.
                              if (!parameters || !isEnabled) return;
                              // Stored before the advertisement is followed, so that later
                              // enablings stop at the check above and don't follow it a second
                              // time.
                              Preferences::Get().SetInt(knownKey, 1);
                              FollowAdvertisement(*parameters);
                          }});
    }

    bool isEnabled = false;
};

}

AnalyticsProviderPointer MakeAppsFlyerAnalyticsProvider() {
    return std::make_unique<AppsFlyerAnalyticsProvider>();
}

// Compares whole names, with case: Loading gives false, while loading gives true. A new technical
// event must be added to this list or attribution partners will receive it. The array's size must
// grow with the list; a size larger than the list would leave empty entries, which match an empty
// name.
bool IsAttributeAnalyticsEvent(const std::string& name) {
    constexpr std::array<std::string_view, 7> others{
        "OperationFailure",       "HTTPFailure",    "Loading", "IAPStore", "LoginServerDiagnostics",
        "AddressableLoadFailure", "ConnectionStuck"};
    return std::ranges::find(others, name) == others.end();
}

}
