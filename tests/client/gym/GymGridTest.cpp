/*
 * Checks the floor grid of a gym on tiny maps written as text: how cells relate to positions,
 * where items may stand, and which paths can be walked. Items are placed in a grid first, and the
 * pathfinding must then go around their cells.
 */
#include "client/gym/GymGrid.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>

namespace tolvex {

// Stands outside the unnamed namespace, next to GridVector, because GoogleTest finds it by
// argument-dependent lookup.
void PrintTo(GridVector cell, std::ostream* out) {
    *out << cell.x << ' ' << cell.y;
}

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Three by two free cells surrounded by a path.
GymGrid SmallGym() {
    // The first string is the row with the highest y: its E lies at {2, 3}.
    return GymGrid({"++E++", "+...+", "+...+", "+++++"});
}

TEST(GymGridTest, ConvertsBetweenCellsAndPositions) {
    const GymGrid grid = SmallGym();
    EXPECT_EQ(grid.CellAt({2, 3}), GymGridCellType::gymEntrance);
    EXPECT_EQ(grid.CellAt({1, 1}), GymGridCellType::freeGymItem);
    // Cell 1 reaches from 0 to 1 and cell 0 from -1 to 0. So -1.1 has to be rounded down into cell
    // -1; cutting off the fraction of -1.1 + 1 would give 0.
    EXPECT_EQ(GymGrid::GetGridCellPosition({1, 1}), (Vector2{0.5F, 0.5F}));
    for (const GridVector cell : {GridVector{0, 0}, {1, 1}, {4, 3}})
        EXPECT_EQ(GymGrid::CellUnder(GymGrid::GetGridCellPosition(cell)), cell);
    // Just beyond the lower edge is outside, not cell 0.
    EXPECT_TRUE(grid.isOutOfGrid(GymGrid::CellUnder({-1.1F, 0.5F})));
}

TEST(GymGridTest, ItemsNeedFreeCells) {
    GymGrid grid = SmallGym();
    const std::pair<GridArea, bool> cases[]{{{{1, 1}, 3, 2}, true},
                                            {{{1, 1}, 4, 1}, false} /* the lane */,
                                            {{{2, 2}, 1, 2}, false} /* the entrance */,
                                            {{{3, 1}, 1, 1}, true},
                                            {{{-1, 1}, 1, 1}, false}};
    for (const auto& [area, isValid] : cases)
        EXPECT_EQ(grid.IsValidPosition(area), isValid) << area.corner.x << ' ' << area.corner.y;

    constexpr std::int64_t large = 5'000'000'000;
    grid.PlaceOnGrid({{1, 1}, 2, 1}, large);
    EXPECT_FALSE(grid.IsValidPosition({{2, 1}, 1, 2}));
    EXPECT_EQ(grid.ItemAt({2, 1}), large);
    grid.PlaceOnGrid({{3, 1}, 1, 2}, large); // moved
    EXPECT_TRUE(grid.IsValidPosition({{1, 1}, 2, 2}));
    grid.RemoveFromGrid(large);
    EXPECT_TRUE(grid.IsValidPosition({{1, 1}, 3, 2}));
}

TEST(GymGridTest, RandomWalksGoStraightAndNeverBack) {
    const GymGrid corridor({"+++++++"});
    EXPECT_THAT(corridor.GetWalkablePath({0, 0}, 15),
                ElementsAre(GridVector{0, 0}, GridVector{1, 0}, GridVector{2, 0}, GridVector{3, 0}, GridVector{4, 0},
                            GridVector{5, 0}, GridVector{6, 0}));
    // Three steps, so four cells with the start.
    EXPECT_THAT(corridor.GetWalkablePath({0, 0}, 3), SizeIs(4));
    EXPECT_THAT(GymGrid({"#+#"}).GetWalkablePath({1, 0}, 15), ElementsAre(GridVector{1, 0}));
}

TEST(GymGridTest, PathsAvoidItemsAndTheirCorners) {
    GymGrid grid({"....", "....", "....", "...."});
    grid.PlaceOnGrid({{1, 1}, 1, 1}, 1);
    grid.PlaceOnGrid({{2, 2}, 1, 1}, 2);
    for (int walk = 0; walk < 200; ++walk) {
        const auto path = grid.GetWalkablePath({0, 0}, 15);
        for (std::size_t i = 0; i < path.size(); ++i) {
            ASSERT_TRUE(grid.IsWalkable(path[i]));
            ASSERT_EQ(std::count(path.begin(), path.end(), path[i]), 1);
            if (i > 0) {
                // For a diagonal step from {0, 1} to {1, 2}, these are {0, 2} and {1, 1}, and the
                // item on the latter forbids it.
                ASSERT_TRUE(grid.IsWalkable({path[i - 1].x, path[i].y}) && grid.IsWalkable({path[i].x, path[i - 1].y}));
            }
        }
    }
}

TEST(GymGridTest, FindsTheShortestPathAroundItems) {
    GymGrid grid({"...", "...", "..."});
    grid.PlaceOnGrid({{1, 0}, 1, 2}, 1);
    // Up one side of the item, over y = 2 and down again: six straight steps and the start.
    EXPECT_THAT(grid.GetWalkablePath({0, 0}, {2, 0}), SizeIs(7));
    EXPECT_THAT(grid.GetWalkablePath({0, 0}, {0, 0}), ElementsAre(GridVector{0, 0}));
    EXPECT_THAT(grid.GetWalkablePath({0, 0}, {1, 1}), IsEmpty()); // under the item
    EXPECT_THAT(grid.GetWalkablePath({-1, 0}, {0, 0}), IsEmpty());
}

TEST(GymGridTest, PathsAvoidFurnitureAtTheWalls) {
    const GymGrid grid({"++#+", "...."});
    // Five straight steps and the start, by way of y = 0; one diagonal step would already make it
    // shorter.
    EXPECT_THAT(grid.GetWalkablePath({0, 1}, {3, 1}), SizeIs(6));
}

TEST(GymGridTest, PicksFreeWalkableCells) {
    const GymGrid grid({"#+E.#"});
    // The entrance at x = 2 isn't picked, which leaves {3, 0} as the one possible result.
    EXPECT_EQ(grid.GetRandomPathCell({{1, 0}}), (GridVector{3, 0}));
    EXPECT_EQ(grid.GetRandomPathCell({{1, 0}, {3, 0}}), std::nullopt);
}

}

}
