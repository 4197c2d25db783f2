#pragma once

#include "base/engine/Math.h"
#include "shared/rules/GymFloor.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// A gym's floor as the game sees it: where it lies in the world, and where members walk.
class GymGrid : public GymFloor {
public:
    using GymFloor::GymFloor;

    GridVector Entrance() const; // one of its cells
    // Floor positions are the world's x and z. In every gym, the first cell for items starts at (0, 0).
    static GridVector CellUnder(Vector2 place);
    static Vector2 GetGridCellPosition(GridVector cell);

    static Vector2 MiddleOf(GridArea area);

    bool IsWalkable(GridVector cell) const;
    // Strolls at most so many steps on from the start, straight on where that is possible, and never back. Both ways lead
    // round the cells where somebody stands.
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
