/*
 * Shifts the depth of a set of widgets and remembers the shift to undo it.
 */
#include "client/widgets/DepthBatcher.h"

#include "base/ui/Widget.h"

namespace tolvex {

DESCRIBE(DepthBatcher) {
    d.Base<Component>().Field("widgets", &DepthBatcher::widgets).Field("offset", &DepthBatcher::offset);
}

void DepthBatcher::MoveUp(int extraOffset) {
    // A repeated call must not lift twice. With a shift of 3, depth 5 becomes 8, and MoveDown
    // restores 5.
    if (lifted != 0) return;
    lifted = offset + extraOffset;
    for (const Ref<ui::Widget>& widget : widgets)
        if (widget) widget->SetDepth(widget->Depth() + lifted);
}

void DepthBatcher::MoveDown() {
    for (const Ref<ui::Widget>& widget : widgets)
        if (widget) widget->SetDepth(widget->Depth() - lifted);
    lifted = 0;
}

}
