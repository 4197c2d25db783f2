/*
 * Brings two kinds of notices to a player who is in another window: messages from MessagingClient,
 * and reminders that HandleAway plans when the game loses focus. Both depend on
 * IsNotificationsEnabled, which joins the device's permission with the player's stored choice.
 * That choice changes through SetNotificationsEnabled or the pre-prompt, and each yes ends in
 * EnableNotifications. The messaging token takes its own path: SetToken notices a change and
 * SendTokenToServer repeats until the server has it or the token is replaced.
 */
#include "client/partners/push/FirebaseNotificationService.h"

#include "base/core/CustomDate.h"
#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/engine/Application.h"
#include "client/foundation/BlockedFeatures.h"
#include "client/foundation/Constant.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/MessageHub.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/Ask.h"
#include "client/partners/FirebaseApplication.h"
#include "client/partners/IAdvertisingService.h"
#include "client/partners/push/ComingNotices.h"
#include "client/partners/push/DesktopNotificationPermission.h"
#include "client/partners/push/PushHooks.h"
#include "shared/data/Storage.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"
#include "shared/tables/PushMessagesGSI.h"
#include "texts/Popups.h"

#include <algorithm>
#include <array>

namespace tolvex {

OFFER_SERVICE(IDeviceNotificationService, FirebaseNotificationService);

namespace {

using namespace Constant::PlayerPref;

// Days until the player is asked again, after the first refusal, the second …
constexpr std::array permissionReminderDelayDays{1, 2, 4, 7, 14, 21};
constexpr float secondsUntilNextTry = 60;
constexpr const char* TournamentLink = "hollowgrip://officialtournament";

bool WantsNotifications(const INotificationPermission& permission) {
    // A stored choice, 0 or 1, wins. Until the player has made one, the permission decides.
    return UserPlayerPrefs::HasKey(PushNotificationsEnabled) ? UserPlayerPrefs::GetInt(PushNotificationsEnabled) != 0
                                                             : permission.Granted();
}

bool IsPermissionReminderDue() {
    // Without a stored time there is nothing to wait for, so the question is due at once.
    return !UserPlayerPrefs::HasKey(NotificationsPrePromptNextReminderUtc) ||
           DateTime::UtcNow() >= UserPlayerPrefs::GetDateTime(NotificationsPrePromptNextReminderUtc, {});
}

void ResetPermissionReminders() {
    for (const char* key : {NotificationsPrePromptDeclineCount, NotificationsPrePromptNextReminderUtc,
                            NotificationsPrePromptRemindersDisabled})
        UserPlayerPrefs::DeleteKey(key);
}

void ScheduleNextPermissionReminder() {
    // The count is the index of the next delay. The first refusal reads 0, waits 1 day and stores
    // 1; the sixth reads 5, waits 21 days and stores 6. The seventh reads 6, which is past the end
    // of the array, so reminders are switched off instead.
    const auto count = static_cast<std::size_t>(UserPlayerPrefs::GetInt(NotificationsPrePromptDeclineCount));
    if (count >= permissionReminderDelayDays.size())
        return UserPlayerPrefs::SetInt(NotificationsPrePromptRemindersDisabled, 1);
    const int days = permissionReminderDelayDays.at(count);
    UserPlayerPrefs::SetInt(NotificationsPrePromptDeclineCount, static_cast<std::int32_t>(count) + 1);
    UserPlayerPrefs::SetDateTime(NotificationsPrePromptNextReminderUtc, DateTime::UtcNow() + TimeSpan::FromDays(days));
    Log::i(Format("Player declined in-game notifications permission prompt. Next reminder in {0} days", days),
           LogGroup::Notifications);
}

std::string LinkOf(const CarriedMessage& message) {
    // A tournament message leads to the fixed tournament link even if it carries a link of its
    // own.
    if (message.data.contains("TournamentId")) return TournamentLink;
    const auto link = message.data.find("Link");
    return link == message.data.end() ? "" : link->second;
}

}

FirebaseNotificationService::FirebaseNotificationService()
    : notificationPermission(std::make_unique<DesktopNotificationPermission>(notices)) {}

FirebaseNotificationService::FirebaseNotificationService(std::unique_ptr<INotificationPermission> permission)
    : notificationPermission(std::move(permission)) {}

void FirebaseNotificationService::Enable() {
    if (IsDeviceFeatureBlocked(DeviceFeature::FirebaseMessaging))
        return void(Log::i("FirebaseMessaging feature disabled", LogGroup::Notifications));
    messaging.OnTokenReceived += {this, &FirebaseNotificationService::SetToken};
    messaging.OnMessageReceived += {this, &FirebaseNotificationService::OnMessageReceived};
    auto& hook = Service::Get<IFrameHookService>();
    hook.onApplicationFocusLost += {this, &FirebaseNotificationService::HandleAway};
    hook.onApplicationFocusGained += {this, &FirebaseNotificationService::HandleBack};
    MessageHub::Instance().Subscribe<UserInfoUpdatedGM>({this, &FirebaseNotificationService::OnUserInfoUpdated});
    // Messaging can start only after Refresh has answered, because the desktop permission counts
    // as not granted before that.
    notificationPermission->Refresh({this, &FirebaseNotificationService::StartMessagingIfEnabled});
}

void FirebaseNotificationService::Disable() {
    messaging.OnTokenReceived -= {this, &FirebaseNotificationService::SetToken};
    messaging.OnMessageReceived -= {this, &FirebaseNotificationService::OnMessageReceived};
}

bool FirebaseNotificationService::IsOffered() const {
    return FirebaseApplication::IsActivated() && notificationPermission->Offered();
}

bool FirebaseNotificationService::IsNotificationsEnabled() const {
    // Both are needed. Switching notifications off changes only the stored choice and leaves the
    // permission as it was.
    return notificationPermission->Granted() && WantsNotifications(*notificationPermission);
}

// Messages from others

void FirebaseNotificationService::StartMessagingIfEnabled() {
    if (!IsNotificationsEnabled()) return void(Log::i("Notifications disabled on device", LogGroup::Notifications));
    FirebaseApplication::RunOnActivated({&messaging, &MessagingClient::Start});
}

// Requests a new address for the next player, so that they don't get the previous player's messages.
void FirebaseNotificationService::OnUserInfoUpdated(const UserInfoUpdatedGM& message) {
    if (!message.IsUserChanged) return;
    // Stop must come before the new start, because MessagingClient::Start does nothing while it is
    // running.
    messaging.Stop();
    // With the token cleared, SetToken treats the next one as new and sends it for this player,
    // even if it is the same text as before.
    notificationToken.clear();
    StartMessagingIfEnabled();
}

// Sends each address to the server once, as soon as its player is known.
void FirebaseNotificationService::SetToken(const std::string& token) {
    // The new token is stored first and the old one compared, so a repeated token is not sent
    // again. An empty token is sent too if there was one before, which is how the server learns
    // that notifications were switched off.
    if (std::exchange(notificationToken, token) != token)
        RunWhenDataIsLoaded({this, &FirebaseNotificationService::SendTokenToServer});
}

void FirebaseNotificationService::SendTokenToServer() {
    UserDeviceRequest request;
    request.DeviceId = DeviceIdForServer();
    request.FirebaseRegistrationToken = notificationToken;
    // The retry remembers the token it was made for. If the token changes during the 60 seconds of
    // waiting, the retry ends here, since the request would no longer be about the token that
    // failed.
    const auto again = [this, token = notificationToken] {
        if (notificationToken == token) SendTokenToServer();
    };
    const auto failed = [this, again](std::int16_t) {
        Log::i("Sync notification token failed", LogGroup::Notifications);
        Service::Get<IFrameHookService>().DelayInvoke(secondsUntilNextTry, {this, again});
    };
    Ask(Operations::UserDeviceOp, request, {.failed = {this, failed}, .failure = Failure::IsSilent});
}

void FirebaseNotificationService::OnMessageReceived(const CarriedMessage& message) {
    Log::i("Message received: " + message.title, LogGroup::Notifications);
    // A message without a body is only data for the game and shows no notice. Neither does one
    // that arrives while the game has focus.
    if (isAway && !message.body.empty()) Notify(message.title, message.body, LinkOf(message));
    if (message.data.contains("TournamentId")) {
        // During loading the link is passed on at once. Later it is left to a click on the notice.
        if (!HasFinishedLoading()) Application::Get().OnLink(TournamentLink);
        return;
    }
    const auto wall = message.data.find("OfferwallPlacement");
    const auto placement =
        wall == message.data.end() ? std::nullopt : Enumeration::Parse<IronSourceOfferwallPlacement>(wall->second);
    // Without a placement in the data, or before loading is finished, no offerwall opens.
    if (placement && HasFinishedLoading()) Service::Get<IAdvertisingService>().ShowOfferwall(*placement);
}

void FirebaseNotificationService::Notify(const std::string& title, const std::string& text, const std::string& link) {
    // The link is captured by value, because the click can come long after the message is gone.
    notices.Show(title, text, {this, [link] { Application::Get().OnLink(link); }});
}

// The player's choice

void FirebaseNotificationService::SetNotificationsEnabled(bool enabled, const Delegate<bool>& onCompleted) {
    Log::i(Format("Notification set enabled: {0}", enabled), LogGroup::Notifications);
    if (enabled) {
        // The answer may have to wait for a dialog, so the callback is stored until
        // FinishNotificationsEnableRequest. A call without a callback leaves an earlier one in
        // place.
        if (onCompleted) notificationsEnableCallback = onCompleted;
        return notificationPermission->Refresh({this, [this] {
                                                    if (notificationPermission->Granted())
                                                        EnableNotifications();
                                                    else
                                                        ShowPermissionPrePrompt(true);
                                                }});
    }
    UserPlayerPrefs::SetInt(PushNotificationsEnabled, 0);
    UserPlayerPrefs::DeleteKey(ShowCashStashPushNotificationPopupCount);
    UserPlayerPrefs::DeleteKey(LastShownCashStashPushNotificationPopupTime);
    // A player who switches notifications off is not reminded either. EnableNotifications deletes
    // this key again through ResetPermissionReminders.
    UserPlayerPrefs::SetInt(NotificationsPrePromptRemindersDisabled, 1);
    // This tells the server that the token is gone, while Stop tells the partner. Without it the
    // server would still have the old address.
    SetToken("");
    messaging.Stop();
    onCompleted(false);
}

void FirebaseNotificationService::TryShowPermissionPrePrompt() {
    if (IsOnboardingRunning() || IsDeviceFeatureBlocked(DeviceFeature::FirebaseMessaging)) return;
    notificationPermission->Refresh({this, [this] {
                                         // The unasked prompt appears only if notices are
                                         // possible, not yet permitted and never accepted before,
                                         // and if reminders are neither switched off nor still
                                         // waiting for their date.
                                         if (!notificationPermission->Offered() || notificationPermission->Granted() ||
                                             UserPlayerPrefs::GetInt(NotificationsPrePromptAccepted) != 0 ||
                                             UserPlayerPrefs::GetInt(NotificationsPrePromptRemindersDisabled) != 0 ||
                                             !IsPermissionReminderDue())
                                             return;
                                         ShowPermissionPrePrompt(false);
                                     }});
}

void FirebaseNotificationService::ShowPermissionPrePrompt(bool fromSettings) {
    // One prompt at a time: a second call while it is open is ignored.
    if (isShowingPermissionPrompt) return;
    const auto accept = [this] {
        isShowingPermissionPrompt = false;
        EnableNotifications();
    };
    const auto decline = [this, fromSettings] { OnPermissionPrePromptDeclined(fromSettings); };
    // AskYesOrNo returns false if it didn't ask, so the flag stays clear and a later call can try
    // again. That doesn't count as a refusal. A request from the settings is shown even over other
    // popups, because the player has just asked for it.
    isShowingPermissionPrompt = AskYesOrNo({.text = ScriptLocalization::Screens_Popup_PushNotification::Message,
                                            .yes = {this, accept},
                                            .no = {this, decline}},
                                           fromSettings ? AskNow::InAnyCase : AskNow::OnlyWhenFree);
}

void FirebaseNotificationService::EnableNotifications() {
    // The choice is stored before the permission is requested, because StartMessagingIfEnabled
    // reads it through IsNotificationsEnabled. If the permission is then denied, the stored 1 has
    // no effect, since Granted is still false.
    UserPlayerPrefs::SetInt(PushNotificationsEnabled, 1);
    UserPlayerPrefs::SetInt(NotificationsPrePromptAccepted, 1);
    ResetPermissionReminders();
    notificationPermission->Request({this, [this](bool isGranted) {
                                         if (isGranted) StartMessagingIfEnabled();
                                         FinishNotificationsEnableRequest(isGranted);
                                     }});
}

void FirebaseNotificationService::OnPermissionPrePromptDeclined(bool fromSettings) {
    isShowingPermissionPrompt = false;
    UserPlayerPrefs::SetInt(PushNotificationsEnabled, 0);
    SetToken("");
    // Only a refusal of the unasked prompt lengthens the delay. A refusal from the settings
    // deletes the count and the date, so the series starts again at 1 day, and then reports false
    // to the waiting callback.
    if (!fromSettings) return ScheduleNextPermissionReminder();
    ResetPermissionReminders();
    FinishNotificationsEnableRequest(false);
}

void FirebaseNotificationService::FinishNotificationsEnableRequest(bool enabled) {
    // The field is emptied before the call, so a callback that starts a new request can store its
    // own without losing it.
    std::exchange(notificationsEnableCallback, {})(enabled);
}

// Notices of the game itself

void FirebaseNotificationService::HandleAway() {
    isAway = true;
    // The list is built anew at each loss of focus, so it reflects what the game expects at that
    // moment.
    coming.clear();
    if (!IsNotificationsEnabled()) return;
    std::vector<ComingNotice> known;
    ListComingNotices(known);
    const DateTime now = CustomDate::ServerNow();
    // The row's offset moves the notice before or after the event. For an event at 12:00 and an
    // offset of minus 5 minutes, the notice is due at 11:55: a player who leaves at 11:50 gets it,
    // one who leaves at 11:57 doesn't. Events without a row or with a disabled row are skipped.
    for (const ComingNotice& notice : known)
        if (const auto row = Storage::GetGrid<PushMessagesGSI>()->Get(notice.message);
            row && row->IsEnabled && notice.when + row->Offset > now)
            coming.push_back({notice.when + row->Offset, Texts::Get("PushMessages/" + row->LocKey), notice.link});
    // Latest first, such as 12:10, 12:05, 12:01, so that LookAtTime can take the next one from the
    // end without moving the others.
    std::ranges::sort(coming, std::greater<>(), &Reminder::when);
    LookAtTime();
}

void FirebaseNotificationService::HandleBack() {
    isAway = false;
    // The empty list also ends the repeated calls of LookAtTime.
    coming.clear();
}

// Shows the notices whose time has come. Events at the same time get one notice each; the desktop stacks them.
void FirebaseNotificationService::LookAtTime() {
    const DateTime now = CustomDate::ServerNow();
    // Several notices can be due in one look, for example after the computer was asleep, so this
    // goes on until the next one lies in the future.
    while (!coming.empty() && coming.back().when <= now) {
        Notify("Hollowgrip", coming.back().text, coming.back().link);
        coming.pop_back();
    }
    // Looks again in a second, but only while something is left. An empty list ends the chain
    // until the next HandleAway.
    if (!coming.empty())
        Service::Get<IFrameHookService>().DelayInvoke(1, {this, &FirebaseNotificationService::LookAtTime});
}

}
