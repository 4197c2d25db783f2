#pragma once

#include "base/core/Delegate.h"

namespace tolvex {

// Whether this device lets the game call its player.
class INotificationPermission {
public:
    virtual ~INotificationPermission() = default;

    virtual bool Checked() const = 0; // its state is known
    virtual bool Offered() const = 0; // somebody could be asked
    virtual bool Granted() const = 0;
    // Calls back when the state is known.
    virtual void Refresh(const Delegate<>& done) = 0;
    virtual void Request(const Delegate<bool>& done) = 0;
};

}
