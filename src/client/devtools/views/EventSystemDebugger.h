#pragma once

#include "base/engine/Component.h"

#include <vector>

namespace tolvex {

namespace ui {
class Label;
}

// What every finger and the mouse touch just now, over the whole screen. For developers.
class EventSystemDebugger : public Component {
public:
    // There is one or none.
    static void ToggleDebugging(bool enabled);

    void Frame() override;

    DESCRIBED(EventSystemDebugger)

private:
    std::vector<Ref<ui::Label>> columns;
};

}
