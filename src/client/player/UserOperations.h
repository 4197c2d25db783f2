#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "client/link/FailCallback.h"
#include "shared/enums/ChestType.h"
#include "shared/enums/DevicePlatformType.h"
#include "shared/enums/UserAction.h"
#include "shared/tables/ChestGSI.h"

#include <string>
#include <vector>

namespace tolvex {

struct CountableItemDTO;
struct UserCountableItemsResponse;
struct UserInfoRequest;

// How this device identifies itself to the server.
HOOK(CurrentDevicePlatform, startup, DevicePlatformType());
HOOK(DeviceToken, startup, std::string());
// Asks for a review at good moments.
HOOK(HandleSpecialDealChestClaimed, screens, void(ChestType));

// The player's requests about their own account.
class UserOperations {
public:
    // `onComplete` gets whether it worked. The player sees a message about a failure.
    static void ClaimGrowthFundReward(std::int32_t rewardID, const Delegate<bool>& onComplete);
    static void JoinSocialMedia(UserAction type, const Delegate<bool>& onComplete);

    // Without a row the chest gives no assets. The caller must tell the player about a failure.
    static void ClaimSpecialDealChest(ChestType chestType, const RowPointer<ChestGRSI>& chestData,
                                      const Delegate<>& onComplete, const FailCallback& onFail);

    // Does nothing when the server decides the cohorts itself; `onComplete` isn't called then.
    static void SyncCohortsToServer(const Delegate<bool>& onComplete);

    // Updates the account from the server.
    static void RefreshUserInfo();
    static UserInfoRequest GetUserRequest(bool sendCohorts);
    // After its return to a backup, the server doesn't name the items that the player has got since. They count 0.
    // Leaves out items whose change was reported later than this response.
    static std::vector<CountableItemDTO> AllItems(const UserCountableItemsResponse& response);
};

}
