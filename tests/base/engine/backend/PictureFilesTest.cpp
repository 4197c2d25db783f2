/*
 * Writes small pictures as PNG or JPEG, reads them back and compares pixels, then feeds the reader
 * damaged input. PNG must return the exact bytes, JPEG only similar colours. Pixels hold four
 * bytes each, with opacity last.
 */
#include "base/engine/backend/PictureFiles.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>

namespace tolvex {
namespace {

// The view doesn't own the bytes, so the string must outlive it. A temporary string lasts only
// until the end of the full expression.
std::span<const std::uint8_t> Bytes(const std::string& file) {
    return {reinterpret_cast<const std::uint8_t*>(file.data()), file.size()};
}

// A JPEG of one grey pixel.
constexpr unsigned char jpeg[] = {
    0xFF, 0xD8, 0xFF, 0xDB, 0x00, 0x43, 0x00, 0x03, 0x02, 0x02, 0x02, 0x02, 0x02, 0x03, 0x02, 0x02, 0x02, 0x03,
    0x03, 0x03, 0x03, 0x04, 0x06, 0x04, 0x04, 0x04, 0x04, 0x04, 0x08, 0x06, 0x06, 0x05, 0x06, 0x09, 0x08, 0x0A,
    0x0A, 0x09, 0x08, 0x09, 0x09, 0x0A, 0x0C, 0x0F, 0x0C, 0x0A, 0x0B, 0x0E, 0x0B, 0x09, 0x09, 0x0D, 0x11, 0x0D,
    0x0E, 0x0F, 0x10, 0x10, 0x11, 0x10, 0x0A, 0x0C, 0x12, 0x13, 0x12, 0x10, 0x13, 0x0F, 0x10, 0x10, 0x10, 0xFF,
    0xC9, 0x00, 0x0B, 0x08, 0x00, 0x01, 0x00, 0x01, 0x01, 0x01, 0x11, 0x00, 0xFF, 0xCC, 0x00, 0x06, 0x00, 0x10,
    0x10, 0x05, 0xFF, 0xDA, 0x00, 0x08, 0x01, 0x01, 0x00, 0x00, 0x3F, 0x00, 0xD2, 0xCF, 0x20, 0xFF, 0xD9};

TEST(PictureFilesTest, PngKeepsEveryPixel) {
    // Six pixels have 24 bytes, so the values run from 0 to 230 without a repeat, and any swapped
    // byte shows. Opacity varies too: colours of nearly transparent pixels must also survive.
    Pixels pixels(3, 2);
    for (std::size_t i = 0; i < pixels.bytes.size(); ++i)
        pixels.bytes[i] = static_cast<std::uint8_t>(i * 10);
    const std::string file = WritePng(pixels);
    EXPECT_EQ(ReadPictureSize(Bytes(file)).width, 3);
    EXPECT_EQ(ReadPicture(Bytes(file)).bytes, pixels.bytes);
}

TEST(PictureFilesTest, RecognisesJpegByItsContent) {
    // Only bytes are passed, without a name or type, so the reader must tell the format from them.
    const Pixels pixels = ReadPicture(jpeg);
    ASSERT_EQ(pixels.width, 1);
    // JPEG stores no opacity, so the reader has to fill in 255.
    EXPECT_EQ(pixels.bytes[3], 255);
    EXPECT_EQ(Texture(std::vector<std::uint8_t>(std::begin(jpeg), std::end(jpeg))).Height(), 1);
}

TEST(PictureFilesTest, JpegKeepsColoursAndTheirPlaces) {
    Pixels pixels(32, 16);
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x)
            std::ranges::copy(x < 16 ? std::array{200, 40, 20, 255} : std::array{20, 60, 180, 255}, pixels.At(x, y));
    const Pixels read = ReadPicture(Bytes(WriteJpeg(pixels)));
    ASSERT_EQ(read.width, 32);
    // Both columns are 12 pixels away from the border at 16. The tolerance of 5 allows for the
    // lossy format.
    for (const int x : {4, 28}) // colours blur where they meet
        for (int part = 0; part < 4; ++part)
            EXPECT_NEAR(read.At(x, 8)[part], pixels.At(x, 8)[part], 5) << x << ", " << part;
}

TEST(PictureFilesTest, RefusesBrokenAndHugeFiles) {
    std::string file = WritePng(Pixels(8, 8));
    EXPECT_THROW(ReadPicture(Bytes(file.substr(0, file.size() / 2))), std::runtime_error);
    EXPECT_THROW(ReadPicture(Bytes("")), std::runtime_error);
    EXPECT_THROW(ReadPicture(Bytes("GIF89a")), std::runtime_error);
    // This beginning is still recognisable as a JPEG, but the data ends too early.
    EXPECT_THROW(ReadPicture(std::span(jpeg).first(80)), std::runtime_error);
    file[18] = '\x7F'; // a width of over two billion pixels
    EXPECT_THROW(ReadPictureSize(Bytes(file)), std::runtime_error);
}

}
}
