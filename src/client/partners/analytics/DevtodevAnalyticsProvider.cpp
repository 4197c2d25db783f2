/*
 * Sends devtodev payments, currency flows, progression, tutorial steps, custom events and user
 * data, and also the game's error logs when the static data allows it. Nearly everything becomes a
 * named message through Tell. Logs take a longer path: Storage loading sets shouldSendLogs,
 * ListenToLog subscribes to match it, HandleLog moves each entry to the main thread, and TellLog
 * sends it as a custom event. Whoever changes shouldSendLogs must call ListenToLog afterwards, or
 * the subscriptions stay as they were.
 */
#include "base/core/Log.h"
#include "base/core/MainThread.h"
#include "base/core/Text.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/foundation/Secrets.h"
#include "client/partners/analytics/AnalyticsProviderBase.h"
#include "shared/data/Storage.h"

namespace tolvex {

namespace {

// The values of events that this partner accepts: texts, and numbers of the usual widths.
std::optional<Json> Taken(const AnalyticsValue& value) {
    // The types are compared exactly, so a bool isn't taken for a number; a bool, a Named or an
    // absent value gives nullopt. Floating-point values are widened to double.
    return std::visit(
        []<class T>(const T& held) -> std::optional<Json> {
            if constexpr (std::same_as<T, std::string> || std::same_as<T, std::int32_t>)
                return Json(held);
            else if constexpr (std::floating_point<T>)
                return Json(static_cast<double>(held));
            else
                return std::nullopt;
        },
        value.Get());
}

// Tracks the whole game: what players do, own, learn and pay.
class DevtodevAnalyticsProvider : public AnalyticsProviderBase {
public:
    DevtodevAnalyticsProvider() : AnalyticsProviderBase("devtodev") {}

    void EnableDataSending(const Delegate<>& onSuccess, const Delegate<>&) override {
        // Removed before it is added, so that enabling twice leaves one subscription and the
        // storage is handled once for each load.
        Storage::OnLoaded() -= {this, &DevtodevAnalyticsProvider::HandleStorage};
        Storage::OnLoaded() += {this, &DevtodevAnalyticsProvider::HandleStorage};
        Open(onSuccess);
        ListenToLog();
    }
    void DisableDataSending() override {
        Storage::OnLoaded() -= {this, &DevtodevAnalyticsProvider::HandleStorage};
        // The flag is cleared first, so that ListenToLog only unsubscribes. The storage handler is
        // already gone by then and can't turn logs on again.
        shouldSendLogs = false;
        ListenToLog();
        AnalyticsProviderBase::DisableDataSending();
    }

    void SendPurchaseEvent(const PurchaseReport& purchase) override {
        // The prefix tells subscriptions from single purchases: product gold_pack becomes
        // SUB:gold_pack or IAP:gold_pack. The same tag goes into both messages below.
        const std::string tagged = (purchase.isSubscription ? "SUB:" : "IAP:") + purchase.productStoreId;
        Tell("RealCurrencyPayment", {{"transactionId", purchase.transactionId},
                                     {"price", purchase.price.ToDouble()},
                                     {"product", tagged},
                                     {"currency", purchase.currencyCode}});
        // Trimmed first, so a category of only spaces also counts as empty and is sent as Unknown.
        const std::string category(Text::Trim(purchase.category));
        AnalyticsParameters details{
            {"transactionId", purchase.transactionId}, {"category", category.empty() ? "Unknown" : category},
            {"productId", purchase.productStoreId},    {"productIdTagged", tagged},
            {"currency", purchase.currencyCode},       {"price", purchase.price.ToDouble()},
            {"priceUSD", purchase.priceUSD.ToDouble()}};
        if (!Text::IsBlank(purchase.purchaseLocation)) details.emplace("purchaseLocation", purchase.purchaseLocation);
        if (!Text::IsBlank(purchase.purchasePlacement))
            details.emplace("purchasePlacement", purchase.purchasePlacement);
        SendCustomEvent("purchase_meta", details);
    }
    void SendGameResourceEvent(ResourceFlow resourceFlow, const std::string& category, const Resources& values,
                               bool isInAppPurchased) override {
        if (resourceFlow == ResourceFlow::Income) {
            // Income is sent as one message for each currency: 50 gold and 5 gems make two
            // accruals, and an empty map makes none.
            for (const auto& [currency, amount] : values)
                Tell("CurrencyAccrual", {{"currency", currency},
                                         {"amount", amount},
                                         {"source", category},
                                         {"type", isInAppPurchased ? "Bought" : "Earned"}});
            return;
        }
        // Spending is a single message that holds all currencies together, with the category
        // serving as both the id and the type of the purchase. Whether it was bought in the app
        // isn't passed on.
        Json::Object resources;
        for (const auto& [currency, amount] : values)
            resources.push_back({currency, amount});
        Tell(
            "VirtualCurrencyPayment",
            {{"purchaseId", category}, {"purchaseType", category}, {"amount", 1}, {"resources", std::move(resources)}});
    }
    void SendProgressionEvent(ProgressionEventType eventType, const std::string& eventName,
                              const std::string& sourceName, std::int32_t difficulty) override {
        // Source and difficulty go only with the start; the finish carries just the name and its
        // success.
        if (eventType == ProgressionEventType::StartEvent)
            Tell("StartProgressionEvent", {{"name", eventName}, {"source", sourceName}, {"difficulty", difficulty}});
        else
            Tell("FinishProgressionEvent", {{"name", eventName}, {"successful", true}});
    }
    void SendAdImpressionEvent(const std::string& placementName,
                               const AdImpressionRevenueEventData& impression) override {
        // An impression without a known revenue is still sent, with 0, so it counts as shown here
        // even though the attribution partners skip it.
        Tell("AdImpression", {{"network", impression.AdNetwork},
                              {"revenue", impression.Revenue.value_or(0)},
                              {"placement", placementName},
                              {"unit", impression.AdUnit}});
    }
    // The partner gets the step's number only; the name is dropped.
    void SendTutorialEvent(const std::string&, std::int32_t stepNumber) override {
        Tell("Tutorial", {{"step", stepNumber}});
    }
    void SendCustomEvent(const std::string& name, const AnalyticsParameters& parameters) override {
        Json::Object taken;
        // A value that Taken refuses is left out without a log entry, and the event still goes out
        // with the others.
        for (const auto& [key, value] : parameters)
            if (auto json = Taken(value)) taken.push_back({key, *std::move(json)});
        Tell("CustomEvent", {{"name", name}, {"parameters", std::move(taken)}});
    }
    void SetUserId(std::int64_t id) override { Tell("SetUserId", {{"id", id}}); }
    void SetUserData(const std::string& key, const AnalyticsValue& value) override {
        // Accepts more than events do: integers of every width and bools pass too. Other types
        // become a null Json, which is logged below and not sent.
        const Json json = std::visit(
            []<class T>(const T& held) {
                if constexpr (std::integral<T> || std::same_as<T, std::string>)
                    return Json(held);
                else if constexpr (std::floating_point<T>)
                    return Json(static_cast<double>(held));
                else
                    return Json();
            },
            value.Get());
        if (json.IsNull()) return void(Log::e("Unsupported type for user data: " + key));
        Tell("SetUserData", {{"key", key}, {"value", json}});
    }

private:
    // Logs are only sent if the static data enables it.
    void HandleStorage() {
        shouldSendLogs = ClientStorageConfig::GetConfigValue<std::int32_t>(ClientConfigType::DevToDevSendErrors) != 0;
        ListenToLog();
    }
    void ListenToLog() {
        // Unsubscribing first makes this work for any earlier state: repeated calls never
        // subscribe twice, and a false flag leaves no subscription.
        for (const LogCategory category : {LogCategory::Error, LogCategory::Exception}) {
            Log::Unsubscribe(category, {this, &DevtodevAnalyticsProvider::HandleLog});
            if (shouldSendLogs) Log::Subscribe(category, {this, &DevtodevAnalyticsProvider::HandleLog});
        }
    }
    // Can be called on any thread.
    void HandleLog(const LogEntry& entry) {
        // The entry is copied because the reference may no longer be valid when the main thread
        // gets to it. The shared pointer lets the posted task be copied without copying the texts
        // again.
        MainThread::Post([tell = tellLog, kept = std::make_shared<const LogEntry>(entry)] { tell(*kept); });
    }
    // Runs on the main thread through HandleLog's post, so it can use Tell like the other methods.
    // Empty parts are left out, and the log category becomes the event's name.
    void TellLog(const LogEntry& entry) {
        AnalyticsParameters details;
        if (!entry.message.empty()) details.emplace("message", Secrets::TakenOut(entry.message));
        if (!entry.stackTrace.empty()) details.emplace("stackTrace", entry.stackTrace);
        SendCustomEvent(Enumeration::Name(entry.logCategory), details);
    }

    // Built once and never changed, so HandleLog only reads it when it copies it on another
    // thread.
    const Delegate<const LogEntry&> tellLog{this, &DevtodevAnalyticsProvider::TellLog};
    bool shouldSendLogs = false;
};

}

AnalyticsProviderPointer MakeDevtodevAnalyticsProvider() {
    return std::make_unique<DevtodevAnalyticsProvider>();
}

}
