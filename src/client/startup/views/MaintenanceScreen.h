#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

namespace ui {
class Label;
}

// Shows how long the maintenance will take, blocks the loading meanwhile, and continues afterwards.
class MaintenanceScreen : public VekScreen {
public:
    using VekScreen::Init;
    void Init() override;
    // `onContinue` runs at the announced end, and then regularly while the screen is still open.
    void Init(const Delegate<>& onContinue);
    void OnBackroundTouch();
    // There is no screen to return to.
    void OnBack() override {}

    DESCRIBED(MaintenanceScreen)

private:
    void UpdateTimer();

    Ref<ui::Label> MaintenanceTime;
    Delegate<> onContinue;
    float updateIntervalSeconds = 1;
    double nextTry = 0;
};

}
