#pragma once

#include "base/engine/SceneObject.h"
#include "base/ui/Button.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"

namespace tolvex {

// Sets the text of a kit button.
inline void SetButtonText(const Component& button, const std::string& text) {
    button.Object().GetComponentInChildren<ui::Label>(Inactive::Include)->SetText(text);
}

// Sets whether this is the main button of its view.
inline void SetButtonIsMain(const Component& button, bool isMain) {
    const SceneObject& object = button.Object();
    object.GetComponent<ui::Button>()->isMain = isMain;
    object.Find("background")->GetComponent<ui::Sprite>()->SetSpriteName(isMain ? "mainButton" : "quietButton");
    for (const char* part : {"icon", "label"})
        object.Find(part)->GetComponent<ui::Widget>()->SetColor(ui::Ink::Named(isMain ? "onAccent" : "text"));
}
}
