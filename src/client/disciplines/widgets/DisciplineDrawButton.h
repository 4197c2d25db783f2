#pragma once

#include "base/engine/Component.h"
#include "client/disciplines/DisciplinesController.h"

#include <optional>

namespace tolvex {

class SingleCurrencyDisplay;
namespace ui {
class Pulse;
}

// Draws cards and shows the price: scrolls, or the price of the missing ones. Legendary scrolls can't be bought.
// Updates when the player's scrolls change.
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
    Ref<ui::Pulse> pulse; // only for the rarest scrolls
};

}
