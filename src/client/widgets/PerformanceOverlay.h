#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Label;
}

// Shows frame rate and memory use in a corner of the screen, for developers.
class PerformanceOverlay : public Component {
public:
    // At most one exists.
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
