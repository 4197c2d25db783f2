#pragma once

#include "base/core/Enumeration.h"
#include "base/core/Event.h"
#include "client/foundation/CountDownTimer.h"
#include "client/seasons/TeamVsTeamFighterData.h"
#include "shared/messages/Fights.h"

namespace tolvex {

ENUMERATION(TVTFightState, std::int32_t, Unknown = 0, SettingActiveRoster = 1, FightersLockedIn = 2, Countdown = 3,
            WaitingForOtherFight = 4, OngoingFight = 5, Decided = 6, Revealed = 7, ExcludedWeightclass = 8);

// The fight of one weight class in a match of two teams. The server computes all of them at once, long before the last one
// begins; nothing here tells more of a fight than those know who have watched it.
class TVTFightInfo : public Trackable {
public:
    TVTFightInfo(std::uint8_t weightClass, bool isExcluded, DateTime matchupStart)
        : WeightClass(weightClass), ThisWeightclassIsExcluded(isExcluded), matchupStart(matchupStart) {}

    Event<const TVTFightInfo&> OnStateUpdated;

    const std::uint8_t WeightClass;
    const bool ThisWeightclassIsExcluded;                        // nobody fights in it today
    const TeamFighterPointer& RedFighter() const { return red; } // null while nobody is chosen
    const TeamFighterPointer& BlueFighter() const { return blue; }
    const Record<FightDTO>& FightData() const { return fight; } // null until it was computed

    TVTFightState FightState() const;
    bool FightHasStarted() const;
    std::optional<DateTime> FightEnd() const; // of a point without a fight, when its turn comes
    // Before that moment, or else before now.
    bool FightDurationIsOver(std::optional<DateTime> at = {}) const;

    // On one side nobody can fight any more, so the other one has the point without a fight; nobody has it when both lack.
    bool IsNoContestFight() const;
    // He rests, or nobody was sent though the line-ups have locked.
    bool IsFighterMissing(const TeamFighterPointer& fighter) const;
    // Who has the point, or will have it when the fight is over; nothing after a tie. See also FightState.
    std::optional<bool> RedTeamIsWinner() const;
    std::optional<FightResultTypesEnum> GetResultType() const;
    // What each brings to the fight and, as soon as it is over, what is left of it.
    std::int32_t GetTimeBasedHP(bool redFighter) const;

    // `turnComes` when the fight before it has been seen, as far as that is known.
    void UpdateAssignedFighters(TeamFighterPointer redFighter, TeamFighterPointer blueFighter,
                                std::optional<DateTime> turnComes);
    // Null when the server has nothing new of it.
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
    bool isLineUpFinal = false; // what the server told last was after the lock
    Hp before;
    Hp after;
    CountDownTimer timeUntilFightStarts;
    CountDownTimer timeUntilFightIsOver;
};

using TVTFightPointer = std::shared_ptr<TVTFightInfo>;

}
