#pragma once

#include "base/engine/UiDrawList.h"
#include "base/engine/backend/TextShaper.h"

#include <memory>
#include <span>
#include <vector>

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

// The pictures of the glyphs that were drawn lately, in one texture that every draw of widgets can use.
class GlyphAtlas {
public:
    static GlyphAtlas& Get();

    // Quads that show the line sharply on the pixels of `grid`.
    void AddLine(const TextLine& line, const TextPlacement& placement, const PixelGrid& grid,
                 std::vector<UiQuad>& quads);

    // Quads made under an earlier generation show rubbish: after filling a draw list, compare, and fill it again once
    // when the atlas had to make room meanwhile.
    std::uint32_t Generation() const;
};

}
