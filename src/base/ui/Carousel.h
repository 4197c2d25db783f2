#pragma once

#include "base/ui/DragTaker.h"
#include "base/ui/PointerListener.h"
#include "base/ui/Widget.h"

namespace tolvex::ui {

// Its children are cards, of which the middle one is the largest. The others get smaller and dimmer to both sides. A
// drag, the mouse wheel or CenterOn moves another card to the middle.
class Carousel : public Widget, public PointerListener, public DragTaker {
public:
    Vector2 middle{560, 890};
    Vector2 beside{330, 740};
    Vector2 last{270, 640};
    float gap = 34;

    // The index of the centred child; -1 when a drag begins.
    Event<int> onCenter;

    int Centered() const { return centered; }
    // `atOnce` skips the animation, for new content.
    void CenterOn(int index, bool atOnce = false);

    void Created() override;
    void LateFrame() override;

    bool WantsDrag(Vector2 moved) const override;
    void OnDragTaken() override;
    void OnDragMoved(Vector2 delta) override;
    void OnDragLeft() override;
    bool OnScroll(Vector2 steps) override;

    DESCRIBED(Carousel)

private:
    int Count() const;
    void PlaceCards();

    int centered = -1;
    float position = 0; // the index of the centred card; a fraction between two cards
    bool dragging = false;
};

}
