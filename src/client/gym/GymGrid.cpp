#include "client/gym/GymGrid.h"

#include "base/core/RandomGenerator.h"

#include <algorithm>
#include <cmath>
#include <deque>

namespace tolvex {

namespace {

// Cell 1 1 begins at 0 0 of the world: a lane runs round all cells on which items may stand.
constexpr float firstFreeCell = 1;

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

bool Holds(const std::vector<GridVector>& cells, GridVector cell) {
    return std::ranges::find(cells, cell) != cells.end();
}

template<class T>
const T& AnyOf(const std::vector<T>& all) {
    return all[static_cast<std::size_t>(CustomRandom::Random().Below(static_cast<std::int32_t>(all.size())))];
}

}

Vector2 GridArea::Middle() const {
    return Vector2(static_cast<float>(corner.x) + static_cast<float>(width) / 2 - firstFreeCell,
                   static_cast<float>(corner.y) + static_cast<float>(height) / 2 - firstFreeCell);
}

GymGrid::GymGrid(const std::vector<std::string>& rows) {
    for (const std::string& row : rows)
        size.x = std::max(size.x, static_cast<int>(row.size()));
    size.y = static_cast<int>(rows.size());
    cells.resize(static_cast<std::size_t>(size.x * size.y));
    for (int y = 0; y < size.y; ++y) {
        const std::string& row = rows[static_cast<std::size_t>(size.y - 1 - y)];
        for (int x = 0; x < static_cast<int>(row.size()); ++x)
            cells[IndexOf({x, y})].type = CellTypeOf(row[static_cast<std::size_t>(x)]);
    }
}

std::size_t GymGrid::IndexOf(GridVector cell) const {
    return static_cast<std::size_t>(cell.y * size.x + cell.x);
}

bool GymGrid::isOutOfGrid(GridVector cell) const {
    return cell.x < 0 || cell.y < 0 || cell.x >= size.x || cell.y >= size.y;
}

GymGridCellType GymGrid::CellAt(GridVector cell) const {
    if (isOutOfGrid(cell)) return GymGridCellType::gymOutSide;
    const Cell& found = cells[IndexOf(cell)];
    return found.item != 0 ? GymGridCellType::itemSet : found.type;
}

GridVector GymGrid::Entrance() const {
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x)
            if (CellAt({x, y}) == GymGridCellType::gymEntrance) return {x, y};
    return {};
}

GridVector GymGrid::CellUnder(Vector2 place) {
    return {static_cast<int>(std::floor(place.x + firstFreeCell)),
            static_cast<int>(std::floor(place.y + firstFreeCell))};
}

Vector2 GymGrid::GetGridCellPosition(GridVector cell) {
    return GridArea{cell, 1, 1}.Middle();
}

bool GymGrid::IsValidPosition(GridArea area) const {
    for (int x = 0; x < area.width; ++x)
        for (int y = 0; y < area.height; ++y)
            if (CellAt(area.corner + GridVector{x, y}) != GymGridCellType::freeGymItem) return false;
    return true;
}

void GymGrid::PlaceOnGrid(GridArea area, std::int64_t boughtId) {
    RemoveFromGrid(boughtId);
    for (int x = 0; x < area.width; ++x)
        for (int y = 0; y < area.height; ++y)
            if (const GridVector cell = area.corner + GridVector{x, y}; !isOutOfGrid(cell))
                cells[IndexOf(cell)].item = boughtId;
}

void GymGrid::RemoveFromGrid(std::int64_t boughtId) {
    for (Cell& cell : cells)
        if (cell.item == boughtId) cell.item = 0;
}

std::optional<std::int64_t> GymGrid::ItemAt(GridVector cell) const {
    if (CellAt(cell) != GymGridCellType::itemSet) return std::nullopt;
    return cells[IndexOf(cell)].item;
}

bool GymGrid::IsWalkable(GridVector cell) const {
    const GymGridCellType type = CellAt(cell);
    return type == GymGridCellType::freeGymItem || type == GymGridCellType::freePathItem;
}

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
    const auto isOpen = [&](GridVector cell) { return cell == here || (IsWalkable(cell) && !Holds(taken, cell)); };
    std::vector<GridVector> open;
    for (int x = -1; x <= 1; ++x)
        for (int y = -1; y <= 1; ++y) {
            const GridVector next = here + GridVector{x, y};
            // Nobody squeezes through between two corners.
            const bool fits = isOpen({next.x, here.y}) && isOpen({here.x, next.y});
            if (fits && isOpen(next) && !Holds(walked, next)) open.push_back(next);
        }
    if (open.empty()) return std::nullopt;
    if (walked.size() >= 2) {
        const GridVector ahead = here + (here - walked[walked.size() - 2]);
        if (Holds(open, ahead)) return ahead;
    }
    return AnyOf(open);
}

std::vector<GridVector> GymGrid::GetWalkablePath(GridVector start, GridVector end,
                                                 const std::vector<GridVector>& taken) const {
    if (isOutOfGrid(start) || isOutOfGrid(end)) return {};
    std::vector<std::optional<GridVector>> cameFrom(cells.size());
    cameFrom[IndexOf(start)] = start;
    std::deque<GridVector> waiting{start};
    while (!waiting.empty() && !cameFrom[IndexOf(end)]) {
        const GridVector here = waiting.front();
        waiting.pop_front();
        for (const GridVector step : {GridVector{-1, 0}, {0, -1}, {0, 1}, {1, 0}}) {
            const GridVector next = here + step;
            if (!IsWalkable(next) || Holds(taken, next) || cameFrom[IndexOf(next)]) continue;
            cameFrom[IndexOf(next)] = here;
            waiting.push_back(next);
        }
    }
    if (!cameFrom[IndexOf(end)]) return {};
    std::vector<GridVector> path{end};
    while (path.back() != start)
        path.push_back(*cameFrom[IndexOf(path.back())]);
    std::ranges::reverse(path);
    return path;
}

std::vector<GridVector> GymGrid::GetFreePathCells(const std::vector<GridVector>& taken) const {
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

std::optional<GridVector> GymGrid::GetNearestPathCell(Vector2 place, const std::vector<GridVector>& taken) const {
    const std::vector<GridVector> open = GetFreePathCells(taken);
    if (open.empty()) return std::nullopt;
    return std::ranges::min(open, {}, [&](GridVector cell) { return (GetGridCellPosition(cell) - place).Length(); });
}

}
