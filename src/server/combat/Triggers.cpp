/*
 * Translates the state of a fight and its moves into bonus triggers for both fighters.
 * AnnounceMove first advances the time and updates the lasting states, then reports the kind of
 * move; AnnounceOutcome reports how it ended. Both take me.place as the position in which the move
 * began, so they have to run before the fighters change position. Happened starts a fighter's own
 * bonuses, Suffered those that the opponent imposes.
 */
#include "server/combat/Triggers.h"

namespace tolvex::server {

using enum FightTrigger;

namespace {

// NextMove has to come first, so that states which begin now start at the new time. Below a
// quarter of health, the bonuses for a third stay on as well.
void TellState(Contender& fighter, const Contender& opponent, const FightClock& clock) {
    RunningBonuses& bonuses = fighter.bonuses;
    bonuses.NextMove(clock.Now(), 1 - fighter.HealthShare());
    bonuses.Hold(Dazed, fighter.IsDazed());
    bonuses.Hold(OpponentDazed, opponent.IsDazed());
    bonuses.Hold(HealthBelowThird, fighter.HealthShare() < 1.0 / 3);
    bonuses.Hold(HealthBelowQuarter, fighter.HealthShare() < 0.25);
    bonuses.Hold(OpponentBelowThird, opponent.HealthShare() < 1.0 / 3);
    bonuses.Hold(LastMinute, clock.Left() < 60);
}

}

void AnnounceMove(Contender& me, Contender& other, const FightMove& move, bool isCombo, const FightClock& clock) {
    // Both fighters are brought up to date before the first trigger; otherwise the second NextMove
    // would already count down what was just reported.
    TellState(me, other, clock);
    TellState(other, me, clock);

    const SituationGroup where = me.place->group;
    const bool isSubmission = move.group == MoveGroup::Submission;
    me.bonuses.Happened(MoveStarted);
    me.bonuses.Happened(StandingMove, where == SituationGroup::Standing);
    me.bonuses.Happened(ClinchMove, where == SituationGroup::Clinch);
    me.bonuses.Happened(ClinchStrike, where == SituationGroup::Clinch && move.IsStrike());
    me.bonuses.Happened(GroundMove, where == SituationGroup::Ground);
    me.bonuses.Happened(GroundEscape, move.group == MoveGroup::SubmissionDefenseAndEscape);
    me.bonuses.Happened(MovementMove, move.group == MoveGroup::Generic);
    me.bonuses.Happened(ComboTried, isCombo);
    // From a hold, a submission is a continuation and not a new start.
    me.bonuses.Happened(SubmissionStarted, isSubmission && !me.place->isHold);
    me.bonuses.Happened(GuardSubmission, isSubmission && me.place->id == SituationIds::holdingGuard);
    me.bonuses.Happened(ChokeHeld, me.place->id == SituationIds::choking);
    other.bonuses.Happened(SubmissionSuffered, isSubmission);
    other.bonuses.Happened(TakedownTried, move.group == MoveGroup::Takedowns);
}

void AnnounceOutcome(Contender& me, Contender& other, const FightMove& move, MoveOutcomeEnum outcome, bool isCombo) {
    const bool isTakedown = move.group == MoveGroup::Takedowns;
    if (outcome == MoveOutcomeEnum::Miss || outcome == MoveOutcomeEnum::Block) {
        me.bonuses.Happened(TakedownFailed, isTakedown);
        other.bonuses.Happened(TakedownDefended, isTakedown);
        other.bonuses.Happened(MoveDefended);
        other.bonuses.Happened(KickDefended, move.group == MoveGroup::LowKicks || move.group == MoveGroup::HighKicks);
        other.bonuses.Happened(outcome == MoveOutcomeEnum::Miss ? MoveMissedByOpponent : MoveBlocked);
        return;
    }

    // A success counts on both sides: it starts the mover's own bonuses and those that the mover's
    // bonuses impose on the opponent.
    const auto landed = [&](FightTrigger trigger, bool isTrue) {
        if (!isTrue) return;
        me.bonuses.Happened(trigger);
        other.bonuses.Suffered(trigger);
    };
    landed(BodyHit, move.hitsTheBody);
    landed(ComboLanded, isCombo);
    landed(CriticalHit, outcome == MoveOutcomeEnum::Crit);
    landed(StrikeLanded, move.IsStrike());
    landed(LowKickLanded, move.group == MoveGroup::LowKicks);
    landed(ElbowLanded, move.group == MoveGroup::Elbows);
    landed(KneeLanded, move.group == MoveGroup::Knees);
    landed(TakedownLanded, isTakedown);
    landed(ThrowLanded, isTakedown && me.place->group == SituationGroup::Clinch);
    const FightSituation* const next = move.success.mover;
    me.bonuses.Happened(ClinchEntered,
                        me.place->group == SituationGroup::Standing && next && next->group == SituationGroup::Clinch);
    other.bonuses.Happened(TakenDown, isTakedown);
    other.bonuses.Happened(HighKickTaken, move.group == MoveGroup::HighKicks);
    // Has to come before wasHit is set in the next line, or it would never be reported.
    other.bonuses.Happened(FirstHitTaken, move.IsStrike() && !other.wasHit);
    other.wasHit |= move.IsStrike();
}

}
