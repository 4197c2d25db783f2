/*
 * Directs all sound: it loads the mixers and containers, tracks the current situation and passes
 * each request to the containers. Init starts six loads, and until the last one is done,
 * SetSituation only queues the latest situation. After that, a change of situation creates or
 * removes the fight container, moves the mixers to new snapshots and informs the containers, in
 * that order. Volumes live in the player's preferences and are pushed to the master mixer from
 * there. The music container uses the fade methods to swap tracks in silence.
 */
#include "client/device/audio/AudioManager.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "client/device/audio/AudioHooks.h"
#include "client/device/resources/AssetsLoader.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/partners/analytics/AnalyticsHooks.h"

#include <algorithm>
#include <map>

namespace tolvex {

namespace {

constexpr float SoundRangeDB = 30;
// Anything quieter than this share of full volume counts as off.
constexpr float SoundCutoffVolume = 0.1F;
constexpr float Silence = -80;

FloatPlayerPrefs MusicPreference() {
    return FloatPlayerPrefs("MusicVolume");
}
FloatPlayerPrefs SFXPreference() {
    return FloatPlayerPrefs("SFXVolume");
}

AudioManager::Volume VolumeOf(const FloatPlayerPrefs& preference) {
    // A player who has never set a volume gets full volume.
    return AudioManager::FilterVolume(preference.Exists() ? preference.GetValue() : 1);
}

void Transition(const std::shared_ptr<AudioMixer>& mixer, std::string_view snapshot, float seconds) {
    // Mixers load asynchronously, so a transition requested earlier is skipped.
    if (mixer) mixer->FindSnapshot(snapshot).TransitionTo(seconds);
}

// The changes for a situation, in this order.
enum class MixerOf : std::uint8_t { Gym, Music, Fight };
struct Change {
    MixerOf mixer;
    const char* snapshot;
    float seconds;
};
using Changes = std::vector<Change>;

// A fight in the tutorial has its own list. Otherwise a special situation wins over the tutorial,
// so CityMap sounds the same in both. All other situations get the usual gym and music snapshots,
// with a different gym snapshot in the tutorial. The lists are static, so the returned reference
// stays valid.
const Changes& ChangesFor(AudioSituation situation, bool isTutorial) {
    using enum AudioSituation;
    constexpr auto gym = MixerOf::Gym;
    constexpr auto music = MixerOf::Music;
    constexpr auto fight = MixerOf::Fight;
    static const Changes showing{{fight, "Default", 0.5F}, {music, "Default", 2}};
    static const Changes usual{{gym, "Default", 3}, {music, "Default", 3}};
    static const Changes usualInTutorial{{gym, "Tutorial", 5}, {music, "Default", 3}};
    static const Changes fightInTutorial{{music, "Default", 0}, {fight, "Default", 1}};
    static const std::map<AudioSituation, Changes> special{
        {FightTacticsMenu, {{music, "Default", 2}}},
        {TournamentMenu, showing},
        {FightIntro, showing},
        {CampainOpponentFighterSelect, showing},
        {Fight, {{music, "Fight", 1}, {fight, "Default", 1}}},
        {FightEnd, {{fight, "FightEnd", 2}, {music, "Default", 2}}},
        {ArenaPreview, {{fight, "Mute", 0.5F}, {music, "Default", 2}}},
        {CityMap, {{gym, "CityMap", 0.5F}, {music, "CityMap", 0.5F}}},
        {FightMenu, {{fight, "FightMenu", 2}, {music, "Fight", 2}}},
    };
    if (situation == Fight && isTutorial) return fightInTutorial;
    const auto found = special.find(situation);
    if (found != special.end()) return found->second;
    return isTutorial ? usualInTutorial : usual;
}

bool NeedsFightContainer(AudioSituation situation) {
    using enum AudioSituation;
    return situation == TournamentMenu || situation == FightIntro || situation == Fight || situation == FightEnd ||
           situation == FightMenu;
}

}

DESCRIBE(AudioManager, Component) {}

void AudioManager::Init() {
    // Two containers and four mixers. The count must match the loads below and be set before the
    // first of them, since each callback lowers it.
    assetsToLoad = 6;
    Application::Get().OnFocus += {this, &AudioManager::HandleFocus};
    AssetsLoader::InstantiateAudioContainerAsync(
        "AudioContainerMusic", {this, [this](SceneObject* object) {
                                    if (object) audioContainerMusic = object->GetComponent<AudioContainerMusic>();
                                    if (audioContainerMusic) audioContainerMusic->Init();
                                    // Counted even if loading failed, or the manager would wait
                                    // forever and keep every situation queued.
                                    HandleAssetLoaded();
                                }});
    AssetsLoader::InstantiateAudioContainerAsync("AudioContainerUI",
                                                 {this, [this](SceneObject* object) {
                                                      if (object)
                                                          audioContainerUI = object->GetComponent<AudioContainerUI>();
                                                      HandleAssetLoaded();
                                                  }});
    // The pointer to a member lets one function fill four different fields.
    const auto load = [this](const char* name, std::shared_ptr<AudioMixer> AudioManager::* mixer) {
        AssetsLoader::LoadMixerAsync(name, {this, [this, mixer](std::shared_ptr<AudioMixer> loaded) {
                                                this->*mixer = std::move(loaded);
                                                HandleAssetLoaded();
                                            }});
    };
    load("MasterMixer", &AudioManager::masterMixer);
    load("GymMixer", &AudioManager::gymMixer);
    load("MusicMixer", &AudioManager::musicMixer);
    load("FightMixer", &AudioManager::fightMixer);
}

// Setup waits for the last asset, because volume and reverb need their mixers. isInitialized must
// be set before SetSituation, which would otherwise just queue the situation again.
void AudioManager::HandleAssetLoaded() {
    if (--assetsToLoad > 0) return;
    if (gymMixer) audioMixerGroupItem = gymMixer->FindGroup("Item SFX");
    SetupVolume();
    SetDiegeticReverb(); // the gym may exist already
    isInitialized = true;
    SetSituation(audioSituationInQueue);
}

void AudioManager::SetSituation(AudioSituation next) {
    if (!isInitialized) {
        audioSituationInQueue = next;
        return;
    }
    using enum AudioSituation;
    const bool isTutorial = IsTutorialRunning();
    const bool isFight = next == FightIntro || next == Fight || next == FightEnd || next == FightMenu;
    // Repeating a situation does nothing outside the tutorial. Within it, the same situation is
    // applied again, since the tutorial's state affects the snapshots. A direct jump from Splash
    // to a fight situation is ignored.
    if (!isTutorial && (next == audioSituation || (audioSituation == Splash && isFight))) return;
    Log::i(Format("Changing Audio Situation: {0} -> {1}", Enumeration::Name(audioSituation), Enumeration::Name(next)),
           LogGroup::Audio);
    audioSituation = next;
    // Uses the new audioSituation, so it must follow the assignment.
    HandleAudioContainerFight();
    ChangeSnapshots(isTutorial);
    // Containers compare the value with their own and react only to a real change.
    if (audioContainerGym) audioContainerGym->SetAudioSituation(next);
    if (audioContainerFight) audioContainerFight->SetAudioSituation(next);
    if (audioContainerUI) audioContainerUI->SetAudioSituation(next);
    if (audioContainerMusic) audioContainerMusic->SetAudioSituation(next);
}

void AudioManager::HandleAudioContainerFight() {
    // These two situations leave the fight container as it is, loaded or not.
    if (audioSituation == AudioSituation::FightLoading || audioSituation == AudioSituation::CityMap) return;
    if (!NeedsFightContainer(audioSituation)) {
        if (audioContainerFight) audioContainerFight->Object().Destroy();
        return;
    }
    // The flag covers the time between request and callback, when the container is still null.
    // Without it, FightIntro followed quickly by Fight would load two.
    if (audioContainerFight || isLoadingFightContainer) return;
    isLoadingFightContainer = true;
    AssetsLoader::InstantiateAudioContainerAsync("AudioContainerFight", {this, &AudioManager::HandleFightContainer});
}

// The fight may be over before the container is loaded.
void AudioManager::HandleFightContainer(SceneObject* object) {
    // Cleared before any return, so that a failed load can be tried again at the next change of
    // situation.
    isLoadingFightContainer = false;
    if (!object) return;
    if (!NeedsFightContainer(audioSituation)) return object->Destroy();
    audioContainerFight = object->GetComponent<AudioContainerFight>();
    // Init comes after the assignment, and from here on fight sounds reach the container.
    if (audioContainerFight) audioContainerFight->Init();
}

void AudioManager::ChangeSnapshots(bool isTutorial) {
    for (const Change& change : ChangesFor(audioSituation, isTutorial)) {
        const auto& mixer = change.mixer == MixerOf::Gym     ? gymMixer
                            : change.mixer == MixerOf::Music ? musicMixer
                                                             : fightMixer;
        Transition(mixer, change.snapshot, change.seconds);
    }
}

// Asks every container instead of stopping at the first that accepts, so several may play the same
// sound. Null containers are skipped. If none accepts, the request is only logged.
template<class Sound>
void AudioManager::Offer(Sound sound, std::initializer_list<AudioContainerBase*> containers, const char* kind) {
    bool isPlayed = false;
    for (AudioContainerBase* container : containers)
        if (container && container->PlaySound(sound)) isPlayed = true;
    if (!isPlayed)
        Log::i(Format("Attempted to play sound {0}.{1} but no container processed the request", kind,
                      Enumeration::Name(sound)),
               LogGroup::Audio);
}

void AudioManager::PlaySound(UISound sound) {
    Offer(sound, {audioContainerGym.Get(), audioContainerUI.Get(), audioContainerMusic.Get()}, "UISound");
}

void AudioManager::PlaySound(GymSound sound) {
    Offer(sound,
          {audioContainerGym.Get(), audioContainerFight.Get(), audioContainerUI.Get(), audioContainerMusic.Get()},
          "GymSound");
}

void AudioManager::PlaySound(FightOutcomeMusic outcome) {
    // Bypasses Offer, since the music container returns false for None, which would then be logged
    // as unhandled.
    if (audioContainerMusic) audioContainerMusic->PlaySound(outcome);
}

void AudioManager::PlayFightSound(const FightSound& sound) {
    // Fight sounds that arrive before the container is loaded are dropped, not queued.
    if (audioContainerFight) audioContainerFight->PlaySound(sound);
}

void AudioManager::PlaySFXInFight(FightRoundSituationSound sound) {
    if (audioContainerFight) audioContainerFight->PlaySoundEffect(sound);
}

void AudioManager::FinalizeFightRound() {
    if (audioContainerFight) audioContainerFight->InterruptOngoingSituationLoops();
}

std::shared_ptr<AudioClip> AudioManager::GetItemClip(AudioItemGroup group) const {
    // Null outside the gym, so callers must expect it.
    return audioContainerGym ? audioContainerGym->GetItemClip(group) : nullptr;
}

void AudioManager::AssignAudioContainerGym(AudioContainerGym* container) {
    // The first container stays, and Init runs only for a newly assigned one.
    if (audioContainerGym) return;
    // Null asks for a search of the current world.
    audioContainerGym = container ? container : World::Current().FindComponent<AudioContainerGym>();
    if (audioContainerGym) audioContainerGym->Init();
}

void AudioManager::SetDiegeticReverb() {
    static const std::map<GymTemplateType, float> reverbs{
        {GymTemplateType::SmallBasement, 5},  {GymTemplateType::MediumBasement, 10}, {GymTemplateType::BigBasement, 15},
        {GymTemplateType::SmallSuburban, 25}, {GymTemplateType::MediumSuburban, 30}, {GymTemplateType::BigSuburban, 35},
        {GymTemplateType::SmallCity, 40},     {GymTemplateType::MediumCity, 45},     {GymTemplateType::BigCity, 50}};
    const auto reverb = reverbs.find(CurrentGymType());
    // A gym type outside the table leaves the reverb unchanged.
    if (reverb != reverbs.end() && gymMixer) gymMixer->SetFloat("DiegeticReverb", reverb->second);
}

// Maps the range linearly to decibels: 1 gives 0 dB, 0.5 gives -15 dB and 0.1 gives -27 dB. Below
// the cutoff it jumps to silence, so 0.05 becomes 0 percent and -80 dB.
AudioManager::Volume AudioManager::FilterVolume(float volume) {
    const float percent = std::clamp(volume, 0.F, 1.F);
    if (percent < SoundCutoffVolume) return {0, Silence};
    return {percent, percent * SoundRangeDB - SoundRangeDB};
}

AudioManager::Volume AudioManager::GetMusicVolume() {
    return VolumeOf(MusicPreference());
}

AudioManager::Volume AudioManager::GetSFXVolume() {
    return VolumeOf(SFXPreference());
}

void AudioManager::SetMusicVolume(float volume) {
    // Saves the filtered value, so a setting of 0.05 is read back as 0.
    MusicPreference().SetValue(FilterVolume(volume).percent);
    SetupVolume();
}

void AudioManager::SetSFXVolume(float volume) {
    SFXPreference().SetValue(FilterVolume(volume).percent);
    SetupVolume();
}

void AudioManager::SetupVolume() {
    // Before the mixer is loaded only the preference changes. HandleAssetLoaded applies it later.
    if (!masterMixer) return;
    masterMixer->SetFloat("MusicVolume", GetMusicVolume().db);
    masterMixer->SetFloat("SFXVolume", GetSFXVolume().db);
}

void AudioManager::HandleFocus(bool gained) {
    // Applies the saved volumes again on return to the game. Losing focus changes nothing.
    if (gained) SetupVolume();
}

void AudioManager::Mute() {
    // Works through a snapshot, so the player's volume preferences are kept for Unmute.
    Transition(masterMixer, "Mute", 0.3F);
}

void AudioManager::Unmute() {
    Transition(masterMixer, "Default", 0.3F);
}

Routine AudioManager::PerformFade(bool* running, Delegate<> onComplete) {
    *running = true;
    // Matches the one second of the transitions in FadeMusicOff and FadeMusicOn. Change one and
    // the others must follow, or the callback would swap tracks while they are still audible. The
    // flag is cleared before the callback, so that it could start another fade of the same kind.
    co_await Seconds(1);
    *running = false;
    onComplete();
}

void AudioManager::FadeMusicOff(Delegate<> onComplete) {
    // A request during a running fade is dropped together with its callback, so callers should ask
    // IsMusicFadingOff first.
    if (musicFadingOff) return;
    Transition(musicMixer, "Mute", 1);
    StartRoutine(PerformFade(&musicFadingOff, std::move(onComplete)));
}

void AudioManager::FadeMusicOn() {
    if (musicFadingOn) return;
    using enum AudioSituation;
    // The target depends on the situation at this moment, not on the one in which the fade off
    // began. A fight in the tutorial gets "Default", as in ChangesFor.
    const bool isMenu = audioSituation == Splash || audioSituation == MenuScreen ||
                        audioSituation == FightTacticsMenu || audioSituation == TournamentMenu;
    const bool isFight = audioSituation == FightIntro || audioSituation == Fight || audioSituation == FightEnd ||
                         audioSituation == FightMenu;
    Transition(musicMixer, isMenu ? "Menu" : isFight && !IsTutorialRunning() ? "Fight" : "Default", 1);
    StartRoutine(PerformFade(&musicFadingOn, {}));
}

FILL_HOOK(GetDeviceSound, [] {
    const float music = AudioManager::GetMusicVolume().percent;
    const float effects = AudioManager::GetSFXVolume().percent;
    // Muted only if both volumes are off. FilterVolume has already turned values below the cutoff
    // into 0, so 0.05 for both counts as muted.
    return DeviceSound{.isMuted = music <= 0 && effects <= 0, .music = music, .effects = effects};
});

}
