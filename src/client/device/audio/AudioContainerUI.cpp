/*
 * Plays the sounds of the user interface from one shared source. Two tables map each UISound to a
 * member of the container, either a single clip or a list to pick from at random. PlaySound
 * searches the first table, then the second, and its result tells AudioManager whether the request
 * was handled.
 */
#include "client/device/audio/AudioContainerUI.h"

#include "base/core/Collections.h"
#include "base/core/Log.h"

#include <map>

namespace tolvex {

DESCRIBE(AudioContainerUI, AudioContainerBase) {
    FIELDS(alertClip, commitClip, claimRewardClip, fighterRecruitedClip, fightReadyClip, generalUIClip,
           itemPurchasedClip, notificationClip, questCollectedClip, sceneChangeClip, swipeClip, talentClip,
           breakdownStatItemClip, resultRewardDropClip, goldClips, popularityClips, audioSourceUI);
}

// Nested in the container, so the tables may point to its private members. They hold pointers to
// members, not clips, and PlaySound applies them to its own object.
struct AudioContainerUI::Sounds {
    static const std::map<UISound, Clip AudioContainerUI::*> single;
    static const std::map<UISound, std::vector<Clip> AudioContainerUI::*> several;
};

const std::map<UISound, AudioContainerUI::Clip AudioContainerUI::*> AudioContainerUI::Sounds::single{
    {UISound::Alert, &AudioContainerUI::alertClip},
    {UISound::Commit, &AudioContainerUI::commitClip},
    {UISound::ClaimReward, &AudioContainerUI::claimRewardClip},
    {UISound::FighterRecruited, &AudioContainerUI::fighterRecruitedClip},
    {UISound::FightReady, &AudioContainerUI::fightReadyClip},
    {UISound::General, &AudioContainerUI::generalUIClip},
    {UISound::ItemPurchased, &AudioContainerUI::itemPurchasedClip},
    {UISound::Notification, &AudioContainerUI::notificationClip},
    {UISound::QuestCollected, &AudioContainerUI::questCollectedClip},
    {UISound::SceneChange, &AudioContainerUI::sceneChangeClip},
    {UISound::Swipe, &AudioContainerUI::swipeClip},
    {UISound::Talent, &AudioContainerUI::talentClip},
    {UISound::BreakdownStatisticsElementDrop, &AudioContainerUI::breakdownStatItemClip},
    {UISound::ResultRewardDrop, &AudioContainerUI::resultRewardDropClip},
};

// Training has no clips of its own and shares those for popularity.
const std::map<UISound, std::vector<AudioContainerUI::Clip> AudioContainerUI::*> AudioContainerUI::Sounds::several{
    {UISound::Gold, &AudioContainerUI::goldClips},
    {UISound::Popularity, &AudioContainerUI::popularityClips},
    {UISound::Training, &AudioContainerUI::popularityClips},
};

void AudioContainerUI::Started() {
    // Sounds must be available in every scene, and a clip may outlast a scene change.
    Object().KeepAcrossScenes();
}

bool AudioContainerUI::PlaySound(UISound sound) {
    if (!audioSourceUI) {
        Log::e("No audio source set up", LogGroup::Audio);
        return false;
    }
    // True, although nothing plays, since silence was asked for. False could make AudioManager log
    // an unhandled sound.
    if (sound == UISound::None) return true;
    // A swipe gives way to whatever is playing and still counts as handled, so quick swipes don't
    // pile up.
    if (sound == UISound::Swipe && audioSourceUI->IsPlaying()) return true;
    if (const auto one = Sounds::single.find(sound); one != Sounds::single.end()) {
        PlayAudioClip(audioSourceUI, (this->*one->second).Get());
        return true;
    }
    const auto few = Sounds::several.find(sound);
    // A sound in neither table is left to other containers.
    if (few == Sounds::several.end()) return false;
    PlayAudioClip(audioSourceUI, EnumerableExt::RandomElement(this->*few->second).Get());
    return true;
}

void AudioContainerUI::StopSound() {
    // Ends everything on the shared source, not just the latest sound.
    if (audioSourceUI) audioSourceUI->Stop();
}

}
