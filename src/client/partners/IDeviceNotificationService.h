#pragma once

#include "base/core/Delegate.h"

#include <cstdint>

namespace tolvex {

// Notifications that reach the player while the game is closed.
class IDeviceNotificationService {
public:
    virtual ~IDeviceNotificationService() = default;

    virtual bool IsOffered() const = 0; // by this device
    virtual void SetUserID(std::int64_t id) = 0;
    virtual bool IsNotificationsEnabled() const = 0;
    // `onCompleted` gets whether notifications are enabled now; the player may have to allow them first.
    virtual void SetNotificationsEnabled(bool enabled, const Delegate<bool>& onCompleted) = 0;
    // Asks the player whether they want notifications, if this is a good time.
    virtual void TryShowPermissionPrePrompt() = 0;
};

}
