#pragma once

#include "base/ui/Container.h"

namespace tolvex::ui {

ENUMERATION(GridArrangement, std::int32_t, Horizontal = 0, Vertical = 1);

// Arranges its children in cells of equal size, by row or by column, when it is shown or on request. With a fixed width
// it uses as many columns as fit, and each child gets the size of its cell without the gap. Otherwise the first cell is
// at the grid's origin, unless the pivot says otherwise.
class Grid : public Container {
public:
    GridArrangement arrangement = GridArrangement::Horizontal;
    float cellWidth = 200;
    float cellHeight = 200;
    // Cells in each row, or in each column for a vertical grid. 0: all of them, or as many as fit.
    int maxPerLine = 0;
    Vector2 gap;
    // Moves children smoothly to new positions.
    bool animateSmoothly = false;

    Grid() { pivot = tolvex::ui::Pivot::TopLeft; }

    void Created() override;
    void Reposition() override;

    DESCRIBED(Grid)

protected:
    Vector2 PreferredSize(float widthLimit) override;
    void StructureChanged() override;
    void Resized() override;
    void SizeGiven(Given given) override;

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
