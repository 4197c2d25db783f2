#pragma once

#include "base/engine/Component.h"

#include <cstdint>

namespace tolvex {

class NumberLerper;

// Cash and credits side by side. By default it shows the player's balance and updates itself; Init turns it into a
// price.
class CurrencyPrice : public Component {
public:
    // A price shows only the amounts above 0.
    void Init(std::int32_t cashAmount, std::int32_t creditAmount, bool userCurrency = false);
    struct Look {
        bool hideOnZero = false;
        bool bounce = false; // a changed number counts up or down to its new value
    };
    void UpdateValues(std::int32_t cashAmount, std::int32_t creditAmount, Look look);
    void UpdateCurrencyExternal();

    void Shown() override;
    void Hidden() override;

    DESCRIBED(CurrencyPrice)

private:
    void Follow();
    void UpdateCurrencyFromSubscription(std::int64_t) { UpdateCurrencyExternal(); }
    static void Update(NumberLerper& number, std::int32_t amount, Look look);

    Ref<NumberLerper> cash;
    Ref<NumberLerper> credits;
    bool syncedToTreasury = true;
    bool isFollowing = false;
    bool wasFilled = false;
};

}
