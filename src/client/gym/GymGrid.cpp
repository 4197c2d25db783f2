/*
 * Converts between grid cells and world positions, lists places where an item fits and finds paths
 * across the floor. It reads the cell types of GymFloor and stores nothing itself: cells occupied
 * by others come in as `taken` with each call. Random walks grow one cell at a time through
 * GetNextPathCell, while a path to a given end comes from a breadth-first search. Single free
 * cells are picked from the list that GetFreePathCells builds.
 */
#include "client/gym/GymGrid.h"

#include "base/core/RandomGenerator.h"

#include <algorithm>
#include <cmath>
#include <deque>

namespace tolvex {

namespace {

// Cell (1, 1) starts at the world's origin: a lane surrounds all cells for items.
constexpr float firstFreeCell = 1;

bool Holds(const std::vector<GridVector>& cells, GridVector cell) {
    return std::ranges::find(cells, cell) != cells.end();
}

// The list must not be empty; callers check that first.
template<class T>
const T& AnyOf(const std::vector<T>& all) {
    return all[static_cast<std::size_t>(CustomRandom::Random().Below(static_cast<std::int32_t>(all.size())))];
}

}

// An area at corner (3, 2), 2 wide and 1 high, has its middle at (3 + 1 - 1, 2 + 0.5 - 1) = (3,
// 1.5).
Vector2 GymGrid::MiddleOf(GridArea area) {
    return Vector2(static_cast<float>(area.corner.x) + static_cast<float>(area.width) / 2 - firstFreeCell,
                   static_cast<float>(area.corner.y) + static_cast<float>(area.height) / 2 - firstFreeCell);
}

// Tries two of the four rotations, and lists all unturned spots before the turned ones. A cell
// where both fit appears twice.
std::vector<GymSpot> GymGrid::FreeSpots(int width, int height) const {
    std::vector<GymSpot> free;
    const GridVector size = GridSize();
    for (const int turns : {0, 3})
        for (int x = 0; x < size.x; ++x)
            for (int y = 0; y < size.y; ++y)
                if (IsValidPosition(GridArea::At({{x, y}, turns}, width, height))) free.push_back({{x, y}, turns});
    return free;
}

// Rounds down instead of truncating, which matters left of the outer lane: x = -1.5 gives -0.5 and
// so cell -1, where a plain cast would give 0.
GridVector GymGrid::CellUnder(Vector2 place) {
    return {static_cast<int>(std::floor(place.x + firstFreeCell)),
            static_cast<int>(std::floor(place.y + firstFreeCell))};
}

Vector2 GymGrid::GetGridCellPosition(GridVector cell) {
    return MiddleOf({cell, 1, 1});
}

bool GymGrid::IsWalkable(GridVector cell) const {
    const GymGridCellType type = CellAt(cell);
    return type == GymGridCellType::freeGymItem || type == GymGridCellType::freePathItem;
}

// The start is always included and isn't checked, so the result has at most preferableMinPath + 1
// cells. It ends early in a dead end.
std::vector<GridVector> GymGrid::GetWalkablePath(GridVector start, int preferableMinPath,
                                                 const std::vector<GridVector>& taken) const {
    std::vector<GridVector> walked{start};
    for (int step = 0; step < preferableMinPath; ++step) {
        const auto next = GetNextPathCell(walked, taken);
        if (!next) break;
        walked.push_back(*next);
    }
    return walked;
}

std::optional<GridVector> GymGrid::GetNextPathCell(const std::vector<GridVector>& walked,
                                                   const std::vector<GridVector>& taken) const {
    const GridVector here = walked.back();
    // The walker's own cell counts as open even if it is listed as taken. A straight step tests it
    // as one of its two side cells, so without this exception a walker in a taken cell couldn't
    // move straight.
    const auto isOpen = [&](GridVector cell) { return cell == here || (IsWalkable(cell) && !Holds(taken, cell)); };
    std::vector<GridVector> open;
    for (int x = -1; x <= 1; ++x)
        for (int y = -1; y <= 1; ++y) {
            // The step (1, 1) from (4, 4) needs both (5, 4) and (4, 5) open, so one blocked side
            // already rules it out. The step (0, 0) drops out because the current cell is in
            // `walked`.
            const GridVector next = here + GridVector{x, y};
            // Diagonal steps between two blocked cells aren't allowed.
            const bool fits = isOpen({next.x, here.y}) && isOpen({here.x, next.y});
            if (fits && isOpen(next) && !Holds(walked, next)) open.push_back(next);
        }
    if (open.empty()) return std::nullopt;
    // A direction exists only after the first step. Having gone from (2, 3) to (3, 3), the walker
    // prefers (4, 3) and picks at random only if that isn't open.
    if (walked.size() >= 2) {
        const GridVector ahead = here + (here - walked[walked.size() - 2]);
        if (Holds(open, ahead)) return ahead;
    }
    return AnyOf(open);
}

std::vector<GridVector> GymGrid::GetWalkablePath(GridVector start, GridVector end,
                                                 const std::vector<GridVector>& taken) const {
    if (isOutOfGrid(start) || isOutOfGrid(end)) return {};
    const GridVector size = GridSize();
    // Holds each reached cell's predecessor and also marks it as visited. The start is its own
    // predecessor, so it isn't entered again.
    std::vector<std::optional<GridVector>> cameFrom(static_cast<std::size_t>(size.x * size.y));
    cameFrom[IndexOf(start)] = start;
    std::deque<GridVector> waiting{start};
    while (!waiting.empty() && !cameFrom[IndexOf(end)]) {
        const GridVector here = waiting.front();
        waiting.pop_front();
        for (const GridVector step : ToNeighbours) {
            const GridVector next = here + step;
            // IsWalkable has to come first, because `next` can lie outside the grid and IndexOf
            // must not be used for such a cell. The start is exempt from these tests, but a
            // different end must be walkable and not taken.
            if (!IsWalkable(next) || Holds(taken, next) || cameFrom[IndexOf(next)]) continue;
            cameFrom[IndexOf(next)] = here;
            waiting.push_back(next);
        }
    }
    if (!cameFrom[IndexOf(end)]) return {};
    std::vector<GridVector> path{end};
    // Follows the predecessors from the end back to the start, hence the reversal afterwards. If
    // both are the same cell, the path is that one cell.
    while (path.back() != start)
        path.push_back(*cameFrom[IndexOf(path.back())]);
    std::ranges::reverse(path);
    return path;
}

std::vector<GridVector> GymGrid::GetFreePathCells(const std::vector<GridVector>& taken) const {
    const GridVector size = GridSize();
    std::vector<GridVector> open;
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x)
            if (IsWalkable({x, y}) && !Holds(taken, GridVector{x, y})) open.push_back({x, y});
    return open;
}

std::optional<GridVector> GymGrid::GetRandomPathCell(const std::vector<GridVector>& taken) const {
    const std::vector<GridVector> open = GetFreePathCells(taken);
    if (open.empty()) return std::nullopt;
    return AnyOf(open);
}

// Measures the straight line to the middle of each cell, regardless of obstacles between. On a tie
// the first in row order wins, so the lower y, then the lower x.
std::optional<GridVector> GymGrid::GetNearestPathCell(Vector2 place, const std::vector<GridVector>& taken) const {
    const std::vector<GridVector> open = GetFreePathCells(taken);
    if (open.empty()) return std::nullopt;
    return std::ranges::min(open, {}, [&](GridVector cell) { return (GetGridCellPosition(cell) - place).Length(); });
}

}
