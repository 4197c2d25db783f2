#pragma once

#include "client/device/display/EngineDisplayInformationSource.h"

namespace tolvex {

ENUMERATION(NotchTesterProfileType, std::int32_t, LeftCutOff = 0, RightCutOff = 1, ThreeSidedCutOff = 2,
            FourSidedCutOff = 3);

// Simulates notches, so that layouts can be tested without such a device.
class NotchTester : public EngineDisplayInformationSource {
public:
    NotchTester();

    bool overrideScreenDefaults = true;
    bool absoluteSafeAreaOverride = false;
    NotchTesterProfileType profileType{};

    // Kept when the game is restarted.
    Rect AbsoluteSafeArea() const { return absoluteSafeArea; }
    void SetAbsoluteSafeArea(Rect value);
    void ApplyCurrentProfile();

    Rect SafeArea() const override;

    // 80 pixels of a screen that is 1280 wide, on the sides that the profile names.
    static Rect GetProfileRect(NotchTesterProfileType type);

private:
    Rect absoluteSafeArea;
};

}
