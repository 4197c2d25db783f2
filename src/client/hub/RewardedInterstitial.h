#pragma once

namespace tolvex {

// Shows a rewarded ad when the player returns to the hub: not in the first minute, and then only from time to time.
// False when there was none.
bool ShowRewardedInterstitial();

}
