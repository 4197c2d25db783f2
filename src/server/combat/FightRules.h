#pragma once

#include "shared/data/GridStorageItem.h"
#include "shared/enums/ConfigTypes.h"
#include "shared/enums/MoveGroup.h"
#include "shared/enums/MoveOutcomeEnum.h"
#include "shared/enums/SituationGroup.h"
#include "shared/enums/TacticEffectGroup.h"

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

namespace tolvex::server {

// Table keys that the fight code uses.
namespace SkillIds {
constexpr std::uint8_t clinchwork = 1, agility = 4, condition = 5, strength = 6, groundGrappling = 7;
}
namespace TacticIds {
constexpr std::uint8_t aggressive = 1, defensive = 8;
}
namespace SituationIds {
constexpr std::uint8_t standing = 1, sideMount = 7, fullGuard = 9, holdingGuard = 10, insideGuard = 16, unchanged = 17,
                       choking = 20;
}

// Indexed by skill or tactic key.
using SkillPoints = std::array<std::int32_t, 256>;
using GamePlan = std::array<std::uint8_t, 256>; // a share from 0 to 10 for attack tactics, 1 or 0 for all others

struct FightSituation {
    std::uint8_t id = 0;
    SituationGroup group{};
    bool isSubmissive = false;
    bool isHold = false;   // the fighter can only continue the submission
    double initiative = 0; // gained in this position

    bool IsOnTop() const { return group == SituationGroup::Ground && !isSubmissive; }
};

struct FightMove {
    // The duration of a move and the positions after it; null if they don't change.
    struct End {
        double duration = 0;
        const FightSituation* mover = nullptr;
        const FightSituation* other = nullptr;
    };

    std::uint8_t id = 0;
    MoveGroup group{};
    std::size_t planOption = 0; // see FightRules::PlanOption
    std::uint8_t attackSkill = 0;
    std::uint8_t defenseSkill = 0;
    std::int32_t requirement = 0; // needed points in the attack skill
    double difficulty = 0;
    double odds = 0; // odds of success between equals
    double damage = 0;
    double critical = 0;
    double comboChance = 0; // chance that another move follows at once
    bool canBeCombo = false;
    double energy = 0;
    int points = 0;
    double submission = 0;
    double penalty = 0; // initiative lost when the move fails
    bool hitsTheBody = false;
    bool hitsTheLegs = false;
    End success, miss, block;

    const End& After(MoveOutcomeEnum outcome) const {
        return outcome == MoveOutcomeEnum::Miss ? miss : outcome == MoveOutcomeEnum::Block ? block : success;
    }
    bool IsStrike() const {
        return group == MoveGroup::Punches || group == MoveGroup::LowKicks || group == MoveGroup::Knees ||
               group == MoveGroup::HighKicks || group == MoveGroup::Elbows;
    }
};

// The tables, prepared for fights. Created on the main thread, readable on any thread.
class FightRules {
public:
    // An option of a game plan: the moves of a tactic, or those of a group without a tactic.
    struct PlanOption {
        std::uint8_t tactic = 0;
        MoveGroup group{};
    };

    // Average values for a level. Moves of strong fighters hurt three times as much as those of beginners and cost
    // twice the energy; relative to these values, a fight between equals is the same at every level.
    struct Averages {
        double health = 0;
        double damage = 0;     // of strikes per second, including missed ones
        double energy = 0;     // of any move
        double submission = 0; // progress of a submission with one move
    };

    explicit FightRules(const Cohorts& cohorts = {});
    FightRules(const FightRules&) = delete;
    FightRules& operator=(const FightRules&) = delete;

    // The rules for players in these test groups. They stay valid as long as somebody holds the pointer.
    static std::shared_ptr<const FightRules> For(const Cohorts& cohorts);

    double operator[](ConfigTypes key) const { return configs[static_cast<std::size_t>(key)]; }
    const std::vector<PlanOption>& PlanOptions() const { return planOptions; }
    // Null for a key without a row.
    const FightMove* Move(std::uint8_t id) const { return moves[id].id ? &moves[id] : nullptr; }
    const FightSituation& Situation(std::uint8_t id) const { return situations[id]; }
    // All moves that are possible from these positions, whether the fighter has learned them or not.
    const std::vector<const FightMove*>& Moves(const FightSituation& mover, const FightSituation& other) const {
        return movesBetween[mover.id][other.id];
    }

    // The level of a fighter whose skills all have this value. Fights compare levels, so that a step counts the same
    // for beginners and experts.
    double SkillLevel(std::uint8_t skill, double points) const;
    // From the points of all fight skills; the first level begins at 0.
    double FighterLevel(const SkillPoints& skills) const;
    Averages AveragesOf(double level) const;

    const std::vector<std::uint8_t>& FightSkills() const { return fightSkills; }
    const GamePlan& DefaultPlan() const { return defaultPlan; }
    // The situation that a tactic is for; none for tactics that always apply.
    SituationGroup PlaceOf(std::uint8_t tactic) const { return tacticPlaces[tactic]; }
    // The factor by which a game plan changes an effect.
    double PlanFactor(const GamePlan& plan, TacticEffectGroup effect) const;

    // Above 1 for light fighters.
    double Speed(std::uint8_t weightClass) const { return speeds[weightClass]; }

private:
    struct Ladder {
        std::vector<double> points{0};

        double LevelOf(double sum) const;
        double PointsOf(double level) const;
    };
    struct Influence {
        std::uint8_t tactic = 0;
        double percent = 0;
    };

    void ReadSkills(const Cohorts& cohorts);
    void ReadTactics();
    void ReadSituations();
    void ReadMoves();
    void CalculateAllAverages();
    std::size_t PlanOptionOf(std::uint8_t tactic, MoveGroup group);
    Averages CalculateAverages(int level) const;

    std::vector<double> configs;
    std::array<FightMove, 256> moves;
    std::array<FightSituation, 256> situations;
    std::vector<std::vector<std::vector<const FightMove*>>> movesBetween;
    std::vector<PlanOption> planOptions;
    std::vector<std::uint8_t> fightSkills;
    std::array<bool, 256> isBaseSkill{};
    Ladder skillLadder, baseLadder;
    std::vector<Averages> averages;
    std::array<double, 256> speeds{};
    GamePlan defaultPlan{};
    std::array<SituationGroup, 256> tacticPlaces{};
    std::array<std::vector<Influence>, 32> influences; // by TacticEffectGroup
};

}
