/*
 * Describes the sound for a step of a fight from its move, its outcome and the voices of both
 * fighters. The handler remembers the position in which the previous step ended, and the
 * comparison with the new one decides whether a looping sound starts, goes on or ends. SoundOf
 * moves that position forward, so calling it twice for one step gives a different result.
 */
#include "client/fights/FightAudioHandler.h"

#include "client/device/audio/AudioManager.h"
#include "client/fights/MoveGSIExt.h"
#include "shared/data/Storage.h"
#include "shared/enums/GenderType.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr std::uint8_t unchanged = 17; // the end situation of moves that don't change the position

// Going from standing to the ground starts a loop, and so does a change between two positions that
// are not standing. Getting up ends it. Without a change, wrestling off the feet continues the
// loop.
SoundEffectType SoundTypeOf(MoveSituation before, MoveSituation after, MoveGroup group) {
    if (after != before)
        return after == MoveSituation::Standing ? SoundEffectType::LoopEnd : SoundEffectType::LoopStart;
    const bool wrestles = group == MoveGroup::GroundGrappling || group == MoveGroup::Clinchwork;
    if (after != MoveSituation::Standing && wrestles) return SoundEffectType::LoopMiddle;
    return group == MoveGroup::Generic ? SoundEffectType::Undefined : SoundEffectType::OneShot;
}

}

float FightAudioHandler::Voice::PitchModifier() const {
    const float low = isMale ? 4 : 1;
    const float high = isMale ? 8 : 3;
    // A man of class 6 gets (6 - 4) / (8 - 4) = 0.5. Classes outside the range are clamped, such
    // as the 0 of a fighter without info.
    return std::clamp((static_cast<float>(weightclass) - low) / (high - low), 0.F, 1.F);
}

FightAudioHandler::Voice FightAudioHandler::VoiceOf(const FighterInfo& fighter) {
    const auto& info = fighter.fighterSimpleDTO()->Info;
    if (!info) return {fighter.ID(), true, 0};
    const bool isMale = info->Gender != static_cast<std::uint8_t>(GenderType::Female);
    return {fighter.ID(), isMale,
            WeightClassGSIExt::GetWeightClassId(*Storage::GetGrid<WeightClassGSI>(), info->Weight)};
}

FightSound FightAudioHandler::SoundOf(const FightStep& step) {
    const FightStepStats& attacker = step.AttackerStats();
    MoveGroup group = step.MoveGroup();
    // This also changes the type of sound: with the position unchanged, the step becomes a
    // one-shot instead of the middle of a loop.
    if (group == MoveGroup::GroundGrappling && attacker.Submission) group = MoveGroup::SubmissionDefenseAndEscape;
    const auto end = MoveGSIExt::GetEndSituation(*step.MoveGRSI, step.MoveOutcome, MoveGSIExt::MoveRole::Attacker)
                         .value_or(unchanged);
    const MoveSituation next = end == unchanged ? currentSituation : AnimationEnums::GetMoveSituation(end);
    const bool attackerIsRed = attacker.FighterID == red.fighterID;
    const Voice& mover = attackerIsRed ? red : blue;
    const Voice& other = attackerIsRed ? blue : red;
    // For the submission, level 25 or less gives a modifier of 0, level 40 gives 0.2 and level 100
    // gives 1.
    const FightSound sound{
        .SoundType = SoundTypeOf(currentSituation, next, group),
        .MoveGroup = group,
        .Outcome = step.MoveOutcome,
        .AttackerIsMale = mover.isMale,
        .DefenderIsMale = other.isMale,
        .AttackerIsRed = attackerIsRed,
        .AttackerWeightclassPitchModifier = mover.PitchModifier(),
        .DefenderWeightclassPitchModifier = other.PitchModifier(),
        .SubmissionLevelPitchModifier = std::clamp((static_cast<float>(attacker.SubmissionLevel) - 25) / 75, 0.F, 1.F),
        .IsFinisherMove = step.DefenderStats().Health <= 0,
    };
    currentSituation = next;
    return sound;
}

void FightAudioHandler::ProceedFightStep(const FightStep& step) {
    AudioManager::Instance().PlayFightSound(SoundOf(step));
}

void FightAudioHandler::FinalizeRound() {
    AudioManager::Instance().FinalizeFightRound();
}

}
