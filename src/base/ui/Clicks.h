#pragma once

#include "base/core/Event.h"
#include "base/engine/SceneObject.h"

namespace tolvex::ui {

// For those who follow what is clicked everywhere, by pointer or key: Process::Get<ui::Clicks>().
struct Clicks {
    // The object answers after that, which may be its end.
    Event<SceneObject&> onClicked;
};

}
