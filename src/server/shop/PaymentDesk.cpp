/*
 * Answers a client's payment steps by creating orders and moving them from one state to the next,
 * all within the caller's transaction. Serve picks the handler: Take stores a new order after
 * asking the shop whether the product may be sold, and Move pays, cancels or confirms it.
 * ListOrders does more than read, because it also turns deferred orders into paid ones once their
 * time has come. The shop in turn asks here which orders are paid or undelivered, so a change to
 * the states affects its purchase limits and deliveries too.
 */
#include "server/shop/PaymentDesk.h"

#include "base/core/Errors.h"
#include "base/core/Seconds.h"
#include "base/core/SecureRandom.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/shop/Shop.h"
#include "shared/tables/IapGSI.h"

#include <algorithm>
#include <set>

namespace tolvex::server {

namespace {

// BePaid adds this to the time of payment and TimeOf subtracts it again, so a new value also
// shifts the payment times read from orders that are already stored.
constexpr std::int32_t ApprovalTime = hour; // of a deferred order

PaymentProduct Describe(const IapGRSI& row) {
    return {.Id = row.ProductId, .Currency = "USD", .Price = row.ReferencePriceUSD};
}

// With the prices that this player sees.
std::vector<PaymentProduct> ListProducts(Player& player) {
    std::vector<PaymentProduct> products;
    std::set<std::string> listed;
    // Several rows may share a ProductId; the first one that costs money is listed and sets the
    // price. The money test comes before the insert, so a free row can't take the place of a paid
    // one.
    for (const auto& [id, row] : Shop::Products(player)->Values())
        if (row->CostsMoney() && listed.insert(row->ProductId).second) products.push_back(Describe(*row));
    return products;
}

// All orders of the device that are paid but not confirmed, and all deferred ones. What the player ordered on other
// devices is listed until it is delivered: those devices may be lost or switched off.
std::vector<PaymentOrder> ListOrders(Transaction& tx, const PartnerEnd::Visitor& customer) {
    auto open = tx.ReadAll<Order>("WHERE Customer = ? AND State IN (?, ?) ORDER BY Id", customer.device,
                                  PaymentState::Paid, PaymentState::Deferred);
    // This search also finds the orders of this very device, which are in the list already.
    // Skipping them avoids duplicates.
    for (const Order* order : PaymentDesk::FindUndelivered(tx, customer.manager))
        if (order->Customer != customer.device) open.push_back(order);
    std::vector<PaymentOrder> orders;
    for (const Order* order : open) {
        // A deferred order is approved here, when somebody lists it, and not by a job. Paid at
        // 10:00, it becomes Paid with the first listing at 11:00 or later; until then FindPaid
        // doesn't find it.
        if (order->State == PaymentState::Deferred && order->Decided <= tx.Now()) {
            Order& decided = *tx.Change<Order>(order->Id);
            decided.State = PaymentState::Paid;
            order = &decided;
        }
        orders.push_back(*order);
    }
    return orders;
}

PaymentAnswer Refuse(PaymentRefusal refusal) {
    return {.Refusal = refusal, .Products = {}, .Orders = {}};
}

// The game checks whether the player may buy the product now. A paid order stays valid, however long delivery takes.
PaymentAnswer Take(Transaction& tx, const PartnerEnd::Visitor& customer, const PaymentRequest& request) {
    Player& player = tx.PlayerOf(customer.manager);
    const auto row = Shop::Products(player)->Get(request.IapId);
    if (!row || row->ProductId != request.ProductId || !row->CostsMoney()) return Refuse(PaymentRefusal::NotOnSale);
    // An order that is still open doesn't block a new one, and neither does another player's order
    // on the same device.
    for (const Order* order : tx.ReadAll<Order>("WHERE Customer = ? AND State IN (?, ?)", customer.device,
                                                PaymentState::Paid, PaymentState::Deferred))
        if (order->IapId == request.IapId && order->UserId == customer.manager)
            return Refuse(PaymentRefusal::AlreadyOrdered);
    try {
        Shop::CheckSale(player, request.IapId);
    } catch (const Refusal&) {
        // The player may have ordered the last one on another device.
        const auto ordered = PaymentDesk::FindUndelivered(tx, customer.manager);
        const bool isOrdered = std::ranges::count(ordered, request.IapId, &Order::IapId) > 0;
        return Refuse(isOrdered ? PaymentRefusal::AlreadyOrdered : PaymentRefusal::NotOnSale);
    }
    Order order;
    // This number identifies the order from now on: Move looks it up, the receipt must contain it,
    // and the purchase keeps it as its TransactionId.
    order.Number = SecureRandom::Hex(16);
    order.ProductId = request.ProductId;
    order.IapId = request.IapId;
    order.Customer = customer.device;
    order.UserId = customer.manager;
    return {.Refusal = {}, .Products = {Describe(*row)}, .Orders = {tx.Add(std::move(order))}};
}

// The limit must be checked while the order is still Open. IsUsedUp counts paid and deferred
// orders, so with a limit of one, an order that was marked as paid first would use up its own
// place and be declined.
void BePaid(Transaction& tx, Order& order) {
    using enum Levers::Payment;
    // The player may have bought the last one on another device since the order was placed.
    const Levers::Payment wish =
        Shop::IsUsedUp(tx.PlayerOf(order.UserId), order.IapId) ? Declined : tx.Server().Pulled().payment;
    order.State = wish == Declined   ? PaymentState::Declined
                  : wish == Deferred ? PaymentState::Deferred
                                     : PaymentState::Paid;
    // Set for each outcome, since TimeOf derives the time of payment from it.
    order.Decided = tx.Now() + ApprovalTime;
}

// On the device that ordered, any step is accepted, whichever manager is signed in. Elsewhere only
// the player who ordered gets an answer, and only when confirming a paid order.
PaymentAnswer Move(Transaction& tx, const PartnerEnd::Visitor& customer, std::string_view step,
                   const PaymentRequest& request) {
    const Order* const found = tx.ReadFirst<Order>("WHERE Number = ?", request.Number);
    if (!found) return Refuse(PaymentRefusal::UnknownOrder);
    if (found->Customer != customer.device) {
        const bool isPaid = found->State == PaymentState::Paid || found->State == PaymentState::Confirmed;
        if (found->UserId != customer.manager || step != "Confirm" || !isPaid)
            return Refuse(PaymentRefusal::UnknownOrder);
        // The device that ordered it still has to hear of the delivery, so only that device closes the order.
        PaymentOrder closed = *found;
        // Only the copy in the answer changes; the stored order stays as it is.
        closed.State = PaymentState::Confirmed;
        return {.Refusal = {}, .Products = {}, .Orders = {closed}};
    }
    // Each step requires the state that it starts from. A second Pay on a deferred order therefore
    // doesn't extend the wait, but returns the order as it stands.
    Order* const order = tx.Change<Order>(found->Id);
    // Repeating a step changes nothing.
    if (step == "Pay" && order->State == PaymentState::Open) BePaid(tx, *order);
    if (step == "Cancel" && order->State == PaymentState::Open) order->State = PaymentState::Cancelled;
    if (step == "Confirm" && order->State == PaymentState::Paid) order->State = PaymentState::Confirmed;
    return {.Refusal = {}, .Products = {}, .Orders = {*order}};
}
}

PaymentAnswer PaymentDesk::Serve(Transaction& tx, const PartnerEnd::Visitor& customer, std::string_view step,
                                 const PaymentRequest& request) {
    if (step == "Products")
        return {.Refusal = {}, .Products = ListProducts(tx.PlayerOf(customer.manager)), .Orders = {}};
    if (step == "Orders") return {.Refusal = {}, .Products = {}, .Orders = ListOrders(tx, customer)};
    if (step == "Order") return Take(tx, customer, request);
    if (step == "Pay" || step == "Cancel" || step == "Confirm") return Move(tx, customer, step, request);
    throw FormatError("The payment desk does not know this step.");
}

// Confirmed orders count too, because a client may confirm before the goods are delivered.
// Deferred ones don't.
const Order* PaymentDesk::FindPaid(Transaction& tx, std::string_view number) {
    return tx.ReadFirst<Order>("WHERE Number = ? AND State IN (?, ?)", number, PaymentState::Paid,
                               PaymentState::Confirmed);
}

// Only meaningful after BePaid has run. An order paid at 5000 has Decided = 8600, which gives 5000
// again.
std::int32_t PaymentDesk::TimeOf(const Order& order) {
    return order.Decided - ApprovalTime;
}

// An order is delivered once a purchase with its number exists, so it leaves this list as soon as
// Shop.cpp records one.
std::vector<const Order*> PaymentDesk::FindUndelivered(Transaction& tx, std::int64_t manager) {
    auto orders = tx.ReadAll<Order>("WHERE State IN (?, ?) AND Number NOT IN (SELECT TransactionId FROM purchases)",
                                    PaymentState::Paid, PaymentState::Deferred);
    std::erase_if(orders, [&](const Order* order) { return order->UserId != manager; });
    return orders;
}

static const PartnerEnd desk("PaymentDesk", [](Transaction& tx, const PartnerEnd::Visitor& customer,
                                               std::string_view step, const Json& wish) {
    return ToJson(PaymentDesk::Serve(tx, customer, step, FromJson<PaymentRequest>(wish)));
});
}
