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

// What a bonus waits for. Tables name it.
ENUMERATION(FightTrigger, std::uint8_t, Always, BodyHit, ChokeHeld, ClinchEntered, ClinchMove, ClinchStrike,
            ComboLanded, ComboTried, CriticalHit, Dazed, ElbowLanded, FightStarted, FirstHitTaken, GroundEscape,
            GroundMove, GuardSubmission, HealthBelowQuarter, HealthBelowThird, HealthLost, HighKickTaken, KickDefended,
            KneeLanded, KnockedOut, LastMinute, LastRound, LaterRound, LowKickLanded, MoveBlocked, MoveDefended,
            MovementMove, MoveMissedByOpponent, MoveStarted, OpponentBelowThird, OpponentDazed, RoundEnded,
            RoundStarted, RoundWon, StandingMove, StrikeLanded, SubmissionStarted, SubmissionSuffered, TakedownDefended,
            TakedownFailed, TakedownLanded, TakedownTried, TakenDown, ThrowLanded);

// And what it then changes.
ENUMERATION(FightEffect, std::uint8_t, damage, damage_taken, hit_chance, evasion, initiative, health,
            health_regeneration, energy, energy_regeneration, combo_chance, critical_chance, critical_damage,
            takedown_chance, takedown_defense, submission_chance, submission_defense, clinch_control, ground_control,
            stun_duration, cut_chance);

// Talents, discipline cards, divisions and mental abilities all reach a fight in this form, so that a new one is a row
// of a table. Rows that no fight can follow throw.
struct Bonus {
    FightTrigger trigger{};
    FightEffect effect{};
    double value = 0; // 0.1 for a tenth more, or points
    FightEngineEffectType type{};
    FightEngineEffectCalculation calculation{};
    double duration = 0; // in seconds; without one it holds while its trigger does
    int stacks = 1;

    explicit Bonus(FightTrigger trigger, FightEffect effect, double value,
                   FightEngineEffectType type = FightEngineEffectType::Relative)
        : trigger(trigger), effect(effect), value(value), type(type) {}
    explicit Bonus(const TalentV2EffectGRSI& row);
    explicit Bonus(const DisciplineEffectGRSI& row);
    // What a card carries lies within the range of its row.
    Bonus(const DisciplineStatGRSI& row, double carried);
    explicit Bonus(const FighterAbilityLevelsGRSI& row);
    static std::vector<Bonus> Of(const LeagueDivisionsGRSI& division);

    // What a blow takes, it takes from the one who is hit.
    bool IsForOpponent() const;
};

}
