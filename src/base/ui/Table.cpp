/*
 * Arranges children in a grid whose columns are as wide as their widest cell and whose rows are as
 * high as their highest. Measure collects the rectangles and sizes, which PreferredSize and
 * Reposition both use. Reposition then walks through the cells row by row, downwards or upwards,
 * and aligns each child within its cell.
 */
#include "base/ui/Table.h"

#include <algorithm>
#include <numeric>

namespace tolvex::ui {

DESCRIBE(Table) {
    d.Base<Container>()
        .Field("columns", &Table::columns)
        .Field("direction", &Table::direction)
        .Field("padding", &Table::padding)
        .Field("cellAlignment", &Table::cellAlignment);
}

Table::Cells Table::Measure() const {
    Cells cells;
    cells.children = GetChildList();
    // Without a column count, all children share one row. The minimum of 1 avoids a division by
    // zero in an empty table.
    cells.perRow = columns > 0 ? static_cast<std::size_t>(columns) : std::max<std::size_t>(cells.children.size(), 1);
    cells.widths.resize(std::min(cells.perRow, cells.children.size()));
    // Rounds up: 7 children in 3 columns need 3 rows.
    cells.heights.resize((cells.children.size() + cells.perRow - 1) / cells.perRow);
    for (std::size_t i = 0; i < cells.children.size(); ++i) {
        const Rect rect = cells.rects.emplace_back(RectOfChild(*cells.children[i]));
        float& columnWidth = cells.widths[i % cells.perRow];
        float& rowHeight = cells.heights[i / cells.perRow];
        columnWidth = std::max(columnWidth, rect.width + 2 * padding.x);
        rowHeight = std::max(rowHeight, rect.height + 2 * padding.y);
    }
    cells.size = {std::accumulate(cells.widths.begin(), cells.widths.end(), 0.F),
                  std::accumulate(cells.heights.begin(), cells.heights.end(), 0.F)};
    return cells;
}

Vector2 Table::PreferredSize(float) {
    return Measure().size;
}

void Table::Reposition() {
    due = false;
    const Cells cells = Measure();
    const Vector2 part = PlaceOf(pivot);
    const Vector2 align = PlaceOf(cellAlignment);
    const bool down = direction == TableDirection::Down;
    // The pivot lies at the table's origin: with a part of 0.5, a width of 200 starts at -100.
    const Vector2 corner{-cells.size.x * part.x, cells.size.y * (1 - part.y)};

    Vector2 at = corner;
    // Going up, at.y is the lower edge of the current row; going down, it is the upper edge.
    if (!down) at.y -= cells.size.y;
    for (std::size_t i = 0; i < cells.children.size(); ++i) {
        const std::size_t column = i % cells.perRow;
        const float rowHeight = cells.heights[i / cells.perRow];
        if (column == 0 && i > 0) at.x = corner.x;
        const Rect& rect = cells.rects[i];
        const Vector2 room{cells.widths[column] - 2 * padding.x - rect.width, rowHeight - 2 * padding.y - rect.height};
        const float bottom = down ? at.y - rowHeight : at.y;
        // Subtracting the rectangle's corner aligns the visible edge of the child instead of its
        // origin.
        PlaceChild(*cells.children[i],
                   {at.x + padding.x + room.x * align.x - rect.x, bottom + padding.y + room.y * align.y - rect.y});
        at.x += cells.widths[column];
        if (column + 1 == cells.perRow) at.y += down ? -rowHeight : rowHeight;
    }
    OnReposition.RaiseEach();
}

}
