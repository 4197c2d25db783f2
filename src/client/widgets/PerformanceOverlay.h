#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Label;
}

// How many frames a second the game draws, and how much memory it holds, in a corner of the screen. For developers.
class PerformanceOverlay : public Component {
public:
    // There is one or none.
    static void Show(bool shown);
    static bool IsShown();

    void Frame() override;

    DESCRIBED(PerformanceOverlay)

private:
    Ref<ui::Label> figures;
    int frames = 0;
    double since = 0;
};

}
