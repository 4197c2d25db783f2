#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Catches presses for a moment after it has appeared: they were meant for what was in the same place before. Lies on a
// button, or on a whole page.
class LatePresses : public Component {
public:
    void Shown() override;
    // Does it again, when a button has changed on a page that stays.
    void Begin();

    DESCRIBED(LatePresses)

private:
    void End();
};

}
