/*
 * Plays the gym designer's sounds on request and fills the pauses with random ambience. Started
 * registers the container with AudioManager, which calls Init, and Init loads the collections and
 * starts the endless ambience routine. Items fetch their clips through GetItemClip instead of
 * playing them here.
 */
#include "client/device/audio/AudioContainerGym.h"

#include "base/core/Log.h"
#include "base/core/RandomGenerator.h"
#include "client/device/audio/AudioManager.h"

namespace tolvex {

DESCRIBE(AudioContainerGym, AudioContainerBase) {
    FIELDS(varietyInterval, designerApplyClip, designerRotateClip, designerPlaceItemClip, designerCancelClip,
           audioSourceUI, audioSourceVariety);
}

void AudioContainerGym::Started() {
    AudioManager& audio = AudioManager::Instance();
    // Lifts the mute that a fight may have set on the master mixer.
    audio.Unmute();
    audio.AssignAudioContainerGym(this);
    // Has no effect while the gym mixer is loading. AudioManager repeats the call when its assets
    // are ready.
    audio.SetDiegeticReverb();
}

void AudioContainerGym::Init() {
    breathingClips = AudioDataCollection::GetSingleAudioCollection("Audio/Gym/Gym_Ambience_HeavyBreathing");
    martialItemClip = AudioDataCollection::GetSingleAudioCollection("Audio/Gym/AmbienceOneshots/Gym_Ambience_Boxing2");
    ambience = AudioDataCollection::GetMultipleAudioCollection("Audio/Gym/AmbienceOneshots");
    // The handle keeps a second Init from starting a parallel routine.
    if (!ambienceVarietyRoutine) ambienceVarietyRoutine = StartRoutine(AmbienceVariety());
}

std::shared_ptr<AudioClip> AudioContainerGym::GetItemClip(AudioItemGroup group) const {
    // Strength and cardio items share the breathing clip.
    return (group == AudioItemGroup::MARTIAL ? martialItemClip : breathingClips).GetRandomAudioClip();
}

bool AudioContainerGym::PlaySound(GymSound sound) {
    if (!audioSourceUI) {
        Log::e("No audio source set up", LogGroup::Audio);
        return false;
    }
    const auto play = [this](const Asset<AudioClip>& clip) {
        PlayAudioClip(audioSourceUI, clip.Get());
        return true;
    };
    switch (sound) {
    case GymSound::Designer_Apply:
        return play(designerApplyClip);
    case GymSound::Designer_Close:
        return play(designerCancelClip);
    case GymSound::Designer_PlaceItem:
        return play(designerPlaceItemClip);
    case GymSound::Designer_Rotate:
        return play(designerRotateClip);
    }
    // Tells AudioManager that another container may handle the sound.
    return false;
}

Routine AudioContainerGym::AmbienceVariety() {
    for (;;) {
        const auto clip = ambience.GetRandomAudioClip();
        PlayAudioClip(audioSourceVariety, clip);
        // An interval of 4 gives a pause of 2 to 8 seconds.
        const double pause = varietyInterval * (0.5 + 1.5 * CustomRandom::Random().NextDouble());
        // The pause counts from the end of the clip. Without a clip the routine tries again after
        // a second, so it can't spin.
        co_await Seconds(clip ? clip->Length() + pause : 1);
    }
}

}
