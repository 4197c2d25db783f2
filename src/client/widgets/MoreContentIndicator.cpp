/*
 * Compares the edges of a scroll view with those of its content in each late frame, and shows an
 * indicator at an end where more than `treshold` units are hidden.
 */
#include "client/widgets/MoreContentIndicator.h"

#include "base/ui/ScrollView.h"

namespace tolvex {

DESCRIBE(MoreContentIndicator, Component) {
    FIELDS(scrollview, content, minIndicator, maxIndicator, treshold);
}

void MoreContentIndicator::LateFrame() {
    const Rect view = scrollview->View();
    const Rect own = content->LocalRect();
    const Vector2 corner = content->Object().LocalPosition().XY() + Vector2{own.x, own.y};
    const bool isAcross = scrollview->movement == ui::ScrollMovement::Horizontal;
    // Vertical lists start at the top, where y is highest. If the view starts at x = 0 and the
    // content at -50, `before` is 50.
    const float before = isAcross ? view.x - corner.x : corner.y + own.height - view.Top();
    const float behind = isAcross ? corner.x + own.width - view.Right() : view.y - corner.y;
    minIndicator->SetActive(before > treshold);
    maxIndicator->SetActive(behind > treshold);
}

}
