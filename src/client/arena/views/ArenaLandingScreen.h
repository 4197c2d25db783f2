#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class RealtimeTimer;

// The two great halls: the arena for everybody, and the championship for those who have reached its top.
class ArenaLandingScreen : public VekScreen {
public:
    void RefreshScreen() override;

    void OnArenaChooseFighterClicked();
    void OnGCChooseFighterClicked();
    // Somebody else for a season that is on.
    void OnSignUpClicked();
    void ShowLastSeasonWinners();

    DESCRIBED(ArenaLandingScreen)

private:
    void UpdateArenaSeasonTimer();
    void TryUnlockGC();

    Ref<RealtimeTimer> arenaTimer, championshipTimer;
    Ref<SceneObject> locked, championship, lastWinners, signUp;
    Ref<SceneObject> registrationDot; // between two seasons, when the hall itself leads there
};

}
