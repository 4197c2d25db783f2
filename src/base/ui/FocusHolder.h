#pragma once

#include "base/engine/Component.h"

namespace tolvex::ui {

// While its object is visible, keyboard focus stays below it and begins at its main button. Afterwards the focus
// returns to the previous object.
class FocusHolder : public Component {
public:
    void Shown() override;
    void Hidden() override;
    void LateFrame() override;

    DESCRIBED(FocusHolder)

private:
    bool Holds(const SceneObject* object) const;

    Ref<SceneObject> before;
    bool isNew = false;
};

}
