/*
 * Keeps teams running through jobs that look at the present state when they come due. Advertise,
 * Invite and ThinkAbout plan a job with a random delay, and the job checks again whether its team,
 * application or manager still fits, because much can change in between. Two repeated jobs are set
 * up at server start: one sends invitations to players without a team, the other passes the team
 * of an absent player to the heir that HeirOf picks.
 */
#include "server/social/TeamLife.h"

#include "base/core/Process.h"
#include "base/core/RandomGenerator.h"
#include "base/core/Seconds.h"
#include "server/foundation/Adds.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Phrases.h"
#include "server/gym/Gym.h"
#include "server/people/Career.h"
#include "server/player/Letters.h"
#include "server/player/Teams.h"
#include "server/seasons/Rosters.h"
#include "server/social/Managers.h"
#include "server/social/Membership.h"
#include "server/tables/Manager.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>
#include <array>

namespace tolvex::server {

struct InvitationsState {
    std::int32_t Last = 0; // when a team last invited the player

    DESCRIBED(InvitationsState)
};

DESCRIBE(InvitationsState) {
    FIELDS(Last);
}

namespace {

using enum TeamMembershipLevel;

bool IsAway(Transaction& tx, std::int64_t manager) {
    const auto most = ConfigHelper::GetInt(ConfigTypes::remove_inactive_leaders_minutes);
    return tx.Now() - Managers::LastSeen(tx, *tx.Read<Manager>(manager)) > most * minute;
}

// Managers without a team, in any order. Only a call brings them to teams that are as large as others and have a fighter
// of each class for the team season.
std::vector<std::int64_t> FindCandidates(Transaction& tx, std::int64_t team, bool isCall) {
    // A manager qualifies by a call, because the team has fewer rows in teamMembers than
    // smallestTeam, or with a fighter of at least the lowest level in a class that no member
    // covers at that level. AND binds before OR, so the tests of level and class belong together.
    // The order is a shuffle by remainder: with an offset of 500, Id 1 gives 8419 % 1009 = 347 and
    // Id 2 gives 16338 % 1009 = 194, so 2 comes first.
    auto found = tx.GetDatabase().Query(
        "SELECT DISTINCT m.Id FROM managers m JOIN fighters f ON f.UserId = m.Id WHERE m.IsMadeUp AND m.TeamId = 0"
        " AND +f.Role = 0 AND m.Id NOT IN (SELECT UserId FROM teamMembers WHERE TeamId = ?1)" // applicants
        " AND (?4 OR (SELECT COUNT(*) FROM teamMembers WHERE TeamId = ?1) < ?3 OR f.Level >= ?5 AND f.WeightClass NOT IN"
        "      (SELECT o.WeightClass FROM fighters o JOIN teamMembers t ON o.UserId = t.UserId"
        "       WHERE t.TeamId = ?1 AND +o.Role = 0 AND o.Level >= ?5))"
        " ORDER BY (m.Id * 7919 + ?2) % 1009",
        team, CustomRandom::RandomRange(0, 1009), Career::smallestTeam, isCall, Rosters::LowestLevel());
    std::vector<std::int64_t> candidates;
    while (found.Next())
        candidates.push_back(found.Number(0));
    return candidates;
}

constexpr int mottos = 16;

std::string Motto(int index) {
    return "Managers/Motto/" + std::to_string(index + 1);
}

struct Caller {
    std::int64_t team = 0;
    std::int64_t leader = 0;
};

// Finds a team with a server-made leader that has room and meets the condition.
template<class... Values>
std::optional<Caller> FindCaller(Transaction& tx, std::int32_t when, const std::string& condition, Values... values) {
    tx.Write(); // a team that has just called must wait
    // The condition becomes part of the SQL, so it must be fixed text and take its values through
    // placeholders. ?1 to ?5 are taken here, with ?4 for the time; further values begin at ?6.
    // Applicants don't count towards the limit.
    auto found = tx.GetDatabase().Query(
        "SELECT t.Id, m.Id FROM teams t JOIN teamMembers l ON l.TeamId = t.Id AND l.Level = ?1"
        " JOIN managers m ON m.Id = l.UserId WHERE m.IsMadeUp"
        " AND (SELECT COUNT(*) FROM teamMembers o WHERE o.TeamId = t.Id AND o.Level <> ?2) < ?3 AND " +
            condition + " ORDER BY (t.Id * 7919 + ?5) % 1009 LIMIT 1",
        Leader, Pending, ConfigHelper::Get(ConfigTypes::max_team_members), when, CustomRandom::RandomRange(0, 1009),
        values...);
    return found.Next() ? std::optional(Caller{found.Number(0), found.Number(1)}) : std::nullopt;
}

// False if the team is full, or the manager doesn't meet its requirements.
bool TryToJoin(Transaction& tx, std::int64_t team, std::int64_t manager) {
    // A refusal is an ordinary answer here, so that the search can go on with the next manager.
    // Other exceptions pass through.
    try {
        Membership::Join(tx, team, manager);
        return true;
    } catch (const Refusal&) {
        return false;
    }
}

constexpr std::string_view called = "called";

const JobKind seek("TeamSeeksMembers", [](Transaction& tx, Job& job) {
    // The chain ends once no player leads the team, because then nothing plans the next search.
    if (!Teams::IsLedByPlayer(tx, job.Subject)) return;
    // Candidates are tried in turn until one gets in. The job planned below has no argument, so
    // later searches are choosier again than the first one after Advertise.
    for (const std::int64_t manager : FindCandidates(tx, job.Subject, job.Argument == called))
        if (TryToJoin(tx, job.Subject, manager)) break;
    seek.Plan(tx, tx.Now() + CustomRandom::RandomRange(2 * hour, 9 * hour), job.Subject);
});

const JobKind answer("TeamAnswers", [](Transaction& tx, Job& job) {
    const TeamMember* wish = tx.Read<TeamMember>(job.Subject);
    // During the delay the application may have been withdrawn or decided, or a player may have
    // taken over the team.
    if (!wish || wish->Level != Pending || Teams::IsLedByPlayer(tx, wish->TeamId)) return;
    Membership::Decide(tx, wish->TeamId, wish->UserId, !Teams::IsFull(tx, wish->TeamId));
});

const JobKind follow("InvitedManagerJoins", [](Transaction& tx, Job& job) {
    const Manager* manager = tx.Read<Manager>(job.Subject);
    const std::int64_t team = std::stoll(job.Argument);
    if (manager && manager->TeamId == 0 && tx.Read<Team>(team) && !Teams::IsFull(tx, team))
        Membership::Decide(tx, team, job.Subject, true);
});

// Invites a player without a team now and then.
void InviteSomewhere(Transaction& tx, std::int64_t id) {
    constexpr std::int32_t pause = 3 * day;
    const Manager& manager = *tx.Read<Manager>(id);
    Player& player = tx.PlayerOf(id);
    const bool isAsked = tx.ReadFirst<TeamMember>("WHERE UserId = ?", id) != nullptr;
    // Any row in teamMembers counts as asked, so a player who has applied somewhere gets no
    // invitation.
    if (tx.Now() - Managers::LastSeen(tx, manager) > hour || isAsked || !Teams::AreOpenTo(player) ||
        tx.Now() - player.Get<InvitationsState>().Last < pause)
        return;
    const auto caller = FindCaller(tx, tx.Now(), "t.MinManagerPoints <= ?6 AND t.MinimumGymTier <= ?7",
                                   manager.Trophies, Gyms::HighestTier(player));
    if (!caller) return;
    // The pause starts when a team was found. Otherwise the next run, half an hour later, tries
    // again.
    player.Get<InvitationsState>().Last = tx.Now();
    Membership::Invite(tx, *tx.Read<Team>(caller->team), caller->leader, id);
}

const JobKind inviteTeamless(
    "TeamsInvitePlayers",
    [](Transaction& tx, Job& job) {
        job.ForEach(tx, "SELECT Id FROM managers WHERE Id > ? AND NOT IsMadeUp AND TeamId = 0 ORDER BY Id",
                    [&](std::int64_t id) { InviteSomewhere(tx, id); });
    },
    JobKind::Missed::OnlyTheLast);

const JobKind watch(
    "LeadersHandOver",
    [](Transaction& tx, Job& job) {
        constexpr auto members = "SELECT Id FROM managers WHERE Id > ? AND NOT IsMadeUp AND TeamId <> 0 ORDER BY Id";
        job.ForEach(tx, members, [&](std::int64_t id) {
            const std::int64_t team = tx.Read<Manager>(id)->TeamId;
            if (Teams::LevelOf(tx, team, id) != Leader || !IsAway(tx, id)) return;
            // A server-made manager would never give the team back.
            const auto heir = TeamLife::HeirOf(tx, team);
            // Without an active player among the members, the absent leader keeps the team and the
            // next run looks again.
            if (heir && !tx.Read<Manager>(*heir)->IsMadeUp) Membership::HandOver(tx, team, *heir);
        });
    },
    JobKind::Missed::OnlyTheLast);

const Adds<ServerStart, Transaction> begin([](Transaction& tx, ServerStart&) {
    // The check keeps a restart from adding a second repetition to one that is still planned.
    if (!watch.IsPlanned(tx)) watch.Repeat(tx, tx.Now() + hour, hour);
    if (!inviteTeamless.IsPlanned(tx)) inviteTeamless.Repeat(tx, tx.Now() + hour / 2, hour / 2);
});

}

void TeamLife::Invent(Team& team) {
    // The dice depend on the team's id, so it must be set before. Changing the number of mottos or
    // the order of the draws below changes what a given id gets.
    RandomGenerator random = DiceOf({team.Id, mottos});
    // Stored in English, because AboutIn recognises a motto by comparing this text.
    team.About = Process::Get<Phrases>().Get("en", Motto(random.Below(mottos)));
    // Half of the teams have no requirements.
    constexpr std::array scores{0, 0, 0, 0, 500, 1500, 3000, 6000};
    // One draw sets both requirements, so they rise together: 4 gives 500 points and tier 1, 5
    // gives 1500 and tier 2, 7 gives 6000 and tier 4.
    const auto demand = static_cast<std::size_t>(random.Below(scores.size()));
    team.MinManagerPoints = scores[demand];
    team.MinimumGymTier = demand > 4 ? static_cast<std::int32_t>(demand) - 3 : 1;
    team.IsPrivate = random.Below(3) == 0;
}

std::string TeamLife::AboutIn(const std::string& language, const Team& team) {
    auto& phrases = Process::Get<Phrases>();
    for (int i = 0; i < mottos; ++i)
        if (phrases.Get("en", Motto(i)) == team.About) return phrases.Get(language, Motto(i));
    return team.About;
}

void TeamLife::Advertise(Transaction& tx, std::int64_t team) {
    if (Teams::IsLedByPlayer(tx, team))
        seek.Plan(tx, tx.Now() + CustomRandom::RandomRange(5 * minute, 30 * minute), team, called);
}

void TeamLife::CallForMembers(Transaction& tx, std::int32_t when) {
    // A team without a MayCallAgain value counts as 0 and may call at once. The time can lie in
    // the past, because Voices::AddMessages fills gaps afterwards.
    const auto caller = FindCaller(tx, when, "IFNULL(json_extract(t.Rest, '$.MayCallAgain'), 0) <= ?4");
    if (caller) Membership::CallForMembers(tx, *tx.Change<Team>(caller->team), caller->leader, when);
}

void TeamLife::Invite(Transaction& tx, std::int64_t team, std::int64_t manager) {
    if (!tx.Read<Manager>(manager)->IsMadeUp) return;
    // Asked without naming a team, so a plan for any team counts, unlike in IsInvited.
    if (follow.IsPlanned(tx, manager)) throw Refusal(CustomErrorCode::InviteFrientToTeamFailed); // by another team
    follow.Plan(tx, tx.Now() + CustomRandom::RandomRange(minute, 2 * hour), manager, std::to_string(team));
}

bool TeamLife::IsInvited(Transaction& tx, std::int64_t team, std::int64_t manager) {
    return follow.IsPlanned(tx, manager, std::to_string(team)) ||
           !Letters::About(tx, manager, InboxMessageType::ShareTeamLink, team).empty();
}

void TeamLife::EndInvitation(Transaction& tx, std::int64_t team, std::int64_t manager) {
    // The job of a server-made manager needs no end here, since it does nothing once they belong
    // to a team.
    Letters::End(tx, manager, InboxMessageType::ShareTeamLink, team);
}

void TeamLife::ThinkAbout(Transaction& tx, const TeamMember& wish) {
    if (!Teams::IsLedByPlayer(tx, wish.TeamId))
        answer.Plan(tx, tx.Now() + CustomRandom::RandomRange(minute, 15 * minute), wish.Id);
}

std::optional<std::int64_t> TeamLife::HeirOf(Transaction& tx, std::int64_t team) {
    auto members = Teams::MembersOf(tx, team);
    std::erase_if(members,
                  [&](const TeamMember* member) { return member->Level == Leader || IsAway(tx, member->UserId); });
    // False sorts before true, so an active player who is no veteran, (false, true), beats a
    // server-made veteran, (true, false). Among equals min_element keeps the first, so the rule of
    // who joined first rests on the order of MembersOf.
    const auto heir = std::ranges::min_element(members, {}, [&](const TeamMember* member) {
        return std::pair(tx.Read<Manager>(member->UserId)->IsMadeUp, member->Level != Veteran);
    });
    return heir == members.end() ? std::nullopt : std::optional((*heir)->UserId);
}

}
