#pragma once

#include "base/engine/sound/AudioClip.h"

#include <memory>
#include <string>
#include <vector>

namespace tolvex {

// Sounds of one kind, of which one is chosen at random. They are loaded when first played.
class AudioDataCollection {
public:
    AudioDataCollection() = default;
    // All sounds in a folder of the resources.
    static AudioDataCollection GetMultipleAudioCollection(const std::string& folder);
    static AudioDataCollection GetSingleAudioCollection(std::string path);

    // Null when the collection is empty. Not the same clip as `last` when there is a choice.
    std::shared_ptr<AudioClip> GetRandomAudioClip(const AudioClip* last = nullptr) const;
    std::vector<std::shared_ptr<AudioClip>> GetAllAudioClips() const;
    bool ContainsClip(const AudioClip& clip) const;

private:
    std::vector<std::string> paths;
};

struct GenderBasedAudioData {
    GenderBasedAudioData() = default;
    // Below "Audio/", with the folders "Male" and "Female".
    explicit GenderBasedAudioData(const std::string& folder);
    std::shared_ptr<AudioClip> GetRandomAudioClip(bool male) const;

    AudioDataCollection maleSounds;
    AudioDataCollection femaleSounds;
};

// Blocked moves sound like missed ones.
struct MoveGroupAudioData {
    MoveGroupAudioData() = default;
    explicit MoveGroupAudioData(const std::string& moveGroup);

    AudioDataCollection hitSounds;
    AudioDataCollection missSounds;
    AudioDataCollection critSounds;
};

}
