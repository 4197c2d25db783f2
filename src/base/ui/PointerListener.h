#pragma once

#include "base/engine/Input.h"
#include "base/engine/Math.h"

namespace tolvex {
class SceneObject;
}

namespace tolvex::ui {

// Pointer and key events for the components of an object. Pointer events go to the touched object; key, text and
// selection events to the selected one.
class PointerListener {
public:
    virtual void OnHover(bool /*over*/) {}
    virtual void OnPress(bool /*down*/) {}
    virtual void OnClick() {}
    virtual void OnDoubleClick() {}
    virtual void OnSelect(bool /*selected*/) {}
    virtual void OnDragStart() {}
    // In UI units.
    virtual void OnDrag(Vector2 /*delta*/) {}
    virtual void OnDragEnd() {}
    // Another object is dragged over this one, or away from it.
    virtual void OnDragOver(SceneObject& /*dragged*/) {}
    virtual void OnDragOut(SceneObject& /*dragged*/) {}
    // These return true if they handled the event; otherwise the wheel event goes to the next object above in the tree,
    // and a key may move the selection.
    virtual bool OnScroll(Vector2 /*steps*/) { return false; }
    virtual bool OnKey(Key /*key*/) { return false; }
    virtual void OnInput(const std::string& /*typed*/) {}
    // True if it can be selected with keys.
    virtual bool TakesKeys() const { return false; }

protected:
    ~PointerListener() = default;
};

}
