#pragma once

#include "base/engine/backend/DesktopNotices.h"
#include "client/partners/push/INotificationPermission.h"

namespace tolvex {

// A desktop asks nobody: it shows notices or it does not. So the player's own yes counts, and is kept for this device.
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
