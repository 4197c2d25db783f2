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
// Opens the panel where developers choose the account and settings. Calls back when the game should continue.
HOOK(OpenDevTools, devtools, void(const Delegate<>& onClose));
HOOK(AreDevToolsOpen, devtools, bool());

// Leads from the login into the game: authenticates, loads the player's data step by step and opens the first scene.
// Recovers after a lost connection or a failed step.
class LoadingManager : public Singleton<LoadingManager> {
public:
    Event<> OnFinishGymLoading;
    Event<> OnFinishFullLoading;
    Event<> LoadingGameDataCompleted;

    void StartLoadingGame(Delegate<> callback);
    void Authentiate();
    // Closes everything that belongs to the player's account. Nothing is loaded again before `Authentiate`.
    void LeaveGame();
    // False behind the splash screen.
    bool IsPlaying() const { return !splashLoading; }

    LoadingStep CurrentLoadingState() const { return loadingState; }
    void SetLoadingState(LoadingStep state) { loadingState = state; }
    bool DoneFullLoading() const { return doneFullLoading; }
    const std::string& CurrentServer() const { return steps.CurrentServer(); }
    void RegisterFunnelLoadingEvent(const std::string& stepName);

    // Reloads everything: with the gym still visible, or behind the splash screen.
    void ReloadGame();
    void SplashReloadGame();
    void ReloadGameWithDevTools();

    void HandleConnectionLost();
    void HandleServerSilent();
    void HandleConnectionRestored(bool resyncGameData);
    // Shows the server's notices about a ban, maintenance or an update.
    void CheckServerState() { notices.Check(); }

    void LoadGymScene(GymTemplateType gym, Delegate<> completed) { gymScene.Load(gym, std::move(completed)); }
    void LoadVisitedGym(const GymVisitPointer& visit, Delegate<> completed, Delegate<> failed) {
        gymScene.Load(visit, std::move(completed), std::move(failed));
    }
    void HandleAllMembersSpawned();
    // True for a player who hasn't done the tutorial yet.
    static bool BeginsWithLessons();

    // Called by the loading steps.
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
    void ShowSplash();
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

    bool splashLoading = true;
    bool doneGymLoading = false;
    bool doneFullLoading = false;
    bool connectionStuckReported = false;
    int reloadsInARow = 0;
    std::int16_t lastFailure = 0; // error code of a step, since the game was last visible

    RoutineHandle reloadWait;
    RoutineHandle watchdog;
    RoutineHandle shortSyncLoop;
    RoutineHandle longSyncLoop;
    std::string lastFunnelLoadingStep;
    std::optional<double> lastFunnelTime;
};

}
