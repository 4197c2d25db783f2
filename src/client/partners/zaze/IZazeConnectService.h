#pragma once

#include "base/core/Delegate.h"
#include "shared/enums/CustomErrorCode.h"

#include <string>

namespace tolvex {

// Links the player's account with their account on the web platform.
class IZazeConnectService {
public:
    virtual ~IZazeConnectService() = default;

    virtual bool HasVerified() const = 0; // a code was checked, with any result
    virtual void GetZazeLinkCodeFromLinkCodeId(const std::string& linkCodeId,
                                               const Delegate<const std::string&>& onSuccess,
                                               const Delegate<CustomErrorCode>& onError) = 0;
    virtual void GetZazeLinkCode(const Delegate<const std::string&>& onSuccess,
                                 const Delegate<CustomErrorCode>& onError) = 0;
    virtual void VerifyZazeLinkCode(const std::string& linkCode, const Delegate<>& onSuccess,
                                    const Delegate<CustomErrorCode>& onError) = 0;
    // Shows the reward for the link. False when there is nothing to show.
    virtual bool TryGiveReward() = 0;
};

}
