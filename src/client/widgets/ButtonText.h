#pragma once

#include "base/engine/SceneObject.h"
#include "base/ui/Label.h"

namespace tolvex {

// What a button of the kit says changes with what it will do.
inline void SetButtonText(const Component& button, const std::string& text) {
    button.Object().GetComponentInChildren<ui::Label>(Inactive::Include)->SetText(text);
}

}
