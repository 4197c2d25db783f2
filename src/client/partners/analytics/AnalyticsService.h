/*
 * Declares the service that game code calls to report analytics, and the private state behind it.
 * Public calls take the game's own types, such as Purchase, while the partners in
 * analyticsProviders take prepared ones such as PurchaseReport. A provider may answer its enabling
 * at once or later, so code here can't count on partners being ready when the enabling call
 * returns.
 */
#pragma once

#include "base/core/DateTime.h"
#include "client/foundation/Service.h"
#include "client/partners/analytics/IAnalyticsProvider.h"

#include <map>
#include <set>

namespace tolvex {

class ParameterDictionary;
struct UserInfoResponse;
struct UserInfoUpdatedGM;

// Reports the game's events and the player's data to every partner, including what the game server says was spent or
// earned.
class AnalyticsService : public IAnalyticsService, public IServiceBase, public IServiceScope, public Trackable {
public:
    void Initialise() override;
    void Enable() override;
    void Disable() override;

    void RegisterUIEvent(const std::string& screen, UIEvent eventType, const std::string& buttonName) override;
    void RegisterCustomEvent(const std::string& name, const AnalyticsParameters& parameters) override;
    void RegisterTutorialEvent(const std::string& name, std::int32_t stepNumber) override;
    void RegisterPurchaseEvent(const Purchase& purchase) override;
    void RegisterAdImpressionEvent(const std::string& placementName,
                                   const AdImpressionRevenueEventData& revenueData) override;
    void RegisterGameResourceEvent(ResourceFlow resourceFlow, const std::string& purchaseID,
                                   const std::string& category,
                                   const std::map<std::string, std::int32_t>& resourcesData,
                                   bool isInAppPurchased) override;
    void RegisterProgressionEvent(ProgressionEventType eventType, const std::string& eventName,
                                  const std::string& sourceName, std::int32_t difficulty) override;
    std::string GetFightCategoryAnalyticsName(FightCategory fightType) const override;
    void SetUserData(const std::string& key, const AnalyticsValue& value,
                     AnalyticsValueChangeType valueChangeType) override;

private:
    // Takes the call by const reference, so a lambda that is marked mutable can't be passed.
    template<class Call>
    void ForEach(const Call& call);
    void HandleAnswered();
    void OnUserInfoUpdated(const UserInfoUpdatedGM& message);
    void TellIdentity(const UserInfoResponse& user);
    void TellWorlds(const std::string& current);
    void OnUserAnalyticsReceived(const ParameterDictionary& parameters);
    // Being const, it can compare with the two records of purchases below but can't add to them;
    // recording a purchase is a separate step.
    bool IsDuplicatePurchaseReport(const PurchaseReport& purchase);

    // Each provider is owned here through a unique_ptr, so taking one out of the list destroys it.
    std::vector<AnalyticsProviderPointer> analyticsProviders;
    std::map<std::string, DateTime> lastCompletedPurchaseInfo; // of purchases without a transaction id, by product
    std::set<std::string> reportedPurchaseTransactionIds;
    int waitingEnableCounter = 0;
};

}
