/*
 * Checks how SpriteSheet packs sprites from atlases into shared page textures. Find returns a
 * texture and the sprite's place in it as fractions of the page, which the first test turns back
 * into pixels to compare them with the source picture. The second test fills page after page and
 * counts those still alive.
 */
#include "base/engine/SpriteSheet.h"

#include "base/core/Process.h"
#include "base/engine/SpriteAtlas.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>
#include <set>

namespace tolvex {
namespace {

// Rounds, because a fraction times the page size may land just below the whole number, and a plain
// cast would then lose a pixel.
int ToPixel(float part, int size) {
    return static_cast<int>(std::lround(part * static_cast<float>(size)));
}

TEST(SpriteSheetTest, ShowsThePicturesWithRepeatedEdges) {
    Process process;
    for (const char* name : {"Gloves", "Cash", "CashSmall", "TeamBanner"}) {
        const std::string path = SpriteAtlas::PathWith(name);
        const Pixels from = Resources::Get().Load<SpritePictures>(path)->Make(name)->Read();
        const auto [texture, to] = SpriteSheet::Get().Find(path, name);
        ASSERT_TRUE(texture) << name;
        const Pixels page = texture->Read();
        ASSERT_EQ(ToPixel(to.width, page.width), from.width);
        ASSERT_EQ(ToPixel(to.height, page.height), from.height);
        constexpr int border = 8; // half a pixel of the smallest version
        for (int y = -border; y < from.height + border; ++y)
            for (int x = -border; x < from.width + border; ++x) {
                // Positions outside the picture are clamped to its nearest edge pixel: x = -8
                // compares with column 0, and x = width + 7 with column width - 1.
                const std::uint8_t* const wanted =
                    from.At(std::clamp(x, 0, from.width - 1), std::clamp(y, 0, from.height - 1));
                ASSERT_TRUE(std::equal(wanted, wanted + 4,
                                       page.At(ToPixel(to.x, page.width) + x, ToPixel(to.y, page.height) + y)))
                    << name << ": " << x << ", " << y;
            }
    }
    EXPECT_FALSE(SpriteSheet::Get().Find("Sprites/Signs", "Nothing").texture);
}

TEST(SpriteSheetTest, KeepsOnlyTheNewestPagesAndThoseInUse) {
    Process process;
    SpriteSheet& sheet = SpriteSheet::Get();
    const std::string path = SpriteAtlas::PathWith("Cash");
    // Holding this result keeps the page with Cash in use, so it must survive all the pages added
    // below.
    const auto shown = sheet.Find(path, "Cash");
    // Weak pointers, since strong ones would keep every page in use and hide which ones the sheet
    // lets go.
    std::vector<std::weak_ptr<const Texture>> pages;
    for (const std::string& atlas : Resources::Get().PathsBelow("Sprites"))
        for (const auto& [name, sprite] : SpriteAtlas::Get(atlas)->Sprites()) {
            const auto place = sheet.Find(atlas, name);
            ASSERT_TRUE(place.texture) << name;
            ASSERT_EQ(sheet.Find(atlas, name).texture, place.texture) << "it is added once";
            if (pages.empty() || pages.back().lock() != place.texture) pages.push_back(place.texture);
        }
    // A page can be listed more than once, when sprites found on it are separated by others, so
    // the set counts each living page once.
    std::set<std::shared_ptr<const Texture>> left;
    for (const auto& page : pages)
        if (auto texture = page.lock()) left.insert(std::move(texture));
    EXPECT_EQ(left.size(), 7U);
    EXPECT_EQ(sheet.Find(path, "Cash").texture, shown.texture);
}

}
}
