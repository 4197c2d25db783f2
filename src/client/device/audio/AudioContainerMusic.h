#pragma once

#include "client/device/audio/AudioContainerBase.h"
#include "client/device/audio/AudioDataCollection.h"

namespace tolvex {

// One track after the other, as the situation wants it. Every change fades.
class AudioContainerMusic : public AudioContainerBase {
public:
    void Started() override;
    void Init() override;
    // How the player's fight has ended. He may leave, and hears it to its end.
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
