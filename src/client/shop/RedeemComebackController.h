#pragma once

#include "base/core/Delegate.h"

#include <string>

namespace tolvex {

// Reward codes from links. Former buyers who return after a break get the reward at once; players who never paid get it
// with their first purchase.
namespace RedeemComebackController {

void ActivateRedeemDeepLink(const std::string& redeemCode, const Delegate<>& onComplete);
bool HasPendingFirstPurchaseOffer();

}

}
