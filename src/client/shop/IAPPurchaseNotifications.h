#pragma once

#include "client/screens/Screen.h"
#include "client/shop/IAPController.h"

#include <optional>
#include <string>

namespace tolvex {

// The result of a purchase, as shown to the player.
struct PurchaseNotification {
    std::int32_t IapID = 0;
    bool Successful = false;
    std::optional<PurchaseState> CurrentPurchaseStatus; // set while the purchase is pending
    std::optional<VekPurchaseFailureReason> PurchaseFailureReason;

    // "12|False|False||True|UserCancelled"
    std::string Serialize() const;
    static std::optional<PurchaseNotification> Deserialize(std::string_view text);
    friend bool operator==(const PurchaseNotification&, const PurchaseNotification&) = default;
};

// The subject of the result popups.
struct PurchaseResult {
    PurchaseNotification notification;
    IAPPointer iap; // null for a product that was removed from the table
};

// Shows the player the result of each purchase, one after the other. Unseen results wait, also until the next start of
// the game: nothing appears during a fight or the tutorial.
namespace IAPPurchaseNotifications {

void Begin();
void AddNotification(const PurchaseNotification& notification);
void DisplayNotification();
// Runs the action at once, or after the player has seen all results.
void WhenSeen(const Delegate<>& action);

}

}
