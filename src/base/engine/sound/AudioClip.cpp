/*
 * Makes a clip from a sound file or from given samples. Load keeps the file's bytes and reads just
 * the format, which suffices for the length. Samples decodes those bytes anew in each call, so its
 * result is worth keeping.
 */
#include "base/engine/sound/AudioClip.h"

#include "base/core/Log.h"
#include "base/engine/backend/sound/SoundFiles.h"

namespace tolvex {

std::shared_ptr<AudioClip> AudioClip::Load(const ResourceFile& resource) {
    std::shared_ptr<AudioClip> clip(new AudioClip());
    clip->name = resource.path.substr(resource.path.rfind('/') + 1);
    clip->file = resource.Read();
    const SoundFormat format = ReadSoundFormat(clip->file);
    clip->channels = format.channels;
    clip->rate = format.rate;
    clip->length = static_cast<float>(format.frames) / static_cast<float>(format.rate);
    return clip;
}

// `made` holds the samples of all channels: 88,200 of them in stereo at 44,100 Hz last one second.
AudioClip::AudioClip(std::string name, int channels, int rate, std::vector<std::int16_t> made)
    : name(std::move(name)),
      length(static_cast<float>(made.size()) / static_cast<float>(channels * rate)),
      channels(channels),
      rate(rate),
      samples(std::move(made)) {}

std::vector<std::int16_t> AudioClip::Samples() const {
    if (file.empty()) return samples;
    try {
        return ReadSound(file);
    } catch (const std::exception& error) {
        Log::ex("The sound " + name + " cannot be read.", error, LogGroup::Audio);
        return {};
    }
}

}
