#pragma once

#include "base/ui/Sprite.h"

#include <span>

namespace tolvex::ui {

// Shows shares of a whole as slices of a disc: one sprite for each, all in one place, each a little darker than the one
// before it.
class PieChart : public Component {
public:
    // One number for each slice.
    void Setup(std::span<const int> values);

    DESCRIBED(PieChart)

private:
    std::vector<Ref<Sprite>> slices;
    float darkest = 0.4F; // of the first slice's brightness
};

}
