#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"
#include "base/core/Hooks.h"

#include <string>

namespace tolvex {

ENUMERATION(ZazeAccountLinkResult, std::int32_t, Ok = 0, Canceled = 1, Failed = 2);

// The web platform around the game, as far as accounts go. There is one only in a build for it.
class IZazePlatform {
public:
    virtual ~IZazePlatform() = default;
    // Hears the code with which the player wants to link his account; an empty one when he does not.
    virtual void AskAccountLinkCode(const Delegate<const std::string&>& done) = 0;
    virtual void SetAccountLinkResult(ZazeAccountLinkResult result) = 0;
    // Under which the platform knows the player.
    virtual std::string GameUserId() const = 0;
};
HOOK(ZazePlatform, partners, IZazePlatform*()); // null outside the platform

}
