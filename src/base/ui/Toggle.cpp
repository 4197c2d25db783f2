/*
 * Switches a value by click, key or code, shows the matching mark and keeps the toggles of a group
 * exclusive.
 */
#include "base/ui/Toggle.h"

#include "base/ui/TouchArea.h"

namespace tolvex::ui {

DESCRIBE(Toggle, Component) {
    OPTIONAL_FIELDS(mark, offMark);
    FIELDS(value, group, canBeNone, interactable);
    d.Field("change", &Toggle::onChange);
}

void Toggle::Created() {
    Object().GetOrAddComponent<TouchArea>();
    Show();
}

void Toggle::Show() {
    if (mark) mark->SetActive(value);
    if (offMark) offMark->SetActive(!value);
}

void Toggle::SetValue(bool on) {
    Set(on, true);
}

void Toggle::SetValueSilently(bool on) {
    Set(on, false);
}

void Toggle::Set(bool on, bool notify) {
    if (on == value) return;
    value = on;
    Show();
    const SceneObject* parent = Object().Parent();
    // Switching off skips this branch, so the calls for the others go no deeper. They raise their
    // events before this toggle does, when its own value is already on.
    if (on && group != 0 && parent)
        for (Toggle* other : parent->GetComponentsInChildren<Toggle>(Inactive::Include))
            if (other != this && other->group == group) other->Set(false, notify);
    if (notify) onChange.RaiseEach();
}

void Toggle::OnClick() {
    // The active toggle of a group ignores clicks unless none may be on.
    if (!interactable || (value && group != 0 && !canBeNone)) return;
    SetValue(!value);
}

bool Toggle::OnKey(Key key) {
    if (key != Key::Enter && key != Key::Space) return false;
    OnClick();
    return true;
}

}
