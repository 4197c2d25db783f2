#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "shared/enums/ChestType.h"
#include "shared/enums/DevicePlatformType.h"
#include "shared/enums/UserAction.h"
#include "shared/tables/ChestGSI.h"

#include <string>

namespace tolvex {

struct UserInfoRequest;

// How the server knows this device.
HOOK(CurrentDevicePlatform, startup, DevicePlatformType());
HOOK(DeviceToken, startup, std::string());
// By who asks for a review at good moments.
HOOK(HandleSpecialDealChestClaimed, screens, void(ChestType));

// What the player asks of the server for himself.
class UserOperations {
public:
    // `onComplete` hears whether it worked. The player is told of a failure.
    static void ClaimGrowthFundReward(std::int32_t rewardID, const Delegate<bool>& onComplete);
    static void JoinSocialMedia(UserAction type, const Delegate<bool>& onComplete);

    // The row may be missing; then the chest gives no assets. A failure is the caller's to tell.
    static void ClaimSpecialDealChest(ChestType chestType, const RowPointer<ChestGRSI>& chestData,
                                      const Delegate<>& onComplete, const Delegate<std::int16_t>& onFail);

    // Sends nothing, and calls nobody, when the server decides the cohorts itself.
    static void SyncCohortsToServer(const Delegate<bool>& onComplete);

    // Brings the account up to date.
    static void RefreshUserInfo(bool sendCohorts);
    static UserInfoRequest GetUserRequest(bool sendCohorts);
};

}
