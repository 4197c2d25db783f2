#pragma once

#include "base/core/Event.h"
#include "base/ui/DragTaker.h"
#include "base/ui/Panel.h"
#include "base/ui/PointerListener.h"

namespace tolvex::ui {

class ChildCentering;
class ProgressBar;

ENUMERATION(ScrollMovement, std::int32_t, Horizontal = 0, Vertical = 1, Unrestricted = 2);

// Scrolls the content of the panel on its object: by dragging, with momentum and a spring at the ends, by mouse wheel,
// scroll bars and code. It moves the panel's object and keeps the view in place.
class ScrollView : public Component, public PointerListener, public DragTaker {
public:
    ScrollMovement movement = ScrollMovement::Vertical;
    // The position of content that is smaller than the view, and after a reset.
    Pivot contentPivot = Pivot::TopLeft;
    bool restrictWithinPanel = true;
    // Content that fits can't be dragged.
    bool disableDragIfFits = true;
    bool smoothDragStart = true;
    float momentumAmount = 35;    // 0: stops when released
    float scrollWheelFactor = 90; // units for each step
    Ref<ProgressBar> horizontalScrollBar;
    Ref<ProgressBar> verticalScrollBar;

    Event<> onDragStarted;
    Event<> onDragFinished;
    Event<> onStoppedMoving;
    // Raised whenever the content was measured; true if it is larger than the view in a scroll direction.
    Event<bool> OnShouldMoveChanged;

    // The content's rectangle in the coordinates of the panel's object.
    Rect Bounds();
    bool ShouldMove();
    Panel* GetPanel() const { return panel.Get(); }
    // The part of the panel that limits the content.
    Rect View() const;

    // 0 is the left or upper end, 1 the opposite one.
    void SetDragAmount(float x, float y);
    void ResetPosition();
    // Waits for this frame's layouts: for content that has just been replaced.
    void ResetPositionLater() { resetDue = true; }
    // False if the content was already within its limits.
    bool RestrictWithinBounds(bool instant);
    void MoveRelative(Vector2 by);
    // Scrolls an area to the middle of the view, or as near as the ends allow.
    enum class Way : bool { Glide, Jump };
    void ScrollTo(const Area& area, Way way = Way::Glide, const Delegate<>& arrived = {});
    static void MovePanel(SceneObject& panel, Vector2 by);

    // Simulates a pointer.
    void Press(bool down);
    void Drag(Vector2 delta);
    bool IsDragging() const { return dragging; }
    Vector2 Momentum() const { return momentum; } // units per second
    void SetMomentum(Vector2 value) { momentum = value; }

    // From 0 at the left end to 1 at the right, and beyond while the content is dragged past an end.
    float GetCurrentScrollPosition();
    float currentScrollPos = 0; // used for content without a width
    float GetHorizontalScrollValue() const;
    // The first one below this object; null without one.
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
    std::uint64_t layout = 0; // the canvas's arrangement for the current bounds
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
