/*
 * Puts an offer into a product element and runs its countdown, which calls onEnd at zero. An offer
 * without an expiration time hides the timer, and onEnd is then not called from here.
 */
#include "client/shop/widgets/DealStage.h"

#include "client/shop/widgets/IAPStoreElement.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

DESCRIBE(DealStage, Component) {
    FIELDS(product, dealTimer);
}

void DealStage::Show(const OfferData& offer, const Words& words, const Delegate<const IAPPointer&>& onBuy,
                     const Delegate<>& onEnd) {
    product->Init(offer.BundleData, onBuy,
                  {offer.Title(), words.description.empty() ? offer.Description() : words.description, words.button});
    dealTimer->Object().SetActive(offer.DealExpirationTime.has_value());
    if (offer.DealExpirationTime)
        dealTimer->StartupNewCountdown(*offer.DealExpirationTime, words.timePrefix, {{0, onEnd}});
}

}
