#pragma once

#include "base/engine/backend/DesktopNotices.h"
#include "client/partners/push/INotificationPermission.h"

namespace tolvex {

// A desktop has no dialog for this permission: it shows notices or it doesn't. So the player's own choice counts and is
// stored on this device.
class DesktopNotificationPermission : public INotificationPermission, public Trackable {
public:
    explicit DesktopNotificationPermission(DesktopNotices& notices) : notices(notices) {}

    bool Checked() const override { return isChecked; }
    bool Offered() const override { return isOffered; }
    bool Granted() const override;
    void Refresh(const Delegate<>& done) override;
    void Request(const Delegate<bool>& done) override;

private:
    DesktopNotices& notices;
    bool isChecked = false;
    bool isOffered = false;
};

}
