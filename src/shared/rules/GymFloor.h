#pragma once

#include "base/core/Enumeration.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

ENUMERATION(GymGridCellType, std::int32_t, freeGymItem = 0, freeWallItem = 1, gymOutSide = 2, gymEntrance = 3,
            freePathItem = 4, itemSet = 5);

// A floor cell, one metre wide: x to the right, y away from the camera.
struct GridVector {
    int x = 0;
    int y = 0;

    friend bool operator==(GridVector, GridVector) = default;
    friend GridVector operator+(GridVector a, GridVector b) { return {a.x + b.x, a.y + b.y}; }
    friend GridVector operator-(GridVector a, GridVector b) { return {a.x - b.x, a.y - b.y}; }
};

// An item's position: its corner, and its clockwise quarter turns.
struct GymSpot {
    GridVector corner;
    int turns = 0;

    friend bool operator==(GymSpot, GymSpot) = default;
};

// The cells of an item, starting at its front left corner.
struct GridArea {
    GridVector corner;
    int width = 1;
    int height = 1;

    // `width` and `height` are those of the item before it is turned.
    static GridArea At(GymSpot spot, int width, int height);

    friend bool operator==(GridArea, GridArea) = default;
};

// A gym's floor: where items may stand, and which items stand there. The client and the server share these rules.
class GymFloor {
public:
    GymFloor() = default;
    // One letter per cell, farthest row first: `.` free, `+` lane for walking, `E` entrance, `#` walls and what stands
    // at them, others outside.
    explicit GymFloor(const std::vector<std::string>& rows);

    GridVector GridSize() const { return size; }
    bool isOutOfGrid(GridVector cell) const;
    GymGridCellType CellAt(GridVector cell) const;

    // Whether all cells are free.
    bool IsValidPosition(GridArea area) const;
    void PlaceOnGrid(GridArea area, std::int64_t boughtId);
    void RemoveFromGrid(std::int64_t boughtId);
    // None if the cell is empty.
    std::optional<std::int64_t> ItemAt(GridVector cell) const;

protected:
    std::size_t IndexOf(GridVector cell) const;

private:
    struct Cell {
        GymGridCellType type = GymGridCellType::gymOutSide;
        std::int64_t item = 0;
    };

    GridVector size;
    std::vector<Cell> cells;
};

}
