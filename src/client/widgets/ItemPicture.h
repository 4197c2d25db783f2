#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Shows a gym item in the picture on the same object. Each item is rendered once, in the look of its tier.
class ItemPicture : public Component {
public:
    std::int16_t item = 0; // shown at start

    void Show(std::int16_t itemId);

    // The item's model in a studio, scaled to fill the picture. Null if the item has no template.
    static SceneObject* MakeModel(std::int16_t itemId);
    // The same for a gym's empty room.
    static SceneObject* MakeGym(std::uint8_t gymId);
    // Rotates the model around its center, in degrees.
    static void TurnModel(SceneObject& item, float angle);

    void Started() override;

    DESCRIBED(ItemPicture)

private:
    std::int16_t shown = 0;
};

}
