#include "base/ui/Tinter.h"

namespace tolvex::ui {

DESCRIBE(Tinter) {
    d.Base<Component>()
        .Field("widgets", &Tinter::widgets)
        .Field("colors", &Tinter::colors)
        .Field("keepsAlpha", &Tinter::keepsAlpha);
}

void Tinter::Tint(std::size_t variant) {
    if (variant >= colors.size()) return;
    for (const Ref<Widget>& widget : widgets)
        if (widget) widget->SetColor(keepsAlpha ? colors[variant].WithAlpha(widget->Alpha()) : colors[variant]);
}

}
