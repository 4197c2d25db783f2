#include "client/fighters/FightClubParticipant.h"
#include "client/fighters/widgets/FightInfoFighterDisplay.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Tournaments.h"
#include "texts/Common.h"
#include "texts/Tournaments.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

using namespace ScriptLocalization;

TEST(TournamentDisplaysTest, ASideWithoutAFighterOnlyTellsWhoWon) {
    using enum FighterDisplayState;
    TournamentBracketDTO bracket;
    bracket.FirstManagerId = 1;
    bracket.SecondManagerId = 2;
    const auto sides = [&](bool haveFighters) {
        return std::pair(GetFighterDisplayState(bracket, true, haveFighters),
                         GetFighterDisplayState(bracket, false, haveFighters));
    };
    EXPECT_EQ(sides(true), std::pair(PRE, PRE));
    EXPECT_EQ(sides(false), std::pair(MISSING, MISSING));
    bracket.WinnerManagerId = 2;
    EXPECT_EQ(sides(true), std::pair(POST, POSTWINNER));
    EXPECT_EQ(sides(false), std::pair(NOCONTESTLOSER, MISSINGWINNER));
    bracket.Rounds.push_back(std::make_shared<FightSimpleDTO>());
    EXPECT_EQ(sides(false), std::pair(MISSING, MISSINGWINNER));
}

TEST(TournamentDisplaysTest, TheFightClubTellsHowFarSomebodyIs) {
    FightClubParticipant one{.ParticipationState = ParticipantStatus::WaitingToStart};
    EXPECT_EQ(one.GetDescription(), Game_Common::Unknown.Text());
    one.club = {.signedUp = 0, .size = 8};
    EXPECT_EQ(one.GetDescription(), Screens_FightClub::FormingWithoutNumbers.Text());
    one.club->signedUp = 3;
    EXPECT_EQ(one.GetDescription(), Screens_FightClub::Forming(3, 8));
    EXPECT_EQ(one.GetDescriptionHeader(), "");
    one.ParticipationState = ParticipantStatus::WaitingForClaim;
    one.LatestStage = FightClubStageName::Exclusion;
    EXPECT_EQ(one.GetDescriptionHeader(), Screens_FightClub::EliminatedStageHeader.Text());
    one.HasWonLatestFightClub = true;
    EXPECT_EQ(one.GetDescription(), Game_Common::Winner.Text());
    EXPECT_EQ(one.GetDescriptionHeader(), "");
}

}
}
