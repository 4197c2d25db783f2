#include "client/widgets/MoreContentIndicator.h"

#include "base/ui/ScrollView.h"

namespace tolvex {

DESCRIBE(MoreContentIndicator) {
    d.Base<Component>()
        .Field("scrollview", &MoreContentIndicator::scrollview)
        .Field("minIndicator", &MoreContentIndicator::minIndicator)
        .Field("maxIndicator", &MoreContentIndicator::maxIndicator)
        .Field("treshold", &MoreContentIndicator::treshold);
}

void MoreContentIndicator::LateFrame() {
    const Rect content = scrollview->Bounds();
    const Rect view = scrollview->View();
    const bool isAcross = scrollview->movement == ui::ScrollMovement::Horizontal;
    const float before = isAcross ? view.x - content.x : content.Top() - view.Top();
    const float behind = isAcross ? content.Right() - view.Right() : view.y - content.y;
    minIndicator->SetActive(before > treshold);
    maxIndicator->SetActive(behind > treshold);
}

}
