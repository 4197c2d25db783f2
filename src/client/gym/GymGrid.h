#pragma once

#include "base/engine/Math.h"
#include "shared/rules/GymFloor.h"

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// A gym's floor in the client: its position in the world, and the paths of its members.
class GymGrid : public GymFloor {
public:
    using GymFloor::GymFloor;

    static constexpr std::array<GridVector, 4> ToNeighbours{{{-1, 0}, {0, -1}, {0, 1}, {1, 0}}};

    // Floor positions are the world's x and z. In every gym, the first cell for items starts at (0, 0).
    static GridVector CellUnder(Vector2 place);
    static Vector2 GetGridCellPosition(GridVector cell);

    static Vector2 MiddleOf(GridArea area);

    // All places where an item of this size fits, as it is and turned.
    std::vector<GymSpot> FreeSpots(int width, int height) const;

    bool IsWalkable(GridVector cell) const;
    // A random path of at most this many steps: straight on where possible, and never back to a visited cell. Both
    // functions avoid taken cells.
    std::vector<GridVector> GetWalkablePath(GridVector start, int preferableMinPath,
                                            const std::vector<GridVector>& taken = {}) const;
    // The shortest path without diagonal steps, including both ends; empty if there is none.
    std::vector<GridVector> GetWalkablePath(GridVector start, GridVector end,
                                            const std::vector<GridVector>& taken = {}) const;
    // Nothing if all walkable cells are taken.
    std::optional<GridVector> GetRandomPathCell(const std::vector<GridVector>& taken) const;
    std::optional<GridVector> GetNearestPathCell(Vector2 place, const std::vector<GridVector>& taken) const;

private:
    std::vector<GridVector> GetFreePathCells(const std::vector<GridVector>& taken) const;
    std::optional<GridVector> GetNextPathCell(const std::vector<GridVector>& walked,
                                              const std::vector<GridVector>& taken) const;
};

}
