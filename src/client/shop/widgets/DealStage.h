#pragma once

#include "base/engine/Component.h"
#include "client/shop/offers/OfferData.h"

namespace tolvex {

class IAPStoreElement;
class RealtimeTimer;

// An offer by itself, in its own light, and how long it lasts.
class DealStage : public Component {
public:
    struct Words {
        std::string timePrefix;
        std::string button;      // empty for the price
        std::string description; // empty for that of the offer
    };
    void Show(const OfferData& offer, const Words& words, const Delegate<const IAPPointer&>& onBuy, const Delegate<>& onEnd);

    DESCRIBED(DealStage)

private:
    Ref<IAPStoreElement> product;
    Ref<RealtimeTimer> dealTimer;
};

}
