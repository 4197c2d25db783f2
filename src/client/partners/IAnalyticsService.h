#pragma once

#include "base/core/Enumeration.h"
#include "shared/enums/FightCategory.h"

#include <map>
#include <string>

namespace tolvex {

ENUMERATION(UIEvent, std::int32_t, ButtonClicked = 0, ScreenOpened = 1, PopupOpened = 2, UINavigationCaller = 3);
ENUMERATION(ResourceFlow, std::int32_t, Income = 0, Spending = 1);
ENUMERATION(ProgressionEventType, std::int32_t, StartEvent = 0, EndEvent = 1);
ENUMERATION(AnalyticsValueChangeType, std::int32_t, Rewrite = 0, Append = 1, Union = 2);

struct AdImpressionRevenueEventData;
struct Purchase;

// What is told with an event, as the text that it is sent as: a number, "True" or "False", the name of an
// enumeration's value, or the text itself.
class AnalyticsValue {
public:
    AnalyticsValue(std::string text) : text(std::move(text)) {}
    AnalyticsValue(const char* text) : text(text) {}
    AnalyticsValue(bool value) : text(value ? "True" : "False") {}
    template<class T>
        requires std::is_arithmetic_v<T>
    AnalyticsValue(T number) : text(std::to_string(number)) {}
    template<class E>
        requires std::is_enum_v<E>
    AnalyticsValue(E value) : text(Enumeration::Name(value)) {}

    const std::string& ToString() const { return text; }

private:
    std::string text;
};
using AnalyticsParameters = std::map<std::string, AnalyticsValue>;

// The one door through which the game tells outside services what players do.
class IAnalyticsService {
public:
    virtual ~IAnalyticsService() = default;

    virtual void RegisterUIEvent(const std::string& screen, UIEvent eventType, const std::string& buttonName) = 0;
    virtual void RegisterCustomEvent(const std::string& name, const AnalyticsParameters& parameters) = 0;
    virtual void RegisterTutorialEvent(const std::string& name, std::int32_t stepNumber) = 0;
    virtual void RegisterPurchaseEvent(const Purchase& purchase) = 0;
    virtual void RegisterAdImpressionEvent(const std::string& placementName,
                                           const AdImpressionRevenueEventData& revenueData) = 0;
    // `resourcesData` holds amounts by the names of their currencies.
    virtual void RegisterGameResourceEvent(ResourceFlow resourceFlow, const std::string& purchaseID,
                                           const std::string& category,
                                           const std::map<std::string, std::int32_t>& resourcesData,
                                           bool isInAppPurchased) = 0;
    virtual void RegisterProgressionEvent(ProgressionEventType eventType, const std::string& eventName,
                                          const std::string& sourceName, std::int32_t difficulty) = 0;
    virtual std::string GetFightCategoryAnalyticsName(FightCategory fightType) const = 0;
    virtual void SetUserData(const std::string& key, const AnalyticsValue& value,
                             AnalyticsValueChangeType valueChangeType) = 0;
};

}
