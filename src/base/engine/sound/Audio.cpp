/*
 * Keeps the list of playing voices and works out in each frame how they should sound. Begin adds a
 * voice, and the world's animate event drives Advance. Advance moves the mixers on first, so that
 * Mix sees their new values, then drops finished voices and hands the rest to the device. The
 * position in a clip is counted here and not by the device, so sounds also end on time without
 * one.
 */
#include "base/engine/sound/Audio.h"

#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "base/engine/sound/AudioSource.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace tolvex {

namespace {

// A pitch of zero or less would stop or reverse the voice's time in Advance, and the voice would
// never end.
float PitchOf(const AudioSource& source) {
    return std::max(source.pitch, 0.01F);
}

}

DESCRIBE(AudioListener, Component) {}

void AudioListener::Shown() {
    Audio::Get().listeners.push_back(this);
}

void AudioListener::Hidden() {
    std::erase(Audio::Get().listeners, this);
}

Audio& Audio::Get() {
    return Process::Get<Audio>();
}

Audio::Audio() {
    if (World::Exists()) World::Current().OnAnimate += {this, &Audio::Advance};
}

void Audio::Add(const std::shared_ptr<AudioMixer>& mixer) {
    std::erase_if(mixers, [](const auto& held) { return held.expired(); });
    mixers.push_back(mixer);
}

std::shared_ptr<Voice> Audio::Begin(AudioSource& source, std::shared_ptr<AudioClip> clip, float scale, bool once) {
    auto voice = std::make_shared<Voice>();
    voice->source = &source;
    voice->clip = std::move(clip);
    voice->scale = scale;
    voice->once = once;
    voice->pitch = PitchOf(source); // keep it, because the source may get another pitch for its next sound
    Mix(*voice);
    constexpr std::size_t longest = 1000;
    // Dropping 500 entries at once spares shifting the whole list for each further sound.
    if (history.size() >= longest) history.erase(history.begin(), history.begin() + longest / 2);
    history.push_back({voice->clip->Name(), source.group.ToText(), source.volume * scale, source.pitch,
                       source.loop && !once, World::Current().GetTime().RealNow()});
    voices.push_back(voice);
    return voice;
}

void Audio::End(const std::shared_ptr<Voice>& voice) {
    std::erase(voices, voice);
}

void Audio::EndAll(const AudioSource& source) {
    std::erase_if(voices, [&](const auto& voice) { return voice->source == &source; });
}

// Sound uses real time, independent of the game's time scale.
void Audio::Advance(float) {
    const float seconds = World::Current().GetTime().RealDelta();
    for (const auto& held : mixers)
        if (const auto mixer = held.lock()) mixer->Advance(seconds);
    std::erase_if(voices, [&](const auto& voice) {
        // Such a voice must leave before Mix, which dereferences the source.
        if (!voice->source) return true;
        Mix(*voice);
        // Sounds started in this frame haven't been audible yet, however long the frame took.
        const bool isNew = std::exchange(voice->isNew, false);
        if (voice->isLoading || isNew) return false;
        // At pitch 2, a clip of 3 seconds ends after 1.5 seconds.
        voice->time += seconds * voice->pitch;
        if (voice->time < voice->clip->Length()) return false;
        // The remainder carries over: a loop of 2 seconds at 2.1 goes on at 0.1. With a length of
        // zero, fmod would give NaN.
        if (voice->loop && voice->clip->Length() > 0) voice->time = std::fmod(voice->time, voice->clip->Length());
        return !voice->loop;
    });
    if (device) device->Play(voices, seconds);
}

void Audio::Mix(Voice& voice) const {
    const AudioSource& source = *voice.source;
    const AudioChannel channel = source.group ? source.group.Mixer()->ChannelOf(source.group.Name()) : AudioChannel();
    voice.gain =
        Application::Get().IsPaused() ? 0 : volume * source.volume * voice.scale * std::pow(10.F, channel.volume / 20);
    if (!voice.once) voice.pitch = PitchOf(source);
    voice.loop = source.loop && !voice.once;
    voice.lowPass = channel.lowPass;
    voice.reverb = channel.reverb;
    voice.place = {};
    if (source.spatialBlend <= 0) return;

    const Vector3 place = source.Object().Position();
    voice.place = listeners.empty() ? place : listeners.back()->Object().ToLocal(place);
    const float distance = voice.place.Length();
    const float room = std::max(source.maxDistance - source.minDistance, 1e-3F);
    // Full volume up to minDistance, silence from maxDistance: with 1 and 11, a distance of 6
    // gives 0.5. The lower bound of `room` prevents a division by zero when both are equal.
    const float near = std::clamp((source.maxDistance - distance) / room, 0.F, 1.F);
    voice.gain *= Lerp(1, near, source.spatialBlend);
    // Partly spatial sounds move towards the front.
    voice.place = Lerp(Vector3(0, 0, std::max(distance, 1.F)), voice.place, source.spatialBlend);
}

}
