#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// Lets developers choose what advertisements earn on their device.
class UserAdsEcpmOverride {
public:
    static bool IsEnabled();
    // Nothing when it is switched off or below 0.
    static std::optional<float> GetOverrideAverageEcpm();
    // A blank text means no value; one that is no number keeps the value before.
    static void ApplyFromDevTools(bool enabled, std::string_view valueText);
    // Empty as long as nobody has applied one.
    static std::string GetDisplayValue();
};

}
