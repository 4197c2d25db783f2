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

// For Ogg, WAV or FLAC data; the format is detected. Both throw for other formats.
SoundFormat ReadSoundFormat(std::string_view bytes);
std::vector<std::int16_t> ReadSound(std::string_view bytes);

// Writes Ogg Vorbis; quality from 0 to 1.
void WriteSound(const std::filesystem::path& file, const SoundFormat& format, const std::vector<float>& samples,
                double quality);

}
