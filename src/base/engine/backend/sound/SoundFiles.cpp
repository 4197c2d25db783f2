/*
 * Decodes sounds held in memory to 16-bit samples, and encodes float samples to Ogg Vorbis files,
 * both with libsndfile. The readers share Open, which lets the library read a Source through
 * callbacks. Writing goes in portions; the file must then be closed before its stream number is
 * removed, which makes equal input give equal files. If opening or encoding fails,
 * std::runtime_error is thrown.
 */
#include "base/engine/backend/sound/SoundFiles.h"

#include "base/core/Files.h"
#include "base/core/Numbers.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <memory>
#include <numeric>
#include <ogg/ogg.h>
#include <sndfile.h>
#include <span>
#include <stdexcept>

namespace tolvex {

namespace {

// Frames per read or write. The encoder keeps this many on the stack.
constexpr sf_count_t Portion = 4096;

// Lets the library read from memory.
struct Source {
    // Only a view: the caller's data must stay alive until the file is closed.
    std::string_view bytes;
    sf_count_t at = 0;
};

SF_VIRTUAL_IO Reading() {
    return {.get_filelen = [](void* source) { return sf_count_t(static_cast<Source*>(source)->bytes.size()); },
            .seek = [](sf_count_t offset, int whence, void* data) -> sf_count_t {
                Source& source = *static_cast<Source*>(data);
                const auto size = static_cast<sf_count_t>(source.bytes.size());
                const sf_count_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? source.at : size;
                // Positions stay within the data, so a read never starts outside it: 20 forward
                // from 90 in 100 bytes ends at 100.
                return source.at = std::clamp<sf_count_t>(from + offset, 0, size);
            },
            .read = [](void* target, sf_count_t count, void* data) -> sf_count_t {
                Source& source = *static_cast<Source*>(data);
                // Near the end, only the rest is read; at the end this is 0.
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

// The library gives each stream a random number. Without it, the same sound always gives the same file.
void RemoveStreamNumber(const std::filesystem::path& file) {
    std::string bytes = Files::Read(file).value_or("");
    auto* const first = reinterpret_cast<unsigned char*>(bytes.data());
    auto* const last = first + bytes.size();
    constexpr int head = 27; // the fixed part of a page's header; its last byte counts the segments, whose sizes follow
    for (unsigned char* page = first; last - page >= head;) {
        // With two segments of 255 and 10 bytes, the body starts at byte 29 and has 265 bytes, so
        // the next page starts at 294.
        unsigned char* const body = page + head + page[head - 1];
        const long size = std::accumulate(page + head, body, 0L);
        // Bytes 14 to 17 of an Ogg page header hold the stream number.
        std::fill_n(page + 14, 4, 0);
        ogg_page changed{page, body - page, body, size};
        // The checksum also covers the header, so decoders would reject the changed page without a
        // new one.
        ogg_page_checksum_set(&changed);
        page = body + size;
    }
    Files::Write(file, bytes);
}

File Open(Source& source, SF_INFO& info) {
    SF_VIRTUAL_IO reading = Reading();
    File file(sf_open_virtual(&reading, SFM_READ, &info, &source));
    // There is no handle after a failed opening; null asks for the error of that attempt.
    if (!file) throw std::runtime_error(std::string("The sound cannot be read: ") + sf_strerror(nullptr));
    return file;
}

}

SoundFormat ReadSoundFormat(std::string_view bytes) {
    Source source{bytes};
    SF_INFO info{};
    // The file closes again at once; only the info is needed.
    Open(source, info);
    return {info.channels, info.samplerate, info.frames};
}

std::vector<std::int16_t> ReadSound(std::string_view bytes) {
    Source source{bytes};
    SF_INFO info{};
    const File file = Open(source, info);
    std::vector<std::int16_t> samples;
    samples.reserve(static_cast<std::size_t>(info.frames * info.channels));
    // Compressed sounds can exceed the maximum sample value. If read as integers, they overflow, which crackles.
    std::vector<float> part(static_cast<std::size_t>(Portion * info.channels));
    // Counts are in frames, with one sample per channel, and 0 means the end. A sample of 0.5
    // becomes 16384; 1.2 would become 39322, which is beyond 16 bits.
    while (const sf_count_t read = sf_readf_float(file.get(), part.data(), Portion))
        for (const float sample : std::span(part).first(static_cast<std::size_t>(read * info.channels)))
            samples.push_back(Numbers::Saturate<std::int16_t>(std::round(sample * 32768)));
    return samples;
}

void WriteSound(const std::filesystem::path& path, const SoundFormat& format, const std::vector<float>& samples,
                double quality) {
    SF_INFO info{};
    info.channels = format.channels;
    info.samplerate = format.rate;
    info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    File file(sf_open(path.c_str(), SFM_WRITE, &info));
    if (!file) throw std::runtime_error("Cannot write " + path.string() + ": " + sf_strerror(nullptr));
    // The encoder only accepts this before the first samples are written.
    sf_command(file.get(), SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof(quality));
    // An incomplete last frame is left out: five stereo samples make two frames.
    const auto frames = static_cast<sf_count_t>(samples.size()) / format.channels;
    // For example, 10000 frames are written as 4096, 4096 and 1808.
    for (sf_count_t at = 0; at < frames; at += Portion) {
        const sf_count_t count = std::min(Portion, frames - at);
        if (sf_writef_float(file.get(), samples.data() + at * format.channels, count) != count)
            throw std::runtime_error("Cannot write " + path.string());
    }
    // Closing writes the last pages, so it must come before the file is read again.
    file.reset();
    RemoveStreamNumber(path);
}

}
