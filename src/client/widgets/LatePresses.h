#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Catches presses for a moment after it has appeared: they were meant for what was in the same place before. Lies on a
// button, or on a whole page.
class LatePresses : public Component {
public:
    void Shown() override;

    DESCRIBED(LatePresses)

private:
    void Catch(bool catches);
};

}
