#pragma once

#include "base/engine/Resources.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace tolvex {

// A sound for audio sources. It is decoded on first use.
class AudioClip {
public:
    static constexpr std::string_view FileEndings = ".ogg .wav .flac";
    static std::shared_ptr<AudioClip> Load(const ResourceFile& file);
    static std::shared_ptr<AudioClip> Get(std::string_view path) { return Resources::Get().Load<AudioClip>(path); }

    AudioClip(std::string name, int channels, int rate, std::vector<std::int16_t> samples);

    const std::string& Name() const { return name; } // the last part of its path
    float Length() const { return length; }          // in seconds
    int Channels() const { return channels; }
    int Rate() const { return rate; }
    // Interleaved samples. Empty if the file is damaged, which is logged.
    std::vector<std::int16_t> Samples() const;

private:
    AudioClip() = default;

    std::string name;
    float length = 0;
    int channels = 1;
    int rate = 44100;
    std::string file; // the undecoded file, or else:
    std::vector<std::int16_t> samples;
};

}
