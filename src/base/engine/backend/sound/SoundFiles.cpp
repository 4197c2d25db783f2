#include "base/engine/backend/sound/SoundFiles.h"

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <memory>
#include <sndfile.h>
#include <stdexcept>

namespace tolvex {

namespace {

// Lets the library read from memory.
struct Source {
    std::string_view bytes;
    sf_count_t at = 0;
};

SF_VIRTUAL_IO Reading() {
    return {.get_filelen = [](void* source) { return sf_count_t(static_cast<Source*>(source)->bytes.size()); },
            .seek = [](sf_count_t offset, int whence, void* data) -> sf_count_t {
                Source& source = *static_cast<Source*>(data);
                const auto size = static_cast<sf_count_t>(source.bytes.size());
                const sf_count_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? source.at : size;
                return source.at = std::clamp<sf_count_t>(from + offset, 0, size);
            },
            .read = [](void* target, sf_count_t count, void* data) -> sf_count_t {
                Source& source = *static_cast<Source*>(data);
                const sf_count_t read = std::min(count, sf_count_t(source.bytes.size()) - source.at);
                std::memcpy(target, source.bytes.data() + source.at, static_cast<std::size_t>(read));
                source.at += read;
                return read;
            },
            .write = nullptr,
            .tell = [](void* source) { return static_cast<Source*>(source)->at; }};
}

struct Close {
    void operator()(SNDFILE* file) const { sf_close(file); }
};
using File = std::unique_ptr<SNDFILE, Close>;

File Open(Source& source, SF_INFO& info) {
    SF_VIRTUAL_IO reading = Reading();
    File file(sf_open_virtual(&reading, SFM_READ, &info, &source));
    if (!file) throw std::runtime_error(std::string("The sound cannot be read: ") + sf_strerror(nullptr));
    return file;
}

}

SoundFormat ReadSoundFormat(std::string_view bytes) {
    Source source{bytes};
    SF_INFO info{};
    Open(source, info);
    return {info.channels, info.samplerate, info.frames};
}

std::vector<std::int16_t> ReadSound(std::string_view bytes) {
    Source source{bytes};
    SF_INFO info{};
    const File file = Open(source, info);
    if ((info.format & SF_FORMAT_SUBMASK) == SF_FORMAT_FLOAT)
        sf_command(file.get(), SFC_SET_SCALE_FLOAT_INT_READ, nullptr, SF_TRUE);
    std::vector<std::int16_t> samples(static_cast<std::size_t>(info.frames * info.channels));
    const sf_count_t read = sf_readf_short(file.get(), samples.data(), info.frames);
    samples.resize(static_cast<std::size_t>(read * info.channels));
    return samples;
}

void WriteSound(const std::filesystem::path& path, const SoundFormat& format, const std::vector<float>& samples,
                double quality) {
    SF_INFO info{};
    info.channels = format.channels;
    info.samplerate = format.rate;
    info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    const File file(sf_open(path.c_str(), SFM_WRITE, &info));
    if (!file) throw std::runtime_error("Cannot write " + path.string() + ": " + sf_strerror(nullptr));
    sf_command(file.get(), SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof(quality));
    // The encoder keeps what it is given at once on the stack.
    constexpr sf_count_t portion = 4096;
    const auto frames = static_cast<sf_count_t>(samples.size()) / format.channels;
    for (sf_count_t at = 0; at < frames; at += portion) {
        const sf_count_t count = std::min(portion, frames - at);
        if (sf_writef_float(file.get(), samples.data() + at * format.channels, count) != count)
            throw std::runtime_error("Cannot write " + path.string());
    }
}

}
