/*
 * Plays lists of moves on a fighter and reads the animator's "move" parameter to see which ones
 * are shown. A list given once must end on its last move and stay there, while an ordinary list
 * must start again.
 */
#include "client/appearance/AnimatorCommunicator.h"

#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "client/foundation/VekServiceRegistar.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace tolvex {
namespace {

using enum UI_Fighter_Moves;

// The moves of the next minute, in order; a repeated move counts once.
std::vector<UI_Fighter_Moves> Watch(World& world, const AnimatorCommunicator& moves) {
    std::vector<UI_Fighter_Moves> seen;
    // 600 steps of 0.1 seconds make the minute.
    for (int step = 0; step < 600; ++step) {
        world.Step(0.1);
        const auto move = static_cast<UI_Fighter_Moves>(moves.GetComponent<Animator>()->GetInt("move"));
        if (seen.empty() || seen.back() != move) seen.push_back(move);
    }
    return seen;
}

TEST(AnimatorCommunicatorTest, RepeatsAllMovesOrOnlyTheLastOne) {
    World world;
    VekServiceRegistar::RegisterAndRunAllServices();
    auto& moves = *Template::Get("Fighters/Man")->Make()->AddComponent<AnimatorCommunicator>();
    moves.DisplayMovesOnce({CHEER, IDLE_INTIMIDATE, IDLE_BREATHING});
    EXPECT_THAT(Watch(world, moves), testing::ElementsAre(CHEER, IDLE_INTIMIDATE, IDLE_BREATHING));
    moves.DisplayMoves({CHEER, MOPE});
    // Watch merges equal neighbours, so a second CHEER is counted only if another move came
    // between, which proves that the list started over.
    EXPECT_GT(std::ranges::count(Watch(world, moves), CHEER), 1);
}

}
}
