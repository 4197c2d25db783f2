/*
 * Chooses the background music by polling. Situation changes and fight results only store a wish
 * in nextMusic and previousFightResult. PlayMusicLoop calls Choose five times a second, which
 * compares the wish with what is playing and asks Change for a new track when needed. Change fades
 * the old track off, swaps the clip while it is silent and fades the new one on through
 * AudioManager.
 */
#include "client/device/audio/AudioContainerMusic.h"

#include "base/core/Log.h"
#include "client/device/audio/AudioManager.h"
#include "client/foundation/FirstSteps.h"

#include <utility>

namespace tolvex {

DESCRIBE(AudioContainerMusic, AudioContainerBase) {
    FIELDS(audioSourceMusic);
}

void AudioContainerMusic::Started() {
    Object().KeepAcrossScenes();
    StartRoutine(PlayMusicLoop());
}

void AudioContainerMusic::Init() {
    gymMusicClips = AudioDataCollection::GetMultipleAudioCollection("Audio/Music/Gym");
    fightWonMusicClip = AudioDataCollection::GetSingleAudioCollection("Audio/Music/Fight_Music_Win");
    fightLostMusicClip = AudioDataCollection::GetSingleAudioCollection("Audio/Music/Fight_Music_Lose");
    tutorialMusicClip = AudioDataCollection::GetSingleAudioCollection("Audio/Music/Tutorial_Music");
}

// Stores the result until Choose finds that generic music is wanted, so the result can arrive
// while the fight is still silent.
bool AudioContainerMusic::PlaySound(FightOutcomeMusic outcome) {
    previousFightResult = outcome;
    return outcome != FightOutcomeMusic::None;
}

void AudioContainerMusic::AudioSituationChanged(tolvex::AudioSituation next) {
    using enum tolvex::AudioSituation;
    // The tutorial's music takes precedence over every situation.
    if (IsTutorialRunning()) {
        nextMusic = MusicToPlay::Tutorial;
    } else if (next != FightMenu) {
        const bool isQuiet = next == Mute || next == FightIntro || next == Fight || next == FightLoading;
        nextMusic = isQuiet ? MusicToPlay::None : MusicToPlay::Generic;
        // Drops a result that was not played yet, or it would sound after the next fight.
        if (isQuiet) previousFightResult = FightOutcomeMusic::None;
    }
}

const AudioDataCollection& AudioContainerMusic::ClipsOf(MusicToPlay music) const {
    switch (music) {
    case MusicToPlay::Tutorial:
        return tutorialMusicClip;
    case MusicToPlay::FightWon:
        return fightWonMusicClip;
    case MusicToPlay::FightLost:
        return fightLostMusicClip;
    default:
        return gymMusicClips;
    }
}

Routine AudioContainerMusic::PlayMusicLoop() {
    for (;;) {
        co_await Seconds(0.2);
        // While the current track fades out, there is nothing to choose.
        if (audioSourceMusic && !AudioManager::Instance().IsMusicFadingOff()) Choose();
    }
}

// After a win, Generic becomes FightWon and the result is used up. Once that track has started,
// the wish returns to Generic, and the gym's music follows when the track ends.
void AudioContainerMusic::Choose() {
    if (nextMusic == MusicToPlay::Generic && previousFightResult != FightOutcomeMusic::None) {
        const auto result = std::exchange(previousFightResult, FightOutcomeMusic::None);
        nextMusic = result == FightOutcomeMusic::Win ? MusicToPlay::FightWon : MusicToPlay::FightLost;
    }
    const bool isPlaying = audioSourceMusic->IsPlaying();
    const bool isOutcome = currentMusic == MusicToPlay::FightWon || currentMusic == MusicToPlay::FightLost;
    // Only generic music waits for the result to finish. Silence or the tutorial replaces it at
    // once.
    if (isOutcome && isPlaying && nextMusic == MusicToPlay::Generic) return; // the music for the result may end first
    currentMusic = nextMusic;
    if (currentMusic == MusicToPlay::None) {
        if (isPlaying) Change(nullptr, false);
        return;
    }
    const AudioDataCollection& clips = ClipsOf(currentMusic);
    const AudioClip* const last = audioSourceMusic->clip.Get().get();
    // A fitting track is left alone. Without this check each poll would start another.
    if (isPlaying && last && clips.ContainsClip(*last)) return;
    // Passing the last clip avoids an immediate repeat.
    const auto clip = clips.GetRandomAudioClip(last);
    if (!clip) return;
    Change(clip, currentMusic == MusicToPlay::Tutorial);
    if (currentMusic == MusicToPlay::FightWon || currentMusic == MusicToPlay::FightLost)
        nextMusic = MusicToPlay::Generic;
}

// A null clip means silence: the source stops and there is no fade on. The callback runs after the
// fade, when the source may be gone, so it checks again. FadeMusicOff ignores requests during a
// fade, which is why PlayMusicLoop waits before it chooses.
void AudioContainerMusic::Change(const std::shared_ptr<AudioClip>& clip, bool loops) {
    AudioManager::Instance().FadeMusicOff({this, [this, clip, loops] {
                                               if (!audioSourceMusic) return;
                                               audioSourceMusic->Stop();
                                               if (!clip) return;
                                               Log::i("Playing music: " + clip->Name(), LogGroup::Audio);
                                               audioSourceMusic->clip = clip;
                                               audioSourceMusic->loop = loops;
                                               audioSourceMusic->Play();
                                               AudioManager::Instance().FadeMusicOn();
                                           }});
}

}
