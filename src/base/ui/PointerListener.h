#pragma once

#include "base/engine/Input.h"
#include "base/engine/Math.h"

namespace tolvex {
class SceneObject;
}

namespace tolvex::ui {

// What the components of an object hear about pointers and keys: the object that is touched, and for keys, text and
// selection the one that is selected.
class PointerListener {
public:
    virtual void OnHover(bool /*over*/) {}
    virtual void OnPress(bool /*down*/) {}
    virtual void OnClick() {}
    virtual void OnDoubleClick() {}
    virtual void OnSelect(bool /*selected*/) {}
    virtual void OnDragStart() {}
    // In units of the user interface.
    virtual void OnDrag(Vector2 /*delta*/) {}
    virtual void OnDragEnd() {}
    // A pointer that is held by another object comes over this one and leaves it again.
    virtual void OnDragOver(SceneObject& /*dragged*/) {}
    virtual void OnDragOut(SceneObject& /*dragged*/) {}
    virtual void OnDrop(SceneObject& /*dragged*/) {}
    // These answer whether they used it; if not, the wheel goes on to what lies above in the tree, and a key may move the
    // selection.
    virtual bool OnScroll(Vector2 /*steps*/) { return false; }
    virtual bool OnKey(Key /*key*/) { return false; }
    virtual void OnInput(const std::string& /*typed*/) {}
    // Whether keys may select it.
    virtual bool TakesKeys() const { return false; }

protected:
    ~PointerListener() = default;
};

}
