/*
 * Picks clips from lists of resource paths. A collection stores only paths, taken from a folder or
 * given singly, and asks AudioClip for a clip when one is wanted. Clips are matched to paths by
 * name, the part after the last slash. The gender and move group types merely combine several
 * collections under a fixed folder layout.
 */
#include "client/device/audio/AudioDataCollection.h"

#include "base/core/RandomGenerator.h"
#include "client/device/resources/IEngineResourceLoaderService.h"
#include "client/foundation/Service.h"

#include <algorithm>

namespace tolvex {

namespace {

std::string_view NameOf(std::string_view path) {
    // Without a slash, rfind returns npos, and adding 1 wraps to 0, so the whole path is the name.
    return path.substr(path.rfind('/') + 1);
}

}

AudioDataCollection AudioDataCollection::GetMultipleAudioCollection(const std::string& folder) {
    AudioDataCollection collection;
    collection.paths = Service::Get<IEngineResourceLoaderService>().GetResourceFilesInPath(folder + "/");
    return collection;
}

AudioDataCollection AudioDataCollection::GetSingleAudioCollection(std::string path) {
    AudioDataCollection collection;
    collection.paths.push_back(std::move(path));
    return collection;
}

std::shared_ptr<AudioClip> AudioDataCollection::GetRandomAudioClip(const AudioClip* last) const {
    // Views suffice here, as paths isn't changed during the call.
    std::vector<std::string_view> choice(paths.begin(), paths.end());
    // With a single path the last clip stays eligible, since otherwise nothing would be left to
    // play.
    if (last && choice.size() > 1)
        std::erase_if(choice, [&](std::string_view path) { return NameOf(path) == last->Name(); });
    if (choice.empty()) return nullptr;
    const auto index = CustomRandom::Random().Below(static_cast<std::int32_t>(choice.size()));
    return AudioClip::Get(choice[static_cast<std::size_t>(index)]);
}

std::vector<std::shared_ptr<AudioClip>> AudioDataCollection::GetAllAudioClips() const {
    std::vector<std::shared_ptr<AudioClip>> clips;
    // Paths that yield no clip are skipped, so the result can be shorter than paths.
    for (const std::string& path : paths)
        if (auto clip = AudioClip::Get(path)) clips.push_back(std::move(clip));
    return clips;
}

bool AudioDataCollection::ContainsClip(const AudioClip& clip) const {
    // Only names are compared, so a clip of the same name from another folder counts as contained.
    return std::ranges::any_of(paths, [&](const std::string& path) { return NameOf(path) == clip.Name(); });
}

GenderBasedAudioData::GenderBasedAudioData(const std::string& folder)
    : maleSounds(AudioDataCollection::GetMultipleAudioCollection("Audio/" + folder + "/Male")),
      femaleSounds(AudioDataCollection::GetMultipleAudioCollection("Audio/" + folder + "/Female")) {}

std::shared_ptr<AudioClip> GenderBasedAudioData::GetRandomAudioClip(bool male) const {
    return (male ? maleSounds : femaleSounds).GetRandomAudioClip();
}

MoveGroupAudioData::MoveGroupAudioData(const std::string& moveGroup) {
    // For "Punch", the hits come from Audio/Fight/MoveGroups/Punch/Hit.
    const std::string folder = "Audio/Fight/MoveGroups/" + moveGroup;
    hitSounds = AudioDataCollection::GetMultipleAudioCollection(folder + "/Hit");
    missSounds = AudioDataCollection::GetMultipleAudioCollection(folder + "/Miss");
    critSounds = AudioDataCollection::GetMultipleAudioCollection(folder + "/Crit");
}

}
