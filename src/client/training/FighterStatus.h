#pragma once

#include "base/core/Delegate.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// What keeps one of the player's fighters busy.
struct FighterStatus {
    MEMBER_ENUMERATION(Kind, std::int32_t, Ready = 0, Training = 1, ReadyToCollect = 2, Resting = 3);

    Kind kind = Kind::Ready;
    std::int32_t secondsLeft = 0; // of a training or a rest

    static FighterStatus Of(const FighterInfo& fighter);
    // "Resting · 48 min"
    std::string Text() const;
    const char* ColorName() const; // of the palette
    const char* Sign() const;      // of what keeps him busy; empty for nothing
    // Beside that sign a word is enough: "48 min".
    std::string ShortText() const;
};

// What somebody wants to begin with a fighter.
ENUMERATION(FighterAction, std::int32_t, Fight = 0, Train = 1, JoinFightClub = 2, CollectTraining = 3,
            RedistributeSkillpoints = 4, FightInTeamChallenge = 5, JoinTournament = 6);

// True when he is free for it; a running training leaves him time for a fight, and for a club or a tournament when he stays
// on his level. Else the player is told that he is in a club, a finished training is collected, or the player is asked
// whether to end a running one for its price; `onFree` then hears whether the fighter is free now.
bool FighterIsFreeCheck(const FighterPointer& fighter, FighterAction action, const Delegate<bool>& onFree);

}
