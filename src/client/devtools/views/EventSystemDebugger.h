#pragma once

#include "base/engine/Component.h"

#include <vector>

namespace tolvex {

namespace ui {
class Label;
}

// Shows over the whole screen what each finger and the mouse touch. For developers.
class EventSystemDebugger : public Component {
public:
    // Adds or removes the instance.
    static void ToggleDebugging(bool enabled);

    void Frame() override;

    DESCRIBED(EventSystemDebugger)

private:
    std::vector<Ref<ui::Label>> columns;
};

}
