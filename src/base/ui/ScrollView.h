#pragma once

#include "base/core/Event.h"
#include "base/ui/DragTaker.h"
#include "base/ui/Panel.h"
#include "base/ui/PointerListener.h"

namespace tolvex::ui {

class ChildCentering;
class ProgressBar;

ENUMERATION(ScrollMovement, std::int32_t, Horizontal = 0, Vertical = 1, Unrestricted = 2, Custom = 3);

// Moves what lies in the panel on its object: by drags, with momentum and a spring at the ends, by the wheel, by its scroll
// bars and from code. It moves the panel's object and keeps the view in place.
class ScrollView : public Component, public PointerListener, public DragTaker {
public:
    ScrollMovement movement = ScrollMovement::Vertical;
    Vector2 customMovement{1, 0}; // for Custom: the part of a drag that the content follows on each axis
    // Where content lies that is smaller than the view, and where a reset puts it.
    Pivot contentPivot = Pivot::TopLeft;
    bool restrictWithinPanel = true;
    // Content that fits does not move.
    bool disableDragIfFits = true;
    bool smoothDragStart = true;
    float momentumAmount = 35;    // 0: it stops when it is let go
    float scrollWheelFactor = 90; // units for a step
    Ref<ProgressBar> horizontalScrollBar;
    Ref<ProgressBar> verticalScrollBar;

    Event<> onDragStarted;
    Event<> onDragFinished;
    Event<> onMomentumMove;
    Event<> onStoppedMoving;
    // Whether the content is larger than the view on an axis on which it moves; each time its bounds are measured.
    Event<bool> OnShouldMoveChanged;

    // The content's rectangle in the space of the panel's object.
    Rect Bounds();
    void InvalidateBounds() { boundsDue = true; }
    bool ShouldMove();
    Panel* GetPanel() const { return panel.Get(); }
    // The part of the panel in which the content is kept.
    Rect View() const;

    // 0 is the left or upper end, 1 the other.
    void SetDragAmount(float x, float y);
    void ResetPosition();
    // When this frame's layouts are done: for content that has just been replaced.
    void ResetPositionLater() { resetDue = true; }
    // False when the content lay within its limits.
    bool RestrictWithinBounds(bool instant);
    void MoveRelative(Vector2 by);
    // Brings an area of its content to the middle of the view, or as near as the ends of the content allow.
    enum class Way : bool { Glide, Jump };
    void ScrollTo(const Area& area, Way way = Way::Glide, const Delegate<>& arrived = {});
    static void MovePanel(SceneObject& panel, Vector2 by);

    // What a pointer does, from code.
    void Press(bool down);
    void Drag(Vector2 delta);
    bool IsDragging() const { return dragging; }
    Vector2 Momentum() const { return momentum; } // units a second
    void SetMomentum(Vector2 value) { momentum = value; }

    // Runs from 0 at the left end to 1 at the right, and beyond while the content is dragged past an end.
    float GetCurrentScrollPosition();
    float currentScrollPos = 0; // given for content without a width
    float GetHorizontalScrollValue() const;
    // The first one below; null when there is none.
    ChildCentering* CenterOnChild();

    void Created() override;
    void Shown() override;
    void Hidden() override;
    void LateFrame() override;

    void OnTouched(bool down) override { Press(down); }
    bool WantsDrag(Vector2 moved) const override;
    void OnDragTaken() override;
    void OnDragMoved(Vector2 delta) override { Drag(delta); }
    void OnDragLeft() override;
    bool OnScroll(Vector2 steps) override;

    DESCRIBED(ScrollView)

private:
    void Settle();
    void UpdateScrollBars();
    void FollowScrollBars();
    Vector2 Allowed(Vector2 delta) const;
    bool MovesAcross() const { return movement != ScrollMovement::Vertical; }
    bool MovesUpwards() const { return movement != ScrollMovement::Horizontal; }

    Ref<Panel> panel;
    Ref<ChildCentering> centerOnChild;
    Rect bounds;
    std::uint64_t layout = 0; // the canvas' arrangement that the bounds were measured in
    bool boundsDue = true;
    bool resetDue = true;
    bool pressed = false;
    bool dragging = false;
    bool moving = false;
    bool skipsNextMove = false;
    bool settingBars = false;
    bool shouldMove = false;
    Vector2 momentum;
    Vector2 movedThisFrame;
};

}
