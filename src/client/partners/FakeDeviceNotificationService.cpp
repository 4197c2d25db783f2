/*
 * Implements device notifications as permanently off, and logs attempts to use them. It is
 * registered as a substitute for IDeviceNotificationService and keeps no state, not even the user
 * ID that it is given.
 */
#include "base/core/Log.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/partners/IDeviceNotificationService.h"

namespace tolvex {

namespace {

// For devices without push notifications.
class FakeDeviceNotificationService : public IDeviceNotificationService, public IServiceBase {
public:
    void Initialise() override { Say("Initialized"); }
    bool IsOffered() const override { return false; }
    void SetUserID(std::int64_t id) override { Say("User ID Set to " + std::to_string(id) + ", but it does nothing."); }
    bool IsNotificationsEnabled() const override { return false; }
    // The requested value is ignored: turning notifications on or off both end in false, which is
    // also what IsNotificationsEnabled() returns.
    void SetNotificationsEnabled(bool, const Delegate<bool>& onCompleted) override {
        Say("Attempted to Set Notifications to Enabled, DENIED");
        onCompleted(false);
    }
    void TryShowPermissionPrePrompt() override {}

private:
    static void Say(const std::string& text) { Log::i("[FakeNotificationService] " + text, LogGroup::Notifications); }
};

}

OFFER_SUBSTITUTE(IDeviceNotificationService, FakeDeviceNotificationService);

}
