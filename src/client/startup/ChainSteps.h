#pragma once

#include "base/core/Hooks.h"
#include "base/engine/Routine.h"
#include "client/startup/LoadingChain.h"

#include <functional>
#include <memory>
#include <string>

namespace tolvex {

class LoadingManager;
struct GetClientDataResponse;
struct LoginBatchResponse;

// What each step of the loading does: it asks the server for a part of the player's state, or makes ready what is here.
class ChainSteps : public Trackable {
public:
    explicit ChainSteps(LoadingManager& loading);

    // All steps from the beginning. What is still on its way for an earlier run counts for nothing any more.
    void Begin();
    bool AreCompleted() const { return chain.IsCompleted(); }
    // The world that the player is on.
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
    void VerifyLinkCode();
    void FollowLinkToAccount();
    void FollowAccountLink(const Delegate<>& done);
    void GiveLinkCode(const std::string& linkCodeId, const Delegate<>& done);

    void HandleLoginBatch(const LoginBatchResponse& response);
    // It is applied over several frames.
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
