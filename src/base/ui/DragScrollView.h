#pragma once

#include "base/engine/Component.h"
#include "base/ui/DragTaker.h"
#include "base/ui/PointerListener.h"

namespace tolvex::ui {

class ScrollView;

// Lets drags and the wheel over its object move a scroll view that does not lie above it.
class DragScrollView : public Component, public DragTaker, public PointerListener {
public:
    Ref<ScrollView> scrollView;

    void Created() override;

    void OnTouched(bool down) override;
    bool WantsDrag(Vector2 moved) const override;
    void OnDragTaken() override;
    void OnDragMoved(Vector2 delta) override;
    void OnDragLeft() override;
    bool OnScroll(Vector2 steps) override;

    DESCRIBED(DragScrollView)

protected:
    // Takes the scroll view above when the template named none.
    virtual void FindScrollView();
};

}
