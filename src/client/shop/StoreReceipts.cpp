// The proof of purchase for each store. The server checks it.
#include "client/shop/EngineIAPStore.h"

#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "client/partners/zaze/IZazePlatform.h"

namespace tolvex {

namespace {

// Goes into the Google receipt as it is; it isn't read from the store's record.
constexpr const char* PackageName = "com.tolvex.hollowgrip";
constexpr std::int64_t TicksPerMillisecond = TimeSpan::TicksPerSecond / 1000;
// The largest time since the Unix epoch that still fits into a DateTime. Checking against it
// before the multiplication also keeps the tick count from overflowing.
constexpr std::int64_t LatestMilliseconds = (DateTime::MaxTicks - DateTime::UnixEpochTicks) / TicksPerMillisecond;

// The initial values are what the server gets for fields that can't be read from the receipt. The
// time is then the moment at which this object was created.
struct GoogleReceipt {
    std::string orderId;
    std::string purchaseToken;
    std::int64_t purchaseTimeTicks = DateTime::UtcNow().Ticks;
    std::uint8_t purchaseState = 1;
    bool acknowledged = false;
};

// Accepts the flag as a bool, as text or as a number: true, "TRUE" and 1 count as true, while 0,
// "yes" and empty text count as false.
bool IsTrue(const Json& value) {
    if (value.IsBool()) return value.AsBool();
    const std::string text = value.ToText();
    const auto number = ReadText<std::int64_t>(text);
    return Text::EqualsIgnoringCase(text, "true") || (number && *number != 0);
}

// The store's record is text within the payload, which is text within the receipt. False when there is none for this
// product.
bool TryExtractGoogleReceiptFields(const std::string& receipt, const std::string& productId, GoogleReceipt& fields) {
    try {
        // Each layer is a string that holds JSON, so it has to be parsed again: the receipt gives
        // "Payload", and the payload gives "json", the record itself.
        const Json payload = Json::Parse(Json::Parse(receipt)["Payload"].AsText());
        const Json purchase = Json::Parse(payload["json"].AsText());
        fields.orderId = purchase["orderId"].AsText();
        fields.purchaseToken = purchase["purchaseToken"].AsText();
        const std::string& product = purchase["productId"].AsText();
        // A record that names no product is accepted. Only one that names a different product is
        // refused.
        if (!product.empty() && product != productId) return false;
        const auto milliseconds = ReadText<std::int64_t>(purchase["purchaseTime"].ToText());
        // A time that is unreadable, negative or too late is skipped, and the initial value stays.
        // The rest of the record is still used.
        if (milliseconds && *milliseconds >= 0 && *milliseconds <= LatestMilliseconds)
            fields.purchaseTimeTicks = DateTime::UnixEpochTicks + *milliseconds * TicksPerMillisecond;
        if (const auto state = ReadText<std::uint8_t>(purchase["purchaseState"].ToText()))
            fields.purchaseState = *state;
        fields.acknowledged = IsTrue(purchase["acknowledged"]);
    } catch (const std::exception&) {
        // Malformed JSON at any layer ends up here, so the caller can try the plain text search
        // instead of handling an exception.
        return false;
    }
    // One of the two IDs is enough to count as a record.
    return !fields.purchaseToken.empty() || !fields.orderId.empty();
}

// Empty for a receipt without a payload.
std::string PayloadOf(const std::string& receipt) {
    // The receipt may be something other than JSON. The caller only wants an optional extra, so a
    // parsing error becomes empty text.
    try {
        return Json::Parse(receipt)["Payload"].AsText();
    } catch (const std::exception&) {
        return {};
    }
}

// Finds the value after a name in text that isn't JSON.
void TryExtractLegacyColonSplitReceipt(const std::string& receipt, const char* name, std::string& value) {
    // With the colon as separator, a name stands at the end of one segment and its value at the
    // start of the next. For example, \"orderId\":\"A1\",\"x\" gives the segments \"orderId\" and
    // \"A1\",\"x\".
    const auto segments = Text::Split(receipt, ':');
    // Stops before the last segment, because a name there has no value after it. If the name isn't
    // found, the value stays as the caller passed it.
    for (std::size_t i = 1; i + 1 < segments.size(); ++i) {
        if (segments[i].find(name) == std::string_view::npos) continue;
        const std::string_view next = segments[i + 1];
        // Starts after the first quote. Without a quote, the minimum picks the last character and
        // the text becomes empty. For an empty segment, size() - 1 wraps around to npos and adding
        // one gives 0, which is a valid start.
        std::string_view text = next.substr(std::min(next.find('"'), next.size() - 1) + 1);
        text = text.substr(0, text.find('"'));
        while (text.starts_with('\\'))
            text.remove_prefix(1);
        while (text.ends_with('\\'))
            text.remove_suffix(1);
        value = text;
        return;
    }
}

}

std::string AppleIAPStore::GetOrderReceipt(const StoreOrder& order, const StoreProduct*) const {
    // Without the signed transaction, the order's older receipt is passed on unchanged, not
    // wrapped in the JSON object built below.
    if (order.jwsRepresentation.empty()) {
        Log::w("Apple purchase JWS missing for product " + order.productId + ", falling back to app receipt",
               LogGroup::Iap);
        return order.receipt;
    }
    // Carries the signed transaction as the payload and the older app receipt beside it. If the
    // order has no separate app receipt, the payload is taken out of its general receipt, and that
    // may be empty.
    return Json(
               Json::Object{{"Store", "AppleAppStore"},
                            {"TransactionID", order.transactionId},
                            {"Payload", order.jwsRepresentation},
                            {"PreviousPayload", order.appReceipt.empty() ? PayloadOf(order.receipt) : order.appReceipt},
                            {"ReceiptType", "StoreKit2JWS"}})
        .Dump();
}

std::string GooglePlayIAPStore::GetOrderReceipt(const StoreOrder& order, const StoreProduct* product) const {
    // The store's own ID is preferred, since it is compared with the ID in the store's record. The
    // order's ID stands in when the product isn't known.
    const std::string productId = product ? product->storeSpecificId : order.productId;
    GoogleReceipt fields;
    // The plain text search can only fill in the two IDs. The time, state and acknowledgement keep
    // the values they had, which are the initial ones unless the first attempt got far enough to
    // read them.
    if (!TryExtractGoogleReceiptFields(order.receipt, productId, fields)) {
        TryExtractLegacyColonSplitReceipt(order.receipt, "orderId", fields.orderId);
        TryExtractLegacyColonSplitReceipt(order.receipt, "purchaseToken", fields.purchaseToken);
    }
    return Json(Json::Object{{"orderId", fields.orderId},
                             {"packageName", PackageName},
                             {"productId", productId},
                             {"purchaseTime", fields.purchaseTimeTicks},
                             {"purchaseState", fields.purchaseState},
                             {"purchaseToken", fields.purchaseToken},
                             {"acknowledged", fields.acknowledged}})
        .Dump();
}

std::string ZazeIAPStore::GetOrderReceipt(const StoreOrder& order, const StoreProduct*) const {
    // The platform can be null. The user ID is then empty, but the receipt is still built.
    const IZazePlatform* const platform = ZazePlatform();
    return Json(Json::Object{{"dateTimeUTC", DateTime::UtcNow().ToText()},
                             {"zazeGameUserId", platform ? platform->GameUserId() : std::string()},
                             {"productId", order.productId},
                             {"transactionId", order.transactionId}})
        .Dump();
}

std::string EditorIAPStore::GetOrderReceipt(const StoreOrder& order, const StoreProduct* product) const {
    // The product can be null. A default one then supplies the title, price and currency, so the
    // receipt has the same fields either way.
    const PaymentProduct metadata = product ? product->metadata : PaymentProduct();
    return Json(Json::Object{{"productTitle", metadata.Id},
                             {"productId", order.productId},
                             {"transactionId", order.transactionId},
                             {"dateTimeUTC", DateTime::UtcNow().ToText()},
                             {"price", metadata.Price.ToDouble()},
                             {"priceString", metadata.PriceText()},
                             {"currencyIsoCode", metadata.Currency},
                             {"validReceipt", true}})
        .Dump();
}

}
