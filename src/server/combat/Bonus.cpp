/*
 * Turns rows of several tables into the one Bonus form, mostly while the members are initialised,
 * so a bad row throws before a Bonus exists. Talent, discipline effect and card rows share one
 * conversion that parses trigger and effect by name, whereas ability levels and divisions are
 * mapped in code and always active. Relative values end up as signed fractions, in which a
 * negative damage_taken means less damage.
 */
#include "server/combat/Bonus.h"

#include "base/core/Errors.h"
#include "shared/enums/MentalAbility.h"
#include "shared/tables/DisciplineEffectGSI.h"
#include "shared/tables/DisciplineStatGSI.h"
#include "shared/tables/FighterAbilityLevelsGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/TalentV2EffectGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

template<NamedEnumeration E>
E Read(const std::string& name) {
    if (const auto value = Enumeration::Parse<E>(name)) return *value;
    throw FormatError("Unknown trigger or effect of a bonus: " + name + ".");
}

// The value comes separately from the row because a card carries its own number, while talents and
// discipline effects pass their EffectValue unscaled.
template<class Row>
Bonus FromRow(const Row& row, double value) {
    using enum FightEngineEffectCalculation;
    if (row.EffectCalculation != None && row.EffectCalculation != Proportional && row.EffectCalculation != OverTime)
        throw FormatError("Bonuses do not support the calculation " + Enumeration::Name(row.EffectCalculation) + ".");
    Bonus bonus(Read<FightTrigger>(row.Trigger), Read<FightEffect>(row.Effect), value, row.EffectType);
    bonus.calculation = row.EffectCalculation;
    bonus.duration = row.Duration;
    // A row with 0 or negative stacks still counts once.
    bonus.stacks = std::max(row.Stacks, 1);
    return bonus;
}

double OfCard(const DisciplineStatGRSI& row, double carried) {
    // Cards show "less damage taken" as a positive value.
    const double sign = row.Effect == Enumeration::Name(FightEffect::damage_taken) ? -1 : 1;
    // A relative card showing 5 becomes 0.05, or -0.05 for damage_taken; absolute values are
    // points and aren't divided.
    return row.EffectType == FightEngineEffectType::Absolute ? carried : sign * carried / 100;
}

Bonus OfAbility(int ability, double share) {
    using enum FightEffect;
    using enum MentalAbility;
    // The cast accepts numbers without an enumerator, so unknown ids from the table reach the
    // default and throw.
    switch (static_cast<MentalAbility>(ability)) {
    case Focus:
        return Bonus(FightTrigger::Always, hit_chance, share);
    case Resilience:
        return Bonus(FightTrigger::Always, damage_taken, -share);
    case Aggression:
        return Bonus(FightTrigger::Always, damage, share);
    case Composure:
        return Bonus(FightTrigger::Always, initiative, share);
    case Instinct:
        return Bonus(FightTrigger::Always, evasion, share);
    case Willpower:
        return Bonus(FightTrigger::Always, energy_regeneration, share);
    default:
        throw FormatError("Unknown ability of a fighter: " + std::to_string(ability) + ".");
    }
}

}

Bonus::Bonus(const TalentV2EffectGRSI& row) : Bonus(FromRow(row, row.EffectValue)) {}
Bonus::Bonus(const DisciplineEffectGRSI& row) : Bonus(FromRow(row, row.EffectValue)) {}
Bonus::Bonus(const DisciplineStatGRSI& row, double carried) : Bonus(FromRow(row, OfCard(row, carried))) {}
// CumulativeBonus is used as a fraction already, unlike the division columns, which are divided by
// 100.
Bonus::Bonus(const FighterAbilityLevelsGRSI& row) : Bonus(OfAbility(row.AbilityId, row.CumulativeBonus)) {}

std::vector<Bonus> Bonus::Of(const LeagueDivisionsGRSI& division) {
    using enum FightTrigger;
    return {Bonus(Always, FightEffect::damage, division.Damage / 100),
            Bonus(Always, FightEffect::health, division.Hp / 100),
            Bonus(Always, FightEffect::damage_taken, -division.DamageMitigation / 100),
            Bonus(Always, FightEffect::initiative, division.Initiative / 100)};
}

bool Bonus::IsForOpponent() const {
    using enum FightTrigger;
    constexpr FightTrigger blows[] = {BodyHit,       ComboLanded,  CriticalHit,    ElbowLanded, KneeLanded,
                                      LowKickLanded, StrikeLanded, TakedownLanded, ThrowLanded};
    // The sign alone isn't enough: a division's damage_taken of -0.05 is negative too, but its
    // trigger Always keeps it with its owner. A value of 0 gives false.
    return value < 0 && std::ranges::find(blows, trigger) != std::end(blows);
}

}
