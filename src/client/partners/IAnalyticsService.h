/*
 * Defines how the game describes events to analytics: an interface with one method per kind of
 * event, and a value type for their parameters. AnalyticsValue converts implicitly from texts,
 * numbers, enumerations and optionals, so callers can fill AnalyticsParameters directly. Each
 * input is reduced to one of a few held types, which an implementation reads with Get() or
 * ToString().
 */
#pragma once

#include "base/core/Enumeration.h"
#include "shared/enums/FightCategory.h"

#include <concepts>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <type_traits>
#include <variant>

namespace tolvex {

ENUMERATION(UIEvent, std::int32_t, ButtonClicked = 0, ScreenOpened = 1, PopupOpened = 2, UINavigationCaller = 3);
ENUMERATION(ResourceFlow, std::int32_t, Income = 0, Spending = 1);
ENUMERATION(ProgressionEventType, std::int32_t, StartEvent = 0, EndEvent = 1);
ENUMERATION(AnalyticsValueChangeType, std::int32_t, Rewrite = 0, Append = 1, Union = 2);

// Declared only, since the interface passes them by reference; code that reads their fields must
// include the full definitions.
struct AdImpressionRevenueEventData;
struct Purchase;

// A value of an event: nothing, a text, a bool, a number, or the name of an enumeration's value.
class AnalyticsValue {
public:
    // A type of its own, so that an enumeration's name stays distinguishable from free text in the
    // variant.
    struct Named {
        std::string name;
    };
    using Held = std::variant<std::monostate, std::string, bool, std::uint8_t, std::int16_t, std::int32_t, std::int64_t,
                              float, double, Named>;

    AnalyticsValue(std::string text) : held(std::move(text)) {}
    // Needed for literals: without it, a `const char*` would convert to bool and the text would be
    // lost as true.
    AnalyticsValue(const char* text) : held(std::string(text)) {}
    // A plain overload wins over the integral template, which would otherwise accept bool too and
    // store it as a number.
    AnalyticsValue(bool value) : held(value) {}
    template<std::floating_point T>
    AnalyticsValue(T number) : held(number) {}
    // The cast picks the variant's alternative exactly. For example, a std::uint16_t is neither
    // one byte nor signed but is below four bytes, so it is held as std::int32_t; a std::uint32_t
    // needs std::int64_t.
    template<std::integral T>
    AnalyticsValue(T number) : held(static_cast<Whole<T>>(number)) {}
    template<class E>
        requires std::is_enum_v<E>
    AnalyticsValue(E value) : held(Named{Enumeration::Name(value)}) {}
    // A filled optional takes the same path as its content, so an optional std::uint16_t of 7 is
    // held as the std::int32_t 7. An empty one becomes std::monostate, for which IsNothing() is
    // true.
    template<class T>
    AnalyticsValue(const std::optional<T>& value) : held(value ? AnalyticsValue(*value).held : Held()) {}

    const Held& Get() const { return held; }
    // True only for a missing value: an empty text, 0 and false are still values.
    bool IsNothing() const { return std::holds_alternative<std::monostate>(held); }
    // Numbers with a point, "True" and "False", the name of an enumeration's value.
    std::string ToString() const;

private:
    // The narrowest type above that holds every T.
    template<class T>
    using Whole = std::conditional_t<
        sizeof(T) == 1 && std::is_unsigned_v<T>, std::uint8_t,
        std::conditional_t<sizeof(T) <= 2 && std::is_signed_v<T>, std::int16_t,
                           std::conditional_t<(sizeof(T) < 4 || (sizeof(T) == 4 && std::is_signed_v<T>)), std::int32_t,
                                              std::int64_t>>>;

    Held held;
};
using AnalyticsParameters = std::map<std::string, AnalyticsValue>;

// The only way in which the game reports players' actions to outside services.
class IAnalyticsService {
public:
    // Virtual, so that an implementation can be destroyed through this interface.
    virtual ~IAnalyticsService() = default;

    virtual void RegisterUIEvent(const std::string& screen, UIEvent eventType, const std::string& buttonName) = 0;
    virtual void RegisterCustomEvent(const std::string& name, const AnalyticsParameters& parameters) = 0;
    virtual void RegisterTutorialEvent(const std::string& name, std::int32_t stepNumber) = 0;
    virtual void RegisterPurchaseEvent(const Purchase& purchase) = 0;
    virtual void RegisterAdImpressionEvent(const std::string& placementName,
                                           const AdImpressionRevenueEventData& revenueData) = 0;
    // `resourcesData` contains amounts by currency name.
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
