/*
 * Keeps a table of loading steps and derives from their statuses which order may run now. It
 * starts no step itself: the owner asks IsChainItemWaiting, marks a step with Begin, and reports
 * the result with Succeed or Fail. Both call back to the owner, who can then look for waiting
 * steps again.
 */
#include "client/startup/LoadingChain.h"

#include "base/core/Log.h"
#include "shared/enums/CustomErrorCode.h"

#include <algorithm>

namespace tolvex {

void LoadingChain::Init(Delegate<> success, FailCallback failed) {
    using enum ChainName;
    items = {{0, TimeOp},
             {1, UserInfoOp},
             {1, StorageLoad},
             {2, UserCountableItemsOp},
             {2, UpdateUserInfoOp},
             {2, GetGymsOp},
             {2, GetClientDataOp},
             {2, GetUserGymInfoOp},
             {3, BuyGymOp},
             {3, LoginBatchOp},
             {4, ZazeConnectVerifyLinkCodeOp},
             {5, ZazeConnectDeepLinkOp},
             {6, OnboardingCompletedOp},
             {7, PreSceneLoad},
             {8, LoadGymScene}};
    currentOrder = 0;
    chainSuccess = std::move(success);
    chainFailed = std::move(failed);
}

// Throws for a name that Init doesn't list, such as SetGym.
LoadingChain::Item& LoadingChain::Find(ChainName name) {
    const auto found = std::ranges::find(items, name, &Item::name);
    if (found == items.end()) throw std::logic_error("The loading chain has no step " + Enumeration::Name(name));
    return *found;
}

// A failed step counts as waiting, so the owner can begin it again without resetting the chain.
bool LoadingChain::IsChainItemWaiting(ChainName name) const {
    const Item& item = const_cast<LoadingChain*>(this)->Find(name);
    return item.order == currentOrder && (item.status == ChainStatus::Idle || item.status == ChainStatus::Failed);
}

void LoadingChain::Succeed(ChainName name) {
    Item& item = Find(name);
    item.status = ChainStatus::Success;
    Log::i("Chain " + Enumeration::Name(name) + " was successful. Chain order: " + std::to_string(item.order),
           LogGroup::Server);
    // The order moves on before the callback, so the owner already sees the steps that have become
    // ready.
    UpdateCurrentOrder();
    chainSuccess();
}

void LoadingChain::Fail(ChainName name, std::int16_t errorCode) {
    Item& item = Find(name);
    item.status = ChainStatus::Failed;
    const auto code = static_cast<CustomErrorCode>(errorCode);
    Log::e("Chain " + Enumeration::Name(name) + " failed. Order: " + std::to_string(item.order) +
               " Error code: " + std::to_string(errorCode) + " (" +
               (Enumeration::IsDefined(code) ? Enumeration::Name(code) : "Unknown") + ")",
           LogGroup::Server);
    chainFailed(errorCode);
}

// After TimeOp succeeds, the lowest unfinished order is 1, so the order goes from 0 to 1. It stays
// there until both UserInfoOp and StorageLoad succeed. When no step is left, lowest is -1 and the
// order stays at 8.
void LoadingChain::UpdateCurrentOrder() {
    int lowest = -1;
    for (const Item& item : items)
        if (item.status != ChainStatus::Success && (lowest < 0 || item.order < lowest)) lowest = item.order;
    if (lowest <= currentOrder) return;
    currentOrder = lowest;
    Log::i("Chain order has changed. New order: " + std::to_string(currentOrder), LogGroup::Server);
}

bool LoadingChain::IsCompleted() const {
    // Without this check, a chain before Init would count as completed, because all_of is true for
    // an empty list.
    return !items.empty() &&
           std::ranges::all_of(items, [](const Item& item) { return item.status == ChainStatus::Success; });
}

}
