#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// Lets developers set the revenue of advertisements on their device.
class UserAdsEcpmOverride {
public:
    static bool IsEnabled();
    // Nothing when it is disabled or negative.
    static std::optional<float> GetOverrideAverageEcpm();
    // A blank text removes the value; an invalid number keeps the previous one.
    static void ApplyFromDevTools(bool enabled, std::string_view valueText);
    // Empty until a value is applied.
    static std::string GetDisplayValue();
};

}
