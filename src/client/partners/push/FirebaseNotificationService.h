#pragma once

#include "base/core/DateTime.h"
#include "base/engine/backend/DesktopNotices.h"
#include "client/foundation/Service.h"
#include "client/partners/IDeviceNotificationService.h"
#include "client/partners/push/INotificationPermission.h"
#include "client/partners/push/MessagingClient.h"

namespace tolvex {

// Notifies players while they use another window: about messages from others, and about events that the game itself
// expects. It asks for permission first, and less often after each refusal.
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
    // A click returns to the game, and opens the link if there is one.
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
    std::vector<Reminder> coming; // the earliest is the last
};

}
