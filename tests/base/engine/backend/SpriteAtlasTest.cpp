/*
 * Looks up packed sprites by name and then reads the pixels of their pictures. PathWith leads from
 * a sprite's name to its atlas, and the same path loads the pictures.
 */
#include "base/engine/SpriteAtlas.h"

#include "base/core/Process.h"
#include "base/engine/SpriteSheet.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(SpriteAtlasTest, FindsPackedSpritesByName) {
    Process process;
    const std::string path = SpriteAtlas::PathWith("CashSmall");
    const auto atlas = SpriteAtlas::Get(path);
    ASSERT_TRUE(atlas);
    const Sprite* normal = atlas->Find("Cash");
    const Sprite* small = atlas->Find("CashSmall");
    ASSERT_TRUE(normal && small);
    EXPECT_GT(normal->size.y, small->size.y);
    // Names must match as a whole: "Cashier" merely begins like a packed sprite. It has no atlas
    // either, which gives an empty path.
    EXPECT_EQ(atlas->Find("Cashier"), nullptr);
    EXPECT_EQ(SpriteAtlas::PathWith("Cashier"), "");

    // The middle of the picture has the colour from the atlas definition, on a transparent background.
    const auto pictures = Resources::Get().Load<SpritePictures>(path);
    const Pixels pixels = pictures->Make("Cash")->Read();
    EXPECT_EQ(pixels.bytes, pictures->Make("CashSmall")->Read().bytes) << "both names use the same picture";
    // Takes the position as a part of the width and height, from 0 to just below 1.
    const auto at = [&](float x, float y) {
        return pixels.At(static_cast<int>(x * static_cast<float>(pixels.width)),
                         static_cast<int>(y * static_cast<float>(pixels.height)));
    };
    EXPECT_EQ(at(0.01F, 0.01F)[3], 0);
    // Counts opaque points along the middle row, one every 0.05 of the width, whose strongest
    // colour is green.
    int green = 0;
    for (float x = 0; x < 1; x += 0.05F)
        if (const auto* pixel = at(x, 0.5F); pixel[3] == 255 && pixel[1] > pixel[0] && pixel[1] > pixel[2]) ++green;
    EXPECT_GT(green, 3);
}

}
}
