/*
 * Changes a fighter's skills, results and belts in memory, and supplies the callbacks with which
 * the fighters table handles its rows. `Teach` derives the sums and health from the skills; the
 * level rests on `MaxSumSkills`, which `Prepare` and `LimitLevel` turn into `Level`. Worn belts
 * are kept apart from the lasting counts that `BeltsOf` reads. Among the callbacks, `Age` brings a
 * row up to a given time, `Prepare` fills derived members and `Rank` passes the rating on to the
 * ranking.
 */
#include "server/tables/Fighter.h"

#include "server/store/Ranking.h"
#include "server/store/Table.h"
#include "server/tables/FighterHooks.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/enums/AllSkillsEnum.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GameBalanceHandler.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/StaminaLevelCapGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex::server {

std::string Fighter::FullName() const {
    return Info ? Info->FullName() : "";
}

void Fighter::Teach(OrderedMap<std::uint8_t, std::int32_t> skills) {
    const auto& table = *Storage::GetGrid<SkillGSI>();
    const auto sumOf = [&](const std::vector<std::uint8_t>& ids) {
        std::int32_t sum = 0;
        // A skill that is missing from the map counts as 0 points.
        for (const std::uint8_t id : ids)
            if (const std::int32_t* points = skills.Find(id)) sum += *points;
        return sum;
    };
    SumSkills = sumOf(SkillGSIExt::FightSkills(table));
    // The maximum only rises here: after 500 points, a new sum of 450 leaves it at 500, so lost
    // skill points don't lower the level.
    MaxSumSkills = std::max(MaxSumSkills, SumSkills);
    SumBaseStats = sumOf(SkillGSIExt::BaseSkills(table));
    // The sums above read `skills`, so it can't be moved before this point.
    Skills = std::move(skills);

    const auto stamina = Storage::GetGrid<StaminaLevelCapGSI>()->Get(FighterSkillHelper::GetFighterLevel(MaxSumSkills));
    // Reads the new `Skills` and `MaxSumSkills`, so both must be set by now.
    MaxHealth = FullHealth();
    MaxEnergy = 100;
    // A level without a row in the stamina table gets 100.
    MaxStaminaCap = LastStaminaValue = stamina ? stamina->MaxStamina : 100;
}

// Only the maximum is cut; `Skills` and `SumSkills` keep their points. `Level` is set here too,
// because it may still come from the higher sum.
void Fighter::LimitLevel() {
    const std::int32_t most = ConfigHelper::GetInt(ConfigTypes::maximum_total_skills);
    if (MaxSumSkills <= most) return;
    MaxSumSkills = most;
    Level = FighterSkillHelper::GetFighterLevel(most);
}

std::int32_t Fighter::FullHealth() const {
    const std::int32_t* condition = Skills.Find(static_cast<std::uint8_t>(AllSkillsEnum::Condition));
    return GameBalanceHandler::GetFighterMaxHealth(FighterSkillHelper::GetFighterLevel(MaxSumSkills),
                                                   condition ? *condition : 0);
}

// Adds to the first record's entry for this kind of result, and creates the record and the entry
// if they are missing.
void Fighter::CountResult(FightResultStatisticTypesEnum kind, std::int32_t count) {
    auto& records = Records.Emplace();
    if (records.empty()) records.push_back(std::make_shared<FighterStatisticsSimpleDTO>());
    auto& results = records.front()->FightResultStatistics.Emplace();
    auto held = std::ranges::find_if(results, [&](const auto& result) { return result->ResultType == kind; });
    if (held == results.end()) {
        auto result = std::make_shared<FighterResultStatisticDTO>();
        result->FighterId = Id;
        result->ResultType = kind;
        // Inserting can invalidate the iterator from the search, so the one that `insert` returns
        // takes its place.
        held = results.insert(results.end(), std::move(result));
    }
    (*held)->Value += count;
}

// Skill, situation and side together identify a count, so attacks and defences against the same
// skill stay separate. With 3 successes held and 2 more, the entry ends at 5.
void Fighter::CountMoves(const FighterMoveStatisticDTO& more) {
    auto known = std::ranges::find_if(MoveStatistics, [&](const FighterMoveStatisticDTO& count) {
        return count.SkillId == more.SkillId && count.SituationId == more.SituationId &&
               count.IsDefended == more.IsDefended;
    });
    if (known == MoveStatistics.end()) {
        MoveStatistics.push_back(more);
        // The copied entry may carry another fighter's id, so it gets this one's.
        MoveStatistics.back().FighterId = Id;
    } else {
        known->Successes += more.Successes;
        known->Failures += more.Failures;
    }
}

void Fighter::Award(const LatestFighterTournamentWinDTO& win) {
    // Removing the older win of this category first leaves exactly one to wear.
    LoseTitle(win.FightCategory);
    LatestFighterTournamentWins.Emplace().push_back(std::make_shared<LatestFighterTournamentWinDTO>(win));
    // Belts are counted by category alone, so the tier in an entry stays that of the first win
    // counted there.
    auto counted = std::ranges::find(TournamentStatistics, win.FightCategory,
                                     &FighterTournamentTierStatisticDTO::TournamentFightCategory);
    if (counted == TournamentStatistics.end())
        counted = TournamentStatistics.insert(
            counted, {.TournamentTier = win.TournamentTier, .TournamentFightCategory = win.FightCategory});
    ++counted->TournamentTierWins;
}

// `TournamentStatistics` isn't touched, so `BeltsOf` returns the same number as before.
void Fighter::LoseTitle(FightCategory kind) {
    std::erase_if(LatestFighterTournamentWins, [&](const auto& win) { return win->FightCategory == kind; });
}

std::int32_t Fighter::BeltsOf(FightCategory kind) const {
    const auto counted =
        std::ranges::find(TournamentStatistics, kind, &FighterTournamentTierStatisticDTO::TournamentFightCategory);
    return counted == TournamentStatistics.end() ? 0 : counted->TournamentTierWins;
}

DESCRIBE(Fighter, FighterSimpleDTO) {
    FIELDS(WeightClass, Level, Rating, RestsUntil, Seed, Since, GrownUntil, Skills, Abilities, SavedOnAbilities,
           GamePlans, LastChampionship, FormerUserId, MoveStatistics, TournamentStatistics);
}

namespace {

// Some lists only contain `Info`, which repeats what the fighter wears.
void ShowBelts(Fighter& fighter) {
    // If both lists are empty there is nothing to copy. If only the fighter's list is empty, the
    // copy still has to happen, to clear a lost belt from `Info`.
    if (!fighter.Info ||
        (fighter.LatestFighterTournamentWins.empty() && fighter.Info->LatestFighterTournamentWin.empty()))
        return;
    // `Info` is a shared pointer, so the change goes into a copy and other holders keep what they
    // have.
    fighter.Info = std::make_shared<FighterInfoDTO>(*fighter.Info);
    fighter.Info->LatestFighterTournamentWin = fighter.LatestFighterTournamentWins;
}

void Prepare(void* row) {
    auto& fighter = *static_cast<Fighter*>(row);
    // Without `Info` the weight is unknown, and the weight class stays as it was.
    if (fighter.Info)
        fighter.WeightClass =
            WeightClassGSIExt::GetWeightClassId(*Storage::GetGrid<WeightClassGSI>(), fighter.Info->Weight);
    fighter.Level = FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills);
    ShowBelts(fighter);
}

void Age(void* row, std::int32_t now) {
    auto& fighter = *static_cast<Fighter*>(row);
    CompleteFighter(fighter, now);
    // Comes after `CompleteFighter`, so that the limit also applies to the values which that call
    // leaves.
    fighter.LimitLevel();
    // Clears only the resting flag and keeps the other activities. The rest is over at the exact
    // second: with `RestsUntil` at 1000, the flag goes when `now` is 1000, but not at 999.
    if (fighter.RestsUntil <= now) fighter.ActivityState &= ~static_cast<std::int32_t>(ActivityStateType::Resting);
}

// Updates the fighter's place in their weight class. Fighters without a gym aren't ranked.
void Rank(Database& database, const void* row) {
    const auto& fighter = *static_cast<const Fighter*>(row);
    Ranking ranking = Ranking::OfClass(database, fighter.WeightClass);
    // The fraction of the rating is cut off, so 1234.9 is ranked as 1234. A fighter who no longer
    // meets the condition is taken out of the ranking.
    if (fighter.UserId && fighter.Role == FighterRole::User)
        ranking.Put(fighter.Id, static_cast<std::int32_t>(fighter.Rating));
    else
        ranking.Remove(fighter.Id);
}

std::shared_ptr<void> Make(std::int64_t id) {
    return MakeFighter(id);
}

}

const Table& Fighter::Rows() {
    // The callbacks get untyped pointers and cast them to Fighter, so this table must hold no
    // other type.
    static const Table table(
        "fighters", Description::Of<Fighter>(),
        {"UserId", "Role", "WeightClass", "Level", "SumSkills", "ActivityState", "Rating", "Division", "Seed"},
        {.age = Age, .prepare = Prepare, .written = Rank, .make = Make});
    return table;
}

}
