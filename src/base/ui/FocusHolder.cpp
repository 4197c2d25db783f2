#include "base/ui/FocusHolder.h"

#include "base/ui/Button.h"
#include "base/ui/Pointers.h"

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

// Waits until the code that has shown the object has filled it. Meanwhile, the popup that it replaces may have given the
// focus back to the page behind.
void FocusHolder::LateFrame() {
    if (!std::exchange(isNew, false) || Holds(Pointers::Get().SelectedObject())) return;
    const std::vector<Button*> buttons = Object().GetComponentsInChildren<Button>();
    Pointers::Get().SetSelectedObject(buttons.size() == 1 ? &buttons.front()->Object() : nullptr);
}

void FocusHolder::Hidden() {
    SceneObject* const selected = Pointers::Get().SelectedObject();
    const Ref<SceneObject> heir = std::exchange(before, nullptr);
    if (selected && !Holds(selected)) return;
    Pointers::Get().SetSelectedObject(heir && heir->ActiveInHierarchy() ? heir.Get() : nullptr);
}

}
