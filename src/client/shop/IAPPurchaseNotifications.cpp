/*
 * Queues the results of purchases and shows them as popups, one at a time. The shop's events feed
 * AddNotification, which stores the queue in the player's preferences and then tries to display
 * its first entry. DisplayNotification is also tried at each change of screen and is handed to
 * each popup as its callback, so one result leads to the next. When the queue is empty and no
 * popup is active, it runs the actions kept by WhenSeen. Queue, popup and actions are shared
 * through the session's Waiting object.
 */
#include "client/shop/IAPPurchaseNotifications.h"

#include "base/core/CallAll.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/recruiting/Screens.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "texts/Popups.h"

#include <algorithm>
#include <deque>

namespace tolvex {

namespace {

constexpr const char* AwaitingKey = "AwaitingPurchaseNotifications";

// For the current player.
struct Waiting : Trackable {
    std::deque<PurchaseNotification> notifications;
    Ref<PopupPanel> shown;
    std::vector<Delegate<>> whenSeen;

    // A result leaves the queue before its popup opens, so an empty queue alone doesn't mean that
    // the player has seen everything.
    bool IsOver() const { return notifications.empty() && !(shown && shown->IsActive()); }

    // The stored text begins with the number of entries, as in
    // "1#12|False|False||True|UserCancelled". That number has no '|' and is skipped here;
    // otherwise Deserialize would log it as an error. Entries that can't be read are dropped.
    Waiting() {
        const std::string stored = UserPlayerPrefs::GetString(AwaitingKey);
        for (const std::string_view entry : Text::Split(stored, '#'))
            if (entry.find('|') != std::string_view::npos)
                if (auto notification = PurchaseNotification::Deserialize(entry))
                    notifications.push_back(std::move(*notification));
    }
    // Writes the whole queue each time. The actions in whenSeen aren't stored and are lost when
    // the game ends.
    void Store() const {
        std::string text = std::to_string(notifications.size());
        for (const PurchaseNotification& notification : notifications)
            text += "#" + notification.Serialize();
        UserPlayerPrefs::SetString(AwaitingKey, text);
    }
};

std::string NameOfPopup(const IAPPointer& iap) {
    // A product that is no longer in the table is treated like a subscription and gets the plain
    // popup.
    switch (iap ? iap->Type() : IapType::Subscription) {
    case IapType::Credit:
        return "PurchaseResponsePopup_Credits";
    case IapType::Subscription:
    case IapType::GrowthFund:
    case IapType::SeasonalFightPass:
    case IapType::AdRemovalOTP:
        return "PurchaseResponsePopup";
    default:
        return "PurchaseResponsePopup_SpecialDeals";
    }
}

// Drops mere changes of state, for example to Available or Processing.
bool IsWorthTelling(const PurchaseNotification& notification) {
    return notification.Successful || notification.PurchaseFailureReason ||
           notification.CurrentPurchaseStatus == PurchaseState::Pending ||
           notification.CurrentPurchaseStatus == PurchaseState::Deffered;
}

// Offers to sign the fighter who comes with a new player's first pack.
void MeetFighter() {
    // Checked when the action runs, not at the purchase, as other popups may come in between.
    if (UserController::UserBonuses().BonusFighterClaimState() != BonusFighterClaimState::Claimable) return;
    PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::Screens_Popup::StartingStarterPackRecruit,
                                             [] { PopupSystem::Instance().Show(Popups::BonusFighterPopup); });
}

std::string BoolText(bool value) {
    return value ? "True" : "False";
}

}

// Each optional value follows a flag and leaves an empty field if it is missing, so there are
// always six fields, as Deserialize demands. No field may contain '|' or '#', which separate
// fields and entries.
std::string PurchaseNotification::Serialize() const {
    return std::to_string(IapID) + "|" + BoolText(Successful) + "|" + BoolText(CurrentPurchaseStatus.has_value()) +
           "|" + (CurrentPurchaseStatus ? Enumeration::Name(*CurrentPurchaseStatus) : "") + "|" +
           BoolText(PurchaseFailureReason.has_value()) + "|" +
           (PurchaseFailureReason ? Enumeration::Name(*PurchaseFailureReason) : "");
}

// "12|False|False||True|UserCancelled" gives product 12 with no status and the reason
// UserCancelled. A wrong number of fields or an unreadable ID is logged and gives nullopt.
std::optional<PurchaseNotification> PurchaseNotification::Deserialize(std::string_view text) {
    const auto fields = Text::Split(text, '|');
    const auto id = fields.size() == 6 ? ReadText<std::int32_t>(fields[0]) : std::nullopt;
    if (!id) {
        Log::e("Notification string is not in valid format. String: " + std::string(text));
        return std::nullopt;
    }
    const auto isTrue = [&](std::size_t field) { return Text::EqualsIgnoringCase(fields[field], "true"); };
    PurchaseNotification notification{
        .IapID = *id, .Successful = isTrue(1), .CurrentPurchaseStatus = {}, .PurchaseFailureReason = {}};
    if (isTrue(2)) notification.CurrentPurchaseStatus = Enumeration::Parse<PurchaseState>(fields[3]);
    if (isTrue(4)) notification.PurchaseFailureReason = Enumeration::Parse<VekPurchaseFailureReason>(fields[5]);
    return notification;
}

void IAPPurchaseNotifications::Begin() {
    IAPController& shop = IAPController::Get();
    shop.OnPurchaseStatusChanged += [](const IAPPointer& iap) {
        AddNotification({.IapID = iap->ID,
                         .Successful = false,
                         .CurrentPurchaseStatus = iap->CurrentPurchaseState,
                         .PurchaseFailureReason = {}});
    };
    shop.OnPurchased += [](const IAPPointer& iap) {
        AddNotification(
            {.IapID = iap->ID, .Successful = true, .CurrentPurchaseStatus = {}, .PurchaseFailureReason = {}});
        // This must follow AddNotification: before it, nothing might be waiting, and the fighter
        // would be offered ahead of the purchase's result.
        if (iap->Type() == IapType::StarterPack || iap->Type() == IapType::OTP) WhenSeen(&MeetFighter);
    };
    shop.OnPurchaseFailed += [](const IAPPointer& iap, VekPurchaseFailureReason reason) {
        if (iap)
            AddNotification(
                {.IapID = iap->ID, .Successful = false, .CurrentPurchaseStatus = {}, .PurchaseFailureReason = reason});
    };
    // Tries again to show what was held back while the player was busy.
    ScreensManager::Instance().currentScreenChanged += [](VekScreen_Type) { DisplayNotification(); };
}

// A result equal to one still in the queue is dropped; after that one has been shown, it can be
// added again. The queue is stored before the display, so a result that can't appear yet survives
// a restart.
void IAPPurchaseNotifications::AddNotification(const PurchaseNotification& notification) {
    auto& waiting = Session::Get<Waiting>();
    if (!IsWorthTelling(notification) ||
        std::ranges::find(waiting.notifications, notification) != waiting.notifications.end())
        return;
    waiting.notifications.push_back(notification);
    waiting.Store();
    DisplayNotification();
}

void IAPPurchaseNotifications::DisplayNotification() {
    auto& waiting = Session::Get<Waiting>();
    // The list is emptied before the actions run, so an action that gets back here doesn't start
    // them a second time.
    if (waiting.IsOver()) return CallAll(std::exchange(waiting.whenSeen, {}));
    if (waiting.notifications.empty() || (waiting.shown && waiting.shown->IsActive())) return;
    // The entry stays in the queue for a later attempt.
    if (IsTutorialRunning() || OverlayHandler::IsPlayerBusy()) return;
    // A copy, because pop_front destroys the entry. The shortened queue is stored before the popup
    // opens, so the result doesn't come back if the game ends meanwhile.
    const PurchaseNotification next = waiting.notifications.front();
    waiting.notifications.pop_front();
    waiting.Store();
    const IAPPointer iap = IAPController::Get().GetIAPById(next.IapID);
    waiting.shown = PopupSystem::Instance().Show(NameOfPopup(iap), PurchaseResult{next, iap}, &DisplayNotification);
}

void IAPPurchaseNotifications::WhenSeen(const Delegate<>& action) {
    auto& waiting = Session::Get<Waiting>();
    if (waiting.IsOver()) return action();
    waiting.whenSeen.push_back(action);
}

}
