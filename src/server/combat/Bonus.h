#pragma once

#include "base/core/Enumeration.h"
#include "shared/enums/FightEngineEffectCalculation.h"
#include "shared/enums/FightEngineEffectType.h"

#include <cstdint>
#include <vector>

namespace tolvex {
struct DisciplineEffectGRSI;
struct DisciplineStatGRSI;
struct FighterAbilityLevelsGRSI;
struct LeagueDivisionsGRSI;
struct TalentV2EffectGRSI;
}

namespace tolvex::server {

// The events and states that activate a bonus, by their names in the tables.
ENUMERATION(FightTrigger, std::uint8_t, Always, BodyHit, ChokeHeld, ClinchEntered, ClinchMove, ClinchStrike,
            ComboLanded, ComboTried, CriticalHit, Dazed, ElbowLanded, FightStarted, FirstHitTaken, GroundEscape,
            GroundMove, GuardSubmission, HealthBelowQuarter, HealthBelowThird, HealthLost, HighKickTaken, KickDefended,
            KneeLanded, KnockedOut, LastMinute, LastRound, LaterRound, LowKickLanded, MoveBlocked, MoveDefended,
            MovementMove, MoveMissedByOpponent, MoveStarted, OpponentBelowThird, OpponentDazed, RoundEnded,
            RoundStarted, RoundWon, StandingMove, StrikeLanded, SubmissionStarted, SubmissionSuffered, TakedownDefended,
            TakedownFailed, TakedownLanded, TakedownTried, TakenDown, ThrowLanded);

// The value that a bonus changes.
ENUMERATION(FightEffect, std::uint8_t, damage, damage_taken, hit_chance, evasion, initiative, health,
            health_regeneration, energy, energy_regeneration, combo_chance, critical_chance, critical_damage,
            takedown_chance, takedown_defense, submission_chance, submission_defense, clinch_control, ground_control,
            stun_duration, cut_chance);

// The common form of all effects of talents, discipline cards, divisions and mental abilities, so that a new one only
// needs a table row. Throws for rows with unknown effects.
struct Bonus {
    FightTrigger trigger{};
    FightEffect effect{};
    double value = 0; // 0.1 for 10% more, or points
    FightEngineEffectType type{};
    FightEngineEffectCalculation calculation{};
    double duration = 0; // in seconds; 0 lasts as long as its trigger
    int stacks = 1;

    explicit Bonus(FightTrigger trigger, FightEffect effect, double value,
                   FightEngineEffectType type = FightEngineEffectType::Relative)
        : trigger(trigger), effect(effect), value(value), type(type) {}
    explicit Bonus(const TalentV2EffectGRSI& row);
    explicit Bonus(const DisciplineEffectGRSI& row);
    // The card's value lies within the range of its row.
    Bonus(const DisciplineStatGRSI& row, double carried);
    explicit Bonus(const FighterAbilityLevelsGRSI& row);
    static std::vector<Bonus> Of(const LeagueDivisionsGRSI& division);

    // True for bonuses that weaken the opponent when a strike or takedown lands.
    bool IsForOpponent() const;
};

}
