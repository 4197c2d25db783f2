#include "base/ui/FocusHolder.h"

#include "base/ui/Button.h"
#include "base/ui/Pointers.h"

#include <algorithm>
#include <utility>

namespace tolvex::ui {

DESCRIBE(FocusHolder, Component) {}

bool FocusHolder::Holds(const SceneObject* object) const {
    for (; object; object = object->Parent())
        if (object == &Object()) return true;
    return false;
}

void FocusHolder::Shown() {
    SceneObject* const selected = Pointers::Get().SelectedObject();
    if (Holds(selected)) return;
    before = selected;
    isNew = true;
    Pointers::Get().SetSelectedObject(nullptr);
}

// Waits until the code that has shown the object has filled it.
void FocusHolder::LateFrame() {
    if (!std::exchange(isNew, false) || Pointers::Get().SelectedObject()) return;
    const std::vector<Button*> buttons = Object().GetComponentsInChildren<Button>();
    const auto main =
        std::ranges::find_if(buttons, [](const Button* button) { return button->isMain && button->Interactable(); });
    if (main != buttons.end()) Pointers::Get().SetSelectedObject(&(*main)->Object());
}

void FocusHolder::Hidden() {
    const Ref<SceneObject> heir = std::exchange(before, nullptr);
    if (!Holds(Pointers::Get().SelectedObject())) return; // the next popup has already taken the focus
    Pointers::Get().SetSelectedObject(heir && heir->ActiveInHierarchy() ? heir.Get() : nullptr);
}

}
