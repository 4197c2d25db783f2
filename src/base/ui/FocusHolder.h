#pragma once

#include "base/engine/Component.h"

namespace tolvex::ui {

// While its object is visible, keyboard focus stays below it. If there is only one button, the focus begins there. Players
// choose among several themselves, so that Enter neither buys nor answers by accident; a button that only continues can
// have its own holder. Afterwards the focus returns to the previous object.
class FocusHolder : public Component {
public:
    // Null if there are several, or none.
    SceneObject* OnlyButton() const;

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
