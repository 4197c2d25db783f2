#pragma once

#include "base/engine/Asset.h"
#include "base/engine/Component.h"
#include "base/engine/sound/AudioClip.h"
#include "base/engine/sound/AudioMixer.h"

#include <memory>

namespace tolvex {

struct Voice;

// Makes sound where its object is, or everywhere alike.
class AudioSource : public Component {
public:
    Asset<AudioClip> clip;
    AudioMixerGroup group;
    float volume = 1;
    float pitch = 1;
    bool loop = false;
    bool mute = false;
    bool playOnShown = false;

    // 0: heard everywhere alike. 1: from its place, loud up to the smallest distance and silent beyond the largest.
    float spatialBlend = 0;
    float minDistance = 1;
    float maxDistance = 50;

    // Its clip, from the beginning. Hiding the object or disabling the component ends it.
    void Play();
    void PlayDelayed(float seconds);
    void Stop();
    void Pause();
    void UnPause();
    // True also while something is played once.
    bool IsPlaying() const;
    float PlayTime() const; // in seconds
    void SetPlayTime(float seconds);

    // Beside whatever it plays already.
    void PlayOneShot(const std::shared_ptr<AudioClip>& clip, float volumeScale = 1);

    void Shown() override;
    void Hidden() override;

    DESCRIBED(AudioSource)

private:
    std::shared_ptr<Voice> own;
};

}
