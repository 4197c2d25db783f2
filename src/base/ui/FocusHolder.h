#pragma once

#include "base/engine/Component.h"

namespace tolvex::ui {

// While its object is in view the keys belong to what lies below it, and first to its main button. Afterwards they go back
// to whoever had them.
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
