#pragma once

#include "base/core/Delegate.h"

namespace tolvex {

// Whether this device allows the game to notify its player.
class INotificationPermission {
public:
    virtual ~INotificationPermission() = default;

    virtual bool Checked() const = 0; // the state of the permission is known
    virtual bool Offered() const = 0; // the player can be asked
    virtual bool Granted() const = 0;
    // Calls back when the state is known.
    virtual void Refresh(const Delegate<>& done) = 0;
    virtual void Request(const Delegate<bool>& done) = 0;
};

}
