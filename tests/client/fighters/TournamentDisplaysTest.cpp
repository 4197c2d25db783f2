/*
 * Checks the display state of both sides of a tournament bracket before and after there is a
 * winner, with and without fighters.
 */
#include "client/fighters/widgets/FightInfoFighterDisplay.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Tournaments.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(TournamentDisplaysTest, ASideWithoutAFighterShowsOnlyWhoWon) {
    using enum FighterDisplayState;
    TournamentBracketDTO bracket;
    bracket.FirstManagerId = 1;
    bracket.SecondManagerId = 2;
    // The first of the pair is the first manager's side.
    const auto sides = [&](bool haveFighters) {
        return std::pair(GetFighterDisplayState(bracket, true, haveFighters),
                         GetFighterDisplayState(bracket, false, haveFighters));
    };
    EXPECT_EQ(sides(true), std::pair(PRE, PRE));
    EXPECT_EQ(sides(false), std::pair(MISSING, MISSING));
    bracket.WinnerManagerId = 2;
    EXPECT_EQ(sides(true), std::pair(POST, POSTWINNER));
    // Without rounds the loser is shown as NOCONTESTLOSER. One round is enough to turn that into
    // MISSING, while the winner's state stays.
    EXPECT_EQ(sides(false), std::pair(NOCONTESTLOSER, MISSINGWINNER));
    bracket.Rounds.push_back(std::make_shared<FightSimpleDTO>());
    EXPECT_EQ(sides(false), std::pair(MISSING, MISSINGWINNER));
}

}
}
