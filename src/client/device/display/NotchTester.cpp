/*
 * Replaces the engine's safe area with a chosen rectangle that is remembered in the player
 * preferences. The constructor loads the remembered one, ApplyCurrentProfile computes and stores a
 * new one, and SafeArea decides at each call which rectangle counts, so changed flags take effect
 * at once.
 */
#include "client/device/display/NotchTester.h"

#include "client/foundation/PlayerPrefs.h"

#include <algorithm>

namespace tolvex {

namespace {

StringPlayerPrefs StoredSafeArea() {
    return StringPlayerPrefs("NotchSafeArea");
}

}

NotchTester::NotchTester() : absoluteSafeArea(EngineDisplayInformationSource::SafeArea()) {
    const auto text = StoredSafeArea().GetValue();
    if (!text) return;
    const auto stored = Rect::FromText(*text);
    // Unreadable text is removed, so that it isn't parsed again at the next start. A default
    // rectangle is passed over, and the engine's area stays.
    if (!stored)
        StoredSafeArea().Remove();
    else if (*stored != Rect())
        absoluteSafeArea = *stored;
}

void NotchTester::SetAbsoluteSafeArea(Rect value) {
    absoluteSafeArea = value;
    StoredSafeArea().SetValue(value.ToText());
}

void NotchTester::ApplyCurrentProfile() {
    SetAbsoluteSafeArea(GetProfileRect(profileType));
    absoluteSafeAreaOverride = true;
}

Rect NotchTester::SafeArea() const {
    const Rect real = EngineDisplayInformationSource::SafeArea();
    if (!overrideScreenDefaults) return real;
    // The chosen rectangle counts only if both flags are set.
    const Rect wanted = absoluteSafeAreaOverride ? absoluteSafeArea : real;
    const auto width = static_cast<float>(Width());
    const auto height = static_cast<float>(Height());
    return {std::clamp(wanted.x, 0.F, width), std::clamp(wanted.y, 0.F, height), std::clamp(wanted.width, 0.F, width),
            std::clamp(wanted.height, 0.F, height)};
}

Rect NotchTester::GetProfileRect(NotchTesterProfileType type) {
    const Rect view = EngineDisplayInformationSource().ScreenArea();
    // On a screen 2560 wide this is 160, so the four-sided profile gets x 80, y 160 and a width of
    // 2400.
    const float cut = 80 * view.width / 1280;
    switch (type) {
    case NotchTesterProfileType::LeftCutOff:
        return {cut, 0, view.width - cut, view.height};
    case NotchTesterProfileType::RightCutOff:
        return {0, 0, view.width - cut, view.height};
    case NotchTesterProfileType::ThreeSidedCutOff:
        return {0, cut, view.width, view.height - cut};
    case NotchTesterProfileType::FourSidedCutOff:
        return {cut / 2, cut, view.width - cut, view.height - 2 * cut};
    }
    return view;
}

}
