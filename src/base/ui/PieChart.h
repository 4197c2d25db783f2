#pragma once

#include "base/engine/Template.h"
#include "base/ui/Sprite.h"

#include <span>

namespace tolvex::ui {

// Shows shares of a whole as slices of a disc, clockwise from the top, each a little darker than the one before it.
class PieChart : public Component {
public:
    void Setup(std::span<const int> values);
    // Of the slice for this value, so that its name can wear it.
    Color ColorOf(std::size_t index) const { return slices[index]->Color(); }

    DESCRIBED(PieChart)

private:
    TemplateOf<Sprite> slice;
    float darkest = 0.4F; // of the first slice's brightness
    std::vector<Ref<Sprite>> slices;
};

}
