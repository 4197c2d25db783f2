#pragma once

#include "base/core/Hooks.h"
#include "base/engine/Routine.h"
#include "client/link/FailCallback.h"
#include "client/startup/LoadingChain.h"

#include <functional>
#include <memory>
#include <string>

namespace tolvex {

class LoadingManager;
struct GetClientDataResponse;
struct LoginBatchResponse;

// The steps of the loading process: each requests a part of the player's data from the server or prepares something on
// the client.
class ChainSteps : public Trackable {
public:
    explicit ChainSteps(LoadingManager& loading);

    // Starts all steps from the beginning. Pending responses of an earlier run are ignored.
    void Begin();
    void Stop() { ++run; }
    bool AreCompleted() const { return chain.IsCompleted(); }
    // The player's world.
    const std::string& CurrentServer() const { return currentServer; }
    void ForgetServer() { currentServer.clear(); }

private:
    struct Step {
        ChainName name;
        const char* funnelStep;
        void (ChainSteps::*start)();
    };
    static const std::vector<Step>& Steps();

    void ExecuteChain();
    void Succeed(ChainName name) { chain.Succeed(name); }
    Delegate<> Success(ChainName name);
    FailCallback Failure(ChainName name);

    void SyncTime();
    void LoadStorage();
    void CloseOldPages();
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
    void VerifyLinkCode();
    void FollowLinkToAccount();
    void FollowAccountLink(const Delegate<>& done);
    void GiveLinkCode(const std::string& linkCodeId, const Delegate<>& done);

    void HandleLoginBatch(const LoginBatchResponse& response);
    // The batch is applied over several frames.
    void WhenBatchIsApplied(std::function<void()> next);
    Routine ApplyLoginBatch(std::shared_ptr<const LoginBatchResponse> response);

    LoadingManager& loading;
    LoadingChain chain;
    int run = 0;
    std::string currentServer;
    bool batchApplied = false;
    RoutineHandle batchRoutine;
};

}
