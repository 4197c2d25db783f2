/*
 * Plays a fighter's sounds on three separate sources, so that impacts, voice and the situation
 * loop each have their own pitch. One-shot clips and the loop all end in Play, which picks a
 * random pitch and skips a missing source or clip. The loop is a coroutine that runs until
 * StopSituationLoop ends it.
 */
#include "client/device/audio/FighterAudioSourceHandler.h"

#include "base/core/Collections.h"
#include "base/core/RandomGenerator.h"

#include <algorithm>

namespace tolvex {

namespace {

// The range (0.9, 1.1) with a random 0.5 gives 1.0.
float Between(Vector2 range) {
    return Lerp(range.x, range.y, static_cast<float>(CustomRandom::Random().NextDouble()));
}

}

DESCRIBE(FighterAudioSourceHandler, Component) {
    FIELDS(impactSource, voiceSource, situationLoopSource);
}

void FighterAudioSourceHandler::Play(AudioSource* source, const std::shared_ptr<AudioClip>& clip, Vector2 pitchRange,
                                     float volume) {
    constexpr float LowestPitch = 0.1F;
    if (!source || !clip) return;
    // A range that reaches zero or below still gives a pitch of at least 0.1.
    source->pitch = std::max(Between(pitchRange), LowestPitch);
    source->PlayOneShot(clip, volume);
}

void FighterAudioSourceHandler::PlayImpactClip(const std::shared_ptr<AudioClip>& clip, Vector2 pitchRange,
                                               float volumeModifier) {
    Play(impactSource.Get(), clip, pitchRange, volumeModifier);
}

void FighterAudioSourceHandler::PlayVoiceClip(const std::shared_ptr<AudioClip>& clip, Vector2 pitchRange,
                                              float volumeModifier) {
    Play(voiceSource.Get(), clip, pitchRange, volumeModifier);
}

void FighterAudioSourceHandler::PlaySituationLoop(std::vector<std::shared_ptr<AudioClip>> clips, Vector2 pitchRange,
                                                  Vector2 pauseRange) {
    // An empty list must not reach Loop, which would spin without ever waiting.
    if (clips.empty() || situationLoopRoutine) return;
    situationLoopRoutine = StartRoutine(Loop(std::move(clips), pitchRange, pauseRange));
}

// The clips are taken by value, since the coroutine outlives the call that started it and reorders
// its own list.
Routine FighterAudioSourceHandler::Loop(std::vector<std::shared_ptr<AudioClip>> clips, Vector2 pitchRange,
                                        Vector2 pauseRange) {
    for (;;) {
        for (std::size_t i = 0; i < clips.size(); ++i) {
            Play(situationLoopSource.Get(), clips[i], pitchRange, 1);
            // A clip of 2 seconds and a pause of 0.5 delay the next clip by 2.5 seconds.
            co_await Seconds(clips[i]->Length() + Between(pauseRange));
        }
        // The first round keeps the caller's order.
        ArrayExtensions::Shuffle(clips, CustomRandom::Random());
    }
}

void FighterAudioSourceHandler::StopSituationLoop() {
    situationLoopRoutine.Stop();
}

void FighterAudioSourceHandler::ToggleVoiceSource(bool voiceActive) {
    if (voiceSource) voiceSource->SetEnabled(voiceActive);
}

}
