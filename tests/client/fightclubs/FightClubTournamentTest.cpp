/*
 * Feeds brackets and general information into a fight club by hand and checks the stages, the
 * winner and the texts for a participant. The general information has to come first, because it
 * sets the number of stages into which brackets are sorted. Later brackets replace earlier ones
 * with the same id according to their change number.
 */
#include "client/fightclubs/FightClubTournament.h"
#include "base/core/Process.h"
#include "client/fightclubs/FightClubParticipant.h"
#include "texts/Common.h"
#include "texts/Tournaments.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

using namespace ScriptLocalization;

// All ids follow from the seed, so results can be told apart: seed 1 gives bracket 101 with
// fighters 2 and 3. The winner's manager is seven times the fighter, and a winner of 0 leaves both
// fields unset.
BracketPointer Bracket(std::int32_t seed, std::int16_t stage, std::int32_t changed, std::int64_t winner = 0) {
    auto bracket = std::make_shared<TournamentBracketDTO>();
    bracket->BracketId = 100 + seed;
    bracket->Seed = seed;
    bracket->TournamentStage = stage;
    bracket->Changed = changed;
    bracket->FirstFighterId = 2 * seed;
    bracket->SecondFighterId = 2 * seed + 1;
    if (winner != 0) {
        bracket->WinnerFighterId = winner;
        bracket->WinnerManagerId = 7 * winner;
    }
    return bracket;
}

TEST(FightClubTournamentTest, AssignsBracketsToStagesAndKeepsTheNewest) {
    const Process process;
    FightClubTournament club(5);
    // The club has no stages yet, so this bracket is dropped and not kept for later.
    club.AddOrUpdateBracket(Bracket(1, 1, 10));
    EXPECT_EQ(club.SignedUpParticipants(), 0) << "the club isn't loaded yet";
    TournamentDTO info;
    info.TotalStages = 4;
    info.CurrentStage = 1;
    info.Changed = 10;
    club.UpdateGeneralInfo(info);
    // Four stages begin with 8 brackets and halve each time. The seeds run on through the stages,
    // so the second starts at 9 and the last, with one bracket, at 15.
    const std::vector<std::pair<int, int>> layout{{1, 8}, {9, 4}, {13, 2}, {15, 1}};
    for (std::size_t i = 0; i < layout.size(); ++i)
        EXPECT_EQ(std::pair(club.Stages()[i].SeedFrom, club.Stages()[i].Size), layout[i]);

    club.AddOrUpdateBracket(Bracket(1, 1, 12, 2));
    // Its change number 11 is below the stored 12, so it must not wipe out the winner.
    club.AddOrUpdateBracket(Bracket(1, 1, 11)); // arrives late
    EXPECT_EQ(club.SignedUpParticipants(), 2);
    EXPECT_TRUE(club.Stages()[0].AllBrackets.At(101)->WinnerFighterId);
    club.AddOrUpdateBracket(Bracket(20, 9, 13));
    EXPECT_EQ(club.CurrentStage(), 1) << "stage 9 doesn't exist";

    // Only the last stage has a winner, however many stages there are.
    club.AddOrUpdateBracket(Bracket(13, 3, 14, 26));
    EXPECT_FALSE(club.Winner());
    // Indices start at 0, so stage 3 has index 2.
    EXPECT_EQ(club.GetHighestInitializedStageIndex(), 2U);
    club.AddOrUpdateBracket(Bracket(15, 4, 15, 30));
    // Fighter 30 won, and the manager is 7 times 30.
    EXPECT_EQ(club.Winner(), 210);
    ASSERT_TRUE(club.GetWinner());
}

TEST(FightClubTournamentTest, StaysAtThePlayersFightThatIsRepeatedAfterADraw) {
    const Process process;
    FightClubTournament club(5);
    TournamentDTO info;
    info.TotalStages = 3;
    info.CurrentStage = 1;
    club.UpdateGeneralInfo(info);
    const auto drawn = Bracket(1, 1, 1);
    const auto next = Bracket(5, 2, 2); // for the winners of the other fights
    // Both managers are 9, so this fight isn't the player's. Its arrival alone must not move the
    // club on to stage 2.
    next->FirstManagerId = next->SecondManagerId = 9;
    club.AddOrUpdateBracket(drawn);
    club.AddOrUpdateBracket(next);
    EXPECT_EQ(club.CurrentStage(), 1);
    // The same bracket as the drawn one, now newer and with a winner, so the player's fight is
    // decided and the stage may change.
    club.AddOrUpdateBracket(Bracket(1, 1, 3, 2));
    EXPECT_EQ(club.CurrentStage(), 2);
}

TEST(FightClubParticipantTest, ReportsTheParticipantsProgress) {
    const Process process;
    const auto record = std::make_shared<FighterSimpleDTO>();
    record->Info = std::make_shared<FighterInfoDTO>();
    FightClubParticipant one(std::make_shared<FighterInfo>(record));
    // Without a club there is nothing to describe, so a null pointer gives the general text.
    EXPECT_EQ(one.GetDescription(nullptr), Game_Common::Unknown.Text());
    EXPECT_EQ(one.GetDescriptionHeader(), "");
    FightClubTournament club(5);
    TournamentDTO info;
    info.TotalStages = 3;
    info.CurrentStage = 1;
    club.UpdateGeneralInfo(info);
    one.JoinFightClub(5);
    one.UpdateParticipantState(info);
    EXPECT_EQ(one.GetDescription(&club), Screens_FightClub::FormingWithoutNumbers.Text());
    club.AddOrUpdateBracket(Bracket(1, 1, 1));
    EXPECT_EQ(one.GetDescription(&club), Screens_FightClub::FormingWithoutNumbers.Text()) << "there may be more";
    // Numbers are shown only once all brackets are known. One bracket has 2 fighters, and three
    // stages start with 4 brackets, so 2 of 8 places are taken.
    club.HasLoadedBrackets = true;
    EXPECT_EQ(one.GetDescription(&club), Screens_FightClub::Forming(2, 8));
    EXPECT_EQ(one.GetDescriptionHeader(), "");
    one.ParticipationState = ParticipantStatus::WaitingForClaim;
    EXPECT_EQ(one.GetDescriptionHeader(), Screens_FightClub::EliminatedStageHeader.Text());
    // The win decides the description, even though the state is still the one that gave the
    // elimination header above.
    one.HasWonLatestFightClub = true;
    EXPECT_EQ(one.GetDescription(&club), Game_Common::Winner.Text());
}

}
}
