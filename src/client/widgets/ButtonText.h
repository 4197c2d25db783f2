#pragma once

#include "base/engine/SceneObject.h"
#include "base/ui/Button.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"

namespace tolvex {

// What a button of the kit says changes with what it will do.
inline void SetButtonText(const Component& button, const std::string& text) {
    button.Object().GetComponentInChildren<ui::Label>(Inactive::Include)->SetText(text);
}

// Whether it is now the one next sensible step of its view, which Enter takes, or one of the others.
inline void SetButtonIsMain(const Component& button, bool isMain) {
    const SceneObject& object = button.Object();
    object.GetComponent<ui::Button>()->isMain = isMain;
    object.Find("background")->GetComponent<ui::Sprite>()->SetSpriteName(isMain ? "mainButton" : "quietButton");
    for (const char* part : {"icon", "label"})
        object.Find(part)->GetComponent<ui::Widget>()->SetColor(ui::Ink::Named(isMain ? "onAccent" : "text"));
}
}
