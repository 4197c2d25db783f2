/*
 * Fills the DescribePurchase hook, which builds an analytics report first from the data inside the
 * purchase and then, if the purchase belongs to a known IAP, from that IAP's row and the place
 * where it was last bought.
 */
#include "client/partners/analytics/IAnalyticsProvider.h"
#include "client/shop/IAPController.h"

// The analytics data of a purchase.
namespace tolvex {

FILL_HOOK(DescribePurchase, [](const Purchase& purchase) {
    PurchaseReport report{.productId = purchase.tolvexProduct.productId,
                          .transactionId = purchase.transactionId,
                          .productStoreId = purchase.tolvexProduct.productId};
    if (const auto& localization = purchase.tolvexProduct.localization) {
        report.price = localization->price;
        report.currencyCode = localization->isoCurrencyCode;
    }
    const IAPPointer iap = IAPController::Get().GetIAPByPurchase(purchase);
    // Without an IAP the report keeps the product id as its productStoreId, and the USD price,
    // category and placement stay at their defaults.
    if (!iap) return report;
    report.productStoreId = iap->Row().NameEn();
    report.priceUSD = iap->Row().ReferencePriceUSD;
    report.category = Enumeration::Name(iap->Type());
    report.purchaseLocation = Enumeration::Name(iap->LastPurchaseLocation);
    report.purchasePlacement = Enumeration::Name(iap->LastPurchasePlacement);
    report.isSubscription = iap->Type() == IapType::Subscription || iap->Type() == IapType::SeasonalFightPass;
    return report;
});

}
