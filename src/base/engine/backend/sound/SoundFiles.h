#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

struct SoundFormat {
    int channels = 1;
    int rate = 44100;
    std::int64_t frames = 0;
};

// The bytes of an Ogg, WAV or FLAC file, told apart by their content. Both throw when they are none of these.
SoundFormat ReadSoundFormat(std::string_view bytes);
std::vector<std::int16_t> ReadSound(std::string_view bytes);

// As Ogg Vorbis; quality from 0 to 1.
void WriteSound(const std::filesystem::path& file, const SoundFormat& format, const std::vector<float>& samples,
                double quality);

}
