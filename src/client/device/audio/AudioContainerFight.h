/*
 * Declares the container for the sounds of a fight, together with the hooks that tell it about the
 * fighters, the kind of fight and the crowd. AudioManager has it created for fight situations,
 * calls Init and forwards sounds to it. Init fills the collections, while the two handlers appear
 * when first needed.
 */
#pragma once

#include "base/core/Hooks.h"
#include "base/engine/Template.h"
#include "client/device/audio/AudioContainerBase.h"
#include "client/device/audio/AudioDataCollection.h"
#include "client/device/audio/FightSound.h"
#include "client/device/audio/FighterAudioSourceHandler.h"
#include "shared/enums/FightCategory.h"

namespace tolvex {

// Declared early because the ConnectCrowdToAudio hook names it before its definition.
class AudioContainerFight;

// The fighter in the arena: the player's own, which is red, or the opponent. Null when there is no fight.
HOOK(FighterInArena, fights, SceneObject*(bool red));
// Decides the situation that Started reports and whether the blue fighter has a voice.
HOOK(CurrentFightType, fights, FightCategory());
// Lets the arena's crowd report its mood to the container.
HOOK(ConnectCrowdToAudio, fights, void(AudioContainerFight&));

// Strikes, voices and the crowd.
class AudioContainerFight : public AudioContainerBase {
public:
    void Started() override;
    // Must run before sounds are requested, as the collections are empty until then.
    void Init() override;

    using AudioContainerBase::PlaySound;
    // Returns nothing, unlike the inherited overloads, which the using declaration keeps visible
    // beside it.
    void PlaySound(const FightSound& sound);
    void PlaySoundEffect(FightRoundSituationSound sound);
    void InterruptOngoingSituationLoops();

    void SetCrowdHype(float hype); // from 0 to 1
    void PlayCrowdHypeReaction(CrowdReaction reaction);

    DESCRIBED(AudioContainerFight)

private:
    // The data for a move's sounds, computed once.
    struct Blow {
        // Refers to the caller's object and is valid only during PlaySound.
        const FightSound& sound;
        // Neither handler is null once PlaySound has passed the Blow on.
        FighterAudioSourceHandler* attacker;
        FighterAudioSourceHandler* defender;
        Vector2 attackerPitch;
        Vector2 defenderPitch;
        float impactVolume;
    };

    FighterAudioSourceHandler* HandlerOf(bool red);
    const MoveGroupAudioData& SoundsOf(MoveGroup group) const;
    void PlayMove(const Blow& blow);
    void StartSituationLoop(const Blow& blow);
    void PlaySubmissionAttempt(const Blow& blow);
    void PlaySubmissionDefense(const Blow& blow);
    bool ShouldTriggerGrunt() const;
    Routine DelayedReaction(CrowdReaction reaction);

    float gruntVolumeOnHit = 0.6F;
    float gruntVolumeOnCrit = 1;
    float impactVolumeOnMiss = 0.3F;
    float impactVolumeOnHit = 0.7F;
    float impactVolumeOnCrit = 1;
    // Ranges for a middling weight class, with modifier 0.5. Other modifiers shift them by up to
    // maximumEffectOfWeightclassOnPitch.
    Vector2 defaultAttackerImpactPitchRange{0.8F, 1.1F};
    Vector2 defaultDefenderImpactPitchRange{0.9F, 1.1F};
    float maximumEffectOfWeightclassOnPitch = 0.4F;
    float maximumEffectOfSubmissionLevelOnPitch = 0.5F;
    // Applies to normal hits only.
    std::int32_t defenderGruntProbability = 100; // in percent
    TemplateOf<FighterAudioSourceHandler> fighterAudioSourceHandlerTemplate;
    Ref<AudioSource> hypeAudioSource;
    Ref<AudioSource> crowdReactionAudioSource;
    Ref<AudioSource> additionalSFXAudioSource;
    Asset<AudioClip> roundStartClip, roundEndClip, timeRunningOutClip, heartBeatClip;

    AudioDataCollection defenderMissSounds, defenderCritSounds, excitedCrowdClips, disappointedCrowdClips;
    MoveGroupAudioData punchSounds, lowKickSounds, highKickSounds, kneeSounds, elbowSounds, grapplingSounds,
        clinchSounds, takedownSounds;
    GenderBasedAudioData gruntSounds, knockoutSounds, gaspSounds, escapeSounds, finishSounds;
    // Both are filled by HandlerOf and stay null until their fighter is found.
    Ref<FighterAudioSourceHandler> redHandler;
    Ref<FighterAudioSourceHandler> blueHandler;
};

}
