#pragma once

#include "base/ui/Container.h"

namespace tolvex::ui {

ENUMERATION(GridArrangement, std::int32_t, Horizontal = 0, Vertical = 1);

// Sets its children into cells of one size, row by row or column by column. It lays out when it is shown and when it is
// asked to.
//
// With a width of its own it fills it: as many columns as fit, and each child gets the size of its cell less the gap.
// Without one the first cell lies on the grid's origin, unless the pivot says otherwise.
class Grid : public Container {
public:
    GridArrangement arrangement = GridArrangement::Horizontal;
    float cellWidth = 200;
    float cellHeight = 200;
    // Cells in a row, or in a column when it is arranged vertically. 0: as many as there are, or as fit.
    int maxPerLine = 0;
    Vector2 gap;
    // Children glide to a new place.
    bool animateSmoothly = false;

    Grid() { pivot = tolvex::ui::Pivot::TopLeft; }

    void Created() override;
    void Reposition() override;

    DESCRIBED(Grid)

protected:
    Vector2 Wanted(float widthLimit) override;
    void StructureChanged() override;
    void Resized() override;
    void SizeGiven(bool ofWidth, bool ofHeight) override;

private:
    struct Cells {
        int columns;
        int rows;
        Vector2 size;
    };
    Cells CellsFor(std::size_t children, float inWidth) const;
    void MoveChild(SceneObject& child, Vector2 position) const;

    bool fills = false;
    bool hugsHeight = false;
    std::size_t childrenPlaced = 0;
};

}
