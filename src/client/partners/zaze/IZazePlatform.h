#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"

#include <string>

namespace tolvex {

ENUMERATION(ZazeAccountLinkResult, std::int32_t, Ok = 0, Canceled = 1, Failed = 2);

// The accounts of the web platform that hosts the game. Only a build for this platform has one.
class IZazePlatform {
public:
    virtual ~IZazePlatform() = default;
    // `done` gets the code that links the player's account; an empty one when the player doesn't want that.
    virtual void AskAccountLinkCode(const Delegate<const std::string&>& done) = 0;
    virtual void SetAccountLinkResult(ZazeAccountLinkResult result) = 0;
    // The platform's id for the player.
    virtual std::string GameUserId() const = 0;
};
IZazePlatform* ZazePlatform(); // null outside the platform

}
