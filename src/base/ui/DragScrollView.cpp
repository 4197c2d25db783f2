/*
 * Passes touches, drags and the wheel on to a scroll view. Created adds a touch area to the object
 * and, if no view was named, looks for one among its parents.
 */
#include "base/ui/DragScrollView.h"

#include "base/ui/ScrollView.h"
#include "base/ui/TouchArea.h"

namespace tolvex::ui {

DESCRIBE(DragScrollView) {
    d.Base<Component>().OptionalField("scrollView", &DragScrollView::scrollView);
}

void DragScrollView::Created() {
    Object().GetOrAddComponent<TouchArea>();
    FindScrollView();
}

void DragScrollView::FindScrollView() {
    if (!scrollView) scrollView = Object().GetComponentInParent<ScrollView>();
}

void DragScrollView::OnTouched(bool down) {
    if (scrollView) scrollView->OnTouched(down);
}
bool DragScrollView::WantsDrag(Vector2 moved) const {
    // A disabled view takes no new drag, but the calls below check only for null, so a running
    // drag still gets its end.
    return scrollView && scrollView->ActiveAndEnabled() && scrollView->WantsDrag(moved);
}
void DragScrollView::OnDragTaken() {
    if (scrollView) scrollView->OnDragTaken();
}
void DragScrollView::OnDragMoved(Vector2 delta) {
    if (scrollView) scrollView->OnDragMoved(delta);
}
void DragScrollView::OnDragLeft() {
    if (scrollView) scrollView->OnDragLeft();
}
bool DragScrollView::OnScroll(Vector2 steps) {
    return scrollView && scrollView->OnScroll(steps);
}

}
