/*
 * Keeps the world filled with server-made managers and their fighters. Who they are follows from a
 * seed, which Career turns into names, a team and fighters, while their points and standing follow
 * from the time since their career began. The first server start creates them and plans a daily
 * job that brings them up to date and adds newcomers when few are without a team. Other code can
 * ask for a different number of them, and a store repair makes lost ones again from the seeds that
 * are left. The number in PopulationState also serves as the last seed given out.
 */
#include "base/core/Seconds.h"
#include "server/arena/ArenaLeague.h"
#include "server/arena/Championship.h"
#include "server/foundation/Adds.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Transaction.h"
#include "server/people/Career.h"
#include "server/people/Growth.h"
#include "server/people/Schooling.h"
#include "server/player/Teams.h"
#include "server/social/Membership.h"
#include "server/store/Ranking.h"
#include "server/tables/Fighter.h"
#include "server/tables/Manager.h"
#include "server/tables/TeamMember.h"
#include "shared/data/Storage.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/AvatarsGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

namespace tolvex::server {

// The number of server-made managers.
struct PopulationState {
    // Raised by one for each new manager, and the new value becomes that manager's seed.
    std::int32_t Managers = 0;
    DESCRIBED(PopulationState)
};

DESCRIBE(PopulationState) {
    FIELDS(Managers);
}

namespace {

constexpr int firstManagers = 600;

// The points change in steps of a twentieth, so that few rows change each day, and with each level.
std::int32_t InSteps(std::int32_t points) {
    // Rounds down to a power of 1.05: 1000 lies between 1.05^141, about 972, and 1.05^142, about
    // 1020, so it becomes 972. The lower end of the level is the minimum, because rounding must
    // not push a fighter into the level below. With 0 points, the logarithm is minus infinity and
    // the result is 0 again.
    const double step = std::log(1.05);
    const double reached = std::exp(std::floor(std::log(points) / step) * step);
    return std::max(static_cast<std::int32_t>(reached),
                    FighterSkillHelper::GetFighterLevelRange(points).FromSkillPoints);
}

// The columns for finding fighters; everything else is calculated when a row is read.
struct Columns {
    std::int32_t points = 0;
    std::uint8_t level = 0;
    Growth::Standing standing;

    // The level and the standing are calculated from the rounded points, so `points` has to stay
    // the first member: members are initialised in the order of their declaration.
    Columns(const Career& career, const Career::Fighter& fighter, double age)
        : points(InSteps(Schooling::PointsAt(career.Level(age, fighter)))),
          level(FighterSkillHelper::GetFighterLevel(points)),
          standing(Growth::StandingOf(points)) {}
};

// The seed must be set before this call, because the avatar is drawn from it. Apart from what
// Growth::Bring does with the time, calling it again gives the same manager.
void Introduce(Manager& manager, const Career& career, std::int32_t now) {
    manager.IsMadeUp = true;
    manager.ManagerName = career.ManagerName();
    manager.GymName = career.GymName();
    manager.NationalityId = career.Nationality();
    manager.AvatarId = career.Avatar(DiceOf({manager.Seed}).Between(1, Storage::GetGrid<AvatarsGSI>()->Count() + 1));
    Growth::Bring(manager, career, now);
}

// `since` is the beginning of the owner's career.
void AddFighter(Transaction& tx, std::int64_t owner, const Career& career, const Career::Fighter& fighter,
                std::int32_t since) {
    const Columns columns(career, fighter, tx.Now() - since);
    const std::string rest = "{\"Since\": " + std::to_string(since) + "}";
    const std::int64_t id = tx.TakeId<Fighter>();
    tx.GetDatabase().Run("INSERT INTO fighters (Id, UserId, Role, WeightClass, Level, SumSkills, ActivityState, Rating,"
                         " Division, Seed, Rest) VALUES (?, ?, 0, ?, ?, ?, 1, ?, ?, ?, ?)",
                         id, owner, fighter.weightClass, columns.level, columns.points, columns.standing.rating,
                         columns.standing.division, fighter.seed, rest);
    // The row is written directly with SQL, so the ranking has to be told separately.
    Ranking::OfClass(tx.GetDatabase(), fighter.weightClass).Put(id, static_cast<std::int32_t>(columns.standing.rating));
}

// `members` caches the number of members of each team.
void Add(Transaction& tx, std::int64_t seed, std::map<std::int64_t, std::size_t>& members) {
    const Career career(seed);
    // The career began before the manager was added, so new managers arrive with fighters who have
    // already grown.
    Manager manager{.Created = tx.Now() - career.Before(), .TeamId = career.Team(), .Seed = seed};
    Introduce(manager, career, tx.Now());
    const std::int64_t owner = tx.Add(std::move(manager)).Id;
    if (const std::int64_t team = career.Team(); team != 0) {
        // Only the first manager of a team in this run causes a count. If that finds 4 members,
        // Place gets 4 for this manager and 5 for the next one.
        const auto [known, isNew] = members.try_emplace(team);
        if (isNew) known->second = Teams::MembersOf(tx, team).size();
        Teams::Place(tx, team, owner, tx.Now() - career.Before(), known->second++);
    }
    for (const Career::Fighter& fighter : career.Fighters())
        AddFighter(tx, owner, career, fighter, tx.Now() - career.Before());
}

// Keeps the changes from real fights. Adds fighters that the manager didn't have in earlier versions.
void Update(Transaction& tx, const Manager& owner, const Career& career, const Career::Fighter& fighter) {
    auto row = tx.GetDatabase().Query(
        "SELECT Id, SumSkills, Rating, WeightClass, Division FROM fighters WHERE UserId = ? AND Seed = ?", owner.Id,
        fighter.seed);
    if (!row.Next()) return AddFighter(tx, owner.Id, career, fighter, owner.Created);
    const Columns columns(career, fighter, tx.Now() - owner.Created);
    // What the stored points were worth at the last update. Only the difference to the new
    // standing is applied, which is how gains and losses from fights survive.
    const Growth::Standing before = Growth::StandingOf(static_cast<std::int32_t>(row.Number(1)));
    const auto divisions = Storage::GetGrid<LeagueDivisionsGSI>();
    // Growing from division 9 to 7 gives 9 - 7 = 2 steps up, counted from the stored division and
    // not from 9.
    const std::int32_t division =
        divisions->StepsUp(static_cast<std::int32_t>(row.Number(4)), before.division - columns.standing.division);
    const bool isAtTheTop = division == divisions->Highest();
    // Between two steps of points nothing is written. Fighters at the top go on regardless,
    // because their rating comes from the championship and not from their points.
    if (row.Number(1) == columns.points && !isAtTheTop) return;
    // With a stored rating of 1240 and a standing that grows from 1200 to 1230, the new rating is
    // 1270, so the 40 from fights remain.
    const double rating = isAtTheTop ? Championship::RatingOfOthers(tx, fighter.seed)
                                     : row.Fraction(2) + columns.standing.rating - before.rating;
    tx.GetDatabase().Run("UPDATE fighters SET Level = ?, SumSkills = ?, Rating = ?, Division = ? WHERE Id = ?",
                         columns.level, columns.points, rating, division, row.Number(0));
    Ranking::OfClass(tx.GetDatabase(), static_cast<std::uint8_t>(row.Number(3)))
        .Put(row.Number(0), static_cast<std::int32_t>(rating));
}

// Removes a manager's gym; the name stays for those who have met them.
void Retire(Transaction& tx, std::int64_t id) {
    Membership::Leave(tx, id); // before the next change, because players get what they have earned with the team
    auto& manager = *tx.Change<Manager>(id);
    // Takes the manager out of the daily update and the count of free managers, which both look
    // for this flag.
    manager.IsMadeUp = false;
    manager.Gym = 0;
    for (const Fighter* fighter : tx.ReadAll<Fighter>("WHERE UserId = ?", id)) {
        ArenaLeague::Leave(tx, fighter->Id);
        Ranking::OfClass(tx.GetDatabase(), fighter->WeightClass).Remove(fighter->Id);
        // Comes last, since the lines above still read the fighter.
        tx.Remove<Fighter>(fighter->Id);
    }
}

}

static const Adds<Population, Transaction> population([](Transaction& tx, Population& wanted) {
    auto& made = tx.World().Get<PopulationState>().Managers;
    std::map<std::int64_t, std::size_t> members;
    while (made < wanted.Managers)
        Add(tx, ++made, members);
    // The loop above has brought `made` to at least the wanted number, so the limit isn't
    // negative, which SQLite would take as no limit at all. The ids are collected first so that
    // Retire doesn't change the table under a running query. Those with the highest ids go first.
    std::vector<std::int64_t> tooMany;
    for (auto rows = tx.GetDatabase().Query("SELECT Id FROM managers WHERE IsMadeUp ORDER BY Id DESC LIMIT ?",
                                            made - wanted.Managers);
         rows.Next();)
        tooMany.push_back(rows.Number(0));
    for (const std::int64_t id : tooMany)
        Retire(tx, id);
    made = wanted.Managers;
});

// Managers never leave their team. So that new teams find members, new managers come when few are without one.
static void WelcomeNewcomers(Transaction& tx) {
    const std::int32_t all = tx.World().Get<PopulationState>().Managers;
    auto free = tx.GetDatabase().Query("SELECT COUNT(*) FROM managers WHERE IsMadeUp AND TeamId = 0");
    // With 600 managers and 45 of them free, 60 - 45 = 15 are missing and the new total is 615.
    // The careers of the newcomers may already name a team, so the next daily run may add more.
    const auto missing = free.Next() ? all / 10 - static_cast<std::int32_t>(free.Number(0)) : 0;
    if (missing > 0) Adds<Population, Transaction>::To(tx, {all + missing});
}

// Updates the server-made managers once a day. After a downtime, one run is enough.
static const JobKind growth(
    "WorldGrows",
    [](Transaction& tx, Job& job) {
        // Few managers in each turn, since their new places are all written at its end.
        constexpr auto next = "SELECT Id FROM (SELECT Id FROM managers WHERE IsMadeUp AND Id > ? ORDER BY Id LIMIT 25)";
        const bool isDone = job.ForEach(tx, next, [&](std::int64_t id) {
            auto& manager = *tx.Change<Manager>(id);
            const Career career(manager.Seed);
            // Growth counts from the beginning of the career and not from the last run, so skipped
            // days leave no gap.
            Growth::Bring(manager, career, tx.Now());
            for (const Career::Fighter& fighter : career.Fighters())
                Update(tx, manager, career, fighter);
        });
        if (isDone) WelcomeNewcomers(tx);
    },
    JobKind::Missed::OnlyTheLast);

namespace {

// Makes a lost manager anew. Others refer to the manager by id, and so do the manager's own fighters.
void Return(Transaction& tx, std::int64_t id, std::int64_t seed) {
    tx.GetDatabase().Run("INSERT OR IGNORE INTO managers (Id) VALUES (?)", id);
    Manager& manager = *tx.Change<Manager>(id);
    manager.Seed = seed;
    // There is always such a fighter, because the id was found through one. Its beginning is also
    // that of the manager's career.
    manager.Created = tx.ReadFirst<Fighter>("WHERE UserId = ? AND Role = 0", id)->Since;
    // A pending request isn't a membership yet, so it doesn't set the team.
    if (const auto* member =
            tx.ReadFirst<TeamMember>("WHERE UserId = ? AND Level <> ?", id, TeamMembershipLevel::Pending))
        manager.TeamId = member->TeamId;
    Introduce(manager, Career(seed), tx.Now());
}

// Compares the seeds in the table with those of the career and adds what is missing. Fighters that
// are still there keep their rows.
void ReplaceFighters(Transaction& tx, const Manager& manager) {
    std::set<std::int64_t> left;
    for (auto rows = tx.GetDatabase().Query("SELECT Seed FROM fighters WHERE UserId = ?", manager.Id); rows.Next();)
        left.insert(rows.Number(0));
    const Career career(manager.Seed);
    for (const Career::Fighter& fighter : career.Fighters())
        if (!left.contains(fighter.seed)) AddFighter(tx, manager.Id, career, fighter, manager.Created);
}

}

static const Adds<StoreRepair, Transaction> lostPopulation([](Transaction& tx, StoreRepair&) {
    // The whole-number division turns a fighter's seed into that of the manager. If a manager had
    // at most 8 fighters, the seeds 40 to 47 would all lead to 5.
    constexpr auto orphans = "SELECT DISTINCT UserId, Seed / ? FROM fighters WHERE Role = 0 AND Seed <> 0"
                             " AND UserId NOT IN (SELECT Id FROM managers)";
    std::map<std::int64_t, std::int64_t> lost; // ids with seeds
    for (auto rows = tx.GetDatabase().Query(orphans, Career::fightersAtMost); rows.Next();)
        lost[rows.Number(0)] = rows.Number(1);
    // Has to happen before the managers are read below, so that the returned ones get their
    // missing fighters too.
    for (const auto& [id, seed] : lost)
        Return(tx, id, seed);
    std::set<std::int64_t> seeds;
    for (const Manager* manager : tx.ReadAll<Manager>("WHERE IsMadeUp")) {
        seeds.insert(manager->Seed);
        ReplaceFighters(tx, *manager);
    }
    auto& made = tx.World().Get<PopulationState>().Managers;
    // The saved number may be lost as well, so it is at least the highest seed in use, which is
    // the last in the sorted set.
    made = std::max(made, seeds.empty() ? 0 : static_cast<std::int32_t>(*seeds.rbegin()));
    std::map<std::int64_t, std::size_t> members;
    // A manager lost together with all fighters leaves only a gap in the seeds. It is filled with
    // the same career under a new id.
    for (std::int64_t seed = 1; seed <= made; ++seed)
        if (!seeds.contains(seed)) Add(tx, seed, members);
});

static const Adds<ServerStart, Transaction> newPopulation([](Transaction& tx, ServerStart&) {
    // A planned job shows that the first managers have been created, so later starts change
    // nothing here.
    if (growth.IsPlanned(tx)) return;
    Adds<Population, Transaction>::To(tx, {firstManagers});
    growth.Repeat(tx, tx.Now() + day, day);
});

}
