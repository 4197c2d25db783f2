/*
 * Answers the players' questions about their league groups, rivals, past fights and ranks, and
 * adds league data to the login and red dot responses. The handlers keep no state of their own:
 * groups and schedules come from ArenaLeague, places from Championship. The matchup view, the
 * rival check, the season history and the time of the next fight are all built on MeetingsOf, and
 * judge a meeting by its rival, its date or the state of its fight. The static objects at the end
 * connect this code to its operations and responses.
 */
#include "shared/messages/Arena.h"
#include "server/arena/ArenaLeague.h"
#include "server/arena/Championship.h"
#include "server/fighters/Roster.h"
#include "server/fights/FightHistory.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/player/Deeds.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>
#include <limits>

namespace tolvex::server {

namespace {

// Without a group the response stays empty: the fighter waits for the next season.
void ShowGroup(Player& player, const GetArenaSeasonMatchupsRequest& request, GetArenaSeasonMatchupsResponse& response) {
    Transaction& tx = player.Tx;
    const Fighter& own = Roster::Find(player, request.FighterId);
    // Comes before the early return, so that the container is present even if the fighter has no
    // group.
    response.Fighters.Emplace();
    // Enter is more than a lookup: a fighter without a group may be put into a new one here, so
    // this request can write.
    const ArenaMember* member = ArenaLeague::Enter(tx, own);
    if (!member) return;
    response.Group = member->GroupId;
    for (const ArenaMember* one : ArenaLeague::MembersOf(tx, member->GroupId)) {
        response.Score[one->FighterId] = one->Points;
        response.FighterNames[one->FighterId] = Roster::Get(player, one->FighterId).FullName();
    }
    // Meetings come in the order of the rounds, so the first one whose fight hasn't been seen
    // gives the next opponent. The dates are filled in for every meeting.
    for (const ArenaLeague::Meeting& meeting : ArenaLeague::MeetingsOf(tx, *member)) {
        response.Dates[meeting.rival->FighterId] = meeting.date;
        // An opponent stays the next one until the fight against them has been seen.
        if (response.NextFighter || (meeting.fight && meeting.fight->State == FightState::Seen)) continue;
        response.NextFighter = Roster::Show(tx, Roster::Get(player, meeting.rival->FighterId));
        // Only a computed fight gets its id and duration sent. If it is merely agreed, or not even
        // that, the response names the opponent alone.
        if (!meeting.fight || meeting.fight->State != FightState::Computed) continue;
        response.LastFightId = meeting.fight->Id;
        response.LastFightDuration = meeting.fight->FightTime;
    }
}

// Counts only for opponents of the current season.
void LookAtRival(Player& player, const NotifyArenaFightPreparationRequest& request,
                 NotifyArenaFightPreparationResponse&) {
    // The request names only the opponent, so all league memberships of the player are searched.
    // The return leaves both loops, so the deed is reported once even if several of the player's
    // fighters meet this opponent.
    for (const ArenaMember* member : player.Tx.ReadAll<ArenaMember>("WHERE UserId = ?", player.Id()))
        for (const ArenaLeague::Meeting& meeting : ArenaLeague::MeetingsOf(player.Tx, *member))
            if (meeting.rival->FighterId == request.OpponentId)
                return Deeds::Report(player, QuestAction::ViewArenaOpponent);
    throw Refusal(CustomErrorCode::NotifyArenaFightPreparationFailed);
}

// A user id of 0 or more selects that user's fighters of the User role. A negative one means that
// the request lists fighter ids instead; ids without a fighter are left out.
void ListRanks(Player& player, const ListRankingsRequest& request, ListRankingsResponse& response) {
    Transaction& tx = player.Tx;
    std::vector<const Fighter*> fighters;
    if (request.UserId >= 0)
        fighters = tx.ReadAll<Fighter>("WHERE UserId = ? AND Role = ? ORDER BY Id", request.UserId, FighterRole::User);
    else
        for (const std::int64_t id : FewOf(request.FighterIds))
            if (const Fighter* fighter = tx.Read<Fighter>(id)) fighters.push_back(fighter);
    response.FighterRanks.Emplace();
    for (const Fighter* fighter : fighters) {
        // One rating and one place fill both the open and the restricted fields. The place is 0
        // during a championship for a fighter of the highest division who hasn't fought in it yet.
        const auto rating = static_cast<std::int32_t>(fighter->Rating);
        const std::int32_t place = Championship::RankOf(tx, *fighter);
        response.FighterRanks.push_back(std::make_shared<RankDTO>(RankDTO{.Id = fighter->Id,
                                                                          .OpenWeightRating = rating,
                                                                          .RestrictedWeightRating = rating,
                                                                          .OpenWeightRank = place,
                                                                          .RestrictedWeightRank = place,
                                                                          .SumSkills = fighter->SumSkills}));
    }
}

// The start of the next fight whose game plan can still change; 0 without one.
std::int32_t NextOpenFight(Player& player) {
    const auto lockIn = ConfigHelper::GetTimeSpan(ConfigTypes::arena_gameplan_lockin);
    // Game plans close this long before a fight, so only later fights count. With a lock-in of 600
    // seconds at time 1000, a fight at 1600 is closed already, while one at 1601 is still open.
    const std::int32_t open = player.Tx.Now() + static_cast<std::int32_t>(lockIn.TotalSeconds());
    // The largest value stands for "nothing found", so that min needs no special case. It is
    // turned into 0 on return.
    std::int32_t next = std::numeric_limits<std::int32_t>::max();
    for (const ArenaMember* member : player.Tx.ReadAll<ArenaMember>("WHERE UserId = ?", player.Id()))
        for (const ArenaLeague::Meeting& meeting : ArenaLeague::MeetingsOf(player.Tx, *member))
            if (meeting.date > open) next = std::min(next, meeting.date);
    return next == std::numeric_limits<std::int32_t>::max() ? 0 : next;
}

}

static const Handles showGroup(Operations::GetArenaSeasonMatchupsOp, ShowGroup);
static const Handles lookAtRival(Operations::NotifyArenaFightPreparationOp, LookAtRival);
static const Handles listRanks(Operations::ListRankings, ListRanks);

// Lists only fights that have been seen, so a fight that is computed but not yet seen stays out of
// the history. As in ShowGroup, Enter may first put the fighter into a group.
static const Handles seasonHistory(Operations::GetArenaSeasonFightHistoryOp,
                                   [](Player& player, const GetArenaSeasonFightHistoryRequest& request,
                                      GetArenaSeasonFightHistoryResponse& response) {
                                       const Fighter& own = Roster::Find(player, request.FighterId);
                                       response.Fights.Emplace();
                                       response.FighterIds.Emplace().push_back(own.Id);
                                       const ArenaMember* member = ArenaLeague::Enter(player.Tx, own);
                                       if (!member) return;
                                       for (const auto& meeting : ArenaLeague::MeetingsOf(player.Tx, *member))
                                           if (meeting.fight && meeting.fight->State == FightState::Seen)
                                               response.Fights.push_back(FightHistory::EntryOf(
                                                   player.Tx, *meeting.fight, meeting.fight->RedId == own.Id));
                                   });

static const Adds<LoginBatchResponse> season([](Player& player, LoginBatchResponse& response) {
    response.ArenaSeasonEnd = ArenaLeague::SeasonEnd(player.Tx.Now());
});

// Sends the start time itself, or 0 if there is no fight left whose plan can change.
static const Adds<RedDotNotificationsDataDTO> nextFight([](Player& player, RedDotNotificationsDataDTO& data) {
    data.RedDotNotifications[RedDotType::ArenaNextFightStart] = NextOpenFight(player);
});

}
