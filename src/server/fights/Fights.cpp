/*
 * Takes a fight from its agreement to its visible result. Enter writes the row with a fresh seed,
 * Compute builds both corners, runs the fight and packs the record, and BeSeen applies the traces.
 * Agree spreads these steps over time through two jobs, of which computeFight plans seeFight;
 * HoldNow and Remember run them within one transaction. The state on the row decides which
 * listeners hear of a step, so it has to be set before Tell. LatestRounds carries the rounds from
 * Compute to a later seeFight.
 */
#include "server/fights/Fights.h"

#include "base/core/Process.h"
#include "base/core/RandomGenerator.h"
#include "server/combat/FightComputation.h"
#include "server/disciplines/Disciplines.h"
#include "server/fighters/Roster.h"
#include "server/fights/FightRecords.h"
#include "server/fights/FightTraces.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/player/Account.h"
#include "server/player/ManagerPerks.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/rules/TacticConstants.h"
#include "shared/tables/FighterAbilityLevelsGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/TacticGSI.h"
#include "shared/tables/TalentV2EffectGSI.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <map>
#include <ranges>

namespace tolvex::server {

namespace {

using Plan = OrderedMap<std::uint8_t, std::uint8_t>;

// Server-made fighters rise with their skills, players' fighters at most one division a week. Equal skills should mean
// equal chances, so the former don't bring a higher division into a fight against the latter.
std::int32_t DivisionFor(const Fighter& fighter, const Fighter& opponent) {
    // A server-made fighter in division 2 counts as 5 against a player's fighter in division 5,
    // while one in division 6 stays there. Without the check of its own division, a fighter with 0
    // would be lifted to the opponent's.
    const bool isAhead = fighter.Seed != 0 && fighter.Division != 0 && opponent.Seed == 0 && opponent.Division != 0;
    return isAhead ? std::max(fighter.Division, opponent.Division) : fighter.Division; // 1 is the highest
}

std::vector<Bonus> BonusesOf(Transaction& tx, const Fighter& fighter, const Fighter& opponent) {
    std::vector<Bonus> bonuses = Disciplines::BonusesOf(tx, fighter);
    const auto levels = Storage::GetGrid<FighterAbilityLevelsGSI>();
    // Only the row with exactly this level counts, so the bonuses of lower levels are not added to
    // it. An ability without a matching row gives nothing.
    for (const auto& [ability, level] : fighter.Abilities)
        if (const auto row = levels->First([&](const FighterAbilityLevelsGRSI& candidate) {
                return candidate.AbilityId == ability && candidate.Level == level;
            }))
            bonuses.emplace_back(*row);
    // One talent can have several effect rows, and each of them becomes a bonus.
    for (const auto& talent : fighter.FighterTalents)
        for (const auto& [key, row] : Storage::GetGrid<TalentV2EffectGSI>()->Values())
            if (row->TalentId == talent->TalentId) bonuses.emplace_back(*row);
    if (const auto division = Storage::GetGrid<LeagueDivisionsGSI>()->Get(DivisionFor(fighter, opponent))) {
        const auto more = Bonus::Of(*division);
        bonuses.insert(bonuses.end(), more.begin(), more.end());
    }
    return bonuses;
}

Corner CornerOf(Transaction& tx, const FightRules& rules, const Fighter& fighter, const Fighter& opponent,
                const Plan& plan, double health) {
    Corner corner;
    for (const auto& [skill, points] : fighter.Skills)
        corner.skills[skill] = points;
    // The defaults come first, so tactics that the plan leaves out keep them. An entry of 0 in the
    // plan still replaces its default.
    corner.plan = rules.DefaultPlan();
    for (const auto& [tactic, points] : plan)
        corner.plan[tactic] = points;
    corner.maxHealth = fighter.MaxHealth;
    // A share of 0.6 with a maximum of 200 gives 120. A full share passes 0 instead of the
    // maximum.
    corner.health = health < 1 ? corner.maxHealth * health : 0;
    // Without a positive value, the corner keeps the energy it was created with.
    if (fighter.MaxEnergy > 0) corner.maxEnergy = fighter.MaxEnergy;
    corner.bonuses = BonusesOf(tx, fighter, opponent);
    corner.isBoss = fighter.Role == FighterRole::TeamChallenge;
    return corner;
}

// Adds the bonuses from the manager's perks. Server-made managers have none.
void AddHelp(Transaction& tx, const Fighter& fighter, Corner& corner, bool againstBoss) {
    const Manager* manager = fighter.UserId ? tx.Read<Manager>(*fighter.UserId) : nullptr;
    if (!manager || manager->IsMadeUp) return;
    const auto more = Perks::InFight(tx.PlayerOf(manager->Id), againstBoss);
    corner.bonuses.insert(corner.bonuses.end(), more.begin(), more.end());
}

// The name of the game plan depends on category and side, so a fighter can have another plan for
// defending than for attacking.
Plan PlanOf(const Fighter& fighter, FightCategory category, bool isDefender) {
    return Roster::PlanOf(fighter, TacticConstants::GetGameplanName(category, isDefender));
}

void SetLength(FightSetup& setup, FightCategory category, const FightRules& rules) {
    using enum ConfigTypes;
    // The values come from the rules of this fight, so a test group can have its own length. The
    // cast drops any fraction of the number of rounds.
    const auto set = [&](ConfigTypes time, ConfigTypes rounds) {
        setup.roundTime = rules[time];
        setup.rounds = static_cast<int>(rules[rounds]);
    };
    if (category == FightCategory::FightClub)
        set(fightclub_fight_duration, max_rounds_fightclub);
    else if (category == FightCategory::TeamChallenge)
        set(teamchallenge_fight_duration, max_rounds_teamchallenge);
    else if (category == FightCategory::TeamVsTeam)
        set(tvt_fight_duration, tvt_fight_rounds);
    else
        set(round_max_time, max_rounds_default_fights);
}

const Fighter& FighterIn(Transaction& tx, std::int64_t id) {
    if (const Fighter* fighter = tx.Read<Fighter>(id)) return *fighter;
    throw Refusal(CustomErrorCode::InvalidFighterParameters);
}

bool IsWanted(const FightDTO& record, const Fight& fight, const Levers::Fight& wanted) {
    // Whoever isn't red is taken for blue here. FindFight has to check first that the wanted
    // fighter takes part at all.
    const bool isRed = wanted.fighter == fight.RedId;
    // A draw counts as not won for either corner.
    const bool hasWon = record.FightResult == (isRed ? FightResult::RedWinner : FightResult::BlueWinner);
    // A condition that isn't set matches any fight. The wanted round is compared with the number
    // of recorded rounds, so it means the round in which the fight ended.
    return (!wanted.wins || hasWon == wanted.wins) && (!wanted.ending || record.WinTypeId == *wanted.ending) &&
           (!wanted.round || std::ssize(record.Rounds) == *wanted.round);
}

// A wanted result of a fight. It is found by trying many seeds, so the fight is still a real one.
struct Wish {
    std::optional<Levers::Fight> end;
    std::int32_t tries = 1;
    bool isOrder = false; // throw if no fight with this result is found
};

FightDTO FindFight(const FightRules& rules, const FightSetup& setup, const Fight& fight, const Wish& wish) {
    if (wish.end && (wish.end->fighter == fight.RedId || wish.end->fighter == fight.BlueId)) {
        // The first try uses the fight's own seed, because XOR with 0 changes nothing. Each
        // further try gets a different seed: 12 leads to 12, 13, 14, 15, 8 and so on.
        for (std::int32_t tried = 0; tried < wish.tries; ++tried)
            if (FightDTO record = ComputeFight(rules, setup, fight.Seed ^ tried); IsWanted(record, fight, *wish.end))
                return record;
        // Without the order, a search that fails falls through to the fight of the original seed.
        // A wish about somebody who isn't in this fight ends there too, without any tries.
        if (wish.isOrder) throw std::runtime_error("No fight between these two has the result that the lever demands.");
    }
    return ComputeFight(rules, setup, fight.Seed);
}

Wish Pulled(Transaction& tx) {
    return {.end = tx.Server().Pulled().fight, .tries = 20'000, .isOrder = true};
}

// Uses the test groups of the red player: the one who asked for the fight or, in a bracket, the first of the two.
std::shared_ptr<const FightRules> RulesOf(Transaction& tx, const Fight& fight) {
    return FightRules::For(fight.RedUserId ? tx.PlayerOf(*fight.RedUserId).Get<AccountState>().Cohorts : Cohorts());
}

// The rounds of the latest fights. Reading them from the store takes longer than all other work at the end of a fight.
struct LatestRounds {
    std::deque<std::pair<std::int64_t, FightDTO>> fights;

    void Keep(std::int64_t fight, const FightDTO& record) {
        constexpr std::size_t most = 40;
        // The oldest fight is at the front. Dropping it before adding keeps the queue at 40 or
        // fewer.
        if (fights.size() == most) fights.pop_front();
        // Only the rounds are copied, and the other fields keep their defaults. Code that gets
        // this record through BeSeen must take the result and the fighters from the row.
        fights.emplace_back(fight, FightDTO{.Rounds = record.Rounds});
    }
    const FightDTO* Find(std::int64_t fight) const {
        // Searches from the newest end, so the later record is found if a fight was kept twice.
        // The pointer is valid until Keep drops that entry.
        const auto found =
            std::ranges::find(std::views::reverse(fights), fight, [](const auto& kept) { return kept.first; });
        return found == std::views::reverse(fights).end() ? nullptr : &found->second;
    }
};

std::string Compute(Transaction& tx, Fight& fight, const Plan& redPlan, const Wish& wish) {
    const Fighter& red = FighterIn(tx, fight.RedId);
    const Fighter& blue = FighterIn(tx, fight.BlueId);
    const auto rules = RulesOf(tx, fight);
    FightSetup setup;
    // A plan closed earlier wins over the fighter's current one. For red, a plan given by the
    // caller comes before both.
    const auto choose = [&](const Plan& closed, const Fighter& fighter, bool isDefender) {
        return closed.Empty() ? PlanOf(fighter, fight.Category, isDefender) : closed;
    };
    setup.red =
        CornerOf(tx, *rules, red, blue, choose(redPlan.Empty() ? fight.RedPlan : redPlan, red, false), fight.RedHealth);
    setup.blue = CornerOf(tx, *rules, blue, red, choose(fight.BluePlan, blue, true), fight.BlueHealth);
    // Both corners must exist by now, because the perks of each side depend on whether the other
    // is a boss.
    AddHelp(tx, red, setup.red, setup.blue.isBoss);
    AddHelp(tx, blue, setup.blue, setup.red.isBoss);
    setup.weightClass = fight.WeightClass;
    SetLength(setup, fight.Category, *rules);

    FightDTO record = FindFight(*rules, setup, fight, wish);
    // These are set before the row takes over the FightSimpleDTO part of the record below. That
    // assignment replaces the whole part, including any of these fields that belong to it.
    record.Id = fight.Id;
    record.Date = fight.Date;
    record.RedId = fight.RedId;
    record.BlueId = fight.BlueId;
    record.RedFighter = std::make_shared<FighterSimpleDTO>(red);
    record.BlueFighter = std::make_shared<FighterSimpleDTO>(blue);
    static_cast<FightSimpleDTO&>(fight) = record;
    // Has to come after the assignment above and before Tell, which picks the listeners by this
    // state.
    fight.State = FightState::Computed;
    std::string packed = FightRecords::Packed(record);
    // Not every fight is stored. The packed record is returned in any case, so HoldNow and
    // Remember don't depend on the table.
    if (FightRecords::IsKept(tx, fight))
        tx.GetDatabase().Run("INSERT INTO records (Fight, Date, Packed) VALUES (?, ?, ?)", fight.Id, fight.Date,
                             Blob{packed});
    Process::Get<LatestRounds>().Keep(fight.Id, record);
    FightListener::Tell(tx, fight);
    return packed;
}

// The traces come before the listeners, so code that hears of a seen fight already finds results
// and scores updated.
void BeSeen(Transaction& tx, Fight& fight, const FightDTO& record) {
    fight.State = FightState::Seen;
    LeaveTraces(tx, fight, record);
    FightListener::Tell(tx, fight);
}

// Runs when the replay is over. It prefers the rounds in memory and otherwise reads the stored
// record; if there is neither, the fight stays as it is.
const JobKind seeFight("SeeFight", [](Transaction& tx, Job& job) {
    Fight* fight = tx.Change<Fight>(job.Subject);
    if (!fight) return;
    if (const FightDTO* latest = Process::Get<LatestRounds>().Find(job.Subject)) return BeSeen(tx, *fight, *latest);
    if (const auto record = FightRecords::Find(tx, job.Subject)) BeSeen(tx, *fight, *record);
});

const JobKind computeFight("ComputeFight", [](Transaction& tx, Job& job) {
    Fight* fight = tx.Change<Fight>(job.Subject);
    if (!fight) return;
    // A fighter can disappear between the agreement and the date. The fight is then removed, where
    // Compute would refuse because of the missing row.
    if (!tx.Read<Fighter>(fight->RedId) || !tx.Read<Fighter>(fight->BlueId)) return tx.Remove<Fight>(fight->Id);
    Compute(tx, *fight, {}, Pulled(tx));
    // Compute has to run first, since the length of the fight is known only then. Rounding up
    // keeps the result hidden until the replay has ended: a FightTime of 61.2 plans the job for
    // Date + 62.
    seeFight.Plan(tx, fight->Date + static_cast<std::int32_t>(std::ceil(fight->FightTime)), fight->Id);
});

// Copies names, teams and divisions, so the row keeps them as they were on entry. The skills are
// not copied: Compute reads the fighters again. The weight class is red's.
Fight& Enter(Transaction& tx, const Matchup& matchup) {
    const Fighter& red = FighterIn(tx, matchup.Red);
    const Fighter& blue = FighterIn(tx, matchup.Blue);
    Fight fight;
    fight.RedId = matchup.Red;
    fight.BlueId = matchup.Blue;
    fight.Category = matchup.Category;
    fight.Subject = matchup.Subject;
    fight.Date = matchup.Date;
    fight.RedUserId = red.UserId;
    fight.BlueUserId = blue.UserId;
    fight.RedName = red.FullName();
    fight.BlueName = blue.FullName();
    fight.RedTeamId = red.TeamId;
    fight.BlueTeamId = blue.TeamId;
    fight.RedTeamTag = red.TeamTag;
    fight.BlueTeamTag = blue.TeamTag;
    fight.RedDivision = red.Division;
    fight.BlueDivision = blue.Division;
    fight.BlueHealth = matchup.BlueHealth;
    fight.WeightClass = red.WeightClass;
    // Drawn once and stored, so that computing starts from the row's own seed and wishes only vary
    // it.
    fight.Seed = static_cast<std::int32_t>(CustomRandom::Random().Next());
    return tx.Add(std::move(fight));
}

}

Fight& Fights::Agree(Transaction& tx, const Matchup& matchup) {
    Fight& fight = Enter(tx, matchup);
    // The job reads the row at the date, so changes made to it before then still count.
    computeFight.Plan(tx, fight.Date, fight.Id);
    FightListener::Tell(tx, fight);
    return fight;
}

// Later edits of a game plan don't reach this fight, because Compute only looks up a plan where
// the stored one is empty.
void Fights::ClosePlans(Transaction& tx, Fight& fight) {
    fight.RedPlan = PlanOf(FighterIn(tx, fight.RedId), fight.Category, false);
    fight.BluePlan = PlanOf(FighterIn(tx, fight.BlueId), fight.Category, false);
}

Fights::Held Fights::HoldNow(Transaction& tx, const Matchup& matchup, const Plan& plan) {
    if (tx.MustBeFree) throw Refusal(CustomErrorCode::AlreadyDone);
    Fight& fight = Enter(tx, matchup);
    // Replaces the date of the matchup, and must do so before Compute copies it into the record.
    fight.Date = tx.Now();
    // Reads the record back, so that the effects of the fight don't change the fighters shown before it.
    auto record = FightRecords::Unpacked(Compute(tx, fight, plan, Pulled(tx)));
    BeSeen(tx, fight, *record);
    return {fight, record};
}

// Uses the date of the matchup and ignores the lever. If none of the 80 tries lets the winner win,
// the fight of the original seed stands. Listeners for computed and seen fights run as usual.
const Fight& Fights::Remember(Transaction& tx, const Matchup& matchup, std::int64_t winner) {
    constexpr std::int32_t enoughTries = 80;
    Fight& fight = Enter(tx, matchup);
    Wish wish{.tries = enoughTries};
    if (winner != 0) wish.end = {.fighter = winner, .wins = true};
    BeSeen(tx, fight, *FightRecords::Unpacked(Compute(tx, fight, {}, wish)));
    return fight;
}

// Each general tactic group needs exactly one choice; the other sections have a limit of points.
Plan Fights::PlanFrom(const ParameterDictionary& tactics) {
    constexpr std::uint8_t general = 1; // its groups are choices, not points
    Plan plan;
    // An empty plan means that none was sent, and callers fall back to another. A plan full of
    // zeros would replace the defaults.
    if (tactics.Empty()) return plan;
    std::map<std::uint8_t, int> choices;
    std::map<std::uint8_t, int> points;
    // Goes through the known tactics and not through the request, so the plan gets an entry for
    // each of them and unknown keys are ignored.
    for (const auto& [tactic, row] : Storage::GetGrid<TacticGSI>()->Values()) {
        const WireValue* const told = tactics.Find(tactic);
        const std::uint8_t* const value = told ? told->As<std::uint8_t>() : nullptr;
        plan[tactic] = value ? *value : 0;
        (row->DisciplineId == general ? choices[row->TacticGroupId] : points[row->DisciplineId]) += plan[tactic];
    }
    // The values are unsigned, so a sum of 1 means a single 1 among zeros: 0, 1, 0 passes, while
    // 0, 0 and 1, 1 are refused. Points may reach their limit but not exceed it.
    const bool isPlan = std::ranges::all_of(choices, [](const auto& group) { return group.second == 1; }) &&
                        std::ranges::all_of(points, [](const auto& place) {
                            return place.second <= TacticConstants::MaxSectionPoints;
                        });
    if (!isPlan) throw Refusal(CustomErrorCode::UpdateFighterTacticFailed);
    return plan;
}

namespace {

// A pair is looked up with the smaller id first, so 12 against 7 and 7 against 12 find the same
// row.
const PairScore* PairOf(Transaction& tx, std::int64_t one, std::int64_t other) {
    const auto [first, second] = std::minmax(one, other);
    return tx.ReadFirst<PairScore>("WHERE FirstId = ? AND SecondId = ?", first, second);
}

}

bool Fights::HasLostLast(Transaction& tx, std::int64_t fighter, std::int64_t opponent) {
    const PairScore* held = PairOf(tx, fighter, opponent);
    return held && held->LastWinnerId == opponent;
}

Record<FightScoreDTO> Fights::ScoreOf(Transaction& tx, std::int64_t red, std::int64_t blue) {
    auto score = std::make_shared<FightScoreDTO>();
    const PairScore* held = PairOf(tx, red, blue);
    if (!held) return score;
    // The row is ordered by id and not by corner. With red 12 and blue 7, FirstWins belongs to
    // blue and SecondWins to red.
    const bool isInOrder = red == held->FirstId;
    score->RedScore = isInOrder ? held->FirstWins : held->SecondWins;
    score->BlueScore = isInOrder ? held->SecondWins : held->FirstWins;
    score->IsBlueLastWinner = held->LastWinnerId == blue;
    return score;
}

FightListener::FightListener(FightCategory category, FightState moment, Function hear)
    : category(category), moment(moment), hear(hear) {
    // Keeps a bare pointer, so a listener must stay alive and in place for as long as fights are
    // told, as a static object does.
    All().push_back(this);
}

std::vector<const FightListener*>& FightListener::All() {
    // Created on first use, so static listeners in other files can register in whatever order
    // those files are initialized.
    static std::vector<const FightListener*> listeners;
    return listeners;
}

void FightListener::Tell(Transaction& tx, Fight& fight) {
    // Listeners run in the order of registration. The state is read again for each, so one that
    // changes it affects who is called next.
    for (const FightListener* listener : All())
        if (listener->category == fight.Category && listener->moment == fight.State) listener->hear(tx, fight);
}

}
