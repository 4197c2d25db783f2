/*
 * Keeps a gym's floor as one flat list of cells, each with a fixed type from the text plan and the
 * id of the item on it. CellAt combines the two, and both IsValidPosition and ItemAt rely on its
 * answer. PlaceOnGrid doesn't check for overlaps itself, so a caller has to ask IsValidPosition
 * before it.
 */
#include "shared/rules/GymFloor.h"

#include <algorithm>

namespace tolvex {

namespace {

GymGridCellType CellTypeOf(char letter) {
    switch (letter) {
    case '.':
        return GymGridCellType::freeGymItem;
    case '+':
        return GymGridCellType::freePathItem;
    case 'E':
        return GymGridCellType::gymEntrance;
    case '#':
        return GymGridCellType::freeWallItem;
    default:
        return GymGridCellType::gymOutSide;
    }
}

}

GridArea GridArea::At(GymSpot spot, int width, int height) {
    // An odd number of quarter turns swaps the sides: an item of 3 by 1 cells with turns 1 or -1
    // covers 1 by 3.
    const bool isAcross = spot.turns % 2 != 0;
    return {spot.corner, isAcross ? height : width, isAcross ? width : height};
}

GymFloor::GymFloor(const std::vector<std::string>& rows) {
    for (const std::string& row : rows)
        size.x = std::max(size.x, static_cast<int>(row.size()));
    size.y = static_cast<int>(rows.size());
    cells.resize(static_cast<std::size_t>(size.x * size.y));
    for (int y = 0; y < size.y; ++y) {
        // The first row of text is the farthest one, so it gets the highest y. Cells past the end
        // of a shorter row stay gymOutSide.
        const std::string& row = rows[static_cast<std::size_t>(size.y - 1 - y)];
        for (int x = 0; x < static_cast<int>(row.size()); ++x)
            cells[IndexOf({x, y})].type = CellTypeOf(row[static_cast<std::size_t>(x)]);
    }
}

std::size_t GymFloor::IndexOf(GridVector cell) const {
    return static_cast<std::size_t>(cell.y * size.x + cell.x);
}

bool GymFloor::isOutOfGrid(GridVector cell) const {
    return cell.x < 0 || cell.y < 0 || cell.x >= size.x || cell.y >= size.y;
}

GymGridCellType GymFloor::CellAt(GridVector cell) const {
    if (isOutOfGrid(cell)) return GymGridCellType::gymOutSide;
    const Cell& found = cells[IndexOf(cell)];
    // Id 0 marks an empty cell, so no item may have it.
    return found.item != 0 ? GymGridCellType::itemSet : found.type;
}

// An item that is still on the grid blocks its own cells, so remove it before testing a new place
// that overlaps the old one.
bool GymFloor::IsValidPosition(GridArea area) const {
    for (int x = 0; x < area.width; ++x)
        for (int y = 0; y < area.height; ++y)
            if (CellAt(area.corner + GridVector{x, y}) != GymGridCellType::freeGymItem) return false;
    return true;
}

void GymFloor::PlaceOnGrid(GridArea area, std::int64_t boughtId) {
    // Clears the item's old cells first, so that a moved item doesn't stand in two places.
    RemoveFromGrid(boughtId);
    for (int x = 0; x < area.width; ++x)
        for (int y = 0; y < area.height; ++y)
            if (const GridVector cell = area.corner + GridVector{x, y}; !isOutOfGrid(cell))
                cells[IndexOf(cell)].item = boughtId;
}

void GymFloor::RemoveFromGrid(std::int64_t boughtId) {
    for (Cell& cell : cells)
        if (cell.item == boughtId) cell.item = 0;
}

std::optional<std::int64_t> GymFloor::ItemAt(GridVector cell) const {
    if (CellAt(cell) != GymGridCellType::itemSet) return std::nullopt;
    return cells[IndexOf(cell)].item;
}

}
