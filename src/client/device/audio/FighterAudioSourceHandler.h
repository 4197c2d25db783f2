#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"
#include "base/engine/sound/AudioSource.h"

#include <vector>

namespace tolvex {

// The sounds of one fighter. Ranges are the limits of random values.
class FighterAudioSourceHandler : public Component {
public:
    void PlayImpactClip(const std::shared_ptr<AudioClip>& clip, Vector2 pitchRange, float volumeModifier);
    void PlayVoiceClip(const std::shared_ptr<AudioClip>& clip, Vector2 pitchRange, float volumeModifier);
    // Plays the clips with pauses between them, in a new order each round. A running loop continues.
    void PlaySituationLoop(std::vector<std::shared_ptr<AudioClip>> clips, Vector2 pitchRange, Vector2 pauseRange);
    void StopSituationLoop();
    void ToggleVoiceSource(bool voiceActive);

    DESCRIBED(FighterAudioSourceHandler)

private:
    static void Play(AudioSource* source, const std::shared_ptr<AudioClip>& clip, Vector2 pitchRange, float volume);
    Routine Loop(std::vector<std::shared_ptr<AudioClip>> clips, Vector2 pitchRange, Vector2 pauseRange);

    Ref<AudioSource> impactSource;
    Ref<AudioSource> voiceSource;
    Ref<AudioSource> situationLoopSource;
    RoutineHandle situationLoopRoutine;
};

}
