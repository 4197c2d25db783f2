/*
 * Draws slanted stripes, has the spritepacker tool shrink them from 64 to 57 pixels in height, and
 * checks the colours in the packed result. The picture travels through real files: it is written
 * as a PNG, packed, then cut out of the .pictures file and decoded again.
 */
#include "base/core/Files.h"
#include "base/engine/backend/PictureFiles.h"
#include "support/TempFolder.h"
#include "support/ToolRun.h"

#include <algorithm>
#include <array>
#include <gtest/gtest.h>

namespace {

using namespace tolvex;

// The filter that resizes pictures overshoots at hard edges. Wrapped around, a bright yellow would become green there.
TEST(SpritePackerTest, BrightEdgesKeepTheirColor) {
    const TempFolder folder;
    // Slanted, so that the new pixels lie differently on each edge.
    Pixels stripes(64, 64);
    for (int y = 0; y < stripes.height; ++y)
        for (int x = 0; x < stripes.width; ++x) {
            // Bands repeat every 16 pixels and move one pixel left every three rows: x = 5 gives 5
            // at y = 0 and 6 at y = 3. Places 0 to 4 aren't painted, 5 to 7 are yellow and 8 to 15
            // brown.
            const int place = (3 * x + y) / 3 % 16;
            if (place > 4)
                std::ranges::copy(place < 8 ? std::array<std::uint8_t, 4>{255, 240, 60, 255}
                                            : std::array<std::uint8_t, 4>{60, 30, 10, 255},
                                  stripes.At(x, y));
        }
    Files::Write(folder / "Gold/Stripes.png", WritePng(stripes));
    Files::Write(folder / "Gold/atlas.yaml", "height: 57\npixels: 1\n");
    const ToolRun run("spritepacker " + (folder / "Gold").string() + " " + (folder / "made/Gold").string());
    ASSERT_TRUE(run.succeeded) << run.said;

    const std::string packed = Files::Read(folder / "made/Gold.pictures").value();
    // The picture's bytes start right after the first blank line, so the text before it is
    // skipped.
    const std::size_t begin = packed.find("\n\n") + 2;
    const Pixels made =
        ReadPicture({reinterpret_cast<const std::uint8_t*>(packed.data()) + begin, packed.size() - begin});
    ASSERT_EQ(made.height, 57);
    // Both painted colours have more red than green, and so has any blend of them. Red that
    // wrapped from 260 to 4 beside a green of 240 would fail, as 24 is less than 240. Nearly
    // transparent pixels are left out, and 20 is the tolerance for rounding.
    for (int y = 0; y < made.height; ++y)
        for (int x = 0; x < made.width; ++x)
            if (made.At(x, y)[3] > 20) EXPECT_GE(made.At(x, y)[0] + 20, made.At(x, y)[1]) << x << ", " << y;
}

}
