#pragma once

#include "base/engine/Component.h"
#include "base/engine/sound/AudioSource.h"
#include "client/device/AudioSituation.h"
#include "client/device/UISound.h"
#include "client/device/audio/FightOutcomeMusic.h"
#include "client/device/audio/GymSound.h"

namespace tolvex {

// One family of sounds with its sources and clips. It decides how a request sounds.
class AudioContainerBase : public Component {
public:
    virtual void Init() {}
    // False when the sound doesn't belong to this container.
    virtual bool PlaySound(UISound) { return false; }
    virtual bool PlaySound(FightOutcomeMusic) { return false; }
    virtual bool PlaySound(GymSound) { return false; }
    virtual void StopSound() {}

    tolvex::AudioSituation AudioSituation() const { return situation; }
    void SetAudioSituation(tolvex::AudioSituation value) {
        if (value == situation) return;
        AudioSituationChanged(value);
        situation = value;
    }

    DESCRIBED(AudioContainerBase)

protected:
    // AudioSituation() still returns the previous one.
    virtual void AudioSituationChanged(tolvex::AudioSituation) {}
    static void PlayAudioClip(const Ref<AudioSource>& source, const std::shared_ptr<AudioClip>& clip) {
        if (source) source->PlayOneShot(clip);
    }

private:
    tolvex::AudioSituation situation{};
};

}
