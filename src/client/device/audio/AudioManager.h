#pragma once

#include "client/device/audio/AudioContainerFight.h"
#include "client/device/audio/AudioContainerGym.h"
#include "client/device/audio/AudioContainerMusic.h"
#include "client/device/audio/AudioContainerUI.h"
#include "client/foundation/Singleton.h"

namespace tolvex {

// Controls all sound of the game. The player's situation selects the music and mixers, and each sound is played by the
// container that has it.
//   AudioManager::Instance().PlaySound(UISound::Gold);
class AudioManager : public Singleton<AudioManager> {
public:
    struct Volume {
        float percent; // 0 to 1, as the player set it
        float db;
    };

    // Loads what sounds need, and then applies a situation that was set before.
    void Init();

    void SetSituation(AudioSituation next);
    AudioSituation Situation() const { return audioSituation; }

    void PlaySound(UISound sound);
    void PlaySound(GymSound sound);
    void PlaySound(FightOutcomeMusic outcome);
    // These are silent outside of a fight.
    void PlayFightSound(const FightSound& sound);
    void PlaySFXInFight(FightRoundSituationSound sound);
    void FinalizeFightRound();

    std::shared_ptr<AudioClip> GetItemClip(AudioItemGroup group) const;
    // The mixer group for the gym's equipment.
    const AudioMixerGroup& AudioMixerGroupItem() const { return audioMixerGroupItem; }
    // Null: uses the one in the loaded scenes.
    void AssignAudioContainerGym(AudioContainerGym* container);
    // Adapts the reverb to the size of the player's gym.
    void SetDiegeticReverb();

    static Volume FilterVolume(float volume);
    static Volume GetMusicVolume();
    static Volume GetSFXVolume();
    void SetMusicVolume(float volume);
    void SetSFXVolume(float volume);

    void Mute();
    void Unmute();
    // Takes a second. A call during the same fade does nothing, and its `onComplete` isn't called.
    void FadeMusicOff(Delegate<> onComplete = {});
    void FadeMusicOn();
    bool IsMusicFadingOff() const { return musicFadingOff; }

    DESCRIBED(AudioManager)

private:
    template<class Sound>
    void Offer(Sound sound, std::initializer_list<AudioContainerBase*> containers, const char* kind);
    void HandleAssetLoaded();
    void SetupVolume();
    void HandleFocus(bool gained);
    void HandleAudioContainerFight();
    void HandleFightContainer(SceneObject* object);
    void ChangeSnapshots(bool isTutorial);
    Routine PerformFade(bool* running, Delegate<> onComplete);

    Ref<AudioContainerGym> audioContainerGym;
    Ref<AudioContainerFight> audioContainerFight;
    Ref<AudioContainerMusic> audioContainerMusic;
    Ref<AudioContainerUI> audioContainerUI;
    std::shared_ptr<AudioMixer> masterMixer, gymMixer, musicMixer, fightMixer;
    AudioMixerGroup audioMixerGroupItem;

    int assetsToLoad = 0;
    bool isInitialized = false;
    bool isLoadingFightContainer = false;
    AudioSituation audioSituation{};
    AudioSituation audioSituationInQueue{};
    bool musicFadingOff = false;
    bool musicFadingOn = false;
};

}
