#include "server/combat/FightComputation.h"

#include "server/combat/Chances.h"
#include "server/combat/Choice.h"
#include "server/combat/Judges.h"
#include "server/combat/Triggers.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

namespace {

constexpr double initiativeScale = 9;  // a lead of this many points makes a turn e times as likely
constexpr double formSpread = 0.22;    // the most that daily form changes, as a power of e
constexpr double dazeThreshold = 0.16; // share of health lost within a few seconds
constexpr double dazeSeconds = 4;
constexpr double finishBelow = 0.35; // share of health below which a clean hit on a dazed fighter ends the fight
constexpr double breathLost = 40;    // energy that a loss of all health would cost
constexpr double cutChance = 0.06;
constexpr double mostDamage = 999; // the client can't show more
constexpr double holdStep = 32;    // progress of an average submission with each success
constexpr int escapeStep = 15;     // progress with each failed escape
constexpr int lastChance = 99;     // submission progress at which the last escape attempt begins
constexpr double settledSeconds = 6;

class Bout {
public:
    Bout(const FightRules& rules, const FightSetup& setup, std::int32_t seed)
        : rules(rules),
          dice(seed),
          red(rules, setup.red, setup.blue),
          blue(rules, setup.blue, setup.red),
          weight(1 / rules.Speed(setup.weightClass)),
          clock{.rounds = setup.rounds, .roundTime = setup.roundTime} {}

    FightDTO Fight() {
        record.RedMaxHp = static_cast<float>(red.maxHealth);
        record.BlueMaxHp = static_cast<float>(blue.maxHealth);
        while (!isOver && !clock.IsLastRound())
            PlayRound();
        if (!isOver) {
            record.FightResult = JudgeFight(record, red.allPoints, blue.allPoints);
            record.WinTypeId =
                record.FightResult == FightResult::Tie ? FightResultTypesEnum::Draw : FightResultTypesEnum::Points;
        }
        return std::move(record);
    }

private:
    Contender& Other(const Contender& fighter) { return &fighter == &red ? blue : red; }

    void PlayRound() {
        round = std::make_shared<FightRoundDTO>();
        record.Rounds.Emplace().push_back(round);
        round->Number = static_cast<std::uint8_t>(++clock.round);
        for (Contender* fighter : {&red, &blue})
            fighter->StartRound(clock, std::exp(dice.Around(formSpread)));

        Contender* combo = nullptr; // the fighter who may continue at once
        while (!isOver && clock.time < clock.roundTime)
            combo = Exchange(combo);

        round->Time = static_cast<float>(clock.time);
        clock.before += clock.time;
        clock.time = 0;
        record.FightTime = clock.before;
        if (isOver) return;
        JudgeRound(*round, red.points, blue.points, dice);
        red.bonuses.Hold(FightTrigger::RoundWon, red.points > blue.points);
        blue.bonuses.Hold(FightTrigger::RoundWon, blue.points > red.points);
    }

    Contender* Exchange(Contender* combo) {
        Contender* mover = combo ? combo : &Next();
        const FightMove* move = ChooseMove(*mover, Other(*mover), clock, combo, dice);
        if (!move && combo) return nullptr;
        if (!move) { // no time left for this fighter's moves, but perhaps for the other's
            mover = &Other(*mover);
            move = ChooseMove(*mover, Other(*mover), clock, false, dice);
        }
        if (!move)
            throw std::logic_error("No move leads from one of these situations to the other: " +
                                   std::to_string(red.place->id) + " and " + std::to_string(blue.place->id) + ".");
        return Perform(*mover, *move, combo) ? mover : nullptr;
    }

    // A fighter who has just missed is slower, and one on top is faster than one below. A fighter who is about to give
    // up always gets a last attempt.
    Contender& Next() {
        if (red.submission == lastChance) return red;
        if (blue.submission == lastChance) return blue;
        const double lead = Chances::Initiative(red) - Chances::Initiative(blue);
        return dice.Wins(std::exp(lead / initiativeScale)) ? red : blue;
    }

    // True if the fighter can continue at once.
    bool Perform(Contender& me, const FightMove& move, bool isCombo) {
        Contender& other = Other(me);
        AnnounceMove(me, other, move, isCombo, clock);
        const MoveOutcomeEnum outcome = Chances::Try(me, other, move, dice);
        const bool works = outcome == MoveOutcomeEnum::Success || outcome == MoveOutcomeEnum::Crit;
        AnnounceOutcome(me, other, move, outcome, isCombo);

        const FightMove::End& end = move.After(outcome);
        if (clock.Now() > 0) // the replay reads the initial values of both from the first step
            for (Contender* fighter : {&red, &blue})
                fighter->Recover(end.duration);
        clock.time += end.duration;
        me.energy = std::max(0.0, me.energy - Chances::Cost(me, other, move) * weight);

        auto step = std::make_shared<FightStepDTO>();
        if (works && move.damage > 0) step->Damage = Hurt(me, other, move, outcome == MoveOutcomeEnum::Crit);
        ChangePlaces(me, other, move, end, works);
        Learn(me, other, move, works);

        step->IsCombo = isCombo;
        step->MoveOutcomeTypeId = static_cast<std::uint8_t>(outcome);
        step->StorageMoveId = move.id;
        step->Step = static_cast<std::int16_t>(round->FightSteps.size() + 1);
        step->Stats = {Stats(red, me), Stats(blue, me)};
        round->FightSteps.Emplace().push_back(std::move(step));
        return works && move.comboChance > 0 &&
               dice.Happens(move.comboChance * me.Plan(TacticEffectGroup::combo_chance) +
                            me.bonuses.Added(FightEffect::combo_chance));
    }

    // Empty if the damage is too small to show.
    std::optional<float> Hurt(Contender& me, Contender& other, const FightMove& move, bool isCritical) {
        double damage = Chances::Damage(me, other, move, isCritical, dice) * std::pow(weight, 1.5);
        if (isCritical && move.IsStrike() && other.IsDazed() && other.HealthShare() < finishBelow)
            damage = std::max(damage, other.health);
        if (!move.IsStrike()) damage = std::min(damage, other.health - 1); // only strikes can end a fight by damage
        damage = std::min(damage, mostDamage);
        if (damage < 1) return {};

        other.health -= damage;
        if (other.health < 0.5) GoDown(me, other, move);
        const double forGood = other.corner.isBoss ? 1 : rules[ConfigTypes::permanent_damage_loss_modifier];
        other.healthMax = std::max({1.0, other.health, other.healthMax - damage * forGood});
        other.shock += damage / other.maxHealth;
        other.energy = std::max(0.0, other.energy - breathLost * damage / other.maxHealth);
        if (move.IsStrike() && other.shock > dazeThreshold && !other.IsDazed()) {
            other.bonuses.Hold(FightTrigger::Dazed);
            other.dazed = dazeSeconds * me.bonuses.Factor(FightEffect::stun_duration) *
                          other.bonuses.Factor(FightEffect::stun_duration);
        }
        if (move.group == MoveGroup::Elbows && dice.Happens(cutChance + me.bonuses.Added(FightEffect::cut_chance)))
            other.isCut = true;
        return static_cast<float>(damage);
    }

    // Nobody loses consciousness from a strike to the legs, so the referee stops the fight.
    void GoDown(const Contender& winner, Contender& fallen, const FightMove& move) {
        const double comeback = fallen.bonuses.Only(FightTrigger::KnockedOut, FightEffect::health);
        if (comeback > 0 && !fallen.gotUp) {
            fallen.gotUp = true;
            fallen.health = std::min(comeback * fallen.maxHealth, fallen.healthMax);
            return;
        }
        fallen.health = 0;
        const bool isStopped = winner.place->group == SituationGroup::Ground || move.hitsTheLegs;
        End(winner, isStopped ? FightResultTypesEnum::TKO : FightResultTypesEnum::KO);
    }

    void ChangePlaces(Contender& me, Contender& other, const FightMove& move, const FightMove::End& end, bool works) {
        const bool wasHeld = me.IsHeld();
        const FightSituation *const before = me.place, *const otherBefore = other.place;
        me.Move(end.mover);
        other.Move(end.other);
        if (me.place != before || other.place != otherBefore) {
            me.leftPlace = before;
            me.leftOther = otherBefore;
            me.settled = settledSeconds;
        }

        // A submission tightens with every step. It ends the fight when the last escape fails.
        if (other.place->isHold && wasHeld) {
            const bool givesUp = me.submission == lastChance && !me.corner.isBoss;
            me.submission = givesUp ? 100 : std::min(lastChance, me.submission + escapeStep);
            if (me.submission == 100) End(other, FightResultTypesEnum::Submission);
        } else if (me.place->isHold) {
            const double usual = (1 + move.submission) / (1 + other.average.submission);
            const int gain = works ? static_cast<int>(holdStep * usual * dice.Between(0.7, 1.4)) : 2;
            other.submission = std::min(lastChance, other.submission + std::max(gain, 1));
        }
        if (!other.place->isHold) me.submission = 0;
        if (!me.place->isHold) other.submission = 0;
    }

    void Learn(Contender& me, Contender& other, const FightMove& move, bool works) {
        if (works) {
            me.points += move.points;
            me.allPoints += move.points;
        }
        me.penalty = works ? 0 : move.penalty;
        other.penalty /= 3;
        me.trust[move.planOption] = std::clamp(me.trust[move.planOption] * (works ? 1.12 : 0.92), 0.4, 2.5);
        for (double& habit : me.habits)
            habit *= 0.88;
        me.habits[move.planOption] += 0.12;
        me.last = &move;
    }

    void End(const Contender& winner, FightResultTypesEnum how) {
        isOver = true;
        record.FightResult = &winner == &red ? FightResult::RedWinner : FightResult::BlueWinner;
        record.WinTypeId = how;
    }

    std::shared_ptr<FightStepStatsDTO> Stats(const Contender& fighter, const Contender& mover) const {
        auto stats = std::make_shared<FightStepStatsDTO>();
        stats->Energy = static_cast<std::int32_t>(fighter.energy);
        stats->Health = static_cast<float>(fighter.health);
        stats->InDaze = fighter.IsDazed();
        stats->Initiative = &fighter == &mover;
        stats->IsRed = &fighter == &red;
        stats->SituationId = fighter.place->id;
        stats->Submission = fighter.IsHeld();
        stats->SubmissionLevel = static_cast<std::uint8_t>(fighter.submission);
        stats->HealthMax = static_cast<float>(fighter.healthMax);
        return stats;
    }

    const FightRules& rules;
    Dice dice;
    Contender red, blue;
    const double weight; // heavy fighters hit harder and tire sooner; 1 for the middle class
    FightClock clock;
    FightDTO record;
    std::shared_ptr<FightRoundDTO> round;
    bool isOver = false;
};

}

FightDTO ComputeFight(const FightRules& rules, const FightSetup& setup, std::int32_t seed) {
    return Bout(rules, setup, seed).Fight();
}

}
