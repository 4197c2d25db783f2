/*
 * Checks that both packings restore their input and throw on bad input or too small a limit.
 */
#include "base/core/Compression.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(CompressionTest, UnpacksWhatItPackedAndRefusesDamagedOrTooLargeData) {
    std::string text;
    // The digits repeat after 1000 steps, so the text must shrink well.
    for (int i = 0; i < 50'000; ++i)
        text += std::to_string(i * 7919 % 1000);
    for (Packing packing : {Packing::Brotli, Packing::Gzip}) {
        const std::string packed = Pack(text, packing);
        EXPECT_LT(packed.size(), text.size() / 2);
        EXPECT_EQ(Unpack(packed, packing), text);
        EXPECT_EQ(Unpack(Pack("", packing), packing), "");
        // The limit is one byte less than the text needs.
        EXPECT_THROW(Unpack(packed, packing, text.size() - 1), std::runtime_error);
        // Half of the data lacks its end.
        EXPECT_THROW(Unpack(packed.substr(0, packed.size() / 2), packing), std::runtime_error);
        EXPECT_THROW(Unpack("plain", packing), std::runtime_error);
    }
}

}
}
