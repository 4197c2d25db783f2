/*
 * Starts and ends voices of the shared Audio for one component. Play keeps its voice in `own`,
 * which Stop, PlayTime and SetPlayTime work on; one-shots get no handle, so Stop leaves them
 * running.
 */
#include "base/engine/sound/AudioSource.h"

#include "base/engine/sound/Audio.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(AudioSource, Component) {
    FIELDS(clip, group, volume, pitch, loop, playOnShown, spatialBlend, minDistance, maxDistance);
}

void AudioSource::Shown() {
    if (playOnShown) Play();
}

void AudioSource::Hidden() {
    Audio::Get().EndAll(*this);
    own.reset();
}

void AudioSource::Play() {
    // Without this, a second Play would lose the handle to the first voice while it still plays.
    Stop();
    if (ActiveAndEnabled() && clip) own = Audio::Get().Begin(*this, clip.Get(), 1, false);
}

void AudioSource::Stop() {
    if (own) Audio::Get().End(own);
    own.reset();
}

bool AudioSource::IsPlaying() const {
    return std::ranges::any_of(Audio::Get().Voices(), [this](const auto& voice) { return voice->source == this; });
}

float AudioSource::PlayTime() const {
    return own ? static_cast<float>(own->time) : 0;
}

void AudioSource::SetPlayTime(float seconds) {
    if (!own) return;
    own->time = seconds;
    // Counted even if the new time equals the old one.
    ++own->jumps;
}

void AudioSource::PlayOneShot(const std::shared_ptr<AudioClip>& played, float volumeScale) {
    if (ActiveAndEnabled() && played) Audio::Get().Begin(*this, played, volumeScale, true);
}

}
