#pragma once

#include "base/ui/Widget.h"

namespace tolvex::ui {

// Gives labels and pictures the colours of one variant: champion or not, promoted or relegated.
class Tinter : public Component {
public:
    // A variant without a colour changes nothing.
    void Tint(std::size_t variant);

    DESCRIBED(Tinter)

private:
    std::vector<Ref<Widget>> widgets;
    std::vector<Ink> colors;
    bool keepsAlpha = false; // of each widget
};

}
