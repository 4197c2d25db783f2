/*
 * Turns a held value into text for partners that take texts. No value and an empty text both give
 * an empty result, so callers that must tell them apart check IsNothing first.
 */
#include "base/core/ValueText.h"
#include "client/partners/IAnalyticsService.h"

namespace tolvex {

std::string AnalyticsValue::ToString() const {
    return std::visit(
        []<class T>(const T& value) -> std::string {
            // The tests run at compile time, because a branch such as value.name wouldn't compile
            // for a number.
            if constexpr (std::same_as<T, std::monostate>)
                return "";
            else if constexpr (std::same_as<T, std::string>)
                return value;
            else if constexpr (std::same_as<T, bool>)
                return value ? "True" : "False";
            else if constexpr (std::same_as<T, Named>)
                return value.name;
            else
                return WriteText(value);
        },
        held);
}

}
