#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Catches presses for a moment after it has appeared: they were meant for what was in the same place before. Lies on a
// button, or on a whole page.
class LatePresses : public Component {
public:
    void Shown() override;
    // Starts again, for a button that changes while its page stays open.
    void Begin();

    DESCRIBED(LatePresses)

private:
    void End();
};

}
