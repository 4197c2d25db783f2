#pragma once

#include "base/core/Delegate.h"

#include <string>

namespace tolvex {

// Codes that players find in links. Who paid once and comes back after a while is rewarded at once; who never paid gets the
// reward on top of his first purchase.
namespace RedeemComebackController {

void ActivateRedeemDeepLink(const std::string& redeemCode, const Delegate<>& onComplete);
bool HasPendingFirstPurchaseOffer();

}

}
