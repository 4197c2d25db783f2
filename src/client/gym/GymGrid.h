#pragma once

#include "base/core/Enumeration.h"
#include "base/engine/Math.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

ENUMERATION(GymGridCellType, std::int32_t, freeGymItem = 0, freeWallItem = 1, gymOutSide = 2, gymEntrance = 3,
            freePathItem = 4, itemSet = 5);

// A cell of a gym's floor, a metre wide: x to the right, y away from the camera.
struct GridVector {
    int x = 0;
    int y = 0;

    friend bool operator==(GridVector, GridVector) = default;
    friend GridVector operator+(GridVector a, GridVector b) { return {a.x + b.x, a.y + b.y}; }
    friend GridVector operator-(GridVector a, GridVector b) { return {a.x - b.x, a.y - b.y}; }
};

// The cells that an item takes, from its corner on the left in front.
struct GridArea {
    GridVector corner;
    int width = 1;
    int height = 1;

    friend bool operator==(GridArea, GridArea) = default;
    Vector2 Middle() const; // on the floor
};

// Where an item stands: its corner, and its quarter turns to the right.
struct GymSpot {
    GridVector corner;
    int turns = 0;

    friend bool operator==(GymSpot, GymSpot) = default;
};

// A gym's floor: where items may stand and members walk, and what stands there.
class GymGrid {
public:
    GymGrid() = default;
    // A letter a cell, the farthest row first: `.` free, `+` lane to walk on, `E` entrance, `#` wall, all others outside.
    explicit GymGrid(const std::vector<std::string>& rows);

    GridVector GridSize() const { return size; }
    bool isOutOfGrid(GridVector cell) const;
    GymGridCellType CellAt(GridVector cell) const;
    GridVector Entrance() const; // one of its cells
    // Places on the floor are x and z of the world. The first cell on which an item may stand begins at 0 0 in every gym.
    static GridVector CellUnder(Vector2 place);
    static Vector2 GetGridCellPosition(GridVector cell);

    // Whether all its cells are free.
    bool IsValidPosition(GridArea area) const;
    void PlaceOnGrid(GridArea area, std::int64_t boughtId);
    void RemoveFromGrid(std::int64_t boughtId);
    // None where nothing stands.
    std::optional<std::int64_t> ItemAt(GridVector cell) const;

    bool IsWalkable(GridVector cell) const;
    // Strolls at most so many steps on from the start, straight on where that is possible, and never back. Both ways lead
    // round the cells where somebody stands.
    std::vector<GridVector> GetWalkablePath(GridVector start, int preferableMinPath,
                                            const std::vector<GridVector>& taken = {}) const;
    // The shortest way without diagonal steps, both ends included; empty when there is none.
    std::vector<GridVector> GetWalkablePath(GridVector start, GridVector end,
                                            const std::vector<GridVector>& taken = {}) const;
    // Nothing when every walkable cell is taken.
    std::optional<GridVector> GetRandomPathCell(const std::vector<GridVector>& taken) const;
    std::optional<GridVector> GetNearestPathCell(Vector2 place, const std::vector<GridVector>& taken) const;

private:
    struct Cell {
        GymGridCellType type = GymGridCellType::gymOutSide;
        std::int64_t item = 0;
    };

    std::size_t IndexOf(GridVector cell) const;
    std::vector<GridVector> GetFreePathCells(const std::vector<GridVector>& taken) const;
    std::optional<GridVector> GetNextPathCell(const std::vector<GridVector>& walked,
                                              const std::vector<GridVector>& taken) const;

    GridVector size;
    std::vector<Cell> cells;
};

}
