/*
 * Turns the events of a fight into clips on the sources of the two fighters and of the crowd. Init
 * gathers the collections and then connects the crowd, while Started tells AudioManager which
 * situation the arena is in. PlaySound works out both handlers, the pitches and the impact volume
 * once, packs them in a Blow and hands it to one of four methods, for a situation loop, a
 * submission attempt, a submission defence or a plain move. Crowd hype, crowd reactions and round
 * signals take their own routes and don't touch the fighters' handlers.
 */
#include "client/device/audio/AudioContainerFight.h"

#include "base/core/RandomGenerator.h"
#include "client/device/audio/AudioManager.h"
#include "client/foundation/PlayerPrefs.h"

#include <algorithm>

namespace tolvex {

namespace {

// Shifts a range by up to `most`: up for 0, down for 1, not at all for 0.5.
Vector2 Deepen(Vector2 range, float modifier, float most) {
    // The clamped modifier becomes a factor from 1 to -1, and both ends move by the same amount,
    // so the range keeps its width. With most = 0.4, a modifier of 0.25 gives a shift of 0.2 and
    // turns 0.8 to 1.1 into 1.0 to 1.3.
    const float shift = most * (1 - 2 * std::clamp(modifier, 0.F, 1.F));
    return {range.x + shift, range.y + shift};
}

// Strain is audible even at level 0, with volume 0.3. Level 0.5 gives 0.65, and level 1 gives full
// volume.
float VolumeOfStrain(float submissionLevel) {
    return 0.3F + 0.7F * std::clamp(submissionLevel, 0.F, 1.F);
}

}

DESCRIBE(AudioContainerFight, AudioContainerBase) {
    FIELDS(gruntVolumeOnHit, gruntVolumeOnCrit, impactVolumeOnMiss, impactVolumeOnHit, impactVolumeOnCrit,
           defaultAttackerImpactPitchRange, defaultDefenderImpactPitchRange, maximumEffectOfWeightclassOnPitch,
           maximumEffectOfSubmissionLevelOnPitch, defenderGruntProbability, fighterAudioSourceHandlerTemplate,
           hypeAudioSource, crowdReactionAudioSource, additionalSFXAudioSource, roundStartClip, roundEndClip,
           timeRunningOutClip, heartBeatClip);
}

// AudioManager calls this once the container is loaded. The crowd is connected last, so its clip
// collections are filled before it can report a mood.
void AudioContainerFight::Init() {
    punchSounds = MoveGroupAudioData("Punch");
    elbowSounds = MoveGroupAudioData("Elbow");
    lowKickSounds = MoveGroupAudioData("LowKick");
    highKickSounds = MoveGroupAudioData("HighKick");
    kneeSounds = MoveGroupAudioData("Knee");
    takedownSounds = MoveGroupAudioData("Takedown");
    clinchSounds = MoveGroupAudioData("Clinch");
    grapplingSounds = MoveGroupAudioData("Grappling");
    defenderMissSounds = AudioDataCollection::GetMultipleAudioCollection("Audio/Fight/DefenderMiss");
    defenderCritSounds = AudioDataCollection::GetMultipleAudioCollection("Audio/Fight/DefenderCrit");
    excitedCrowdClips = AudioDataCollection::GetMultipleAudioCollection("Audio/Fight/Crowds/Excited");
    disappointedCrowdClips = AudioDataCollection::GetMultipleAudioCollection("Audio/Fight/Crowds/Disappointed");
    gruntSounds = GenderBasedAudioData("Fight/Grunts");
    knockoutSounds = GenderBasedAudioData("Fight/KnockOut");
    gaspSounds = GenderBasedAudioData("Fight/Submission/Gasps");
    escapeSounds = GenderBasedAudioData("Fight/Submission/Escapes");
    finishSounds = GenderBasedAudioData("Fight/Submission/Finishes");
    ConnectCrowdToAudio(*this);
}

// A tournament fight starts in TournamentMenu, any other in Fight. AudioManager queues the
// situation if its own assets are still loading.
void AudioContainerFight::Started() {
    AudioManager& audio = AudioManager::Instance();
    if (BoolPlayerPrefs("ForceMuteAudio").GetValue()) audio.Mute();
    if (!FighterInArena(true)) return; // only a menu
    const bool isTournament = CurrentFightType() == FightCategory::TournamentFighterVsFighter;
    audio.SetSituation(isTournament ? AudioSituation::TournamentMenu : AudioSituation::Fight);
}

// Creates the handler on first use, because the fighter may not be in the arena when the container
// starts. The fighter is looked up only while there is no handler. Without a fighter the result is
// null, so callers must check it, and a later call tries again.
FighterAudioSourceHandler* AudioContainerFight::HandlerOf(bool red) {
    auto& handler = red ? redHandler : blueHandler;
    SceneObject* const fighter = handler ? nullptr : FighterInArena(red);
    if (!fighter) return handler.Get();
    handler = fighterAudioSourceHandlerTemplate.Make(fighter);
    // Bosses do not speak.
    if (!red && handler) handler->ToggleVoiceSource(CurrentFightType() != FightCategory::TeamChallenge);
    return handler.Get();
}

void AudioContainerFight::SetCrowdHype(float hype) {
    if (!hypeAudioSource) return;
    hypeAudioSource->volume = hype;
    hypeAudioSource->pitch = 0.9F + 0.2F * hype;
}

void AudioContainerFight::PlayCrowdHypeReaction(CrowdReaction reaction) {
    StartRoutine(DelayedReaction(reaction));
}

// The crowd answers after half a second to a second, so that it seems to need time to react. Every
// reaction except Disappointment takes an excited clip.
Routine AudioContainerFight::DelayedReaction(CrowdReaction reaction) {
    co_await Seconds(0.5 + 0.5 * CustomRandom::Random().NextDouble());
    const bool isDisappointed = reaction == CrowdReaction::Disappointment;
    PlayAudioClip(crowdReactionAudioSource,
                  (isDisappointed ? disappointedCrowdClips : excitedCrowdClips).GetRandomAudioClip());
}

void AudioContainerFight::PlaySoundEffect(FightRoundSituationSound sound) {
    // Any situation other than the start or the last moments of a round gets the clip for its end.
    const Asset<AudioClip>& clip = sound == FightRoundSituationSound::RoundStart        ? roundStartClip
                                   : sound == FightRoundSituationSound::RoundAlmostOver ? timeRunningOutClip
                                                                                        : roundEndClip;
    PlayAudioClip(additionalSFXAudioSource, clip.Get());
}

// Goes through HandlerOf, so it may create a handler for a fighter who has made no sound yet.
void AudioContainerFight::InterruptOngoingSituationLoops() {
    for (const bool red : {true, false})
        if (FighterAudioSourceHandler* const handler = HandlerOf(red)) handler->StopSituationLoop();
}

// Groups without sounds of their own fall back to punches. The two submission groups don't get
// here from PlaySound, which sends them elsewhere first.
const MoveGroupAudioData& AudioContainerFight::SoundsOf(MoveGroup group) const {
    switch (group) {
    case MoveGroup::LowKicks:
        return lowKickSounds;
    case MoveGroup::Knees:
        return kneeSounds;
    case MoveGroup::Takedowns:
        return takedownSounds;
    case MoveGroup::Clinchwork:
        return clinchSounds;
    case MoveGroup::HighKicks:
        return highKickSounds;
    case MoveGroup::Elbows:
        return elbowSounds;
    case MoveGroup::GroundGrappling:
        return grapplingSounds;
    default:
        return punchSounds;
    }
}

void AudioContainerFight::PlaySound(const FightSound& sound) {
    using enum SoundEffectType;
    // The end of a loop needs neither pitches nor both fighters, so it is handled before the Blow
    // is built.
    if (sound.SoundType == LoopEnd) return InterruptOngoingSituationLoops();
    if (sound.SoundType == Undefined || sound.SoundType == LoopMiddle) return;

    const float most = maximumEffectOfWeightclassOnPitch;
    // Blow keeps a reference to the caller's sound, so it must not outlive this call. Outcomes
    // other than Crit and Success, Block among them, use the volume of a miss.
    const Blow blow{
        .sound = sound,
        .attacker = HandlerOf(sound.AttackerIsRed),
        .defender = HandlerOf(!sound.AttackerIsRed),
        .attackerPitch = Deepen(defaultAttackerImpactPitchRange, sound.AttackerWeightclassPitchModifier, most),
        .defenderPitch = Deepen(defaultDefenderImpactPitchRange, sound.DefenderWeightclassPitchModifier, most),
        .impactVolume = sound.Outcome == MoveOutcomeEnum::Crit      ? impactVolumeOnCrit
                        : sound.Outcome == MoveOutcomeEnum::Success ? impactVolumeOnHit
                                                                    : impactVolumeOnMiss};
    // Both handlers are required, since the methods below use them without a check.
    if (!blow.attacker || !blow.defender) return;
    // This test comes before the submission groups, so a LoopStart of such a group only stops the
    // running loops.
    if (sound.SoundType == LoopStart) return StartSituationLoop(blow);
    if (sound.MoveGroup == MoveGroup::Submission) return PlaySubmissionAttempt(blow);
    if (sound.MoveGroup == MoveGroup::SubmissionDefenseAndEscape) return PlaySubmissionDefense(blow);
    PlayMove(blow);
}

// Below(100) yields 0 to 99, so a probability of 100 always triggers a grunt and 0 never does.
bool AudioContainerFight::ShouldTriggerGrunt() const {
    return CustomRandom::Random().Below(100) < defenderGruntProbability;
}

// The attacker's source carries the strike, the defender's the reaction and the voice. A miss or
// block has no voice. A critical hit always has one, and a normal hit only if ShouldTriggerGrunt
// agrees. A successful finisher borrows the critical strike clips but keeps the impact volume of a
// hit, 0.7 by default. Other outcomes stay silent.
void AudioContainerFight::PlayMove(const Blow& blow) {
    using enum MoveOutcomeEnum;
    const FightSound& sound = blow.sound;
    const MoveGroupAudioData& move = SoundsOf(sound.MoveGroup);
    const auto strike = [&](const AudioDataCollection& clips) {
        blow.attacker->PlayImpactClip(clips.GetRandomAudioClip(), blow.attackerPitch, blow.impactVolume);
    };
    const auto react = [&](const AudioDataCollection& clips) {
        blow.defender->PlayImpactClip(clips.GetRandomAudioClip(), blow.defenderPitch, 1);
    };
    const auto cry = [&](const GenderBasedAudioData& voices, float volume) {
        blow.defender->PlayVoiceClip(voices.GetRandomAudioClip(sound.DefenderIsMale), blow.defenderPitch, volume);
    };
    if (sound.Outcome == Miss || sound.Outcome == Block) {
        strike(move.missSounds);
        react(defenderMissSounds);
    } else if (sound.Outcome == Crit) {
        strike(move.critSounds);
        react(defenderCritSounds);
        cry(sound.IsFinisherMove ? knockoutSounds : gruntSounds, gruntVolumeOnCrit);
    } else if (sound.Outcome == Success && sound.IsFinisherMove) {
        cry(knockoutSounds, gruntVolumeOnCrit);
        strike(move.critSounds);
    } else if (sound.Outcome == Success) {
        strike(move.hitSounds);
        if (ShouldTriggerGrunt()) cry(gruntSounds, gruntVolumeOnHit);
    }
}

// Stops both fighters' loops first, so that a clinch doesn't run on beneath the grappling that
// follows it. Clinch and grappling loops get fixed ranges, so weight class doesn't alter them. A
// takedown plays a single impact instead of a loop, and a critical one adds the defender's
// reaction.
void AudioContainerFight::StartSituationLoop(const Blow& blow) {
    InterruptOngoingSituationLoops();
    if (blow.sound.MoveGroup == MoveGroup::Clinchwork) {
        blow.attacker->PlaySituationLoop(clinchSounds.hitSounds.GetAllAudioClips(), {0.8F, 1.1F}, {0.1F, 0.6F});
    } else if (blow.sound.MoveGroup == MoveGroup::GroundGrappling) {
        blow.attacker->PlaySituationLoop(grapplingSounds.hitSounds.GetAllAudioClips(), {0.9F, 1.1F}, {0.4F, 1});
    } else if (blow.sound.MoveGroup == MoveGroup::Takedowns) {
        const bool isCritical = blow.sound.Outcome == MoveOutcomeEnum::Crit;
        const auto& clips = isCritical ? takedownSounds.critSounds : takedownSounds.hitSounds;
        blow.attacker->PlayImpactClip(clips.GetRandomAudioClip(), blow.attackerPitch, blow.impactVolume);
        if (isCritical) blow.defender->PlayImpactClip(defenderCritSounds.GetRandomAudioClip(), blow.defenderPitch, 1);
    }
}

// The defender gasps higher and louder as the submission tightens. Passing 1 - level reverses
// Deepen, so level 0.75 shifts the pitch by +0.25 and gives volume 0.825. This adds to the shift
// for weight class already in defenderPitch.
void AudioContainerFight::PlaySubmissionAttempt(const Blow& blow) {
    const FightSound& sound = blow.sound;
    if (sound.Outcome != MoveOutcomeEnum::Crit && sound.Outcome != MoveOutcomeEnum::Success) return;
    const float level = sound.SubmissionLevelPitchModifier;
    blow.defender->PlayVoiceClip(gaspSounds.GetRandomAudioClip(sound.DefenderIsMale),
                                 Deepen(blow.defenderPitch, 1 - level, maximumEffectOfSubmissionLevelOnPitch),
                                 VolumeOfStrain(level));
    blow.attacker->PlayImpactClip(heartBeatClip.Get(), blow.attackerPitch, blow.impactVolume);
}

// Here the attacker of the sound is the one defending against the submission, so that fighter's
// voice is heard. A level of 1 or more means the finish sound, whatever the outcome. Below that, a
// defence that didn't fail plays an escape. A failed one plays a gasp, at level 0.5 with unshifted
// pitch and volume 0.65, and a heartbeat on the other fighter's source.
void AudioContainerFight::PlaySubmissionDefense(const Blow& blow) {
    const FightSound& sound = blow.sound;
    const float level = sound.SubmissionLevelPitchModifier;
    const bool failed = sound.Outcome == MoveOutcomeEnum::Miss || sound.Outcome == MoveOutcomeEnum::Block;
    if (level >= 1 || !failed) {
        const GenderBasedAudioData& voices = level >= 1 ? finishSounds : escapeSounds;
        blow.attacker->PlayVoiceClip(voices.GetRandomAudioClip(sound.AttackerIsMale), blow.attackerPitch,
                                     gruntVolumeOnHit);
        return;
    }
    blow.attacker->PlayVoiceClip(gaspSounds.GetRandomAudioClip(sound.AttackerIsMale),
                                 Deepen(blow.attackerPitch, 1 - level, maximumEffectOfSubmissionLevelOnPitch),
                                 VolumeOfStrain(level));
    blow.defender->PlayImpactClip(heartBeatClip.Get(), blow.defenderPitch, 1);
}

}
