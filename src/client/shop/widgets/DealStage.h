#pragma once

#include "base/engine/Component.h"
#include "client/shop/offers/OfferData.h"

namespace tolvex {

class IAPStoreElement;
class RealtimeTimer;

// A single offer, with its own light and remaining time.
class DealStage : public Component {
public:
    struct Words {
        std::string timePrefix;
        std::string button;      // empty for the price
        std::string description; // empty for the offer's own description
    };
    void Show(const OfferData& offer, const Words& words, const Delegate<const IAPPointer&>& onBuy,
              const Delegate<>& onEnd);

    DESCRIBED(DealStage)

private:
    Ref<IAPStoreElement> product;
    Ref<RealtimeTimer> dealTimer;
};

}
