#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"
#include "base/engine/sound/AudioSource.h"

#include <vector>

namespace tolvex {

// The sounds that come from one fighter. Ranges are the lower and the upper end of what is left to chance.
class FighterAudioSourceHandler : public Component {
public:
    void PlayImpactClip(const std::shared_ptr<AudioClip>& clip, Vector2 pitchRange, float volumeModifier);
    void PlayVoiceClip(const std::shared_ptr<AudioClip>& clip, Vector2 pitchRange, float volumeModifier);
    // One after the other with pauses between, in another order each time round. A loop that runs goes on.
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
