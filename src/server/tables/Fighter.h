#pragma once

#include "shared/messages/FighterProgress.h"
#include "shared/messages/FighterRecords.h"

namespace tolvex::server {

class Table;

// A fighter of a manager, or one without an owner (`UserId`): an opponent in the campaign, the story or a team
// challenge. The base class contains the public data; the members here are for the manager and for fights.
struct Fighter : FighterSimpleDTO {
    // These two members are calculated from the others before each write.
    std::uint8_t WeightClass = 0;
    std::uint8_t Level = 0;
    double Rating = 0;
    std::int32_t RestsUntil = 0;
    // For server-made fighters, see Growth.h: the seed, the start of their manager's career, and the time up to which
    // the other members are current.
    std::int64_t Seed = 0;
    std::int32_t Since = 0;
    std::int32_t GrownUntil = 0;
    OrderedMap<std::uint8_t, std::int32_t> Skills;                             // points by skill
    OrderedMap<std::int32_t, std::int32_t> Abilities;                          // levels by mental ability
    std::int32_t SavedOnAbilities = 0;                                         // by event discounts
    OrderedMap<std::string, OrderedMap<std::uint8_t, std::uint8_t>> GamePlans; // by name: tactics and their points
    std::int64_t LastChampionship = 0; // the event of the last championship in which the fighter took part
    std::int64_t FormerUserId = 0;     // the manager of a retired gladiator, who stays on the last season's leaderboard
    std::vector<FighterMoveStatisticDTO> MoveStatistics;
    std::vector<FighterTournamentTierStatisticDTO> TournamentStatistics; // all belts and medals

    std::string FullName() const; // empty without `Info`

    // Sets the skills and updates everything that depends on them: sums, level, health, stamina.
    void Teach(OrderedMap<std::uint8_t, std::int32_t> skills);
    // Earlier versions gave more skill points than the limit, which led to a level that no table has. Players keep these
    // points.
    void LimitLevel();
    std::int32_t FullHealth() const; // for the level and the condition

    void CountResult(FightResultStatisticTypesEnum kind, std::int32_t count = 1);
    // Counts moves by the fighter or, if defended, against them: the skill is always that of the attack.
    void CountMoves(const FighterMoveStatisticDTO& more);

    // Gives the fighter the belt or medal of a victory. They wear the newest one of each kind.
    void Award(const LatestFighterTournamentWinDTO& win);
    // The fighter keeps the belt, but somebody else has the title now.
    void LoseTitle(FightCategory kind);
    std::int32_t BeltsOf(FightCategory kind) const;

    DESCRIBED(Fighter)
    static const Table& Rows();
};

}
