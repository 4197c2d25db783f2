#include "base/ui/Tinter.h"

namespace tolvex::ui {

DESCRIBE(Tinter) {
    d.Base<Component>().Field("widgets", &Tinter::widgets).Field("colors", &Tinter::colors);
}

void Tinter::Tint(std::size_t variant) {
    if (variant >= colors.size()) return;
    for (const Ref<Widget>& widget : widgets)
        if (widget) widget->SetColor(colors[variant]);
}

}
