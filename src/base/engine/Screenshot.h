#pragma once

#include "base/core/Process.h"
#include "base/engine/Texture.h"

#include <functional>

namespace tolvex {

// What the window shows now. It costs as much as a frame.
struct Screenshot {
    // Empty in a program without a window.
    std::function<Pixels()> take;

    static Screenshot& Get() { return Process::Get<Screenshot>(); }
};

}
