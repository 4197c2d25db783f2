#pragma once

#include "client/foundation/Singleton.h"

#include <cstdint>

namespace tolvex {

class VekScreen;

// Leads from the end of the start-up to the login and on into the loading, and keeps the game's clock with the server's.
class GameManager : public Singleton<GameManager> {
public:
    void StartGameLoading();

    // Sends one time request. The clock never steps back.
    void SyncTime(Delegate<> onComplete = {}, Delegate<std::int16_t> onFailed = {});
    // The next time that the short loop wakes, it asks the server.
    void MarkTimeToSync() { shouldSyncTime = true; }
    bool IsSyncingTime() const { return isSyncingTime; }
    // Wakes every second at first, later every 30, and asks when the clock has moved otherwise than the time that passed.
    Routine TimeSynchronizationLoop();
    Routine LongSyncTimeLoop();

    void ProceedBackButton();
    void ShowCloseGamePopup();
    // Runs once after the next loading.
    void SetFinishLoadAction(Delegate<> action) { onFinishLoadAction = std::move(action); }

    // Forgets what was loaded from the server, and with `cleanAssets` also pictures and models. It is loaded anew.
    static void CleanLocalData(bool cleanAssets);

    void Started() override;
    void Frame() override;

    DESCRIBED(GameManager)

private:
    void InitCredentials();
    void LoginToService();
    void AskWhoPlays();
    void ChooseLogin();
    void StartLoading();
    void TellThatNothingIsKept();
    void LoadGame();
    void HandleLoaded();
    void HandlePause(bool paused);
    bool IsReadyToSendTimeOperation() const;

    Delegate<> onFinishLoadAction;
    double currentTimeSyncInterval = 1;
    float untilWidgetsToggle = 0; // for developers, who hide them with a double tap
    bool shouldSyncTime = false;
    bool isSyncingTime = false;
};

}
