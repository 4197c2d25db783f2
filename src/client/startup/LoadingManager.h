#pragma once

#include "base/core/Event.h"
#include "base/core/Hooks.h"
#include "client/foundation/Singleton.h"
#include "client/gym/GymTemplateType.h"
#include "client/startup/LoadingChain.h"

#include <deque>
#include <optional>
#include <string>

namespace tolvex {

struct LoginBatchResponse;
struct GetClientDataResponse;
struct UserInfoResponse;

ENUMERATION(LoadingStep, std::int32_t, undefined = 0, reloading = 1, loginning = 2, dataLoad = 3, loadScene = 4,
            doneLoading = 5);

// Features prepare themselves when the player's state begins to arrive, and take their part of the login batch.
HOOK(InitializeControllers, void());
HOOK(DownloadAllRedDotData, void());
HOOK(LoginBatchReceived, void(const LoginBatchResponse&));
// The analytics hear how far each start gets.
HOOK(FunnelLoadingStep, void(const std::string& stepName, float seconds));
HOOK(ConnectionStuck, void(const std::string& stepName, int seconds));
HOOK(ResetGym, void(bool full));
HOOK(CurrentGymShown, bool());

// From the login to the game: it authenticates, loads the player's state step by step and enters the first scene. When
// the connection is lost, a step fails or the server says no, it finds the way back.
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
    bool DoneGymLoading() const { return doneGymLoading; }
    bool DoneFullLoading() const { return doneFullLoading; }
    bool OperationsLoadChainCompleted() const { return chain.IsCompleted(); }
    const std::string& CurrentServer() const { return currentServer; }
    void RegisterFunnelLoadingEvent(const std::string& stepName);

    // Loads everything anew: with the gym still in view, or behind the splash screen.
    void ReloadGame();
    void SplashReloadGame();
    void ReloadGameWithNewToken();

    void HandleConnectionLost();
    void HandleConnectionRestored(bool resyncGameData);
    // What the server said of the ban, its maintenance and our version.
    void CheckServerState();

    // Waiting requests are answered together when the scene stands, or cannot be had.
    void LoadGymScene(GymTemplateType gymScene, Delegate<> completeCallback, Delegate<> failCallback,
                      bool showGymResetPopup);
    void HandleAllMembersSpawned();

    // The batch once more, as after a claimed reward.
    void RefreshBatchData(Delegate<> onComplete, bool updateOnlyQuests);

    DESCRIBED(LoadingManager)

private:
    struct SceneRequest {
        GymTemplateType gym;
        Delegate<> completed;
        Delegate<> failed;
    };
    struct Step {
        ChainName name;
        const char* funnelStep;
        void (LoadingManager::*start)();
    };
    static const std::vector<Step>& Steps();

    void RegenerateTokenIfNeeded(Delegate<bool> finishRegenerate);
    void HandleAuthenticated(bool succeeded);
    void HandleConnecting();
    void ExecuteChain();
    void HandleChainFailure(std::int16_t errorCode);
    Delegate<> Success(ChainName name);
    Delegate<std::int16_t> Failure(ChainName name);

    void SyncTime();
    void LoadStorage();
    void AskClientData();
    void AskUserInfo();
    void AskCountableItems();
    void SendWaitingNames();
    void AskGyms();
    void AskUserGymInfo();
    void PrepareGym();
    void AskLoginBatch();
    void CompleteOnboarding();
    void PrepareScene();
    void EnterScene();
    void Skip(ChainName name) { chain.Succeed(name); }
    void SkipLinkCode() { Skip(ChainName::ZazeConnectVerifyLinkCodeOp); }
    void SkipDeepLink() { Skip(ChainName::ZazeConnectDeepLinkOp); }

    void HandleClientData(const GetClientDataResponse& response);
    void HandleLoginBatch(const LoginBatchResponse& response);
    Routine ApplyLoginBatch(std::shared_ptr<const LoginBatchResponse> response);
    void HandleGymScene();
    void FinishLoading();
    void StartLoadingScene(SceneRequest request, bool showGymResetPopup);
    void HandleSceneFailure(const SceneRequest& request, bool showGymResetPopup);
    void ResetToFirstGym();

    void ForgetProgress();
    void WaitAndReloadGame();
    Routine Reload();
    Routine WatchLoading();
    void RunSyncLoops();
    bool MayGoOn();
    void OpenMaintenance();

    LoadingChain chain;
    LoadingStep loadingState = LoadingStep::undefined;
    Delegate<> doneLoadingCallback;
    std::string currentServer;
    std::deque<SceneRequest> gymSceneLoadCallbacks;

    bool splashLoading = false;
    bool doneGymLoading = false;
    bool doneFullLoading = false;
    bool firstSceneLoaded = false;
    bool batchApplied = false;
    bool shouldRegenrateToken = false;
    bool isShowingBanMessage = false;
    bool isShowingMaintenance = false;
    bool isShowingForcedUpdate = false;
    bool wasOfferedUpdate = false;
    bool connectionStuckReported = false;
    int reloadsInARow = 0;

    RoutineHandle reloadWait;
    RoutineHandle watchdog;
    RoutineHandle shortSyncLoop;
    RoutineHandle longSyncLoop;
    RoutineHandle batchRoutine;
    std::string lastFunnelLoadingStep;
    std::optional<double> lastFunnelTime;
};

}
