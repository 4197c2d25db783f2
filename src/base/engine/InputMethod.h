#pragma once

#include "base/engine/Math.h"

#include <optional>
#include <string>

namespace tolvex {

// Connects the selected text field with the desktop's input method, which composes letters from several keys.
struct InputMethod {
    // The lower end of the caret in window pixels, from the lower left corner; empty while no text field is selected.
    std::optional<Vector2> caret;
    // The text that is being composed. The field shows it until the final text arrives.
    std::string composition;
    // Something interrupted the composition, so the field kept it as it was. The input method must forget it.
    bool isInterrupted = false;
};

}
