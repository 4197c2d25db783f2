#pragma once

#include "base/core/Enumeration.h"
#include "base/core/Event.h"
#include "client/foundation/CountDownTimer.h"
#include "client/seasons/TeamVsTeamFighterData.h"
#include "shared/messages/Fights.h"

namespace tolvex {

ENUMERATION(TVTFightState, std::int32_t, Unknown = 0, SettingActiveRoster = 1, FightersLockedIn = 2, Countdown = 3,
            WaitingForOtherFight = 4, OngoingFight = 5, Decided = 6, Revealed = 7, ExcludedWeightclass = 8);

// The fight of one weight class in a match of two teams. The server computes all fights at once, long before the last
// one begins; this class reveals nothing that viewers haven't seen yet.
class TVTFightInfo : public Trackable {
public:
    TVTFightInfo(std::uint8_t weightClass, bool isExcluded, DateTime matchupStart)
        : WeightClass(weightClass), ThisWeightclassIsExcluded(isExcluded), matchupStart(matchupStart) {}

    Event<const TVTFightInfo&> OnStateUpdated;

    const std::uint8_t WeightClass;
    const bool ThisWeightclassIsExcluded;                        // no fight in it today
    const TeamFighterPointer& RedFighter() const { return red; } // null until a fighter is chosen
    const TeamFighterPointer& BlueFighter() const { return blue; }
    const Record<FightDTO>& FightData() const { return fight; } // null until the server has computed it

    TVTFightState FightState() const;
    bool FightHasStarted() const;
    std::optional<DateTime> FightEnd() const; // for a point without a fight: when its turn comes
    // Whether the fight ended before this time (default: now).
    bool FightDurationIsOver(std::optional<DateTime> at = {}) const;

    // One side has no fighter left, so the other side gets the point without a fight. Nobody gets it when both sides
    // have none.
    bool IsNoContestFight() const;
    // The fighter is resting, or no fighter was assigned before the line-ups locked.
    bool IsFighterMissing(const TeamFighterPointer& fighter) const;
    // The side that gets the point, even while the fight is still running; nullopt after a tie. See also FightState.
    std::optional<bool> RedTeamIsWinner() const;
    std::optional<FightResultTypesEnum> GetResultType() const;
    // The health before the fight or, once it is over, the remaining health.
    std::int32_t GetTimeBasedHP(bool redFighter) const;

    // `turnComes`: when the previous fight and its result have been shown; nullopt while unknown.
    void UpdateAssignedFighters(TeamFighterPointer redFighter, TeamFighterPointer blueFighter,
                                std::optional<DateTime> turnComes);
    // Null when the server has no new data for it.
    void UpdateFight(const TeamVsTeamFightDTO* record);

private:
    struct Hp {
        std::int32_t red = 0;
        std::int32_t blue = 0;
    };

    void NotifyFightListeners() { OnStateUpdated(*this); }

    DateTime matchupStart;
    std::optional<DateTime> turn;
    Record<FightDTO> fight;
    TeamFighterPointer red;
    TeamFighterPointer blue;
    bool isLineUpFinal = false; // the last update came after the lock
    Hp before;
    Hp after;
    CountDownTimer timeUntilFightStarts;
    CountDownTimer timeUntilFightIsOver;
};

using TVTFightPointer = std::shared_ptr<TVTFightInfo>;

}
