/*
 * Keeps the players' points in timed events and pays for the final places. Actions arrive through
 * Report, which passes them to Count for each running event with a fitting task; Count limits them
 * by period, adds the points to the player's entry and tells the clients. An entry's Partition and
 * Board are set on joining, and Board is a team's id in team events and a leaderboard's number in
 * others. EventScore::Of turns this into a standing, unless a feature has registered its own
 * function for the event type. After the end a job pays the places, and the beginning of a new run
 * clears old entries.
 */
#include "server/events/EventScores.h"

#include "base/core/CustomDate.h"
#include "server/events/GameEvents.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Transaction.h"
#include "server/gym/Gym.h"
#include "server/player/Bonuses.h"
#include "server/player/Deeds.h"
#include "server/player/Letters.h"
#include "server/player/Teams.h"
#include "server/tables/Manager.h"
#include "server/tables/TeamMember.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/rules/GameEventHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "shared/tables/GameEventObjectivesGSI.h"
#include "shared/tables/GameEventTaskGSI.h"
#include "shared/tables/GameEventToplistRewardGSI.h"

#include <algorithm>
#include <stdexcept>

namespace tolvex::server {

namespace {

// If milestones differ by gym tier, players keep those of the tier in which they joined the event.
std::string PartitionOf(Player& player, std::int32_t event) {
    // A highest tier of 3 gives "gymtier_3", which is kept only if a milestone of this event names
    // it. Otherwise the partition is empty, and only entries with an empty one count in the sums
    // of teams.
    const std::string own = "gymtier_" + std::to_string(Gyms::HighestTier(player));
    return Storage::GetGrid<GameEventMilestoneRewardGSI>()->First([&](const GameEventMilestoneRewardGRSI& row) {
        return row.EventId == event && row.EventPartition == own;
    })
               ? own
               : "";
}

// The result must match a row exactly; a result that isn't listed is worth 0 points.
double PointsFor(std::int32_t task, std::int32_t result) {
    const auto row = Storage::GetGrid<GameEventObjectivesGSI>()->First(
        [&](const GameEventObjectivesGRSI& one) { return one.TaskId == task && one.Input == result; });
    return row ? row->Points : 0;
}

// Returns 0 for players without a team, and callers test for that.
std::int64_t TeamOf(Player& player) {
    return player.Tx.Read<Manager>(player.Id())->TeamId;
}

// Includes the unwritten changes of this transaction.
double ScoreOfTeam(Transaction& tx, const EventInstance& event, std::int64_t team) {
    double sum = 0;
    for (const EventParticipant* part :
         tx.ReadAll<EventParticipant>("WHERE InstanceId = ? AND Partition = '' AND Board = ?", event.Id, team))
        sum += part->Score;
    return sum;
}

// Sends the same sum to all members who are online, including the one who scored. The sum is
// worked out once, before the loop.
void TellTeam(Transaction& tx, const EventInstance& event, std::int64_t team) {
    const double score = ScoreOfTeam(tx, event, team);
    for (const std::int64_t member : Teams::IdsOfMembers(tx, team))
        if (tx.Server().Online().Reaches(member))
            tx.PlayerOf(member).Changes.EventScoreUpdated.Emplace()[event.Id] = score;
}

void Count(Player& player, const EventInstance& event, std::int32_t task, std::int32_t count, std::int32_t result) {
    const bool isForTeams = EventScores::IsForTeams(event);
    // Must come before PartOf, which would otherwise add an entry for a player without a team.
    // After a change of team nothing more is counted, as the entry still belongs to the first
    // team.
    if (isForTeams && (TeamOf(player) == 0 || EventScores::HasChangedTeam(player, event))) return;
    const GameEventTaskGRSI& row = *Storage::GetGrid<GameEventTaskGSI>()->Get(task);
    EventParticipant& part = EventScores::PartOf(player, event);
    std::int32_t& before = EventScores::CountOf(part, event, task, player.Tx.Now());
    // With a limit of 10 and 8 done, a count of 5 adds only 2. If the limit was lowered to 6
    // meanwhile, the difference is -2 and nothing is added. The count must not be negative here,
    // which Report ensures.
    const std::int32_t counted = std::clamp(row.Limit - before, 0, count);
    before += counted;
    // Only the part within the limit scores: 2 counted with a multiplier of 3 and 10 points for
    // the result add 60. A result worth no points still uses up the limit.
    part.Score += counted * row.ScoreMultiplier * PointsFor(task, result);
    if (isForTeams) return TellTeam(player.Tx, event, part.Board);
    player.Changes.EventScoreUpdated.Emplace()[event.Id] = part.Score;
}

// Some event tasks count the same actions as quests.
void Hear(Player& player, const Deed& deed) {
    using enum GameEventTaskType;
    // Passes on how often the action was done. Actions that aren't in the switch have no effect on
    // events from here; other features call Report themselves.
    const auto did = [&](GameEventTaskType task) { EventScores::Report(player, task, deed.Count); };
    switch (deed.Action) {
    case QuestAction::WinAmateurRankedFight:
        return did(ProLeagueFightWin);
    case QuestAction::JoinOfficialTournament:
        return did(OfficialTournamentJoin);
    case QuestAction::ParticipateInXTeamChallenges:
        return did(TeamChallengeFight);
    case QuestAction::UseStaminaItem:
        return did(StaminaBoosterConsumed);
    case QuestAction::ReadXDisciplineScrolls:
        return did(DisciplineScrollRead);
    default:
        return;
    }
}

// Sends the rewards for the places on an event's leaderboard to the inbox.
const JobKind payPlaces("PayEventPlaces", [](Transaction& tx, Job& job) {
    const EventInstance* event = tx.Read<EventInstance>(job.Subject);
    const auto row = event ? Storage::GetGrid<GameEventGSI>()->Get(event->EventId) : nullptr;
    if (!row) return;
    // The first placeholder is for the id after which the job goes on, and the second for the
    // event's id that is passed to ForEach, so their order matters. Made-up managers get no
    // rewards, but they still take up places, since PlaceOf counts them.
    constexpr auto parts = "SELECT Id FROM eventParticipants WHERE Id > ? AND InstanceId = ?"
                           " AND UserId IN (SELECT Id FROM managers WHERE NOT IsMadeUp) ORDER BY Id";
    const bool isForTeams = EventScores::IsForTeams(*event);
    // Worked out once for all entries of the loop below. It stays empty for events without teams.
    const auto teams = isForTeams ? EventScores::ScoresOfTeams(tx, *event) : std::vector<EventScores::TeamScore>();
    const auto pay = [&](std::int64_t id) {
        const EventParticipant& part = *tx.Read<EventParticipant>(id);
        // In team events too, members without points of their own get nothing for the team's
        // place.
        if (part.Score <= 0) return;
        const auto team = std::ranges::find(teams, part.Board, &EventScores::TeamScore::team);
        // The list is sorted by points, so the team at index 2 has place 3. A team that isn't in
        // the list gets the place after the last one.
        const std::int32_t place =
            isForTeams ? static_cast<std::int32_t>(team - teams.begin()) + 1 : EventScores::PlaceOf(tx, part);
        std::string name = Enumeration::Name(row->Type);
        // The letter's text keys begin with a small letter, so TeamChallenge becomes
        // "teamChallenge".
        name.front() = static_cast<char>(std::tolower(name.front()));
        EventScores::Pay(tx, *event,
                         {.manager = part.UserId, .place = place, .letter = name, .partition = part.Partition});
    };
    job.ForEach(tx, parts, pay, {event->Id});
});

}

void EventScores::Report(Player& player, GameEventTaskType task, std::int32_t count, std::int32_t result,
                         GameEventType except) {
    // Also keeps the range valid that Count uses to apply the limit.
    if (count <= 0) return;
    const auto tasks = Storage::GetGrid<GameEventTaskGSI>();
    const auto types = Storage::GetGrid<GameEventGSI>();
    // One action can count in several events at once, and for several tasks of the same event.
    for (const EventInstance* event : player.Tx.ReadAll<EventInstance>("WHERE NOT IsOver"))
        if (except == GameEventType{} || types->Get(event->EventId)->Type != except)
            for (const auto& [id, row] : tasks->Values())
                if (row->Type == task && row->EventId == event->EventId) Count(player, *event, id, count, result);
}

// Gives the worth of doing a task once with the result 1, without counting anything. If an event
// has several tasks of this type, the first one found decides, and without one the answer is 0.
double EventScores::PointsFor(const EventInstance& event, GameEventTaskType task) {
    const auto row = Storage::GetGrid<GameEventTaskGSI>()->First(
        [&](const GameEventTaskGRSI& one) { return one.EventId == event.EventId && one.Type == task; });
    // The namespace has to be named, because the plain name would find this method and not the
    // function above.
    return row ? row->ScoreMultiplier * server::PointsFor(row->InnerKey(), 1) : 0;
}

// Adds points past the tasks, so no limit applies and no count changes. The client is sent the
// player's own score, not a team's sum.
void EventScores::AddPoints(Player& player, const EventInstance& event, double points) {
    EventParticipant& part = PartOf(player, event);
    part.Score += points;
    player.Changes.EventScoreUpdated.Emplace()[event.Id] = part.Score;
}

bool EventScores::IsForTeams(const EventInstance& event) {
    const auto row = Storage::GetGrid<GameEventGSI>()->Get(event.EventId);
    // The team-versus-team season has its own standings.
    return row && row->Scope == GameEventScope::Team && row->Type != GameEventType::TeamVsTeam;
}

bool EventScores::HasChangedTeam(Player& player, const EventInstance& event) {
    const EventParticipant* part = IsForTeams(event) ? EventScores::Find(player.Tx, event.Id, player.Id()) : nullptr;
    // A Board of 0 means that no team was saved, which is not a change. Having left the team
    // without joining another one is a change.
    return part && part->Board != 0 && part->Board != TeamOf(player);
}

bool EventScores::HasNoShare(Player& player, const EventInstance& event) {
    if (!IsForTeams(event)) return false;
    if (HasChangedTeam(player, event)) return true;
    const EventParticipant* part = EventScores::Find(player.Tx, event.Id, player.Id());
    const TeamMember* own =
        player.Tx.ReadFirst<TeamMember>("WHERE TeamId = ? AND UserId = ?", TeamOf(player), player.Id());
    // A member who joined at 1500 in an event that began at 1000 has no share until their first
    // points. Players without a team have no member row and get false here; EventScore::Of gives
    // them a score of 0.
    return own && own->Since > event.Starts && (!part || part->Score == 0);
}

// Teams with equal sums are ordered by id, so they get different places, and the same ones each
// time the list is read. Teams without points are missing.
std::vector<EventScores::TeamScore> EventScores::ScoresOfTeams(Transaction& tx, const EventInstance& event) {
    std::vector<TeamScore> teams;
    for (auto rows =
             tx.GetDatabase().Query("SELECT Board, sum(Score) AS Sum FROM eventParticipants WHERE InstanceId = ?"
                                    " AND Partition = '' GROUP BY Board HAVING Sum > 0 ORDER BY Sum DESC, Board",
                                    event.Id);
         rows.Next();)
        teams.push_back({rows.Number(0), rows.Fraction(1)});
    return teams;
}

// Returns a reference into the entry, so that the caller can raise the count in place.
std::int32_t& EventScores::CountOf(EventParticipant& part, const EventInstance& event, std::int32_t task,
                                   std::int32_t now) {
    const std::int32_t period = CustomDate::ToCustomDate(
        GameEventHelper::GetStartDate(CustomDate::ToDateTime(now), CustomDate::ToDateTime(event.Starts),
                                      Storage::GetGrid<GameEventTaskGSI>()->Get(task)->Period));
    // A different period start means that the old count has expired. It is cleared here on first
    // use, so no job is needed when a period ends. Show compares the stored start in the same way.
    if (part.Periods[task] != period) {
        part.Periods[task] = period;
        part.Counts[task] = 0;
    }
    return part.Counts[task];
}

// Returns null for players who haven't taken part, and adds nothing.
const EventParticipant* EventScores::Find(Transaction& tx, std::int64_t event, std::int64_t manager) {
    return tx.ReadFirst<EventParticipant>("WHERE InstanceId = ? AND UserId = ?", event, manager);
}

// Calling this makes the player join the event: a new entry takes a place on a leaderboard or ties
// the player to the current team. Code that only looks should use Find.
EventParticipant& EventScores::PartOf(Player& player, const EventInstance& event) {
    if (const EventParticipant* part = EventScores::Find(player.Tx, event.Id, player.Id())) {
        EventParticipant& held = *player.Tx.Change<EventParticipant>(part->Id);
        // An entry from before teams were saved counts for the current team.
        if (held.Board == 0 && IsForTeams(event)) held.Board = static_cast<std::int32_t>(TeamOf(player));
        return held;
    }
    const std::string partition = PartitionOf(player, event.EventId);
    const std::int32_t board =
        IsForTeams(event) ? static_cast<std::int32_t>(TeamOf(player)) : BoardFor(player.Tx, event, partition);
    return player.Tx.Add(
        EventParticipant{.InstanceId = event.Id, .UserId = player.Id(), .Partition = partition, .Board = board});
}

// Finds the first leaderboard with room while keeping some places free. With at most 50 places and
// boards of 50, 41 and 12, the answer is board 1 if none are kept free, but board 2 if 10 are,
// because 40 then count as full.
std::int32_t EventScores::BoardFor(Transaction& tx, const EventInstance& event, const std::string& partition,
                                   std::int32_t free) {
    const std::int32_t most = Storage::GetGrid<GameEventGSI>()->Get(event.EventId)->MaxParticipantsPerPartition;
    // Without a limit, everybody shares board 0.
    if (most <= 0) return 0;
    std::int32_t board = 0;
    // The loop also stops at a gap in the numbers, so a board that has become empty is filled
    // again before later ones.
    for (auto rows = tx.GetDatabase().Query("SELECT Board, count(*) FROM eventParticipants WHERE InstanceId = ? AND"
                                            " Partition = ? GROUP BY Board ORDER BY Board",
                                            event.Id, partition);
         rows.Next() && rows.Number(0) == board && rows.Number(1) >= most - free;)
        ++board;
    return board;
}

// Counts only better scores, so equal ones share a place: 90, 70, 70 and 50 give the places 1, 2,
// 2 and 4.
std::int32_t EventScores::PlaceOf(Transaction& tx, const EventParticipant& part) {
    auto row = tx.GetDatabase().Query("SELECT count(*) FROM eventParticipants WHERE InstanceId = ? AND Partition = ?"
                                      " AND Board = ? AND Score > ?",
                                      part.InstanceId, part.Partition, std::int64_t{part.Board}, part.Score);
    return row.Next() ? static_cast<std::int32_t>(row.Number(0)) + 1 : 1;
}

void EventScores::Pay(Transaction& tx, const EventInstance& event, const FinalPlace& reached) {
    const auto reward = Storage::GetGrid<GameEventToplistRewardGSI>()->GetPositionReward(
        event.EventId, reached.partition, reached.place);
    if (!reward) return;
    Bonuses::SendClothes(tx.PlayerOf(reached.manager), reward->AssetContents);
    // Clothes have already been sent on their own, so without items there is no letter.
    if (reward->ItemContents.empty()) return;
    Letter letter;
    letter.TitleKey = reached.letter + ".rewardTitle";
    letter.ContentKey = reached.letter + ".rewardContent";
    // A fighter's name goes before the place, which moves the place from the first argument to the
    // second.
    if (!reached.fighter.empty()) letter.ContentArguments.push_back(reached.fighter);
    letter.ContentArguments.push_back(std::to_string(reached.place));
    Letters::Send(tx, reached.manager, letter, reward->ItemContents);
}

void EventScores::SendRest(Player& player, GameEventType event, const ItemIdCounts& rewards) {
    // All events share one text. The event type is passed to it as a number.
    Letters::SendRest(player, rewards, "gameEvent.restContent", {std::to_string(static_cast<std::int32_t>(event))});
}

EventScore::EventScore(GameEventType type, Function find) {
    // emplace keeps the first function for a type, so a second one is reported as an error and
    // doesn't replace it silently.
    if (!All().emplace(type, find).second)
        throw std::logic_error("Two features score the event " + Enumeration::Name(type));
}

std::map<GameEventType, EventScore::Function>& EventScore::All() {
    // Created on the first call, so that static objects in other files can register before the
    // statics of this file are set up.
    static std::map<GameEventType, Function> kinds;
    return kinds;
}

EventScore::Standing EventScore::Of(Player& player, const EventInstance& event) {
    const auto row = Storage::GetGrid<GameEventGSI>()->Get(event.EventId);
    const auto kind = row ? All().find(row->Type) : All().end();
    // A registered function goes first, even for events with team scope. The rules below are for
    // all other types.
    if (kind != All().end()) return kind->second(player, event);
    if (EventScores::IsForTeams(event)) {
        const std::int64_t team = TeamOf(player);
        // Members without a share still see the team's score, but can't claim its milestones.
        return {.score = team == 0 ? 0 : ScoreOfTeam(player.Tx, event, team),
                .mayClaim = !EventScores::HasNoShare(player, event)};
    }
    if (const EventParticipant* part = EventScores::Find(player.Tx, event.Id, player.Id()))
        return {part->Score, part->Partition};
    // Before joining, players see the partition that they would get now. It may still change with
    // their gym until they have an entry.
    return {0, PartitionOf(player, event.EventId)};
}

static const DeedListener deeds(Hear);
// Players can still collect the rewards of the last run, but nobody sees earlier ones.
static const EventListener anyBegins(EventMoment::Begins, [](Transaction& tx, EventInstance& event) {
    // The newest of the earlier runs is skipped and the rest are deleted; the limit of -1 means no
    // limit. When run 5 begins, the entries of run 4 stay, and those of 3 and 2 go.
    tx.GetDatabase().Run("DELETE FROM eventParticipants WHERE InstanceId IN (SELECT Id FROM eventInstances"
                         " WHERE EventId = ? AND Id <> ? ORDER BY Ends DESC LIMIT -1 OFFSET 1)",
                         event.EventId, event.Id);
});
// One second later, so that the last scores are included.
static const EventListener anyEnds(EventMoment::Ends, [](Transaction& tx, EventInstance& event) {
    payPlaces.Plan(tx, tx.Now() + 1, event.Id);
});

// Their points for a team stay with it.
static const Adds<AccountGone> leavesEvents([](Player& player, AccountGone&) {
    // Entries whose run no longer exists are removed as well, as there is no telling whether they
    // were for a team.
    for (const EventParticipant* part : player.Tx.ReadAll<EventParticipant>("WHERE UserId = ?", player.Id()))
        if (const EventInstance* event = player.Tx.Read<EventInstance>(part->InstanceId);
            !event || !EventScores::IsForTeams(*event))
            player.Tx.Remove<EventParticipant>(part->Id);
});

}
