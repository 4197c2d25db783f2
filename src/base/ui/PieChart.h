#pragma once

#include "base/engine/Template.h"
#include "base/ui/Sprite.h"

#include <span>

namespace tolvex::ui {

// A pie chart: slices go clockwise from the top, each a little darker than the one before.
class PieChart : public Component {
public:
    void Setup(std::span<const int> values);
    // The colour of a slice, for its label.
    Color ColorOf(std::size_t index) const { return slices[index]->Color(); }

    DESCRIBED(PieChart)

private:
    TemplateOf<Sprite> slice;
    float darkest = 0.4F; // relative to the first slice's brightness
    std::vector<Ref<Sprite>> slices;
};

}
