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

SceneObject* FocusHolder::OnlyButton() const {
    const std::vector<Button*> buttons = Object().GetComponentsInChildren<Button>();
    return buttons.size() == 1 ? &buttons.front()->Object() : nullptr;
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
    Pointers::Get().SetSelectedObject(OnlyButton());
}

void FocusHolder::Hidden() {
    SceneObject* const selected = Pointers::Get().SelectedObject();
    const Ref<SceneObject> heir = std::exchange(before, nullptr);
    if (selected && !Holds(selected)) return;
    Pointers::Get().SetSelectedObject(heir && heir->ActiveInHierarchy() ? heir.Get() : nullptr);
}

}
