/*
 * Runs the league seasons: it puts fighters into groups of eight, agrees their fights, counts
 * points and moves fighters between divisions. When a season ends, three jobs follow each other:
 * EndArenaSeason closes the old groups and lets their players join new ones, EnterArenaSeason adds
 * players' fighters without a group, and BeginArenaSeason fills and starts the groups. From then
 * on ArenaRound plans itself from round to round, while fight listeners announce starts and count
 * results. During a season, Enter opens a new group for a latecomer. FirstFight is 0 while a group
 * waits to begin, and its fights carry its id in Subject.
 */
#include "server/arena/ArenaLeague.h"

#include "base/core/Seconds.h"
#include "server/fighters/Roster.h"
#include "server/fights/Fights.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Jobs.h"
#include "server/people/Rivals.h"
#include "server/player/Account.h"
#include "server/player/Deeds.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Possession.h"
#include "server/player/Wallet.h"
#include "server/social/Managers.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Arena.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/FeedEvents.h"
#include "shared/messages/Login.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/FightCategoryGatingGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/QuickFightGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

namespace {

constexpr std::int32_t places = 8;
// Each of the eight members needs seven rounds to meet the others. The same number is also the
// last place, counted from 0, which RivalOf treats separately.
constexpr std::int32_t rounds = places - 1;
constexpr std::int32_t goUp = 2; // from this place up a fighter is promoted, from `goDown` down relegated
constexpr std::int32_t goDown = 7;
constexpr std::int32_t tooLate = 3 * hour; // fighters can't join in the last hours of a season
constexpr auto category = FightCategory::QuickFightRanked;

const LeagueDivisionsGSI& Divisions() {
    return *Storage::GetGrid<LeagueDivisionsGSI>();
}

// At least one day, whatever the configuration says, because SeasonEnd divides by it.
std::int32_t SeasonLength() {
    return std::max(ConfigHelper::GetInt(ConfigTypes::arena_season_length), 1) * day;
}

// How many seconds before a fight its game plans close. ArenaRound runs this early.
std::int32_t LockIn() {
    return static_cast<std::int32_t>(ConfigHelper::GetTimeSpan(ConfigTypes::arena_gameplan_lockin).TotalSeconds());
}

// Everybody meets everybody: the last place stays fixed, the others rotate.
std::int32_t RivalOf(std::int32_t place, std::int32_t round) {
    // In round 2, place 2 meets place 7, and the others pair up so that their places add up to 4
    // modulo 7: 0 with 4, 1 with 3, 5 with 6. The result is the same from both sides, which
    // nextRound needs to agree each pair once. Adding `rounds` keeps the left side of the modulo
    // positive.
    if (place == rounds) return round;
    if (place == round) return rounds;
    return (2 * round - place + rounds) % rounds;
}

// A fighter's rating: the division, and the progress towards the next one.
double RatingOf(std::int32_t division, std::int32_t points) {
    // Dividing by one more than the most points of a season keeps even seven wins below the next
    // division. With 3 points for a win, 21 points are 21 / 22 of the way: between 1000 and 1200
    // trophies that gives 190 after rounding down, so a rating of 1190.
    const LeagueDivisionsGSI& divisions = Divisions();
    const double own = divisions.Get(division)->Trophies;
    const double next = divisions.Get(divisions.StepsUp(division, 1))->Trophies;
    const double most = std::max(rounds * ConfigHelper::Get(ConfigTypes::arena_win_points), 1.0F);
    return own + std::floor((next - own) * std::min(points / (most + 1), 1.0));
}

// Sets both values together, because the rating is derived from the division and would be wrong
// after a change of the division alone.
void Place(Fighter& fighter, std::int32_t division, std::int32_t points) {
    fighter.Division = division;
    fighter.Rating = RatingOf(division, points);
}

// Fighters of this division come first, sorted by how similar their strength is.
std::vector<const Fighter*> RivalsFor(Transaction& tx, const ArenaGroup& group, std::int32_t strength) {
    auto found = RivalsNear(tx, group.WeightClass, strength, "SELECT FighterId FROM arenaMembers");
    // The stable sort keeps the order by strength among fighters who are equally far from the
    // group's division.
    std::ranges::stable_sort(found, {}, [&](const Fighter* one) { return std::abs(one->Division - group.Division); });
    return found;
}

// The rating follows the points of the season, whatever the fighter has done before.
ArenaMember& Join(Transaction& tx, const ArenaGroup& group, const Fighter& fighter, std::int32_t place) {
    // Zero points put the rating at the start of the group's division. The place number stored
    // below decides whom the member meets in which round.
    Place(*tx.Change<Fighter>(fighter.Id), group.Division, 0);
    return tx.Add(ArenaMember{
        .GroupId = group.Id, .FighterId = fighter.Id, .UserId = fighter.UserId.value_or(0), .Place = place});
}

// Compares users, not fighters, so that one manager can't have two fighters in a group. Fighters
// without a user all count as user 0.
bool IsAmong(const std::vector<const ArenaMember*>& members, const Fighter& fighter) {
    return std::ranges::count(members, fighter.UserId.value_or(0), &ArenaMember::UserId) > 0;
}

// Fills the free places with server-made fighters, at most one of each manager. They are as strong as the members, but
// never weaker than the division asks for: otherwise everybody would reach the top by beating half of their equals.
void FillUp(Transaction& tx, const ArenaGroup& group, std::int64_t leaving = 0) {
    // This list grows with every fighter who joins below, so IsAmong also sees the newcomers, and
    // its size is the next place number.
    auto members = ArenaLeague::MembersOf(tx, group.Id);
    std::int32_t strength = 0;
    // The average strength, added up in shares that are each rounded down: members with 100, 101
    // and 102 give 33 + 33 + 34 = 100. In an empty group it stays 0, and the minimum of the
    // division applies.
    for (const ArenaMember* member : members)
        if (const Fighter* fighter = tx.Read<Fighter>(member->FighterId))
            strength += StrengthOf(*fighter) / static_cast<std::int32_t>(members.size());
    const std::int32_t least = Divisions().Get(group.Division)->MinSkills;
    for (const Fighter* rival : RivalsFor(tx, group, std::max(strength, least))) {
        if (std::ssize(members) == places) break;
        // The membership of the leaving fighter is already removed at this point, so without the
        // second check they could come back as their own replacement.
        if (IsAmong(members, *rival) || rival->Id == leaving) continue;
        members.push_back(&Join(tx, group, *rival, static_cast<std::int32_t>(members.size())));
    }
}

// Each side hears about its own fighter. A side without a user is skipped.
void Tell(Transaction& tx, const Fight& fight) {
    for (const auto& [user, fighter] : {std::pair(fight.RedUserId, fight.RedId), {fight.BlueUserId, fight.BlueId}})
        if (user) tx.Push<ArenaMatchupChangedDTO>(*user, CustomEventCode::ArenaMatchupChanged, {fighter});
}

// Fixes the game plans for the round that begins soon.
const JobKind nextRound("ArenaRound", [](Transaction& tx, Job& job) {
    ArenaGroup* group = tx.Change<ArenaGroup>(job.Subject);
    // There is nothing to agree for a group that is gone or has had all its rounds.
    if (!group || group->Round >= rounds) return;
    const auto members = ArenaLeague::MembersOf(tx, group->Id);
    for (const ArenaMember* red : members) {
        const auto blue = std::ranges::find(members, RivalOf(red->Place, group->Round), &ArenaMember::Place);
        // Each pair turns up twice, once from either side. Only the member with the lower place
        // goes on, as red, so there is one fight for each pair.
        if (blue == members.end() || (*blue)->Place < red->Place) continue;
        // The job runs one lock-in before the fights, so the plans close as soon as a fight is
        // agreed. Subject ties the fight to the group: MeetingsOf, Leave and CountFight look for
        // it there.
        Fights::ClosePlans(tx, Fights::Agree(tx, {.Red = red->FighterId,
                                                  .Blue = (*blue)->FighterId,
                                                  .Category = category,
                                                  .Subject = group->Id,
                                                  .Date = group->DateOf(group->Round)}));
    }
    // Round is the number of rounds already agreed. The seventh run raises it to 7 and plans no
    // further one.
    if (++group->Round < rounds) nextRound.Plan(tx, group->DateOf(group->Round) - LockIn(), group->Id);
});

// Seven fights have six pauses between them, and an hour before the end of the season stays free.
// If the first fight is 61 hours before the end, the pause is (61 - 1) / 6 = 10 hours; with more
// time left it grows up to one day.
void Begin(Transaction& tx, ArenaGroup& group, std::int32_t firstFight) {
    FillUp(tx, group);
    // From here on the group counts as begun: GroupFor no longer offers it to players, and
    // MeetingsOf shows its schedule.
    group.FirstFight = firstFight;
    // One fight a day, always at the same hour, so that players with one visit a day find a new result each time.
    group.Pause = std::min(day, (group.Season - hour - firstFight) / (rounds - 1));
    nextRound.Plan(tx, firstFight - LockIn(), group.Id);
}

// Finds an open group of the fighter's division, or creates one.
ArenaGroup& GroupFor(Transaction& tx, const Fighter& fighter, std::int32_t season) {
    for (const ArenaGroup* group :
         tx.ReadAll<ArenaGroup>("WHERE FirstFight = 0 AND Division = ? AND WeightClass = ? ORDER BY Id",
                                std::int64_t{fighter.Division}, std::int64_t{fighter.WeightClass})) {
        // Passes over full groups and those where the user already has a fighter. A second fighter
        // of the same player therefore gets another group, if need be a new one.
        const auto members = ArenaLeague::MembersOf(tx, group->Id);
        if (std::ssize(members) < places && !IsAmong(members, fighter)) return *tx.Change<ArenaGroup>(group->Id);
    }
    return tx.Add(ArenaGroup{.Season = season, .Division = fighter.Division, .WeightClass = fighter.WeightClass});
}

// False for server-made managers and for members without a manager.
bool IsPlayed(Transaction& tx, const ArenaMember& member) {
    const Manager* manager = tx.Read<Manager>(member.UserId);
    return manager && !manager->IsMadeUp;
}

// The number of a fighter's division for quests: the lowest one is 1.
std::int32_t StepOf(const Fighter& fighter) {
    // Division numbers fall on the way up, hence the subtraction: if the lowest division is 10, a
    // fighter in division 8 is on step 10 - 8 + 1 = 3.
    return Divisions().Lowest() - Divisions().StepsUp(fighter.Division, 0) + 1;
}

// Reads the highest step from the player's present fighters; 0 without any.
const Possession highestDivision(QuestAction::ReachDivisionX, [](Player& player, std::int32_t) {
    std::int32_t highest = 0;
    for (const Fighter* fighter : Roster::All(player))
        highest = std::max(highest, StepOf(*fighter));
    return highest;
});

void JoinNextSeason(Transaction& tx, const Fighter& fighter, std::int32_t season) {
    const ArenaGroup& group = GroupFor(tx, fighter, season);
    // The number of members so far is the new place, so the first to join gets place 0.
    Join(tx, group, fighter, static_cast<std::int32_t>(ArenaLeague::MembersOf(tx, group.Id).size()));
}

// Fighters with equal points share the better place.
void CloseGroup(Transaction& tx, const ArenaGroup& group, std::int32_t newSeason) {
    // Works in three passes. All places are taken from the points while the member rows still
    // exist. Then the rows and the group go, and only afterwards do the players join again:
    // otherwise a fighter would have two memberships at once, and MemberOf returns just one.
    const auto members = ArenaLeague::MembersOf(tx, group.Id);
    std::vector<Fighter*> players;
    for (const ArenaMember* member : members) {
        Fighter* fighter = tx.Change<Fighter>(member->FighterId);
        if (!fighter) continue;
        const auto isAhead = [&](const ArenaMember* other) { return other->Points > member->Points; };
        // Counts the members with more points. With 18, 15, 15 and 12 points the places are 1, 2,
        // 2 and 4, so the first three are promoted. Likewise, three fighters who share the fewest
        // points all get place 6, and nobody is relegated.
        const auto place = 1 + std::ranges::count_if(members, isAhead);
        const int steps = place <= goUp ? 1 : place >= goDown ? -1 : 0;
        fighter->PreviousDivision = group.Division;
        Place(*fighter, Divisions().StepsUp(group.Division, steps), 0);
        // Server-made fighters change their division as well, but only fighters of players are
        // reported and join the next season.
        if (IsPlayed(tx, *member)) players.push_back(fighter);
    }
    for (const ArenaMember* member : members)
        tx.Remove<ArenaMember>(member->Id);
    tx.Remove<ArenaGroup>(group.Id);
    for (Fighter* fighter : players) {
        Player& owner = tx.PlayerOf(*fighter->UserId);
        Roster::Changed(owner, *fighter);
        Deeds::Report(owner, QuestAction::ReachDivisionX, StepOf(*fighter));
        // A fighter who has just reached the highest division fails this check and gets no new
        // group.
        if (ArenaLeague::Plays(*fighter)) JoinNextSeason(tx, *fighter, newSeason);
    }
}

// The player's fighters who may take part but have no group.
std::vector<const Fighter*> WaitingFighters(Player& player) {
    if (!Features::Has(player, Unlocks::ProfessionalLeague)) return {};
    const auto members = player.Tx.ReadAll<ArenaMember>("WHERE UserId = ?", player.Id());
    auto fighters = Roster::All(player);
    std::erase_if(fighters, [&](const Fighter* fighter) {
        return !ArenaLeague::Plays(*fighter) || std::ranges::count(members, fighter->Id, &ArenaMember::FighterId) > 0;
    });
    return fighters;
}

// The hour of a group's daily fight. The groups fight at different hours, but before the time at which their player was
// last in the game: so the players still see the result on the same day, and get the rewards for its tasks.
std::int32_t HourOf(Transaction& tx, const ArenaGroup& group) {
    // Group 5, whose player was last seen at 20 o'clock, gets 2 + 35 % 18 = 19. The modulo keeps
    // the result below the hour of the visit; if that hour is 3 or earlier, the divisor is 1 and
    // the result is 2. Without a manager, 22 is taken as the visit.
    constexpr std::int64_t earliest = 2;
    const auto members = ArenaLeague::MembersOf(tx, group.Id);
    const Manager* const player = members.empty() ? nullptr : tx.Read<Manager>(members.front()->UserId);
    const std::int64_t visit = player ? player->LastSeen % day / hour : 22;
    return static_cast<std::int32_t>(earliest + group.Id * 7 % std::max<std::int64_t>(visit - earliest, 1));
}

// Completes the new groups.
const JobKind beginSeason("BeginArenaSeason", [](Transaction& tx, Job& job) {
    constexpr auto waiting = "SELECT Id FROM arenaGroups WHERE FirstFight = 0 AND Id > ? ORDER BY Id";
    const bool isDone = job.ForEach(tx, waiting, [&](std::int64_t id) {
        ArenaGroup& group = *tx.Change<ArenaGroup>(id);
        Begin(tx, group, tx.Now() + HourOf(tx, group) * hour);
    });
    // Pushed only after the last group has begun, so that players who ask for their group then
    // find a schedule.
    if (isDone)
        tx.PushToAll<ArenaSeasonEndedDTO>(CustomEventCode::ArenaSeasonEnded, {ArenaLeague::SeasonEnd(tx.Now())});
});

// Includes the fighters who took no part in the last season.
const JobKind enterSeason("EnterArenaSeason", [](Transaction& tx, Job& job) {
    const bool isDone = job.ForEachPlayer(tx, [&](Player& player) {
        for (const Fighter* fighter : WaitingFighters(player))
            JoinNextSeason(tx, *fighter, ArenaLeague::SeasonEnd(tx.Now()));
    });
    // The groups are filled with server-made fighters next, so this has to wait until every player
    // has been through.
    if (isDone) beginSeason.Plan(tx, tx.Now());
});

// CloseGroup creates groups for the new season while this job is still running. Their season ends
// later than now, so the condition on Season keeps them from being closed too.
const JobKind endSeason("EndArenaSeason", [](Transaction& tx, Job& job) {
    const bool isDone = job.ForEach(
        tx, "SELECT Id FROM arenaGroups WHERE Id > ? AND Season <= ? ORDER BY Id",
        [&](std::int64_t id) { CloseGroup(tx, *tx.Read<ArenaGroup>(id), ArenaLeague::SeasonEnd(tx.Now())); },
        {tx.Now()});
    if (isDone) enterSeason.Plan(tx, tx.Now());
});

// Replaces a fighter who leaves shortly before their next fight. The other fighter's game plan stays closed.
void HandOver(Transaction& tx, const Fight& agreed, std::int64_t leaving, std::int64_t heir) {
    // The row is removed before its values are used for the new fight, so `agreed` must be a copy
    // and not the stored row. Sides, date and group stay the same.
    const bool isRed = agreed.RedId == leaving;
    tx.Remove<Fight>(agreed.Id);
    Fight& fight = Fights::Agree(tx, {.Red = isRed ? heir : agreed.RedId,
                                      .Blue = isRed ? agreed.BlueId : heir,
                                      .Category = category,
                                      .Subject = agreed.Subject,
                                      .Date = agreed.Date});
    // Closes the plans of both sides. The next line then puts back the plan that was already fixed
    // for the fighter who stays.
    Fights::ClosePlans(tx, fight);
    (isRed ? fight.BluePlan : fight.RedPlan) = isRed ? agreed.BluePlan : agreed.RedPlan;
}

const ArenaMember* MemberOf(Transaction& tx, std::int64_t fighter) {
    return tx.ReadFirst<ArenaMember>("WHERE FighterId = ?", fighter);
}

// The start of the first fight that the player doesn't know of; 0 if there is none.
struct UnheardFights {
    std::int32_t Since = 0;
    DESCRIBED(UnheardFights)
};
DESCRIBE(UnheardFights) {
    FIELDS(Since);
}

// Describes the fight from one side: its own fighter, with the name and the manager of the
// opponent. If the opponent has no manager, those names keep their defaults.
StartFightFeedEventDTO StartOf(Transaction& tx, const Fight& fight, bool ofRed) {
    StartFightFeedEventDTO event;
    event.Created = fight.Date;
    event.FighterId = ofRed ? fight.RedId : fight.BlueId;
    event.OpponentName = ofRed ? fight.BlueName : fight.RedName;
    event.MatchType = category;
    const auto& rival = ofRed ? fight.BlueUserId : fight.RedUserId;
    if (const Manager* manager = rival ? tx.Read<Manager>(*rival) : nullptr) {
        event.ManagerName = manager->ManagerName;
        event.GymName = manager->GymName;
    }
    return event;
}

void TellOfStart(Transaction& tx, Fight& fight) {
    // The championship uses the same fight category, but without a group in Subject.
    if (fight.Subject == 0) return;
    Tell(tx, fight);
    for (const bool ofRed : {true, false}) {
        const auto& user = ofRed ? fight.RedUserId : fight.BlueUserId;
        const Manager* manager = user ? tx.Read<Manager>(*user) : nullptr;
        if (!manager || manager->IsMadeUp) continue;
        // Players who are online get the event at once. For the others only the time is noted, and
        // the events are built at their next login.
        if (tx.Server().Online().Has(*user)) {
            tx.Push(*user, CustomEventCode::FeedEvent, StartOf(tx, fight, ofRed));
            continue;
        }
        auto& unheard = tx.PlayerOf(*user).Get<UnheardFights>();
        // Keeps the earliest missed start; the later ones are found from there.
        if (unheard.Since == 0) unheard.Since = fight.Date;
    }
}

void TellWhatWasMissed(Player& player, LoginBatchResponse& response) {
    auto& unheard = player.Get<UnheardFights>();
    if (unheard.Since == 0) return;
    // Sends the newest fights first and drops the oldest beyond this number. The upper limit on
    // Date keeps out fights that are agreed but haven't begun.
    constexpr std::int64_t most = 100;
    // SQLite would read all fights of the category without the plus, and all of the player with BETWEEN.
    for (
        const Fight* fight : player.Tx.ReadAll<Fight>(
            "WHERE (RedUserId = ?1 OR BlueUserId = ?1) AND +Category = ?2 AND Subject <> 0 AND Date >= ?3 AND Date <= ?4"
            " ORDER BY Date DESC LIMIT ?5",
            player.Id(), category, std::int64_t{unheard.Since}, std::int64_t{player.Tx.Now()}, most))
        response.FeedEvents.push_back(
            ServerOperationMapper::ToDictionary(StartOf(player.Tx, *fight, fight->RedUserId == player.Id())));
    // Without this, the next login would bring the same events again.
    unheard.Since = 0;
}

// Gives points to the winner, and a small reward if it is a player's fighter.
void CountFight(Transaction& tx, Fight& fight) {
    if (fight.Subject == 0) return;
    const auto count = [&](bool isRed, double& rise, std::int32_t& trophies) {
        const std::int64_t id = isRed ? fight.RedId : fight.BlueId;
        const ArenaMember* member = MemberOf(tx, id);
        Fighter* fighter = tx.Change<Fighter>(id);
        // A fighter who has left the group, or is in another one by now, gets nothing for this
        // fight.
        if (!member || member->GroupId != fight.Subject || !fighter) return;
        const bool hasWon = fight.FightResult == (isRed ? FightResult::RedWinner : FightResult::BlueWinner);
        if (hasWon) {
            const std::int32_t points = tx.Change<ArenaMember>(member->Id)->Points +=
                ConfigHelper::GetInt(ConfigTypes::arena_win_points);
            // The difference between the new and the old rating, in two steps around the change:
            // from 1000 to 1027 it is -1000 + 1027 = 27.
            rise = -fighter->Rating;
            Place(*fighter, fighter->Division, points);
            rise += fighter->Rating;
        }
        // A tie changes neither points nor trophies. This comes before the check for players
        // because server-made managers win and lose trophies too.
        if (fight.FightResult != FightResult::Tie)
            trophies = Managers::ChangeTrophies(
                tx, member->UserId,
                static_cast<std::int32_t>(hasWon ? ConfigHelper::Get(ConfigTypes::prof_league_trophies_gained)
                                                 : -ConfigHelper::Get(ConfigTypes::prof_league_trophies_lost)));
        if (!IsPlayed(tx, *member)) return;
        Player& owner = tx.PlayerOf(member->UserId);
        Roster::Changed(owner, *fighter);
        Deeds::Report(owner, QuestAction::FightAmateurRankedFight);
        // Taking part counts for quests whatever the result, but the second deed and the reward
        // need a win.
        if (!hasWon) return;
        Deeds::Report(owner, QuestAction::WinAmateurRankedFight);
        constexpr std::uint8_t ranked = 4;
        const ItemIdCounts reward =
            Storage::GetGrid<QuickFightGSI>()->Get(ranked)->GetScaledRewards(owner.Get<AccountState>().Cohorts);
        Wallet::Give(owner, Perks::OnFightReward(owner, ManagerPerks::perk_competitive_spirit, reward));
    };
    count(true, fight.RedRankDifference, fight.RedTrophies);
    count(false, fight.BlueRankDifference, fight.BlueTrophies);
    // Sent last, after the points of both sides have been changed.
    Tell(tx, fight);
}

}

std::int32_t ArenaLeague::SeasonEnd(std::int32_t now) {
    // With seasons of 7 days, they end on day 2, 9, 16 and so on. Any time from day 2 up to just
    // before day 9 gives 9, while exactly day 9 gives 16. The job that runs at the end of a season
    // therefore already gets the end of the next one.
    constexpr std::int32_t firstMonday = 2 * day; // 2000 began on a Saturday
    const std::int32_t length = SeasonLength();
    return firstMonday + ((now - firstMonday) / length + 1) * length;
}

bool ArenaLeague::Plays(const Fighter& fighter) {
    // If the table has no row for the category, there is no minimum level. Callers may dereference
    // UserId once this function has returned true.
    const auto gate = Storage::GetGrid<FightCategoryGatingGSI>()->Get(category);
    return fighter.UserId && fighter.Role == FighterRole::User && fighter.Division != Divisions().Highest() &&
           (!gate || fighter.Level >= gate->MinFighterLevel);
}

const ArenaMember* ArenaLeague::Enter(Transaction& tx, const Fighter& fighter) {
    // An existing membership comes before all other checks, so a fighter in a group keeps it until
    // the end, even in the last hours of the season.
    if (const ArenaMember* member = MemberOf(tx, fighter.Id)) return member;
    const std::int32_t end = SeasonEnd(tx.Now());
    if (!Plays(fighter) || !Features::Has(tx.PlayerOf(*fighter.UserId), Unlocks::ProfessionalLeague) ||
        end - tx.Now() < tooLate)
        return nullptr;
    // A latecomer gets a new group, which Begin completes with server-made fighters and starts in
    // 45 minutes. In the tightest case, three hours before the end, 180 - 45 - 60 = 75 minutes
    // remain for six pauses of 12.5 minutes each.
    ArenaGroup& group =
        tx.Add(ArenaGroup{.Season = end, .Division = fighter.Division, .WeightClass = fighter.WeightClass});
    const ArenaMember& member = Join(tx, group, fighter, 0);
    Begin(tx, group, tx.Now() + 45 * minute);
    return &member;
}

std::vector<const ArenaMember*> ArenaLeague::MembersOf(Transaction& tx, std::int64_t group) {
    return tx.ReadAll<ArenaMember>("WHERE GroupId = ? ORDER BY Id", group);
}

void ArenaLeague::Leave(Transaction& tx, std::int64_t fighter) {
    const ArenaMember* leaving = MemberOf(tx, fighter);
    if (!leaving) return;
    // A copy, because the row is removed next and its place and points are needed afterwards.
    const ArenaMember left = *leaving;
    tx.Remove<ArenaMember>(left.Id);
    const ArenaGroup* group = tx.Read<ArenaGroup>(left.GroupId);
    // A group that hasn't begun gets no replacement now; Begin fills it later.
    if (!group || group->FirstFight == 0) return;
    FillUp(tx, *group, fighter);
    const auto members = MembersOf(tx, group->Id);
    // Members are sorted by id, so a replacement from FillUp stands last. If the last member is
    // older than the one who left, nobody takes over.
    if (members.empty() || members.back()->Id < left.Id) return;
    ArenaMember& heir = *tx.Change<ArenaMember>(members.back()->Id);
    // FillUp numbers a newcomer by the size of the group, which gives 7 here even if another
    // member holds that place. Taking over the old place keeps the schedule of the others
    // unchanged.
    heir.Place = left.Place;
    heir.Points = left.Points;
    // Only fights that are agreed but not yet computed are handed over. Earlier ones stay with the
    // fighter who fought them.
    for (const Fight* agreed : tx.ReadAll<Fight>("WHERE Category = ? AND Subject = ?", category, group->Id))
        if (agreed->State == FightState::Agreed && (agreed->RedId == fighter || agreed->BlueId == fighter))
            HandOver(tx, Fight(*agreed), fighter, heir.FighterId);
}

std::vector<ArenaLeague::Meeting> ArenaLeague::MeetingsOf(Transaction& tx, const ArenaMember& member) {
    const ArenaGroup* group = tx.Read<ArenaGroup>(member.GroupId);
    // Without a first fight there are no dates, so a waiting group has no meetings.
    if (!group || group->FirstFight == 0) return {};
    const auto members = MembersOf(tx, group->Id);
    const auto fights = tx.ReadAll<Fight>("WHERE Category = ? AND Subject = ?", category, group->Id);
    std::vector<Meeting> meetings;
    for (std::int32_t round = 0; round < rounds; ++round) {
        const auto rival = std::ranges::find(members, RivalOf(member.Place, round), &ArenaMember::Place);
        if (rival == members.end()) continue;
        const std::int32_t date = group->DateOf(round);
        // Looks for the member's own id on the date of the round. After Leave, the rounds of the
        // predecessor therefore appear for the heir without a fight.
        const auto fight = std::ranges::find_if(fights, [&](const Fight* one) {
            return one->Date == date && (one->RedId == member.FighterId || one->BlueId == member.FighterId);
        });
        meetings.push_back({*rival, date, fight == fights.end() ? nullptr : *fight});
    }
    return meetings;
}

// Both listeners also get the championship's fights, as the category is shared, and skip them by
// their Subject of 0.
static const FightListener fightBegins(category, FightState::Computed, TellOfStart);
static const FightListener fightIsOver(category, FightState::Seen, CountFight);
static const Adds<LoginBatchResponse> missedFights(TellWhatWasMissed);

// During a season, fighters join as soon as they are recruited, strong enough, or the league opens for the player.
static const Adds<RequestEnd> newFighters([](Player& player, RequestEnd&) {
    // Most requests change neither fighters nor unlocks, so they end here before anything is read.
    if (player.Id() == 0 || (player.Changes.ChangedFighters.empty() && player.Changes.ChangedUnlocks.empty())) return;
    for (const Fighter* fighter : WaitingFighters(player))
        if (ArenaLeague::Enter(player.Tx, *fighter)) Roster::Changed(player, *fighter);
});

// The check keeps a restart from planning the job a second time.
static const Adds<ServerStart, Transaction> planSeasons([](Transaction& tx, ServerStart&) {
    if (!endSeason.IsPlanned(tx)) endSeason.Repeat(tx, ArenaLeague::SeasonEnd(tx.Now()), SeasonLength());
});

}
