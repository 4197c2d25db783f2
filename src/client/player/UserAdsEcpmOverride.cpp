/*
 * Stores a developer's replacement for the average ad revenue in the device's preferences, as a
 * switch and a number that are kept separately.
 */
#include "client/player/UserAdsEcpmOverride.h"

#include "base/core/ValueText.h"
#include "client/foundation/Constant.h"
#include "client/foundation/PlayerPrefs.h"

namespace tolvex {

namespace {

const BoolPlayerPrefs overrideEnabled(Constant::PlayerPref::OverrideAverageEcpmEnabled);
const FloatPlayerPrefs overrideValue(Constant::PlayerPref::OverrideAverageEcpmValue);

}

bool UserAdsEcpmOverride::IsEnabled() {
    return overrideEnabled.GetValue();
}

std::optional<float> UserAdsEcpmOverride::GetOverrideAverageEcpm() {
    const float value = overrideValue.GetValue();
    return IsEnabled() && value >= 0 ? std::optional(value) : std::nullopt;
}

void UserAdsEcpmOverride::ApplyFromDevTools(bool enabled, std::string_view valueText) {
    overrideEnabled.SetValue(enabled);
    const auto begin = valueText.find_first_not_of(" \t");
    // A negative number stands for no value, because GetOverrideAverageEcpm ignores it.
    if (begin == std::string_view::npos) return overrideValue.SetValue(-1);
    // Trims both ends: " 2.5 " becomes "2.5". The last search can't fail, since begin has already
    // found a character.
    valueText = valueText.substr(begin, valueText.find_last_not_of(" \t") + 1 - begin);
    if (const auto value = ReadText<float>(valueText)) overrideValue.SetValue(*value);
}

std::string UserAdsEcpmOverride::GetDisplayValue() {
    return overrideEnabled.Exists() ? WriteText(overrideValue.GetValue()) : "";
}

}
