#pragma once

#include "client/screens/Screen.h"
#include "client/shop/IAPController.h"

#include <optional>
#include <string>

namespace tolvex {

// How a purchase went, as the player is told.
struct PurchaseNotification {
    std::int32_t IapID = 0;
    bool Successful = false;
    std::optional<PurchaseState> CurrentPurchaseStatus; // it still waits
    std::optional<VekPurchaseFailureReason> PurchaseFailureReason;

    // "12|False|False||True|UserCancelled"
    std::string Serialize() const;
    static std::optional<PurchaseNotification> Deserialize(std::string_view text);
    friend bool operator==(const PurchaseNotification&, const PurchaseNotification&) = default;
};

// What a popup of the result is about.
struct PurchaseResult {
    PurchaseNotification notification;
    IAPPointer iap; // null for a product that is not in the table any more
};

// Tells the player how each purchase went, one after the other. What he has not seen yet waits, also for the next time
// that he plays: nothing comes up in a fight or in his first steps.
namespace IAPPurchaseNotifications {

void Begin();
void AddNotification(const PurchaseNotification& notification);
void DisplayNotification();
// At once, or when the player has seen all results: for what follows a purchase.
void WhenSeen(const Delegate<>& action);

}

}
