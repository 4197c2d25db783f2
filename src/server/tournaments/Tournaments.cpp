/*
 * Answers players' requests about tournaments: joining one, listing teams and brackets, showing a
 * single tournament and claiming its rewards. The handlers leave the rules of joining and rewards
 * to FightClubs, OfficialWeek and TournamentRewards, and use Trees to find rows and to turn them
 * into messages. Rows are read through the player's transaction, and a tournament or bracket that
 * isn't found ends in a Refusal. The static Handles objects at the end tie each operation code to
 * its handler.
 */
#include "shared/messages/Tournaments.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Operations.h"
#include "server/tournaments/FightClubs.h"
#include "server/tournaments/OfficialWeek.h"
#include "server/tournaments/TournamentRewards.h"
#include "server/tournaments/Trees.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"

#include <ranges>

namespace tolvex::server {

namespace {

// The caller passes the error code, so that each operation refuses a missing tournament with its
// own. The result is a reference, so callers needn't check it.
const Tournament& FindTournament(Player& player, std::int64_t id, CustomErrorCode refusal) {
    const Tournament* tournament = player.Tx.Read<Tournament>(id);
    if (!tournament) throw Refusal(refusal);
    return *tournament;
}

void Join(Player& player, const JoinTournamentRequest& request, JoinTournamentResponse& response) {
    constexpr auto refusal = CustomErrorCode::JoinTournamentFailed;
    if (request.FighterIds.size() != 1) throw Refusal(refusal);
    const FightCategory category = request.FightCategory;
    // After this check, anything but a fight club is the official tournament, which the choice
    // below relies on. Private tournaments can't be joined by this operation.
    if (category != FightCategory::FightClub && category != FightCategory::OfficialTournament) throw Refusal(refusal);
    const std::int64_t id = request.FighterIds.front();
    const Fighter& fighter = Trees::FindEntrant(player, id, category);
    const Tournament& joined = category == FightCategory::FightClub
                                   ? FightClubs::Join(player, fighter, request.IsFromGameEvent.value_or(false))
                                   : OfficialWeek::Join(player, fighter);
    // EntryOf finds the fighter's newest played entry of this category, so it has to run after the
    // join; the dereference relies on the join having stored one.
    Trees::Tell(player.Tx, joined, *Trees::EntryOf(player.Tx, id, category)); // for the player's other devices
    response.Tournament = Trees::Show(joined);
}

// The latest tournament of each kind, for each fighter.
void ListTeams(Player& player, const ListTournamentTeamsRequest& request, ListTournamentTeamsResponse& response) {
    response.TournamentTeams.Emplace();
    for (const Fighter* fighter : Roster::All(player))
        for (const FightCategory category : std::views::keys(TournamentKind::All())) {
            if (request.FightCategory && request.FightCategory != category) continue;
            const TournamentEntry* entry = Trees::EntryOf(player.Tx, fighter->Id, category);
            if (!entry) continue;
            const Tournament& tournament = *player.Tx.Read<Tournament>(entry->TournamentId);
            // The state is compared after the latest entry was chosen. If a fighter's latest fight
            // club is ongoing and an older one is finished, a request for finished ones gets
            // neither.
            if (!request.TournamentState || request.TournamentState == tournament.State)
                response.TournamentTeams.push_back(Trees::Show(tournament, *entry));
        }
}

void ListBrackets(Player& player, const ListTournamentBracketsRequest& request,
                  ListTournamentBracketsResponse& response) {
    constexpr auto refusal = CustomErrorCode::ListTournamentBracketsFailed;
    response.TournamentBrackets.Emplace();
    if (request.BracketId) {
        // A bracket id takes precedence: the tournament comes from the bracket's own row, and the
        // request's TournamentId is ignored.
        const TournamentBracket* bracket = player.Tx.Read<TournamentBracket>(*request.BracketId);
        if (!bracket) throw Refusal(refusal);
        response.TournamentBrackets.push_back(
            Trees::Show(player.Tx, FindTournament(player, bracket->TournamentId, refusal), *bracket));
        return;
    }
    // Without any id, tournament 0 is looked up, which ends in the refusal unless such a row
    // exists.
    const Tournament& tournament = FindTournament(player, request.TournamentId.value_or(0), refusal);
    for (const TournamentBracket* bracket : Trees::BracketsOf(player.Tx, tournament.Id))
        response.TournamentBrackets.push_back(Trees::Show(player.Tx, tournament, *bracket));
}

}

static const Handles joinTournament(Operations::JoinTournamentOp, Join);
static const Handles listTeams(Operations::ListTournamentTeamsOp, ListTeams);
static const Handles listBrackets(Operations::ListTournamentBracketsOp, ListBrackets);

static const Handles getTournament(Operations::GetTournamentOp, [](Player& player, const GetTournamentRequest& request,
                                                                   GetTournamentResponse& response) {
    response.Tournament =
        Trees::Show(FindTournament(player, request.TournamentId, CustomErrorCode::GetTournamentFailed));
});

static const Handles claimTournamentRewards(Operations::ClaimTournamentRewardsOp,
                                            [](Player& player, const ClaimTournamentRewardsRequest& request,
                                               ClaimTournamentRewardsResponse& response) {
                                                response.TournamentRewards =
                                                    TournamentRewards::Claim(player, request.TournamentId);
                                            });

}
