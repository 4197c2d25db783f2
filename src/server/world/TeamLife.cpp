/*
 * Keeps teams moving through planned jobs. The functions of TeamLife mostly just plan a job some
 * minutes or hours ahead; when it runs, it looks at the team, wish or manager again, since much
 * may have changed meanwhile, and leaves the actual change to Teams. Two more jobs repeat from the
 * server's start on: one invites players without a team, the other replaces leaders who stay away.
 * Who leads a team decides much here, as server-made leaders act by themselves and players are
 * left to choose.
 */
#include "server/world/TeamLife.h"

#include "server/Adds.h"
#include "server/GameServer.h"
#include "server/Jobs.h"
#include "server/Operations.h"
#include "server/Seconds.h"
#include "server/operations/Gym.h"
#include "server/operations/Letters.h"
#include "server/operations/Managers.h"
#include "server/operations/Teams.h"
#include "server/tables/Manager.h"
#include "server/world/Dice.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>
#include <array>

namespace tolvex::server {

// Kept per player, so that the pause between invitations holds whichever team sends them.
struct InvitationsState {
    std::int32_t Last = 0; // when a team last invited the player

    DESCRIBED(InvitationsState)
};

DESCRIBE(InvitationsState) {
    d.Field("Last", &InvitationsState::Last);
}

namespace {

using enum TeamMembershipLevel;

// The dice are made from the given numbers, mostly an id and the time, so different teams or
// managers spread out even when they are planned in the same second.
std::int32_t Between(std::initializer_list<std::int64_t> thing, std::int32_t from, std::int32_t to) {
    return DiceOf(thing).Between(from, to);
}

// Relies on MembersOf to put the leader first. Null for a team without members.
const TeamMember* LeaderOf(Transaction& work, std::int64_t team) {
    const auto members = Teams::MembersOf(work, team);
    return members.empty() ? nullptr : members.front();
}

// Also false when there is no leader at all, so a false answer does not prove that a server-made
// manager leads.
bool IsLedByPlayer(Transaction& work, std::int64_t team) {
    const TeamMember* leader = LeaderOf(work, team);
    return leader && !work.See<Manager>(leader->UserId)->IsMadeUp;
}

// The limit is set in minutes and the clock counts seconds, hence the factor.
bool IsAway(Transaction& work, std::int64_t manager) {
    const auto most = static_cast<std::int32_t>(ConfigHelper::Get(ConfigTypes::remove_inactive_leaders_minutes));
    return work.Now() - Managers::LastSeen(work, *work.See<Manager>(manager)) > most * minute;
}

// Finds a manager without a team who has a fighter in a weight class that the team lacks.
std::optional<std::int64_t> FindCandidate(Transaction& work, const Team& team) {
    // The sort stands in for a shuffle that the time shifts. With a time divisible by 1009, Ids 1,
    // 2 and 3 get 856, 703 and 550, so 3 comes first; 200 seconds later they get 47, 903 and 750,
    // and 1 does. Pending members' fighters count as the team's too, as the inner query does not
    // ask for the level.
    auto found = work.Rows().Query(
        "SELECT m.Id FROM managers m JOIN fighters f ON f.UserId = m.Id"
        " WHERE m.IsMadeUp AND m.TeamId = 0 AND m.Trophies >= ?2"
        " AND f.WeightClass NOT IN (SELECT o.WeightClass FROM fighters o JOIN teamMembers t ON o.UserId = t.UserId"
        "                           WHERE t.TeamId = ?1)"
        " ORDER BY (m.Id * 7919 + ?3) % 1009 LIMIT 1",
        team.Id, team.MinManagerPoints, work.Now());
    return found.Next() ? std::optional(found.Number(0)) : std::nullopt;
}

struct Caller {
    std::int64_t team = 0;
    std::int64_t leader = 0;
};

// Finds a team with a server-made leader that has room and meets the condition.
template<class... Values>
std::optional<Caller> FindCaller(Transaction& work, std::int32_t when, const std::string& condition, Values... values) {
    // `condition` becomes part of the SQL as it stands, so it must be fixed text with its values
    // passed as parameters. ?1 to ?4 are taken, ?4 being `when`; the caller's own values start at
    // ?5. Pending members take up no room.
    auto found = work.Rows().Query(
        "SELECT t.Id, m.Id FROM teams t JOIN teamMembers l ON l.TeamId = t.Id AND l.Level = ?1"
        " JOIN managers m ON m.Id = l.UserId WHERE m.IsMadeUp"
        " AND (SELECT COUNT(*) FROM teamMembers o WHERE o.TeamId = t.Id AND o.Level <> ?2) < ?3 AND " +
            condition + " ORDER BY (t.Id * 7919 + ?4) % 1009 LIMIT 1",
        Leader, Pending, ConfigHelper::Get(ConfigTypes::max_team_members), when, values...);
    return found.Next() ? std::optional(Caller{found.Number(0), found.Number(1)}) : std::nullopt;
}

void TryToJoin(Transaction& work, std::int64_t team, std::int64_t manager) {
    // Only a Refusal ends here, so that a failed attempt does not stop the job that made it; other
    // exceptions go on.
    try {
        Teams::Join(work, team, manager);
    } catch (const Refusal&) {
        // The team is full, or the manager doesn't meet its requirements.
    }
}

// Plans its own next run after 2 to 9 hours, whether or not anybody joined. The chain ends when
// the team is gone or no player leads it any more; Advertise can start a new one.
const JobKind seek("TeamSeeksMembers", [](Transaction& work, Job& job) {
    const Team* team = work.See<Team>(job.Subject);
    if (!team || !IsLedByPlayer(work, team->Id)) return;
    if (const auto manager = FindCandidate(work, *team)) TryToJoin(work, team->Id, *manager);
    seek.Plan(work, work.Now() + Between({team->Id, work.Now()}, 2 * hour, 9 * hour), team->Id);
});

// The subject is the row of the wish, not the manager. Nothing happens if that row is gone, has
// been decided, or a player has taken over the team in the meantime.
const JobKind answer("TeamAnswers", [](Transaction& work, Job& job) {
    const TeamMember* wish = work.See<TeamMember>(job.Subject);
    if (!wish || wish->Level != Pending || IsLedByPlayer(work, wish->TeamId)) return;
    // Room is the only thing that counts, and it is looked at now, not when the wish was made.
    Teams::Decide(work, wish->TeamId, wish->UserId, !Teams::IsFull(work, wish->TeamId));
});

// The subject is the manager and the argument the team's id as text, as Invite writes them. If he
// has found a team while he was thinking, the invitation lapses.
const JobKind follow("InvitedManagerJoins", [](Transaction& work, Job& job) {
    const Manager* manager = work.See<Manager>(job.Subject);
    if (manager && manager->TeamId == 0) TryToJoin(work, std::stoll(job.Argument), job.Subject);
});

// Invites players without a team now and then.
const JobKind inviteTeamless(
    "TeamsInvitePlayers",
    [](Transaction& work, Job&) {
        constexpr std::int32_t pause = 3 * 24 * hour;
        std::vector<std::int64_t> teamless;
        // The ids are gathered first, so that the query is finished before the loop below changes
        // anything.
        for (auto rows = work.Rows().Query("SELECT Id FROM managers WHERE NOT IsMadeUp AND TeamId = 0"); rows.Next();)
            teamless.push_back(rows.Number(0));
        for (const std::int64_t id : teamless) {
            const Manager& manager = *work.See<Manager>(id);
            Player& player = work.PlayerOf(id);
            // He has no team, so a row in teamMembers means something like a wish that is still
            // pending.
            const bool isAsked = !work.SeeAll<TeamMember>("WHERE UserId = ?", id).empty();
            // Only players seen within the last hour are asked. Last is 0 for somebody never
            // invited, which lets him pass the pause.
            if (work.Now() - Managers::LastSeen(work, manager) > hour || isAsked || !Teams::AreOpenTo(player) ||
                work.Now() - player.Get<InvitationsState>().Last < pause)
                continue;
            const auto caller = FindCaller(work, work.Now(), "t.MinManagerPoints <= ?5 AND t.MinimumGymTier <= ?6",
                                           manager.Trophies, Gyms::HighestTier(player));
            if (!caller) continue;
            // Set only once a team is found: without one, the pause does not begin and the next
            // run tries again.
            player.Get<InvitationsState>().Last = work.Now();
            Teams::Invite(work, *work.See<Team>(caller->team), caller->leader, id);
        }
    },
    JobKind::Missed::OnlyTheLast);

const JobKind watch(
    "LeadersHandOver",
    [](Transaction& work, Job&) {
        std::vector<std::int64_t> alone;
        for (auto rows = work.Rows().Query("SELECT t.TeamId FROM teamMembers t JOIN managers m ON m.Id = t.UserId"
                                           " WHERE t.Level = ? AND NOT m.IsMadeUp",
                                           Leader);
             rows.Next();)
            alone.push_back(rows.Number(0));
        // Without an heir the absent leader stays, and the next hourly run looks again.
        for (const std::int64_t team : alone)
            if (IsAway(work, LeaderOf(work, team)->UserId))
                if (const auto heir = TeamLife::HeirOf(work, team)) Teams::HandOver(work, team, *heir);
    },
    JobKind::Missed::OnlyTheLast);

// Runs at each start, while the jobs may still be planned from an earlier one; without the check
// they would be planned twice.
const Adds<ServerStart, Transaction> begin([](Transaction& work, ServerStart&) {
    if (!watch.IsPlanned(work)) watch.Repeat(work, work.Now() + hour, hour);
    if (!inviteTeamless.IsPlanned(work)) inviteTeamless.Repeat(work, work.Now() + hour / 2, hour / 2);
});

}

void TeamLife::Invent(Team& team) {
    constexpr std::array mottos{"We train when others sleep.",
                                "First in, last out.",
                                "No excuses. Some snacks.",
                                "Small gym, big hooks.",
                                "Everybody helps, everybody wins.",
                                "Bring your gloves and a good mood.",
                                "We lose together, so we rarely do.",
                                "Old school, new bruises.",
                                "Come for the fights, stay for the people.",
                                "Quiet outside the cage.",
                                "One round more than you can.",
                                "Daily players wanted.",
                                "Beginners are welcome. We were some.",
                                "The boss falls on Mondays.",
                                "Hands up, chin down.",
                                "We answer in the chat."};
    // The same id gives the same draws, but the number of mottos is part of the seed: adding one
    // changes what a team would get from all the draws below, not only its motto.
    RandomGenerator random = DiceOf({team.Id, static_cast<std::int64_t>(mottos.size())});
    team.About = mottos[static_cast<std::size_t>(random.Below(mottos.size()))];
    // Half of the teams have no requirements.
    constexpr std::array scores{0, 0, 0, 0, 500, 1500, 3000, 6000};
    const auto demand = static_cast<std::size_t>(random.Below(scores.size()));
    team.MinManagerPoints = scores[demand];
    // One draw sets both demands, so they rise together: index 4 asks for 500 points and tier 1,
    // index 5 for 1500 and tier 2, index 7 for 6000 and tier 4.
    team.MinimumGymTier = demand > 4 ? static_cast<std::int32_t>(demand) - 3 : 1;
    team.IsPrivate = random.Below(3) == 0;
}

// The check for a planned run keeps it to one chain per team, however often this is called.
void TeamLife::Advertise(Transaction& work, std::int64_t team) {
    if (IsLedByPlayer(work, team) && !seek.IsPlanned(work, team))
        seek.Plan(work, work.Now() + Between({team, work.Now()}, 5 * minute, 40 * minute), team);
}

void TeamLife::CallForMembers(Transaction& work, std::int32_t when) {
    // A team without MayCallAgain in its Rest counts as 0 and may call at once. `when` serves here
    // both as the time to compare with and to vary which team is chosen.
    const auto caller = FindCaller(work, when, "IFNULL(json_extract(t.Rest, '$.MayCallAgain'), 0) <= ?4");
    if (caller) Teams::CallForMembers(work, *work.Change<Team>(caller->team), caller->leader, when);
}

// For a player this does nothing. For the others, a second invitation is dropped while the first
// waits, even if it comes from another team.
void TeamLife::Invite(Transaction& work, std::int64_t team, std::int64_t manager) {
    if (work.See<Manager>(manager)->IsMadeUp && !follow.IsPlanned(work, manager)) // the first invitation counts
        follow.Plan(work, work.Now() + Between({manager, work.Now()}, minute, 2 * hour), manager, std::to_string(team));
}

bool TeamLife::IsInvited(Transaction& work, std::int64_t team, std::int64_t manager) {
    return follow.IsPlanned(work, manager, std::to_string(team)) ||
           !Letters::About(work, manager, InboxMessageType::ShareTeamLink, team).empty();
}

// A planned visit is not taken back here; it does nothing if he has a team when it runs.
void TeamLife::EndInvitation(Transaction& work, std::int64_t team, std::int64_t manager) {
    Letters::End(work, manager, InboxMessageType::ShareTeamLink, team);
}

void TeamLife::ThinkAbout(Transaction& work, const TeamMember& wish) {
    if (!IsLedByPlayer(work, wish.TeamId))
        answer.Plan(work, work.Now() + Between({wish.UserId, work.Now()}, minute, 15 * minute), wish.Id);
}

// The partition is stable, so the order of MembersOf holds within both groups. From leader A,
// member B and veteran C it makes C, A, B: C follows, or B if C is away. Empty when nobody but the
// leader is left or the others are away too.
std::optional<std::int64_t> TeamLife::HeirOf(Transaction& work, std::int64_t team) {
    auto members = Teams::MembersOf(work, team);
    std::ranges::stable_partition(members, [](const TeamMember* member) { return member->Level == Veteran; });
    for (const TeamMember* member : members)
        if (member->Level != Leader && !IsAway(work, member->UserId)) return member->UserId;
    return std::nullopt;
}

}
