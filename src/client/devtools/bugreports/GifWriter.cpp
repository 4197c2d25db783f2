/*
 * Encodes pictures as a looping GIF in memory. WriteGif writes the header, one palette for all
 * frames and then each frame, which PutPicture compresses with LZW. IndexAt picks a dithered
 * palette colour for each pixel, and CodeWriter packs the codes into bits and blocks. IndexAt and
 * PutColors must number the colours alike, or the colours come out wrong.
 */
#include "client/devtools/bugreports/GifWriter.h"

#include <array>
#include <unordered_map>

namespace tolvex {

namespace {

// The number of levels for red, green and blue in the palette.
constexpr int Reds = 6;
constexpr int Greens = 7;
constexpr int Blues = 6;
constexpr int MinimumCodeSize = 8;
// A block's length is written as one byte.
constexpr std::size_t LongestBlock = 255;
// The largest code that fits in the 12 bits GIF allows.
constexpr int LargestCode = 4095;

// Ordered dithering between two levels avoids visible bands.
constexpr std::array<std::array<int, 4>, 4> Pattern{{{0, 8, 2, 10}, {12, 4, 14, 6}, {3, 11, 1, 9}, {15, 7, 13, 5}}};

// Scales 0 to 255 to a level from 0 to steps - 1, where the threshold decides between two
// neighbours. With 6 steps, 128 gives level 2 for thresholds 0 to 7 and level 3 for 8 to 15. 0 and
// 255 give the lowest and highest level at every threshold, so black and white stay pure.
int StepOf(int value, int steps, int threshold) {
    return (value * (steps - 1) * 16 + threshold * 255 + 127) / (255 * 16);
}

std::uint8_t IndexAt(const Pixels& picture, int x, int y) {
    const std::uint8_t* const color = picture.At(x, y);
    const int threshold = Pattern[static_cast<std::size_t>(y % 4)][static_cast<std::size_t>(x % 4)];
    const int red = StepOf(color[0], Reds, threshold);
    const int green = StepOf(color[1], Greens, threshold);
    const int blue = StepOf(color[2], Blues, threshold);
    // The highest index is (5 * 7 + 6) * 6 + 5 = 251, so it fits in a byte.
    return static_cast<std::uint8_t>((red * Greens + green) * Blues + blue);
}

class GifFile {
public:
    std::string bytes;

    void Put(int value) { bytes += static_cast<char>(value); }
    void PutShort(int value) {
        Put(value & 255);
        Put(value >> 8);
    }
    void PutColors() {
        for (int i = 0; i < 256; ++i) {
            // Entries 252 to 255 only fill up the table and repeat the last colour, white.
            const int mixed = std::min(i, Reds * Greens * Blues - 1);
            Put(mixed / Blues / Greens * 255 / (Reds - 1));
            Put(mixed / Blues % Greens * 255 / (Greens - 1));
            Put(mixed % Blues * 255 / (Blues - 1));
        }
    }
};

// Packs codes of increasing length into blocks.
class CodeWriter {
public:
    explicit CodeWriter(GifFile& file) : file(file) {}
    void Put(int code, int length) {
        // Codes are packed from the lowest bit up. At most 7 bits are left from before, so with a
        // 12-bit code 19 of the 32 bits are in use.
        bits |= static_cast<std::uint32_t>(code) << count;
        for (count += length; count >= 8; count -= 8, bits >>= 8)
            PutByte(static_cast<char>(bits & 255));
    }
    // Writes the remaining bits and the unfinished block, then the empty block that ends the
    // picture data.
    void End() {
        if (count > 0) PutByte(static_cast<char>(bits & 255));
        Flush();
        file.Put(0);
    }

private:
    void PutByte(char byte) {
        block += byte;
        if (block.size() == LongestBlock) Flush();
    }
    void Flush() {
        if (block.empty()) return;
        file.Put(static_cast<int>(block.size()));
        file.bytes += block;
        block.clear();
    }

    GifFile& file;
    std::string block;
    std::uint32_t bits = 0;
    int count = 0;
};

void PutPicture(GifFile& file, const Pixels& picture) {
    // Codes below 256 are colours, 256 clears the table and 257 ends the picture, so new sequences
    // start at 258.
    constexpr int clear = 1 << MinimumCodeSize;
    file.Put(MinimumCodeSize);
    CodeWriter codes(file);
    std::unordered_map<int, int> known; // the code for a known sequence followed by one colour
    int length = MinimumCodeSize + 1;
    int next = clear + 2;
    int before = -1;
    codes.Put(clear, length);
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            const int index = IndexAt(picture, x, y);
            if (before < 0) {
                before = index;
                continue;
            }
            // The colour takes the low 8 bits, so each pair of code and colour has its own key.
            const int key = before << 8 | index;
            if (const auto found = known.find(key); found != known.end()) {
                before = found->second;
                continue;
            }
            codes.Put(before, length);
            before = index;
            if (next <= LargestCode) {
                // Code 512 is the first that needs 10 bits, so the length grows just as it is
                // assigned. The check above stops at 4095, which keeps the length at 12 or less.
                if (next == 1 << length) ++length;
                known.emplace(key, next++);
                continue;
            }
            // The table is full, so encoder and decoder both start over. The current colour is
            // already in before and opens the first new sequence.
            codes.Put(clear, length);
            known.clear();
            length = MinimumCodeSize + 1;
            next = clear + 2;
        }
    codes.Put(before, length);
    // The decoder adds one more entry after the last code, so the end code may already need the
    // longer length.
    if (next == 1 << length && next <= LargestCode) ++length;
    codes.Put(clear + 1, length);
    codes.End();
}

}

std::string WriteGif(std::span<const Pixels> pictures, int hundredthsPerPicture) {
    GifFile file{"GIF89a"};
    if (pictures.empty()) return {};
    // Every frame's header takes this size, while PutPicture walks each picture's own, so the
    // sizes must be equal.
    const int width = pictures.front().width;
    const int height = pictures.front().height;
    file.PutShort(width);
    file.PutShort(height);
    file.Put(0xF7); // one table of 256 colours for all frames
    file.PutShort(0);
    file.PutColors();
    file.bytes.append("\x21\xFF\x0BNETSCAPE2.0\x03\x01\x00\x00\x00", 19); // repeats forever
    for (const Pixels& picture : pictures) {
        file.bytes.append("\x21\xF9\x04\x00", 4);
        file.PutShort(hundredthsPerPicture);
        file.PutShort(0);
        file.Put(0x2C);
        file.PutShort(0);
        file.PutShort(0);
        file.PutShort(width);
        file.PutShort(height);
        file.Put(0);
        PutPicture(file, picture);
    }
    file.Put(0x3B);
    return std::move(file.bytes);
}

}
