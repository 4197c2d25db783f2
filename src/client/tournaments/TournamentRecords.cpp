/*
 * Answers how the current user relates to a bracket or a team, and writes tournament records as
 * text for the log. The user's id is asked for on each call, so the answers follow a change of
 * user. The text of a team contains that of its tournament when it has one.
 */
#include "client/tournaments/TournamentRecords.h"

#include "base/core/CustomDate.h"
#include "base/core/Format.h"
#include "client/player/UserController.h"
#include "shared/messages/Fights.h"

#include <algorithm>

namespace tolvex {

namespace {

DateTime DateOf(std::optional<std::int32_t> seconds) {
    // A missing time is treated as 0, so the log shows the date that stands for 0 when a fight has
    // no start or finish time.
    return CustomDate::ToDateTime(seconds.value_or(0));
}

template<class Numbers>
std::string Joined(const Numbers& numbers) {
    std::string text;
    // A comma goes before each number except the first: 4, 7 and 9 become "4,7,9", and no numbers
    // give an empty text.
    for (const auto number : numbers)
        text += (text.empty() ? "" : ",") + std::to_string(number);
    return text;
}

}

bool TournamentBracketDTOExt::IsUserInvolved(const TournamentBracketDTO& bracket) {
    const std::int64_t user = UserController::CurrentOrLastUserID();
    // An open slot counts as manager 0, so it matches no user with another id.
    return bracket.FirstManagerId.value_or(0) == user || bracket.SecondManagerId.value_or(0) == user;
}

std::optional<std::int64_t> TournamentBracketDTOExt::UsersFighter(const TournamentBracketDTO& bracket,
                                                                  std::span<const std::int64_t> owned) {
    if (!IsUserInvolved(bracket)) return std::nullopt;
    // The given roster decides: a fighter the player no longer owns is not found, although the
    // player is still a manager in the bracket. If both are owned, the first slot wins.
    for (const auto& fighter : {bracket.FirstFighterId, bracket.SecondFighterId})
        if (fighter && std::ranges::count(owned, *fighter) > 0) return fighter;
    return std::nullopt;
}

bool TournamentTeamDTOExt::IsParticipating(const TournamentTeamDTO& team) {
    // Without its tournament record a team does not count as participating; this is tested first
    // because the winner is read through it. The winner is compared with the user's id, and 0
    // stands for no winner yet.
    return team.Tournament && !team.IsEliminated &&
           team.Tournament->Winner.value_or(0) != UserController::CurrentOrLastUserID();
}

std::string TournamentDTOExtensions::LogString(const TournamentBracketDTO& bracket) {
    std::vector<std::int64_t> fights;
    for (const auto& fight : bracket.Rounds)
        fights.push_back(fight->Id);
    return Format("ID: {0} TournamentID: {1} BracketType: {2} Seed: {3} TournamentStage: {4}\n", bracket.BracketId,
                  bracket.TournamentId, bracket.BracketType, bracket.Seed, bracket.TournamentStage) +
           Format("Current Time: {0}  Start Time {1} Finished Time: {2}\n", CustomDate::ServerNow(),
                  DateOf(bracket.NextRound), DateOf(bracket.Finished)) +
           Format("First Slot :: FighterID: {0} ManagerID: {1} \n", bracket.FirstFighterId, bracket.FirstManagerId) +
           Format("Second Slot :: FighterID: {0} ManagerID: {1} \n", bracket.SecondFighterId, bracket.SecondManagerId) +
           Format("Fight :: Fighter Winner: {0} Manager Winner: {1} Fight Rounds: {2} Total Rounds: {3}\n",
                  bracket.WinnerFighterId, bracket.WinnerManagerId, Joined(fights), bracket.TotalRounds);
}

std::string TournamentDTOExtensions::LogString(const TournamentTeamDTO* team) {
    // A null team gives an empty text, so callers need no check.
    if (!team) return "";
    std::string text = Format("Fighters: {0} BracketID: {1} Placement: {2} Placement Stage: {3} IsEliminated: {4}"
                              " RewardsAvailable: {5}\n",
                              Joined(team->FighterIds), team->BracketId, team->TournamentPlacement,
                              team->TournamentPlacementStage, team->IsEliminated, team->RewardsAvailable);
    if (team->Tournament) text += "Tournament: \n" + LogString(*team->Tournament) + "\n";
    return text;
}

std::string TournamentDTOExtensions::LogString(const TournamentDTO& tournament) {
    return Format("ID: {0} State: {1} Fight Category: {2} Tier: {3} Current Stage: {4}/{5} Next Stage: {6}"
                  " Winner: {7}",
                  tournament.Id, tournament.State, tournament.FightCategory, tournament.Tier, tournament.CurrentStage,
                  tournament.TotalStages, tournament.NextStagePeriod, tournament.Winner);
}

}
