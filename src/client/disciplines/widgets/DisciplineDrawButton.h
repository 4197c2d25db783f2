#pragma once

#include "base/engine/Component.h"
#include "client/disciplines/DisciplinesController.h"

#include <optional>

namespace tolvex {

class SingleCurrencyDisplay;

// Draws cards, and says what that costs: scrolls, or what the missing ones cost. Legendary ones are not for sale. It follows
// the player's scrolls.
class DisciplineDrawButton : public Component {
public:
    void Setup(const DisciplineDrawOption& drawn, bool isAllowedNow);
    void Shown() override { Follow(true); }
    void Hidden() override { Follow(false); }

    DESCRIBED(DisciplineDrawButton)

private:
    void Follow(bool follow);
    void UpdateAvailability();
    void HandleScrolls(std::int64_t) { UpdateAvailability(); }

    std::optional<DisciplineDrawOption> option;
    bool isAllowed = true;
    Ref<SingleCurrencyDisplay> cost;
    Ref<SceneObject> fullyAvailableFX;
};

}
