/*
 * Computes the number and size of the cells from the width, then places the children row by row
 * from the top. Created and SizeGiven decide whether the grid has a given width (`fills`) and
 * whether its height follows the rows (`hugsHeight`). Measuring and placing depend on both and
 * share CellsFor, so they agree. A grid that fills its width marks itself as due when its size or
 * its number of children changes.
 */
#include "base/ui/Grid.h"

#include "base/core/Culture.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

DESCRIBE(Grid, Container) {
    FIELDS(cellWidth, cellHeight, maxPerLine, gap);
}

void Grid::Created() {
    Container::Created();
    fills = width > 0 || (GetAnchor(Side::Left).target && GetAnchor(Side::Right).target);
    hugsHeight = height == 0 && !(GetAnchor(Side::Bottom).target && GetAnchor(Side::Top).target);
}

Grid::Cells Grid::CellsFor(std::size_t children, float inWidth) const {
    const int count = static_cast<int>(children);
    int perLine = maxPerLine > 0 ? maxPerLine : std::max(count, 1);
    Vector2 size{cellWidth, cellHeight};
    if (fills) {
        // A cell includes its gap, but the last one in a row needs none, so the gap is added to
        // the width. With a width of 620, a gap of 10 and cells of 200, 630 / 200 gives 3 columns
        // of 210 each.
        if (maxPerLine == 0) perLine = std::max(static_cast<int>((inWidth + gap.x) / std::max(cellWidth, 1.F)), 1);
        size.x = (inWidth + gap.x) / static_cast<float>(perLine);
    }
    const int lines = (count + perLine - 1) / perLine;
    return {std::min(perLine, std::max(count, fills ? perLine : 1)), lines, size};
}

Vector2 Grid::PreferredSize(float widthLimit) {
    const std::size_t count = GetChildList().size();
    const Cells cells = CellsFor(count, fills ? std::min(width > 0 ? width : widthLimit, widthLimit) : 0);
    const Vector2 content = Vector2{static_cast<float>(cells.columns), static_cast<float>(cells.rows)} * cells.size;
    return {fills ? std::min(width > 0 ? width : widthLimit, widthLimit) : content.x,
            hugsHeight ? std::max(content.y - gap.y, 0.F) : height};
}

void Grid::StructureChanged() {
    if (fills && GetChildList().size() != childrenPlaced) due = true;
}

void Grid::Resized() {
    Container::Resized();
    if (fills) due = true;
}

void Grid::SizeGiven(Given given) {
    fills = fills || given.width;
    hugsHeight = hugsHeight && !given.height;
}

void Grid::Reposition() {
    due = false;
    const std::vector<SceneObject*> children = GetChildList();
    const Cells cells = CellsFor(children.size(), width);
    if (fills && hugsHeight) {
        ChangeSize({width, std::max(static_cast<float>(cells.rows) * cells.size.y - gap.y, 0.F)});
        // Resized marks the grid as due, but a change of its own height needs no second pass.
        due = false;
    }

    const Rect own = LocalRect();
    const Vector2 last =
        Vector2{static_cast<float>(cells.columns - 1), static_cast<float>(cells.rows - 1)} * cells.size;
    const Vector2 part = PlaceOf(pivot);
    const Vector2 inner = cells.size - gap;
    // Without a given width, the pivot divides the distance between the first and last cell: three
    // columns of 200 with a centred pivot begin at -200.
    const Vector2 first = fills ? Vector2{own.x + inner.x / 2, own.Top() - inner.y / 2}
                                : Vector2{-last.x * part.x, last.y * (1 - part.y)};
    for (std::size_t i = 0; i < children.size(); ++i) {
        const int index = static_cast<int>(i);
        const int column = index % cells.columns;
        const int row = index / cells.columns;
        auto* widget = children[i]->GetComponent<Widget>();
        const int across = fills && Culture::Current().IsRightToLeft() ? cells.columns - 1 - column : column;
        Vector2 place =
            first + Vector2{static_cast<float>(across) * cells.size.x, -static_cast<float>(row) * cells.size.y};
        if (fills && widget) {
            widget->SetSize(inner);
            // So far the place is the cell's centre. A widget is placed by its pivot, so one with
            // a left pivot moves left by half the inner width.
            place += (PlaceOf(widget->Pivot()) - Vector2{0.5F, 0.5F}) * inner;
        }
        PlaceChild(*children[i], place);
    }
    childrenPlaced = children.size();
    OnReposition.RaiseEach();
}

}
