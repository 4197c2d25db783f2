#pragma once

#include "base/ui/Area.h"
#include "base/ui/PointerListener.h"

namespace tolvex::ui {

// On or off. Of the toggles below one parent that share a group, one is on.
class Toggle : public Component, public PointerListener {
public:
    // Seen while it is on, and while it is off.
    Ref<SceneObject> mark;
    Ref<SceneObject> offMark;
    int group = 0;
    bool canBeNone = false; // a pressed toggle of a group may go off
    bool interactable = true;
    Event<> onChange;

    bool Value() const { return value; }
    void SetValue(bool on, bool notify = true);

    void Created() override;
    void OnClick() override;
    bool OnKey(Key key) override;
    bool TakesKeys() const override { return interactable; }

    DESCRIBED(Toggle)

private:
    void Show();

    bool value = false;
};

}
