#pragma once

#include "base/ui/Area.h"
#include "base/ui/PointerListener.h"

namespace tolvex::ui {

// A switch. In a group below the same parent, exactly one toggle is on.
class Toggle : public Component, public PointerListener {
public:
    // Visible while it is on, or off.
    Ref<SceneObject> mark;
    Ref<SceneObject> offMark;
    int group = 0;
    bool canBeNone = false; // allows switching off the last toggle of a group
    bool interactable = true;
    Event<> onChange;

    bool Value() const { return value; }
    void SetValue(bool on);
    void SetValueSilently(bool on); // without onChange

    void Created() override;
    void OnClick() override;
    bool OnKey(Key key) override;
    bool TakesKeys() const override { return interactable; }

    DESCRIBED(Toggle)

private:
    void Show();
    void Set(bool on, bool notify);

    bool value = false;
};

}
