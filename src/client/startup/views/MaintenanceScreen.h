#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

namespace ui {
class Label;
}

// Says how long the game server will be away, keeps the game from loading meanwhile, and lets it go on afterwards.
class MaintenanceScreen : public VekScreen {
public:
    using VekScreen::Init;
    void Init() override;
    // The action runs when the announced time is over, and again now and then while the screen still stands.
    void Init(const Delegate<>& onContinue);
    void OnBackroundTouch();
    // There is nowhere to go.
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
