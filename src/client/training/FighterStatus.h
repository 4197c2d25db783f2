#pragma once

#include "base/core/Delegate.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// The activity that keeps one of the player's fighters busy.
struct FighterStatus {
    MEMBER_ENUMERATION(Kind, std::int32_t, Ready = 0, Training = 1, ReadyToCollect = 2, Resting = 3, InFightClub = 4);

    Kind kind = Kind::Ready;
    std::int32_t secondsLeft = 0; // until the training or rest ends

    static FighterStatus Of(const FighterInfo& fighter);
    // "Resting · 48 min"
    std::string Text() const;
    const char* ColorName() const; // name of a palette color
    const char* Sign() const;      // icon of the activity; empty if there is none
    // For use beside the icon: "48 min".
    std::string ShortText() const;
};

// An action that the player wants to start with a fighter.
ENUMERATION(FighterAction, std::int32_t, Fight = 0, Train = 1, JoinFightClub = 2, CollectTraining = 3,
            RedistributeSkillpoints = 4, FightInTeamChallenge = 5, JoinTournament = 6);

// True when the fighter is free for the action. A fighter in training may still fight, and may join a club or a
// tournament if the training doesn't raise their level. A fighter in a club may only train. Otherwise this explains the
// obstacle, collects a finished training, or offers to end a running one for its price; `onFree` then receives whether
// the fighter is free.
bool FighterIsFreeCheck(const FighterPointer& fighter, FighterAction action, const Delegate<bool>& onFree);

// For quick fights and fight clubs. False for a fighter who is still resting; the player is told for how long.
bool IsRested(const FighterPointer& fighter);

}
