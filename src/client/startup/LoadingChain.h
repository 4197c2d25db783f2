#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"
#include "client/link/FailCallback.h"

#include <vector>

namespace tolvex {

ENUMERATION(ChainName, std::int32_t, TimeOp = 0, BuyGymOp = 1, GetClientDataOp = 2, GetGymsOp = 3, GetUserGymInfoOp = 4,
            LoadGymScene = 5, LoginBatchOp = 6, OnboardingCompletedOp = 7, SetGym = 8, UpdateUserInfoOp = 9,
            UserCountableItemsOp = 10, UserInfoOp = 11, PreSceneLoad = 12, StorageLoad = 13,
            ZazeConnectVerifyLinkCodeOp = 14, ZazeConnectDeepLinkOp = 15);

ENUMERATION(ChainStatus, std::int32_t, Idle = 0, InOperation = 1, Success = 2, Failed = 3);

// The progress of the loading steps. Steps with the same order run in parallel; the next order begins when all of them
// have succeeded. Each success or failure notifies the owner, who starts the waiting steps.
class LoadingChain {
public:
    struct Item {
        int order;
        ChainName name;
        ChainStatus status = ChainStatus::Idle;
    };

    // Resets all steps.
    void Init(Delegate<> chainSuccess, FailCallback chainFailed);

    bool IsChainItemWaiting(ChainName name) const;
    void Begin(ChainName name) { Find(name).status = ChainStatus::InOperation; }
    void Succeed(ChainName name);
    void Fail(ChainName name, std::int16_t errorCode);

    int CurrentOrder() const { return currentOrder; }
    bool IsCompleted() const;
    const std::vector<Item>& Items() const { return items; }

private:
    Item& Find(ChainName name);
    void UpdateCurrentOrder();

    std::vector<Item> items;
    int currentOrder = 0;
    Delegate<> chainSuccess;
    FailCallback chainFailed;
};

}
