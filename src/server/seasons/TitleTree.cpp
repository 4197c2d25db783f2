/*
 * Builds the championship as a binary tree of matchups and moves the winners up through it. Plant
 * gives the best teams of the highest division their places and adds every matchup that a team can
 * reach, with only the first round filled in. Advance then takes a decided matchup, improves the
 * winner's place and enters it in the next round. A matchup's seed encodes its round and its
 * position there, which is how Advance finds the next matchup and the neighbour.
 */
#include "server/seasons/TitleTree.h"

#include "server/foundation/DiceOf.h"
#include "server/seasons/Matchups.h"
#include "server/seasons/SeasonClock.h"
#include "server/seasons/Standings.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "shared/tables/TeamVsTeamDivisionGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// Seeds count down from the final: 61 and 62 are the semifinals, 57 to 60 the quarterfinals.
constexpr std::int32_t final = 63;

std::int32_t Rounds() {
    return TeamVsTeamHelper::GetStagesInPhase(TeamVsTeamPhase::Championship);
}
// Rounds and places count from 0.
std::int32_t FirstSeed(std::int32_t round) {
    // A round of n matchups starts at seed 64 - 2n + 1. With four rounds, round 0 has 8 matchups
    // and starts at 64 - 16 + 1 = 49.
    return final + 1 - (1 << (Rounds() - round)) + 1;
}
std::int32_t RoundOf(const TeamMatchup& matchup) {
    return matchup.Stage - TeamVsTeamHelper::GetPhaseStartStage(TeamVsTeamPhase::Championship);
}

// Null where Plant added no matchup because no team could reach it.
TeamMatchup* At(Transaction& tx, std::int64_t season, std::int32_t seed) {
    const TeamMatchup* found = tx.ReadFirst<TeamMatchup>("WHERE InstanceId = ? AND Seed = ?", season, seed);
    return found ? tx.Change<TeamMatchup>(found->Id) : nullptr;
}

// The order of the teams in the first round: the best two can only meet in the final.
std::vector<std::size_t> Corners() {
    std::vector<std::size_t> corners{0};
    // Each step doubles the field and pairs every team with its mirror image: 0, then 0 1, then 0
    // 3 1 2, then 0 7 3 4 1 6 2 5.
    for (std::int32_t round = 0; round < Rounds(); ++round) {
        std::vector<std::size_t> more;
        for (const std::size_t corner : corners) {
            more.push_back(corner);
            more.push_back(2 * corners.size() - 1 - corner);
        }
        corners = std::move(more);
    }
    return corners;
}

}

void TitleTree::Plant(Transaction& tx, const SeasonClock& clock) {
    const std::int64_t season = clock.Event().Id;
    const auto corners = Corners();
    // The tree can't hold more teams than corners, whatever the configuration says.
    const auto most =
        std::min<std::int32_t>(static_cast<std::int32_t>(corners.size()),
                               ConfigHelper::GetInt(ConfigTypes::tvt_max_number_of_qualified_teams_for_championship));
    const std::int32_t highest = std::ranges::max(Storage::GetGrid<TeamVsTeamDivisionGSI>()->Keys());
    std::vector<std::int64_t> teams;
    for (const SeasonTeam* team : Standings::Page(tx, season, highest, 0, most)) {
        teams.push_back(team->TeamId);
        // The place of a team that loses at once. With four rounds it is 5, and each win lowers it
        // until the winner of the final has 1.
        tx.Change<SeasonTeam>(team->Id)->Place = Rounds() + 1;
    }
    // Corners beyond the number of teams stay 0. With 13 teams in 16 corners, the best three have
    // no opponent in the first round.
    const auto teamIn = [&](std::size_t corner) { return corners[corner] < teams.size() ? teams[corners[corner]] : 0; };
    const std::int32_t stage = TeamVsTeamHelper::GetPhaseStartStage(TeamVsTeamPhase::Championship);
    const auto classes = static_cast<std::int32_t>(Storage::GetGrid<WeightClassGSI>()->Count());
    for (std::int32_t round = 0; round < Rounds(); ++round) {
        const std::size_t width = std::size_t{2} << round; // teams of the first round that can reach this matchup
        for (std::size_t place = 0; place * width < corners.size(); ++place) {
            std::size_t coming = 0;
            for (std::size_t corner = place * width; corner < (place + 1) * width; ++corner)
                coming += teamIn(corner) != 0 ? 1 : 0;
            if (coming == 0) continue; // no team can reach it
            const std::int32_t seed = FirstSeed(round) + static_cast<std::int32_t>(place);
            const bool isFirst = round == 0;
            // The excluded class comes from the season and the seed, so it is the same whenever it
            // is worked out for this matchup.
            tx.Add(TeamMatchup{.InstanceId = season,
                               .Stage = stage + round,
                               .Seed = seed,
                               .RedId = isFirst ? teamIn(2 * place) : 0,
                               .BlueId = isFirst ? teamIn(2 * place + 1) : 0,
                               .State = isFirst ? MatchupState::Drawn : MatchupState::Waiting,
                               .Date = clock.FightsBegin(stage + round),
                               .ExcludedClass = static_cast<std::uint8_t>(1 + DiceOf({season, seed}).Below(classes))});
        }
    }
}

void TitleTree::Advance(Transaction& tx, const TeamMatchup& matchup) {
    const std::int32_t round = RoundOf(matchup);
    // Losers keep the place from their last win, so whoever loses the final stays at 2.
    if (const SeasonTeam* winner = Standings::Find(tx, matchup.InstanceId, matchup.WinnerId))
        tx.Change<SeasonTeam>(winner->Id)->Place = Rounds() - round;
    if (matchup.Seed == final) return;
    // Places 2n and 2n + 1 feed place n of the next round, the even one as red. Seed 59 is place 2
    // of its round, so its winner becomes red in seed 62, and the neighbour is place 3, seed 60.
    const std::int32_t place = matchup.Seed - FirstSeed(round);
    TeamMatchup* next = At(tx, matchup.InstanceId, FirstSeed(round + 1) + place / 2);
    if (!next) return;
    (place % 2 == 0 ? next->RedId : next->BlueId) = matchup.WinnerId;
    const TeamMatchup* beside = At(tx, matchup.InstanceId, FirstSeed(round) + (place ^ 1));
    // The later of the two neighbours draws the next matchup, so a matchup must be marked as over
    // before its neighbour advances. A neighbour that doesn't exist has no team to wait for.
    if (beside && beside->State != MatchupState::Over) return;
    next->State = MatchupState::Drawn;
    Matchups::Tell(tx, *next);
}

}
