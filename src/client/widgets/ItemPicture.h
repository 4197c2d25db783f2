#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Shows an item of the gym in the picture beside it. Each is photographed once, in the look of its tier.
class ItemPicture : public Component {
public:
    void Show(std::int16_t itemId);

    DESCRIBED(ItemPicture)

private:
    std::int16_t shown = 0;
};

}
