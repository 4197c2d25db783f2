#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Shows an item of the gym in the picture beside it. Each is photographed once, in the look of its tier.
class ItemPicture : public Component {
public:
    std::int16_t item = 0; // shown from the start

    void Show(std::int16_t itemId);

    // The item in a studio, as large as the picture, whatever its size is. Null for one that has no template.
    static SceneObject* MakeModel(std::int16_t itemId);
    // A gym from the outside, in the same place.
    static SceneObject* MakeGym(std::uint8_t gymId);
    // Round its middle, in degrees.
    static void TurnModel(SceneObject& item, float angle);

    void Started() override;

    DESCRIBED(ItemPicture)

private:
    std::int16_t shown = 0;
};

}
