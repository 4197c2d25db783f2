/*
 * Packs and unpacks whole byte strings in memory, as Brotli or gzip. Unpack and Pack pick a helper
 * by the Packing value and merely copy the bytes if there is none, while PackingOf and NameOf
 * translate between that value and its name in a header. Both unpackers fill one fixed chunk again
 * and again and pass it to AddChunk, which enforces the size limit. The packers instead reserve
 * room for the worst case and finish in a single call.
 */
#include "base/core/Compression.h"

#include <array>
#include <brotli/decode.h>
#include <brotli/encode.h>
#include <memory>
#include <stdexcept>
#include <zlib.h>

namespace tolvex {

namespace {

constexpr std::size_t ChunkSize = std::size_t{64} << 10;

// Checks the size before it appends, so a small input that unpacks to something huge is stopped
// before the result passes the limit. Exactly `limit` bytes are still allowed.
void AddChunk(std::string& to, const std::array<unsigned char, ChunkSize>& chunk, std::size_t size, std::size_t limit) {
    if (to.size() + size > limit) throw std::runtime_error("The unpacked data exceeds the size limit.");
    to.append(reinterpret_cast<const char*>(chunk.data()), size);
}

std::string UnpackBrotli(std::string_view bytes, std::size_t limit) {
    const std::unique_ptr<BrotliDecoderState, void (*)(BrotliDecoderState*)> state(
        BrotliDecoderCreateInstance(nullptr, nullptr, nullptr), BrotliDecoderDestroyInstance);
    const auto* next = reinterpret_cast<const std::uint8_t*>(bytes.data());
    std::size_t left = bytes.size();
    std::string result;
    std::array<unsigned char, ChunkSize> chunk;
    while (true) {
        unsigned char* out = chunk.data();
        std::size_t room = chunk.size();
        // The decoder itself moves `next` and `left` past the input it has read and lowers `room`
        // by the bytes it wrote, so each round goes on where the last one stopped.
        const BrotliDecoderResult step = BrotliDecoderDecompressStream(state.get(), &left, &next, &room, &out, nullptr);
        AddChunk(result, chunk, chunk.size() - room, limit);
        if (step == BROTLI_DECODER_RESULT_SUCCESS) return result;
        // The decoder had all the input from the start. If it asks for more, the data were cut
        // off, which is as final as an error.
        if (step != BROTLI_DECODER_RESULT_NEEDS_MORE_OUTPUT)
            throw std::runtime_error("The Brotli data is damaged or incomplete.");
    }
}

std::string UnpackGzip(std::string_view bytes, std::size_t limit) {
    z_stream stream{};
    // Adding 32 to the window bits makes zlib accept a gzip or a zlib header, whichever it finds.
    inflateInit2(&stream, 15 + 32);
    // The stream itself is on the stack; this guard frees what zlib attached to it, also when
    // something below throws.
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    std::string result;
    std::array<unsigned char, ChunkSize> chunk;
    while (true) {
        stream.next_out = chunk.data();
        stream.avail_out = chunk.size();
        const int step = inflate(&stream, Z_NO_FLUSH);
        AddChunk(result, chunk, chunk.size() - stream.avail_out, limit);
        if (step == Z_STREAM_END) return result;
        // Cut-off data end here too: without input, inflate makes no progress and returns
        // Z_BUF_ERROR.
        if (step != Z_OK) throw std::runtime_error("The gzip data is damaged or incomplete.");
    }
}

std::string PackBrotli(std::string_view bytes, int effort) {
    std::string result(BrotliEncoderMaxCompressedSize(bytes.size()) + 16, '\0');
    // Goes in as the room available and comes back as the packed length.
    std::size_t size = result.size();
    if (!BrotliEncoderCompress(effort, BROTLI_DEFAULT_WINDOW, BROTLI_MODE_GENERIC, bytes.size(),
                               reinterpret_cast<const std::uint8_t*>(bytes.data()), &size,
                               reinterpret_cast<std::uint8_t*>(result.data())))
        throw std::runtime_error("Brotli could not pack the data.");
    result.resize(size);
    return result;
}

std::string PackGzip(std::string_view bytes, int effort) {
    z_stream stream{};
    // Adding 16 to the window bits selects the gzip format instead of zlib's own.
    deflateInit2(&stream, effort, Z_DEFLATED, 15 + 16, 8, Z_DEFAULT_STRATEGY);
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, deflateEnd);
    // The bound depends on the settings above, so it is taken after them. With that much room, one
    // call with Z_FINISH can complete the stream.
    std::string result(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(result.data());
    stream.avail_out = static_cast<uInt>(result.size());
    if (deflate(&stream, Z_FINISH) != Z_STREAM_END) throw std::runtime_error("gzip could not pack the data.");
    result.resize(stream.total_out);
    return result;
}

}

Packing PackingOf(std::string_view encoding) {
    // Looks for "br" first, so a list with both names gives Brotli in either order.
    if (encoding.find("br") != std::string_view::npos) return Packing::Brotli;
    if (encoding.find("gzip") != std::string_view::npos) return Packing::Gzip;
    return Packing::None;
}

std::string_view NameOf(Packing packing) {
    switch (packing) {
    case Packing::Brotli:
        return "br";
    case Packing::Gzip:
        return "gzip";
    default:
        return "";
    }
}

std::string Unpack(std::string_view bytes, Packing packing, std::size_t limit) {
    switch (packing) {
    case Packing::Brotli:
        return UnpackBrotli(bytes, limit);
    case Packing::Gzip:
        return UnpackGzip(bytes, limit);
    default:
        return std::string(bytes);
    }
}

std::string Pack(std::string_view bytes, Packing packing, int effort) {
    switch (packing) {
    case Packing::Brotli:
        return PackBrotli(bytes, effort);
    case Packing::Gzip:
        return PackGzip(bytes, effort);
    default:
        return std::string(bytes);
    }
}

}
