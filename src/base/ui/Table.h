#pragma once

#include "base/ui/Container.h"

namespace tolvex::ui {

ENUMERATION(TableDirection, std::int32_t, Down = 0, Up = 1);

// Arranges its children in rows and columns that adapt to their content, when it is shown or on request.
class Table : public Container {
public:
    int columns = 0; // 0: everything in one row
    TableDirection direction = TableDirection::Down;
    Vector2 padding; // around each cell
    // The position of a child in its cell.
    tolvex::ui::Pivot cellAlignment = tolvex::ui::Pivot::TopLeft;

    Table() { pivot = tolvex::ui::Pivot::TopLeft; }

    void Reposition() override;

    DESCRIBED(Table)

protected:
    Vector2 PreferredSize(float widthLimit) override;

private:
    struct Cells {
        std::vector<SceneObject*> children;
        std::vector<Rect> rects; // of the children, each in its own coordinates
        std::vector<float> widths;
        std::vector<float> heights;
        std::size_t perRow;
        Vector2 size;
    };
    Cells Measure() const;
};

}
