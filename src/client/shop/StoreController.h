#pragma once

#include "base/core/Event.h"
#include "client/link/HttpTransport.h"
#include "shared/messages/Payments.h"

#include <optional>
#include <string>
#include <vector>

namespace tolvex {

ENUMERATION(StoreProductType, std::int32_t, Unknown = 0, Consumable = 1, NonConsumable = 2, Subscription = 3);
ENUMERATION(StoreFailure, std::int32_t, Unknown = 0, PurchasingUnavailable = 1, ExistingPurchasePending = 2,
            ProductUnavailable = 3, SignatureInvalid = 4, UserCancelled = 5, PaymentDeclined = 6,
            DuplicateTransaction = 7, StoreNotConnected = 8);

struct StoreProductDefinition {
    std::string id;
    StoreProductType type{};
};

struct StoreProduct {
    StoreProductDefinition definition;
    std::string storeSpecificId;
    bool availableToPurchase = false;
    PaymentProduct metadata;
};

struct StoreOrder {
    std::string productId; // the ID from the product's definition
    std::string transactionId;
    std::string receipt;
    std::int32_t iapId = 0; // the sold product of the game
    // App Store only: the signed transaction and the receipt of the whole application.
    std::string jwsRepresentation;
    std::string appReceipt;
};

struct FailedStoreOrder {
    std::string productId;
    StoreFailure reason{};
    std::string details;
};

// The question in the payment window. It counts as declined until the player accepts.
struct PaymentQuestion {
    PaymentProduct product;
    std::int32_t iapId = 0;
    Delegate<> accept;
};

// The purchasing framework of this platform: it opens the payment desk of the game's own server, which charges nothing.
// It connects at each login, and then reports all paid orders that aren't confirmed yet.
class StoreController : public Trackable {
public:
    static StoreController& Get();

    Event<const std::string&> storeDisconnected;
    Event<const std::vector<StoreProduct>&> productsFetched;
    Event<const std::string&> productsFetchFailed;
    Event<const StoreOrder&> purchasePending; // paid, and waits for the confirmation
    Event<const StoreOrder&> purchaseDeferred;
    Event<const FailedStoreOrder&> purchaseFailed;
    Event<const StoreOrder&> purchaseConfirmed;
    Event<const FailedStoreOrder&> confirmationFailed;

    // Connects at the next login, and again for each later one.
    void Connect(std::vector<StoreProductDefinition> products);
    // Stays disconnected until the next Connect or login.
    void Disconnect();

    const std::vector<StoreProduct>& Products() const { return products; }
    const StoreProduct* Find(const std::string& id) const;

    void Purchase(const StoreProduct& product, std::int32_t iapId);
    void Confirm(const StoreOrder& order);

    // Call this when the player's account is loaded.
    void HandleLogin();
    // Call this when the player's prices may have changed.
    void FetchProducts();

private:
    void Send(const std::string& step, const PaymentRequest& request, const Delegate<const PaymentAnswer*>& done);
    void FetchPurchases();
    void AskCustomer(const PaymentOrder& order, const PaymentProduct& product);
    void Decide(const PaymentOrder& order, bool isWanted);
    void LookForAnswer(const PaymentOrder& order);
    void Tell(const PaymentOrder& order);
    void Fail(const PaymentOrder& order, StoreFailure reason, const std::string& details);
    StoreOrder OrderOf(const PaymentOrder& order) const;

    std::vector<StoreProductDefinition> definitions;
    std::vector<StoreProduct> products;
    bool isConnected = false;
    bool isLoggedIn = false;
    bool isShutDown = false;
    bool isWatching = false; // polls an order that needs another person's approval
};

}
