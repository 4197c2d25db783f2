#pragma once

#include "base/core/Event.h"
#include "base/core/Hooks.h"
#include "client/foundation/Singleton.h"
#include "client/startup/ChainSteps.h"
#include "client/startup/GymSceneLoader.h"
#include "client/startup/ServerNotices.h"

#include <optional>
#include <string>

namespace tolvex {

ENUMERATION(LoadingStep, std::int32_t, undefined = 0, reloading = 1, loginning = 2, dataLoad = 3, loadScene = 4,
            doneLoading = 5);

HOOK(ResetGym, hub, void(bool full));
// Where developers choose who plays and how. It calls back when the game shall go on.
HOOK(OpenDevTools, devtools, void(const Delegate<>& onClose));
HOOK(AreDevToolsOpen, devtools, bool());

// From the login to the game: it authenticates, has the player's state loaded step by step and enters the first scene.
// When the connection is lost or a step fails, it finds the way back.
class LoadingManager : public Singleton<LoadingManager> {
public:
    Event<> OnGymSceneLoaded;
    Event<> OnFinishGymLoading;
    Event<> OnFinishFullLoading;
    Event<> LoadingGameDataCompleted;

    void StartLoadingGame(Delegate<> callback);
    void Authentiate();

    LoadingStep CurrentLoadingState() const { return loadingState; }
    void SetLoadingState(LoadingStep state) { loadingState = state; }
    bool DoneFullLoading() const { return doneFullLoading; }
    const std::string& CurrentServer() const { return steps.CurrentServer(); }
    void RegisterFunnelLoadingEvent(const std::string& stepName);

    // Loads everything anew: with the gym still in view, or behind the splash screen.
    void ReloadGame();
    void SplashReloadGame();
    void ReloadGameWithDevTools();

    void HandleConnectionLost();
    void HandleServerSilent();
    void HandleConnectionRestored(bool resyncGameData);
    // What the server said of the ban, its maintenance and our version.
    void CheckServerState() { notices.Check(); }

    void LoadGymScene(GymTemplateType gym, Delegate<> completed, Delegate<> failed, bool showGymResetPopup) {
        gymScene.Load(gym, std::move(completed), std::move(failed), showGymResetPopup);
    }
    void HandleAllMembersSpawned();
    // As the game does for everybody who has never played it.
    static bool BeginsWithLessons();

    // What the steps report.
    void HandleDataLoading();
    void HandleStepFailure(std::int16_t errorCode);
    void EnterFirstScene();

    DESCRIBED(LoadingManager)

private:
    void RegenerateTokenIfNeeded(Delegate<bool> finishRegenerate);
    void HandleAuthenticated(bool succeeded);
    void HandleConnecting();
    void EnterFirstFight();
    void HandleGymScene();
    void FinishLoading();
    void ForgetProgress();
    void WaitAndReloadGame();
    Routine Reload();
    Routine WatchLoading();
    void TellTrouble();
    std::string WhatKeepsThePlayerOut() const;
    void TryAgainNow();
    void RunSyncLoops();

    ChainSteps steps{*this};
    GymSceneLoader gymScene{*this};
    ServerNotices notices{*this};
    LoadingStep loadingState = LoadingStep::undefined;
    Delegate<> doneLoadingCallback;

    bool splashLoading = false;
    bool doneGymLoading = false;
    bool doneFullLoading = false;
    bool connectionStuckReported = false;
    int reloadsInARow = 0;
    std::int16_t lastFailure = 0; // of a step, since the game was last in view

    RoutineHandle reloadWait;
    RoutineHandle watchdog;
    RoutineHandle shortSyncLoop;
    RoutineHandle longSyncLoop;
    std::string lastFunnelLoadingStep;
    std::optional<double> lastFunnelTime;
};

}
