#pragma once

#include "base/core/DateTime.h"
#include "base/engine/backend/DesktopNotices.h"
#include "client/foundation/Service.h"
#include "client/partners/IDeviceNotificationService.h"
#include "client/partners/push/INotificationPermission.h"
#include "client/partners/push/MessagingClient.h"

namespace tolvex {

// Reaches the player while he looks elsewhere: with what others send him, and with what the game itself knows will end. He
// is asked before, and less and less often when he says no.
class FirebaseNotificationService : public IDeviceNotificationService,
                                    public IServiceBase,
                                    public IServiceScope,
                                    public Trackable {
public:
    FirebaseNotificationService();
    explicit FirebaseNotificationService(std::unique_ptr<INotificationPermission> permission);

    void Initialise() override {}
    void Enable() override;
    void Disable() override;

    bool IsOffered() const override;
    void SetUserID(std::int64_t) override {}
    bool IsNotificationsEnabled() const override;
    void SetNotificationsEnabled(bool enabled, const Delegate<bool>& onCompleted) override;
    void TryShowPermissionPrePrompt() override;

private:
    void StartMessagingIfEnabled();
    void OnUserInfoUpdated(const struct UserInfoUpdatedGM& message);
    void SetToken(const std::string& token);
    void SendTokenToServer();
    void OnMessageReceived(const CarriedMessage& message);
    // Whoever clicks on it comes back to the game, and to what it is about if there is a link.
    void Notify(const std::string& title, const std::string& text, const std::string& link);

    void ShowPermissionPrePrompt(bool fromSettings);
    void EnableNotifications();
    void OnPermissionPrePromptDeclined(bool fromSettings);
    void FinishNotificationsEnableRequest(bool enabled);

    void HandleAway();
    void HandleBack();
    void LookAtTime();

    DesktopNotices notices;
    std::unique_ptr<INotificationPermission> notificationPermission;
    MessagingClient messaging;
    bool isShowingPermissionPrompt = false;
    Delegate<bool> notificationsEnableCallback;
    std::string notificationToken;

    struct Reminder {
        DateTime when;
        std::string text;
        std::string link;
    };
    bool isAway = false;
    std::vector<Reminder> coming; // the first one at the end
};

}
