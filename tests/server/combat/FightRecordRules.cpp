/*
 * Replays the record of a fight step by step and finds the first rule it breaks. The reader
 * carries the situation, health, hold and points of both fighters from one step to the next and
 * compares each step with what the previous one allows. Rounds must be read in order, since the
 * health limits and points of earlier rounds are used in later ones and in the final verdict. The
 * first broken rule throws, and its own text becomes the answer.
 */
#include "server/combat/FightRecordRules.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

namespace {

struct BrokenRuleError {
    std::string rule;
};

// The condition is also the message, so a failed check reports its source text, such as
// "round.Number == number".
#define RULE(condition)                                                                                                \
    if (!(condition)) throw BrokenRuleError {                                                                          \
            #condition                                                                                                 \
        }

// Keeps references to its arguments, which must outlive it, and is meant for one Read, since
// limits and points are never reset.
class Reader {
public:
    Reader(const FightRules& rules, const FightSetup& setup, const FightDTO& fight)
        : rules(rules),
          setup(setup),
          fight(fight),
          isKnockout(fight.WinTypeId == FightResultTypesEnum::KO || fight.WinTypeId == FightResultTypesEnum::TKO),
          isSubmission(fight.WinTypeId == FightResultTypesEnum::Submission),
          isPlain(setup.red.bonuses.empty() && setup.blue.bonuses.empty()) {}

    void Read() {
        const bool isEarly = isKnockout || isSubmission;
        const auto rounds = static_cast<int>(fight.Rounds.size());
        // A knockout or submission may end any round, but a decision or draw needs all of them.
        RULE(isEarly ? rounds > 0 && rounds <= setup.rounds : rounds == setup.rounds);
        RULE((fight.WinTypeId == FightResultTypesEnum::Draw) == (fight.FightResult == FightResult::Tie));

        limit[0] = Brought(setup.red, fight.RedMaxHp);
        limit[1] = Brought(setup.blue, fight.BlueMaxHp);
        double time = 0;
        for (int number = 1; number <= rounds; ++number) {
            const FightRoundDTO& round = *fight.Rounds[static_cast<std::size_t>(number - 1)];
            const bool isCutShort = isEarly && number == rounds;
            RULE(round.Number == number);
            // The three judges score only rounds that were fought to the end.
            RULE(round.RedScore.size() == (isCutShort ? 0 : 3) && round.BlueScore.size() == round.RedScore.size());
            ReadRound(round, number == rounds);
            // A round may run over by less than 2.5 seconds: one of 60 seconds lasts from 60 up to
            // 62.5. Only the round that a knockout or submission ends may be shorter.
            RULE(round.Time < setup.roundTime + 2.5 && (isCutShort || round.Time >= setup.roundTime));
            time += round.Time;
        }
        RULE(std::abs(time - fight.FightTime) < 0.02);
        if (fight.WinTypeId == FightResultTypesEnum::Points) ReadVerdict();
    }

private:
    static float Brought(const Corner& corner, float all) {
        // Scales the corner's health to the record's maximum, as the two may use different scales:
        // 400 of 1000 with a recorded maximum of 800 gives 320, plus 0.01 for rounding. Zero
        // health means a fighter who isn't hurt.
        return corner.health > 0 ? static_cast<float>(all * corner.health / corner.maxHealth) + 0.01F : all;
    }

    void ReadRound(const FightRoundDTO& round, bool isLast) {
        RULE(!round.FightSteps.empty());
        // Every round begins in situation 1, without holds and with health filled up to the limit,
        // which is the last recorded maximum and not the full health.
        std::fill_n(situation, 2, &rules.Situation(1));
        std::fill_n(held, 2, 0);
        std::copy_n(limit, 2, health);
        isFirstStep = round.Number == 1;
        double time = 0;
        for (std::size_t i = 0; i < round.FightSteps.size(); ++i) {
            const FightStepDTO& step = *round.FightSteps[i];
            RULE(step.Step == static_cast<int>(i) + 1);
            time += ReadStep(step, isLast && i + 1 == round.FightSteps.size());
            isFirstStep = false;
        }
        RULE(std::abs(time - round.Time) < 0.01);
    }

    // Returns the step's duration.
    double ReadStep(const FightStepDTO& step, bool isEnd) {
        RULE(step.Stats.size() == 2 && step.Stats[0]->IsRed && !step.Stats[1]->IsRed);
        RULE(step.Stats[0]->Initiative != step.Stats[1]->Initiative);
        const int mover = step.Stats[0]->Initiative ? 0 : 1;
        const FightMove* const move = rules.Move(step.StorageMoveId);
        RULE(move);

        // Both fighters are where the move begins, the attacker has learned it, and it leaves both where the record
        // says.
        const auto& possible = rules.Moves(*situation[mover], *situation[1 - mover]);
        RULE(std::ranges::count(possible, move) == 1);
        RULE(move->requirement <= (mover == 0 ? setup.red : setup.blue).skills[move->attackSkill]);
        RULE(!step.IsCombo || move->canBeCombo);
        const auto outcome = static_cast<MoveOutcomeEnum>(step.MoveOutcomeTypeId);
        const bool works = outcome == MoveOutcomeEnum::Success || outcome == MoveOutcomeEnum::Crit;
        RULE(works || outcome == MoveOutcomeEnum::Miss || outcome == MoveOutcomeEnum::Block);
        // Damage is optional, but if it is recorded the move must have worked.
        RULE(!step.Damage || (works && *step.Damage >= 1 && *step.Damage <= 999));
        const FightMove::End& end = move->After(outcome);
        // A null end leaves that fighter's situation as it was. The new situations must be in
        // place before the stats are read, since these describe the state after the move.
        if (end.mover) situation[mover] = end.mover;
        if (end.other) situation[1 - mover] = end.other;
        if (works) points[mover] += move->points;

        for (int side = 0; side < 2; ++side) {
            const float damage = side != mover && step.Damage ? *step.Damage : 0;
            // Saved before ReadHold overwrites it. The last check needs it: a hold can't be
            // complete in the step in which it starts.
            const int heldBefore = held[side];
            ReadHealth(*step.Stats[static_cast<std::size_t>(side)], side, damage, end.duration);
            ReadHold(*step.Stats[static_cast<std::size_t>(side)], side);
            // Health is zero exactly for the opponent in the last step of a knockout, and at no
            // other time for anyone.
            RULE((health[side] == 0) == (isEnd && isKnockout && side != mover));
            // In a submission the loser is the mover, whose attempt to escape has failed and whose
            // bar is full.
            RULE((held[side] == 100) == (isEnd && isSubmission && side == mover));
            RULE(held[side] < 100 || heldBefore > 0);
        }
        if (isEnd && (isKnockout || isSubmission)) ReadEnd(*move, mover);
        return end.duration;
    }

    void ReadHealth(const FightStepStatsDTO& stats, int side, float damage, double seconds) {
        RULE(stats.SituationId == situation[side]->id);
        // The maximum can stay or fall from step to step but never rise.
        RULE(stats.Health >= 0 && stats.Health <= stats.HealthMax && stats.HealthMax <= limit[side]);
        RULE(stats.Energy >= 0);
        // A fighter may recover a little, but not in the first step. Some talents restore or burn health.
        const float left = std::max(0.F, health[side] - damage);
        RULE(!isPlain || stats.Health > left - 0.6F);
        const float whole = side == 0 ? fight.RedMaxHp : fight.BlueMaxHp;
        // With bonuses this check and the one above are skipped. Otherwise, with 1000 full health,
        // 500 left, 40 damage and a step of 5 seconds, 460 remain, and the record must lie above
        // 459.4 and below 460 + 0.004 * 1000 * 5 = 480.
        RULE(!isPlain || stats.Health < left + (isFirstStep ? 0.01 : 0.004 * whole * seconds));
        health[side] = stats.Health;
        limit[side] = stats.HealthMax;
    }

    // Repeating a level would fill the bar again.
    void ReadHold(const FightStepStatsDTO& stats, int side) {
        // A fighter is in a submission when the opponent's situation is a hold, hence the other
        // side's index. The level must rise with each step of the hold and is zero outside it.
        RULE(stats.Submission == situation[1 - side]->isHold);
        RULE(stats.Submission ? stats.SubmissionLevel > held[side] : stats.SubmissionLevel == 0);
        held[side] = stats.SubmissionLevel;
    }

    void ReadEnd(const FightMove& move, int mover) {
        // A tie can't get here, as Read has already tied it to a draw.
        const int winner = fight.FightResult == FightResult::RedWinner ? 0 : 1;
        RULE(isKnockout ? move.IsStrike() : move.group == MoveGroup::SubmissionDefenseAndEscape);
        RULE((mover == winner) == isKnockout);
        // The situation is the one after the move. A strike that ends the fight on the ground or
        // hits the legs counts as a TKO, any other as a KO.
        const bool isStopped = situation[mover]->group == SituationGroup::Ground || move.hitsTheLegs;
        RULE(!isKnockout || isStopped == (fight.WinTypeId == FightResultTypesEnum::TKO));
    }

    // The winner has two of the three judges, and the sum of points doesn't contradict their verdict.
    void ReadVerdict() {
        // The sign turns every lead into the winner's view: if blue wins 29 to 28, the lead is -1
        // and becomes 1. A judge with an even score counts for nobody.
        const int sign = fight.FightResult == FightResult::RedWinner ? 1 : -1;
        int judges = 0;
        for (std::size_t judge = 0; judge < 3; ++judge) {
            int lead = 0;
            for (const auto& round : fight.Rounds) {
                const int red = round->RedScore[judge], blue = round->BlueScore[judge];
                RULE(std::max(red, blue) == 10 && std::min(red, blue) >= 8);
                lead += red - blue;
            }
            judges += sign * lead > 0;
        }
        RULE(judges >= 2);
        // The points of moves that worked, summed over all rounds, may be equal but must not favor
        // the loser.
        RULE(sign * (points[0] - points[1]) >= 0);
    }

    const FightRules& rules;
    const FightSetup& setup;
    const FightDTO& fight;
    const bool isKnockout, isSubmission, isPlain;
    // Red, blue.
    const FightSituation* situation[2] = {};
    float limit[2] = {};
    float health[2] = {};
    int held[2] = {};
    int points[2] = {};
    bool isFirstStep = false;
};

#undef RULE

}

// Returns an empty string if the record keeps all rules, otherwise the text of the first broken
// one. Other exceptions pass through to the caller.
std::string BrokenRule(const FightRules& rules, const FightSetup& setup, const FightDTO& fight) {
    try {
        Reader(rules, setup, fight).Read();
        return {};
    } catch (const BrokenRuleError& error) {
        return error.rule;
    }
}

}
