#pragma once

#include "base/core/Process.h"
#include "base/engine/Texture.h"

#include <functional>

namespace tolvex {

// Captures the window's current content. Takes as long as a frame.
struct Screenshot {
    // Empty without a window.
    std::function<Pixels()> take;

    static Screenshot& Get() { return Process::Get<Screenshot>(); }
};

}
