#pragma once

#include "base/engine/Asset.h"
#include "base/engine/Component.h"
#include "base/engine/sound/AudioClip.h"
#include "base/engine/sound/AudioMixer.h"

#include <memory>

namespace tolvex {

struct Voice;

// Plays sounds at its object's position, or without a position.
class AudioSource : public Component {
public:
    Asset<AudioClip> clip;
    AudioMixerGroup group;
    float volume = 1;
    float pitch = 1;
    bool loop = false;
    bool playOnShown = false;

    // 0: not spatial. 1: fully spatial; full volume up to the minimum distance and silent beyond the maximum.
    float spatialBlend = 0;
    float minDistance = 1;
    float maxDistance = 50;

    // Plays the clip from the start. Hiding the object or disabling the component stops it.
    void Play();
    void Stop();
    // Also true during PlayOneShot.
    bool IsPlaying() const;
    float PlayTime() const; // in seconds
    void SetPlayTime(float seconds);

    // Plays in addition to other sounds.
    void PlayOneShot(const std::shared_ptr<AudioClip>& clip, float volumeScale = 1);

    void Shown() override;
    void Hidden() override;

    DESCRIBED(AudioSource)

private:
    std::shared_ptr<Voice> own;
};

}
