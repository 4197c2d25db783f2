#pragma once

#include "base/engine/Component.h"

#include <cstdint>

namespace tolvex {

class NumberLerper;

// Cash and credits beside one another. By itself it shows what the player has and follows it; Init makes it a price.
class CurrencyPrice : public Component {
public:
    // Of a price only the amounts above 0 are shown.
    void Init(std::int32_t cashAmount, std::int32_t creditAmount, bool userCurrency = false);
    // A number that changes runs to its new value when it bounces.
    void UpdateValues(std::int32_t cashAmount, std::int32_t creditAmount, bool hideOnZero, bool bounce);
    void UpdateCurrencyExternal();

    void Shown() override;
    void Hidden() override;

    DESCRIBED(CurrencyPrice)

private:
    void Follow();
    void UpdateCurrencyFromSubscription(std::int64_t) { UpdateCurrencyExternal(); }
    static void Update(NumberLerper& number, std::int32_t amount, bool hideOnZero, bool bounce);

    Ref<NumberLerper> cash;
    Ref<NumberLerper> credits;
    bool syncedToTreasury = true;
    bool isFollowing = false;
    bool wasFilled = false;
};

}
