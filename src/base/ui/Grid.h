#pragma once

#include "base/ui/Container.h"

namespace tolvex::ui {

// Arranges its children in rows of cells of equal size, when it is shown or on request. With a fixed width it uses as
// many columns as fit, and each child gets the size of its cell without the gap. Otherwise the first cell is at the
// grid's origin, unless the pivot says otherwise.
class Grid : public Container {
public:
    float cellWidth = 200;
    float cellHeight = 200;
    // Cells in each row. 0: all of them, or as many as fit.
    int maxPerLine = 0;
    Vector2 gap;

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

    bool fills = false;
    bool hugsHeight = false;
    std::size_t childrenPlaced = 0;
};

}
