#pragma once

#include "base/engine/UiDrawList.h"
#include "base/engine/backend/TextShaper.h"

#include <memory>
#include <span>
#include <unordered_map>
#include <utility>
#include <vector>

struct FT_FaceRec_;

namespace tolvex {

// The colour of a text from one byte on, at the top and at the bottom of its letters.
struct TextColor {
    std::uint32_t begin = 0;
    Color top;
    Color bottom;
};

// Where and how a line is drawn.
struct TextPlacement {
    UiFrame frame;     // its origin is the left end of the baseline
    float size = 0;    // of the font, in the label's units
    float outline = 0; // thickness around the letters, in the label's units; 0 draws the letters themselves
    std::span<const TextColor> colors; // ascending; the first begins at 0
};

// The pictures of the glyphs that were drawn lately, in one texture that every draw of widgets can use. Needs no window.
class GlyphAtlas {
public:
    static constexpr int size = 2048;

    static GlyphAtlas& Get();

    GlyphAtlas();
    ~GlyphAtlas();

    // Quads that show the line sharply on the pixels of `grid`.
    void AddLine(const TextLine& line, const TextPlacement& placement, const PixelGrid& grid,
                 std::vector<UiQuad>& quads);

    // Quads made under an earlier generation show rubbish: after filling a draw list, compare, and fill it again once
    // when the atlas had to make room meanwhile.
    std::uint32_t Generation() const { return generation; }

    // One byte a pixel, rows from the top; and the rows that changed since they were last taken.
    struct Rows {
        int first = size;
        int end = 0;
    };
    const std::vector<std::uint8_t>& Coverage() const { return coverage; }
    Rows TakeChangedRows() { return std::exchange(changed, {}); }

private:
    // A glyph's picture: its place in the atlas, and where it lies seen from the pen, in whole pixels.
    struct Picture {
        int x = 0, y = 0, width = 0, height = 0;
        int left = 0, bottom = 0;
        bool isColored = false; // red, green, blue and coverage stand below one another, each with a free row
    };
    struct Key {
        std::uint32_t glyph;
        std::uint16_t face;
        std::uint16_t size;    // 1/32 pixels
        std::uint16_t outline; // 1/32 pixels
        std::uint16_t phase;   // quarters of a pixel to the right

        friend bool operator==(const Key&, const Key&) = default;
    };
    struct Hash {
        std::size_t operator()(const Key& key) const;
    };

    const Picture& Find(const Key& key);
    Picture Draw(const Key& key);
    Picture DrawColored(const Key& key, FT_FaceRec_& face);
    void Place(Picture& picture);
    void MakeRoom();

    std::unordered_map<Key, Picture, Hash> pictures;
    std::vector<std::uint8_t> coverage;
    Rows changed;
    std::uint32_t generation = 1;

    // Glyphs stand in rows; each row is as high as its first glyph needed.
    struct Shelf {
        int y, height, used;
    };
    std::vector<Shelf> shelves;
};

}
