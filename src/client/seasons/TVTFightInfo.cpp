/*
 * Works out what may be shown of one weight class's fight by comparing its times with the server
 * clock whenever it is asked, so no state is stored that could go stale. UpdateAssignedFighters
 * has to run before UpdateFight, because the end of a point without a fight depends on the
 * fighters and the turn. UpdateFight then sets timers for the start and the end, and listeners are
 * told when these pass.
 */
#include "client/seasons/TVTFightInfo.h"

#include "client/seasons/SeasonClock.h"

#include <cmath>

namespace tolvex {

// The order of the tests matters: each one relies on the earlier ones having failed. The end is
// checked before the fight itself, since a point without a fight also has an end.
TVTFightState TVTFightInfo::FightState() const {
    using enum TVTFightState;
    if (ThisWeightclassIsExcluded) return ExcludedWeightclass;
    if (FightDurationIsOver()) return Revealed;
    // The record may arrive long before its date. Until then the fight counts as waiting, although
    // the result is already known here.
    if (fight) return ServerDateTime::TimeHasExpired(fight->Date) ? OngoingFight : WaitingForOtherFight;
    if (ServerDateTime::TimeHasExpired(matchupStart))
        return IsNoContestFight() ? WaitingForOtherFight : Unknown; // the server will send the fight soon
    const auto isAssigned = [](const TeamFighterPointer& fighter) {
        return fighter && fighter->Status == TeamVsTeamFighterStatus::Assigned;
    };
    // Once the line-ups are final, an empty place can't be filled any more, so the state moves on
    // to the countdown.
    if (!isAssigned(red) || !isAssigned(blue)) return isLineUpFinal ? Countdown : SettingActiveRoster;
    return SeasonClock::StillAllowedToSetGameplan(matchupStart) ? FightersLockedIn : Countdown;
}

bool TVTFightInfo::FightHasStarted() const {
    const TVTFightState state = FightState();
    return state == TVTFightState::OngoingFight || state == TVTFightState::Decided || state == TVTFightState::Revealed;
}

std::optional<DateTime> TVTFightInfo::FightEnd() const {
    if (!fight) return IsNoContestFight() ? turn : std::nullopt;
    // Fractions of a second are dropped: a FightTime of 754.8 ends the fight 754 seconds after its
    // start.
    return CustomDate::ToDateTime(fight->Date) + TimeSpan::FromSeconds(std::trunc(fight->FightTime));
}

bool TVTFightInfo::FightDurationIsOver(std::optional<DateTime> at) const {
    const auto end = FightEnd();
    if (!end) return false;
    return at ? *end < *at : ServerDateTime::TimeHasExpired(*end);
}

bool TVTFightInfo::IsFighterMissing(const TeamFighterPointer& fighter) const {
    // A null fighter may still be chosen before the lock, so it counts as missing only afterwards.
    return fighter ? fighter->IsResting() : isLineUpFinal;
}

bool TVTFightInfo::IsNoContestFight() const {
    return !ThisWeightclassIsExcluded && !fight && (IsFighterMissing(red) || IsFighterMissing(blue));
}

std::optional<bool> TVTFightInfo::RedTeamIsWinner() const {
    if (ThisWeightclassIsExcluded) return std::nullopt;
    if (fight) {
        if (fight->FightResult == FightResult::Tie) return std::nullopt;
        return fight->FightResult == FightResult::RedWinner;
    }
    const bool isRedMissing = IsFighterMissing(red);
    // Both missing or both present: nobody gets the point without a fight.
    if (isRedMissing == IsFighterMissing(blue)) return std::nullopt;
    return !isRedMissing;
}

std::optional<FightResultTypesEnum> TVTFightInfo::GetResultType() const {
    return fight ? std::optional<FightResultTypesEnum>(fight->WinTypeId) : std::nullopt;
}

std::int32_t TVTFightInfo::GetTimeBasedHP(bool redFighter) const {
    const TVTFightState state = FightState();
    const Hp& hp = state == TVTFightState::Decided || state == TVTFightState::Revealed ? after : before;
    return redFighter ? hp.red : hp.blue;
}

void TVTFightInfo::UpdateAssignedFighters(TeamFighterPointer redFighter, TeamFighterPointer blueFighter,
                                          std::optional<DateTime> turnComes) {
    red = std::move(redFighter);
    blue = std::move(blueFighter);
    turn = turnComes;
    // Taken at the time of the update and not on each query, so an empty place is judged only by
    // data that came after the lock.
    isLineUpFinal = !SeasonClock::StillAllowedToSetActiveRoster(matchupStart);
    // Without a fight the fighters' present health serves for both times. Once there is a record,
    // its values must stay.
    if (!fight) before = after = {red ? red->Hp() : 0, blue ? blue->Hp() : 0};
}

void TVTFightInfo::UpdateFight(const TeamVsTeamFightDTO* record) {
    const Delegate<> notify(this, &TVTFightInfo::NotifyFightListeners);
    // A null record keeps the known fight, but the end timer is still set and the listeners are
    // still told.
    if (record && record->Fight) {
        fight = record->Fight;
        before = {record->RedPreFightHp, record->BluePreFightHp};
        after = {record->RedPostFightHp, record->BluePostFightHp};
        const DateTime start = CustomDate::ToDateTime(fight->Date);
        if (!ServerDateTime::TimeHasExpired(start)) timeUntilFightStarts.Start(start, notify);
    }
    const auto end = FightEnd();
    if (end && !ServerDateTime::TimeHasExpired(*end)) timeUntilFightIsOver.Start(*end, notify);
    NotifyFightListeners();
}

}
