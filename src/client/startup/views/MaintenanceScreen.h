#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

namespace ui {
class Label;
}

// Shows how long the maintenance will take, and continues afterwards. Blocks the loading while it is shown.
class MaintenanceScreen : public VekScreen {
public:
    using VekScreen::Init;
    void Init() override;
    // `whenOver` runs at the announced end, and then regularly while the screen is still open.
    void Init(const Delegate<>& whenOver) { onContinue = whenOver; }
    void OnBackroundTouch();
    // There is no screen to return to.
    void OnBack() override {}
    bool MayLeave() const override { return false; }
    bool FeedMessageAllowed(EFeedEventType) const override { return false; }
    void Shown() override;
    void Hidden() override;

    DESCRIBED(MaintenanceScreen)

private:
    void UpdateTimer();

    Ref<ui::Label> MaintenanceTime;
    Delegate<> onContinue;
    float updateIntervalSeconds = 1;
    double nextTry = 0;
};

}
