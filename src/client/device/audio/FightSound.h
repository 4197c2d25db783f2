#pragma once

#include "shared/enums/MoveGroup.h"
#include "shared/enums/MoveOutcomeEnum.h"

namespace tolvex {

ENUMERATION(SoundEffectType, std::int32_t, OneShot = 0, Undefined = 1, LoopStart = 2, LoopMiddle = 3, LoopEnd = 4);
ENUMERATION(FightRoundSituationSound, std::int32_t, RoundStart = 0, RoundAlmostOver = 1, RoundEnd = 2);
ENUMERATION(CrowdReaction, std::int32_t, Excitement = 0, Disappointment = 1);

// The sound of one step in a fight. Red is the player's fighter. Modifiers are from 0 to 1; a higher one sounds deeper.
struct FightSound {
    SoundEffectType SoundType{};
    tolvex::MoveGroup MoveGroup{};
    MoveOutcomeEnum Outcome{};
    bool AttackerIsMale = false;
    bool DefenderIsMale = false;
    bool AttackerIsRed = false;
    float AttackerWeightclassPitchModifier = 0;
    float DefenderWeightclassPitchModifier = 0;
    float SubmissionLevelPitchModifier = 0;
    bool IsFinisherMove = false; // leaves the defender without health
};

}
