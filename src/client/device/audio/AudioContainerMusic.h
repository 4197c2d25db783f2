#pragma once

#include "client/device/audio/AudioContainerBase.h"
#include "client/device/audio/AudioDataCollection.h"

namespace tolvex {

// Plays one track after another, as the situation requires. Every change fades.
class AudioContainerMusic : public AudioContainerBase {
public:
    void Started() override;
    void Init() override;
    // The result of the player's fight. Its music plays to the end, even if the player leaves.
    bool PlaySound(FightOutcomeMusic outcome) override;

    DESCRIBED(AudioContainerMusic)

protected:
    void AudioSituationChanged(tolvex::AudioSituation next) override;

private:
    enum class MusicToPlay : std::uint8_t { None, Tutorial, Generic, FightWon, FightLost };

    Routine PlayMusicLoop();
    void Choose();
    void Change(const std::shared_ptr<AudioClip>& clip, bool loops);
    const AudioDataCollection& ClipsOf(MusicToPlay music) const;

    AudioDataCollection gymMusicClips;
    AudioDataCollection fightWonMusicClip;
    AudioDataCollection fightLostMusicClip;
    AudioDataCollection tutorialMusicClip;
    Ref<AudioSource> audioSourceMusic;
    MusicToPlay currentMusic = MusicToPlay::None;
    MusicToPlay nextMusic = MusicToPlay::None;
    FightOutcomeMusic previousFightResult = FightOutcomeMusic::None;
};

}
