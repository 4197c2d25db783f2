#pragma once

#include "client/foundation/Singleton.h"
#include "client/link/FailCallback.h"

#include <cstdint>

namespace tolvex {

class VekScreen;

// Leads from the start-up through the login to the loading, and synchronises the game's clock with the server.
class GameManager : public Singleton<GameManager> {
public:
    void StartGameLoading();

    // Sends one time request. The clock never goes backwards.
    void SyncTime(Delegate<> onComplete = {}, FailCallback onFailed = {});
    // The short loop will ask the server at its next turn.
    void MarkTimeToSync() { shouldSyncTime = true; }
    bool IsSyncingTime() const { return isSyncingTime; }
    // Runs every second at first, later every 30 seconds, and asks the server when the device's clock doesn't match the
    // elapsed time.
    Routine TimeSynchronizationLoop();
    Routine LongSyncTimeLoop();

    void ProceedBackButton();
    void ShowCloseGamePopup();
    // Runs once, after the next loading.
    void SetFinishLoadAction(Delegate<> action) { onFinishLoadAction = std::move(action); }

    // Deletes the cached server data, pictures and models. They will be downloaded again.
    static void CleanLocalData();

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
    float untilWidgetsToggle = 0; // for developers, who can hide the widgets with a double tap
    bool shouldSyncTime = false;
    bool isSyncingTime = false;
};

}
