/*
 * Draws the gym floor as one mesh of coloured tiles. In each late frame it reads the grid into a
 * flat list of cell kinds, and it rebuilds the mesh only when that list differs from the one last
 * drawn. CellsNow and Draw have to agree on the order of the list, since a cell's position is
 * recovered from its index alone.
 */
#include "client/gym/views/GymFloorPlan.h"

#include "base/engine/MeshBuilder.h"
#include "base/engine/Renderer.h"
#include "client/gym/views/GymType.h"

namespace tolvex {

namespace {

constexpr float CellSize = 0.94F; // in metres, slightly smaller than a cell
constexpr float FreeHeight = 0.015F;
constexpr float TakenHeight = 0.11F; // above mats

}

DESCRIBE(GymFloorPlan, Component) {}

void GymFloorPlan::Created() {
    gym = GymType::Current();
    auto* const renderer = Object().AddComponent<MeshRenderer>();
    renderer->materials = {Asset<Material>("Materials/FloorPlan")};
    renderer->castShadows = false;
}

void GymFloorPlan::LateFrame() {
    std::vector<Cell> now = CellsNow();
    // The list starts empty, so the first frame with a non-empty grid draws.
    if (now == cells) return;
    cells = std::move(now);
    Draw();
}

// By column.
std::vector<GymFloorPlan::Cell> GymFloorPlan::CellsNow() {
    std::vector<Cell> now;
    const GymGrid& grid = gym->Grid();
    for (int x = 0; x < grid.GridSize().x; ++x)
        for (int y = 0; y < grid.GridSize().y; ++y) {
            const auto taken = grid.ItemAt({x, y});
            // A taken cell whose item isn't found falls back to the grid's own cell type.
            const GymItem* const item = taken ? gym->GetItem(*taken) : nullptr;
            if (item)
                now.push_back(KindOf(*item->BoughtItem()));
            else
                now.push_back(grid.CellAt({x, y}) == GymGridCellType::freeGymItem ? Cell::Free : Cell::Outside);
        }
    return now;
}

GymFloorPlan::Cell GymFloorPlan::KindOf(const GymBoughtItem& item) {
    // The checks run once per item table row; later cells and frames reuse the stored kind.
    // Decoration is tested first, so a decoration of the highest tier keeps the decoration colour.
    const auto [kind, isNew] = kinds.try_emplace(item.ID(), Cell::Equipment);
    if (isNew && item.IsDecoration())
        kind->second = Cell::Decoration;
    else if (isNew && item.ReachedMaximumTier())
        kind->second = Cell::EliteEquipment;
    return kind->second;
}

void GymFloorPlan::Draw() {
    const auto colorOf = [](Cell cell) {
        switch (cell) {
        case Cell::Equipment:
            return Color::FromBytes(90, 180, 255, 45);
        case Cell::Decoration:
            return Color::FromBytes(190, 130, 255, 80);
        case Cell::EliteEquipment:
            return Color::FromBytes(255, 194, 75, 95);
        default:
            return Color::FromBytes(255, 255, 255, 22);
        }
    };
    MeshBuilder tiles;
    const int rows = gym->Grid().GridSize().y;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        if (cells[i] == Cell::Outside) continue;
        const int index = static_cast<int>(i);
        // CellsNow finishes a whole column before the next, so with 5 rows index 7 is column 1,
        // row 2.
        const Vector2 middle = GymGrid::GetGridCellPosition({index / rows, index % rows});
        tiles.place.position = {middle.x, cells[i] == Cell::Free ? FreeHeight : TakenHeight, middle.y};
        tiles.color = colorOf(cells[i]);
        tiles.AddPlane({CellSize, CellSize});
    }
    GetComponent<MeshRenderer>()->mesh = tiles.Finish();
}

}
