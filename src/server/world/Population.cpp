/*
 * Fills a new world with server-made managers and their fighters, and lets them get on day by day.
 * A manager's seed gives his Career; from that and his age the two Grow functions work out what he
 * and his fighters have by now. Add uses them for newcomers, the daily job for those already
 * there. His Seed and Created must therefore stay as they are, or his progress jumps.
 */
#include "server/Adds.h"
#include "server/GameServer.h"
#include "server/Jobs.h"
#include "server/Transaction.h"
#include "server/operations/Roster.h"
#include "server/tables/Manager.h"
#include "server/world/Career.h"
#include "server/world/Dice.h"
#include "server/world/People.h"
#include "server/world/Schooling.h"

#include <algorithm>

namespace tolvex::server {

namespace {

constexpr int Managers = 600;
constexpr int Avatars = 48;
constexpr std::int32_t Day = 86400;

// What a manager and his fighters have become by now.
void Grow(Transaction& work, Manager& manager, const Career& career) {
    const double age = work.Now() - manager.Created;
    manager.Points = career.Prestige(age);
    manager.Trophies = career.Trophies(age);
    manager.Gym = career.Gym(age);
}

// The age is that of the manager's career, so `created` must be the same moment in Add and in the
// daily job.
void Grow(Transaction& work, Fighter& fighter, const Career& career, const Career::Fighter& one, std::int32_t created) {
    const double age = work.Now() - created;
    Roster::Teach(fighter, Schooling::SkillsAt(career.Level(age, one), one.style, one.bent));
    Roster::SetRecord(fighter, career.Fights(age, one), career.Luck(one));
}

void Add(Transaction& work, std::int64_t seed) {
    const Career career(seed);
    RandomGenerator random = DiceOf({seed});
    Manager manager{.Created = work.Now() - career.Before(),
                    .ManagerName = career.ManagerName(),
                    .GymName = career.GymName(),
                    .NationalityId = career.Nationality(),
                    .AvatarId = random.Between(1, Avatars + 1),
                    .TeamId = career.Team(),
                    .LastSeen = work.Now() - random.Below(2 * Day),
                    .IsMadeUp = true,
                    .Seed = seed};
    // Needs Created, from which the age is counted, and must come before the manager is moved away
    // below.
    Grow(work, manager, career);
    const std::int64_t owner = work.Add(std::move(manager)).Id;
    for (const Career::Fighter& one : career.Fighters()) {
        // Dice of the fighter's own seed: what is drawn for one does not shift the others.
        RandomGenerator draws = DiceOf({one.seed});
        Fighter fighter;
        fighter.UserId = owner;
        fighter.Info = People::Invent(draws, {.weightClass = one.weightClass});
        fighter.GamePlans["Default"] = Schooling::PlanOf(one.style);
        Grow(work, fighter, career, one, work.Now() - career.Before());
        fighter.StaminaRecalculationDate = work.Now();
        work.Add(std::move(fighter));
    }
}

}

static const Adds<Population, Transaction> population([](Transaction& work, Population& wanted) {
    auto made = work.Rows().Query("SELECT COUNT(*) FROM managers WHERE IsMadeUp");
    made.Next();
    // Seeds run on from the number of managers made so far: with 600 there, a wish for 700 adds
    // 601 to 700, and one for 600 adds nobody.
    for (std::int64_t seed = made.Number(0) + 1; seed <= wanted.Managers; ++seed)
        Add(work, seed);
});

// Nobody plays for them: once a day everybody gets what a day has brought him. After a pause the last day tells it all.
static const JobKind growth(
    "WorldGrows",
    [](Transaction& work, Job& job) {
        job.ForEach(work, "SELECT Id FROM managers WHERE IsMadeUp AND Id > ? ORDER BY Id", [&](std::int64_t id) {
            auto& manager = *work.Change<Manager>(id);
            const Career career(manager.Seed);
            Grow(work, manager, career);
            const auto fighters = work.SeeAll<Fighter>("WHERE UserId = ? ORDER BY Id", id);
            // Fighters are matched by position: by Id they come in the order in which Add took
            // them from the career. The smaller count ends the loop where the two differ.
            for (std::size_t i = 0; i < std::min(fighters.size(), career.Fighters().size()); ++i)
                Grow(work, *work.Change<Fighter>(fighters[i]->Id), career, career.Fighters()[i], manager.Created);
        });
    },
    JobKind::Missed::OnlyTheLast);

static const Adds<ServerStart, Transaction> newWorld([](Transaction& work, ServerStart& start) {
    if (!start.IsNewWorld) return;
    Population wanted{Managers};
    Adds<Population, Transaction>::To(work, wanted);
    // The first run is a day off, as Add has already brought them up to now.
    growth.Repeat(work, work.Now() + Day, Day);
});

}
