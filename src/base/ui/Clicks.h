#pragma once

#include "base/core/Event.h"
#include "base/engine/SceneObject.h"

namespace tolvex::ui {

// Reports all clicks, by pointer or key: Process::Get<ui::Clicks>().
struct Clicks {
    // Raised before the object handles the click, since that may destroy it.
    Event<SceneObject&> onClicked;
};

}
