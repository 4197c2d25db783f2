#pragma once

#include "base/core/Event.h"
#include "base/engine/SceneObject.h"

namespace tolvex::ui {

// Reports all clicks, by pointer or key: Process::Get<ui::Clicks>().
struct Clicks {
    // Raised before the object handles the click, since that may destroy it.
    Event<SceneObject&> onClicked;
    // Set it when the player has paid for something or opened a menu. The second click of a double click then does
    // nothing, so it neither buys again nor closes the menu.
    bool countsOnce = false;
};

}
