#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class RealtimeTimer;

// The entrance to the arena, which is open to all, and to the championship for the highest division.
class ArenaLandingScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    void OnArenaChooseFighterClicked();
    void OnGCChooseFighterClicked();
    // Registers another fighter during a season.
    void OnSignUpClicked();
    void ShowLastSeasonWinners();

    DESCRIBED(ArenaLandingScreen)

private:
    void UpdateArenaSeasonTimer();
    void TryUnlockGC();

    Ref<RealtimeTimer> arenaTimer, championshipTimer;
    Ref<SceneObject> locked, championship, lastWinners, signUp;
    Ref<SceneObject> registrationDot; // between seasons, when the championship button opens the registration
};

}
