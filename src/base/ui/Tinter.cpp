/*
 * Gives the listed widgets the one colour stored for a variant's number, skipping empty
 * references.
 */
#include "base/ui/Tinter.h"

namespace tolvex::ui {

DESCRIBE(Tinter, Component) {
    FIELDS(widgets, colors);
}

void Tinter::Tint(std::size_t variant) {
    if (variant >= colors.size()) return;
    for (const Ref<Widget>& widget : widgets)
        if (widget) widget->SetColor(colors[variant]);
}

}
