#pragma once

#include "base/ui/Widget.h"

namespace tolvex::ui {

// Sets the colours of labels and pictures for one variant: champion or not, promoted or relegated.
class Tinter : public Component {
public:
    // Does nothing for a variant without a colour.
    void Tint(std::size_t variant);

    DESCRIBED(Tinter)

private:
    std::vector<Ref<Widget>> widgets;
    std::vector<Ink> colors;
};

}
