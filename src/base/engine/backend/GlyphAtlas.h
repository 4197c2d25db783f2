#pragma once

#include "base/engine/Shelves.h"
#include "base/engine/UiDrawList.h"
#include "base/engine/backend/TextShaper.h"

#include <memory>
#include <span>
#include <unordered_map>
#include <utility>
#include <vector>

struct FT_FaceRec_;

namespace tolvex {

// The colour of a text from this byte on, at the top and the bottom of its letters.
struct TextColor {
    std::uint32_t begin = 0;
    Color top;
    Color bottom;
};

// Position and style of a line.
struct TextPlacement {
    UiFrame frame;                     // starts at the left end of the baseline
    float size = 0;                    // font size in the label's units
    float outline = 0;                 // outline thickness in the label's units; 0 draws the letters themselves
    std::span<const TextColor> colors; // sorted by `begin`; the first starts at 0
};

// Recently used glyph images in one texture, shared by all widgets. Works without a window.
class GlyphAtlas {
public:
    static constexpr int size = 2048;

    static GlyphAtlas& Get();

    GlyphAtlas();
    ~GlyphAtlas();

    // Adds quads that show the line sharply on the pixels of `grid`.
    void AddLine(const TextLine& line, const TextPlacement& placement, const PixelGrid& grid,
                 std::vector<UiQuad>& quads);

    // Quads from an older generation are invalid. After filling a draw list, compare the generation; if the atlas had
    // to make room, fill the list once more.
    std::uint32_t Generation() const { return generation; }

    // One byte per pixel, rows from the top. Rows: the range changed since the last call.
    struct Rows {
        int first = size;
        int end = 0;
    };
    const std::vector<std::uint8_t>& Coverage() const { return coverage; }
    Rows TakeChangedRows() { return std::exchange(changed, {}); }

private:
    // A glyph's image: its position in the atlas and its offset from the pen, in whole pixels.
    struct Picture {
        int x = 0, y = 0, width = 0, height = 0;
        int left = 0, bottom = 0;
        bool isColored = false; // red, green, blue and alpha are stored below one another, each followed by an empty
                                // row
    };
    struct Key {
        std::uint32_t glyph;
        std::uint16_t face;
        std::uint16_t size;    // in 1/32 pixels
        std::uint16_t outline; // in 1/32 pixels
        std::uint16_t phase;   // horizontal offset in quarter pixels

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
    Shelves shelves{size, size};
};

}
